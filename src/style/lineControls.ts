// What lines can look like, as toolbar and pane offer it.
import {
  type ArrowOptions,
  ArrowStyle,
  DashedLineType,
  LineStyle,
  LineWeightStyle,
  SplitStrategyType,
} from '@/model'
import type { Phrase } from '@/plugins/locales'
import type { Choice, Picture } from './controls'

const { NO_SPLIT, BROKEN_STRAIT_LINE, SPLIT_BY_LENGTH } = SplitStrategyType

const dashes = [
  DashedLineType.SOLID,
  DashedLineType.DOT,
  DashedLineType.BIG_DOT,
  DashedLineType.BIG_SMALL_DOT,
  DashedLineType.BIG_SMALL_SMALL_DOT,
]
const weights = [LineWeightStyle.SINGLE_LINE, LineWeightStyle.BOLD_LINE]
const heads = [
  ArrowStyle.NORMAL,
  ArrowStyle.ANGLE,
  ArrowStyle.TOW_LINE,
  ArrowStyle.SQUARE,
  ArrowStyle.CIRCLE,
  ArrowStyle.DIAMOND,
  ArrowStyle.HALF_CIRCLE,
  ArrowStyle.FIVE_ANGLE,
  ArrowStyle.HEART,
  ArrowStyle.TOP_LINE,
  ArrowStyle.BOTTOM_LINE,
]

const picture = (line: Picture['line'], width = 60, height = 20): Picture => ({ width, height, line })

/** Two settings that the toolbar offers as one choice. */
export const joined = (...parts: (string | undefined)[]) => parts.join()

const path = (strategy: SplitStrategyType, style: LineStyle, tip: Phrase, icon?: string): Choice => ({
  value: joined(strategy, style),
  tip,
  ...(icon ? { icon } : { picture: picture({ style }, 28, 10) }),
})

export const paths = [
  path(NO_SPLIT, LineStyle.STRAIT, '直线'),
  path(NO_SPLIT, LineStyle.QB_CURVE, '曲线'),
  path(NO_SPLIT, LineStyle.CURVE, '二次贝塞尔曲线'),
  path(BROKEN_STRAIT_LINE, LineStyle.STRAIT, '折线', 'line-stepped'),
  path(SPLIT_BY_LENGTH, LineStyle.STRAIT, '分段线', 'line-zigzag'),
]

export const dashesAndWeights: Choice[] = dashes.flatMap((dashedLineType) =>
  weights.map((lineWeightStyle) => ({
    value: joined(dashedLineType, lineWeightStyle),
    picture: picture({ dashedLineType, lineWeightStyle }, 38),
  })),
)

/** Heads at one end; `width` is that of their pictures. */
export const arrows = (end: 'startArrow' | 'endArrow', width: number): Choice[] => [
  { value: ArrowStyle.NO, name: '无' },
  ...heads.map((style) => ({
    value: style,
    picture: picture({ [end]: { enable: true, style, arrowLen: 6 } }, width),
  })),
]

/** How a line gets from one end to the other; right angles only as long as it is straight. */
export const strategies = (style?: LineStyle): Choice[] => [
  { value: NO_SPLIT, name: '单线条' },
  { value: SPLIT_BY_LENGTH, name: '按长度分段' },
  { value: BROKEN_STRAIT_LINE, name: '直折线', disabled: !!style && style !== LineStyle.STRAIT },
]

export const shapes = (strategy?: SplitStrategyType): Choice[] =>
  [LineStyle.STRAIT, LineStyle.QB_CURVE, LineStyle.CURVE].map((style) => ({
    value: style,
    picture: picture({ style }),
    disabled: style !== LineStyle.STRAIT && strategy === BROKEN_STRAIT_LINE,
  }))

export const lineWeights: Choice[] = weights.map((lineWeightStyle) => ({
  value: lineWeightStyle,
  picture: picture({ lineWeightStyle, innerLineWidth: 4 }),
}))

export const lineDashes: Choice[] = dashes.map((dashedLineType) => ({
  value: dashedLineType,
  picture: picture({ dashedLineType }),
}))

/** The form of the head that shows. One that is off keeps its form. */
export const shownHead = (head?: ArrowOptions) => (head?.enable ? head.style : ArrowStyle.NO)

/** A head shows as soon as it has a form. */
export function headOf(style: ArrowStyle): ArrowOptions {
  return { style, enable: style !== ArrowStyle.NO }
}
