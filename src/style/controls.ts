// Every control of the look once: its names in toolbar and pane, what can be chosen, and whom it is for.
import { DashedLineType, FontWeight, type LineOptions, TextAlign, TextDecoration, WritingMode } from '@/model'
import type { Phrase } from '@/plugins/locales'
import type { Look } from './look'

/** A line that stands for a choice. */
export interface Picture {
  width: number
  height: number
  line: LineOptions
}

export type Value = NonNullable<Look[keyof Look]>

export interface Choice {
  value: Value
  /** Chinese source text, in lists. */
  name?: Phrase
  /** Shown as it is, in every language. */
  text?: string
  picture?: Picture
  /** The toolbar offers the choice as a button. */
  icon?: string
  tip?: Phrase
  style?: Record<string, string>
  disabled?: boolean
}

interface Control {
  tip?: Phrase
  label?: Phrase
  /** What the pane calls it for lines. */
  lineLabel?: Phrase
  choices?: Choice[]
  /** A second press on the button of a choice goes back to this value. */
  rest?: Value
  /** Typed numbers below it change nothing. */
  min?: number
  /** Lines don't have it. */
  nodesOnly?: true
  /** From the toolbar it reaches the bodies of containers, not only their headers. */
  wholeContainer?: true
}

/** Numbers one after the other, each with its unit. */
export const range = (from: number, to: number, text = (value: number) => `${value}`): Choice[] =>
  Array.from({ length: to - from + 1 }, (_, i) => ({ value: from + i, text: text(from + i) }))

const borderLine = (value: string, dashedLineType: DashedLineType): Choice => ({
  value,
  picture: { width: 20, height: 10, line: { dashedLineType } },
})

/** Widths with a picture of each. */
export const widths = (from: number, to: number): Choice[] =>
  range(from, to, (width) => `${width}px`).map((choice) => ({
    ...choice,
    picture: { width: 12, height: 20, line: { lineWidth: Number(choice.value) } },
  }))

const weight = (value: string, name: Phrase): Choice => ({ value, name, style: { fontWeight: value } })
const decoration = (value: TextDecoration, name: Phrase, icon?: string): Choice => ({
  value,
  name,
  icon,
  tip: name,
  style: { textDecoration: value },
})
const place = (value: string, icon: string, tip: Phrase): Choice => ({ value, icon, tip })

export const controls = {
  fill: { tip: '填充颜色', label: '背景颜色', lineLabel: '填充颜色' },
  color: { tip: '文字颜色', label: '字体颜色', lineLabel: '线条颜色' },
  fontFamily: { tip: '修改字体类型', label: '字体类型' },
  fontSize: { tip: '修改字体大小', label: '字体大小', choices: range(12, 42), min: 1 },
  fontWeight: {
    label: '字体粗细',
    choices: [
      weight(FontWeight.LIGHTER, '细'),
      weight(FontWeight.NORMAL, '正常'),
      weight(FontWeight.BOLD, '粗'),
      { ...weight(FontWeight.BOLDER, '加粗'), icon: 'bold', tip: '粗细' },
    ],
    rest: FontWeight.NORMAL,
  },
  fontStyle: {
    label: '字体倾斜',
    choices: [
      { value: 'normal', name: '正常' },
      { value: 'italic', name: '倾斜', icon: 'italic', tip: '倾斜', style: { fontStyle: 'italic' } },
    ],
    rest: 'normal',
  },
  textDecoration: {
    label: '文字装饰',
    lineLabel: '删除风格',
    choices: [
      decoration(TextDecoration.NONE, '无'),
      decoration(TextDecoration.DELETE_LINE, '删除线', 'strikethrough'),
      decoration(TextDecoration.UNDER_LINE, '下划线', 'underline'),
      decoration(TextDecoration.UPPER_LINE, '上划线', 'overline'),
    ],
    rest: TextDecoration.NONE,
  },
  textAlign: {
    choices: [
      place(TextAlign.LEFT, 'text-left', '靠左对齐'),
      place(TextAlign.CENTER, 'text-center', '居中对齐'),
      place(TextAlign.RIGHT, 'text-right', '靠右对齐'),
    ],
    nodesOnly: true,
    wholeContainer: true,
  },
  textVerticalAlign: {
    choices: [
      place(TextAlign.TOP, 'text-top', '靠顶部对齐'),
      place(TextAlign.CENTER, 'text-middle', '垂直居中对齐'),
      place(TextAlign.BOTTOM, 'text-bottom', '靠底部对齐'),
    ],
    nodesOnly: true,
    wholeContainer: true,
  },
  textDirection: {
    choices: [
      place(WritingMode.HORIZENTAL, 'text-horizontal', '水平方向文字'),
      place(WritingMode.VERTICAL, 'text-vertical', '垂直方向文字'),
    ],
    nodesOnly: true,
  },
  opacity: { label: '透明度值', nodesOnly: true },
  shadow: {
    choices: [{ value: true, icon: 'shadow', tip: '设置阴影' }],
    rest: false,
    nodesOnly: true,
    wholeContainer: true,
  },
  borderColor: { tip: '边框颜色', label: '边框颜色', nodesOnly: true },
  borderStyle: {
    tip: '边框风格',
    label: '边框风格',
    choices: [
      borderLine('solid', DashedLineType.SOLID),
      borderLine('dotted', DashedLineType.DOT),
      borderLine('dashed', DashedLineType.BIG_DOT),
    ],
    nodesOnly: true,
    wholeContainer: true,
  },
  borderSize: {
    tip: '边框宽度',
    label: '边框宽度',
    choices: [{ value: 0, name: '无' }, ...widths(1, 12)],
    min: 0,
    nodesOnly: true,
    wholeContainer: true,
  },
  radiusValue: { label: '圆角尺寸', min: 0, nodesOnly: true },
  radiusType: {
    choices: [
      { value: 'PX', text: 'px' },
      { value: 'PERCENT', text: '%' },
    ],
    nodesOnly: true,
  },
} satisfies Record<keyof Look, Control>

export const controlOf = (field: keyof Look): Control => controls[field]
