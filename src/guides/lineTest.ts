/*
 * Supplies what a page for trying out lines starts from: sample boxes, first settings and the
 * labels of the choices, together with the check that boxes read from a file must pass.
 */
import {
  ArrowStyle,
  DashedLineType,
  type LineOptions,
  LineStyle,
  LineWeightStyle,
  SplitStrategyType,
} from '@/model'

export interface LineTestBox {
  id: string
  name: string
  x: number
  y: number
  width: number
  height: number
  selected: boolean
  /** Key of the box's view. */
  autoId: string
}

/**
 * These lack `selected` and `autoId`, which must be added before they are full `LineTestBox`
 * objects.
 */
export const sampleBoxes = [
  { id: 'aaa', name: 'A', x: 250, y: 50, width: 100, height: 60 },
  { id: 'bbb', name: 'B', x: 200, y: 200, width: 100, height: 60 },
  { id: 'ccc', name: 'C', x: 400, y: 300, width: 100, height: 60 },
  { id: 'ddd', name: 'D', x: 400, y: 400, width: 100, height: 60 },
]

/**
 * A function, so that each call gives fresh arrow objects and a change to one set of settings
 * doesn't reach another.
 */
export const firstLineSettings = () => ({
  strategyType: SplitStrategyType.BROKEN_STRAIT_LINE,
  lineWidth: 1,
  innerLineWidth: 6,
  lineWeightStyle: LineWeightStyle.SINGLE_LINE,
  dashedLineType: DashedLineType.SOLID,
  style: LineStyle.STRAIT,
  color: '#000000',
  fill: 'transparent',
  startArrow: { enable: false, style: ArrowStyle.CIRCLE, arrowFill: true, arrowLen: 6 } as Arrow,
  endArrow: { enable: true, arrowFill: true, style: ArrowStyle.NORMAL } as Arrow,
})
type Arrow = NonNullable<LineOptions['startArrow']>

export const arrowHeadModes = {
  hide: '隐藏连线头',
  show: '显示连线头',
  followEnd: '头尾样式一致',
  hideAll: '隐藏箭头',
}
/**
 * The keys here and in the tables below are spelled like the enum members used in the settings.
 */
export const strategies = { NO_SPLIT: '单线条', SPLIT_BY_LENGTH: '按长度分段', BROKEN_STRAIT_LINE: '直折线' }
export const lineStyles = { STRAIT: '直线', QB_CURVE: '二次贝塞尔曲线', CURVE: '三次贝塞尔曲线' }
export const weights = { SINGLE_LINE: '细线', BOLD_LINE: '粗线' }
export const dashTypes = {
  SOLID: '实线',
  DOT: '虚线',
  BIG_DOT: '粗虚线',
  BIG_SMALL_DOT: '粗虚间隔线',
  BIG_SMALL_SMALL_DOT: '粗虚虚间隔线',
}
export const arrowStyles = {
  NORMAL: '正常箭头',
  ANGLE: '三角形箭头',
  CIRCLE: '圆形箭头',
  SQUARE: '正方形箭头',
  DIAMOND: '菱形箭头',
  FIVE_ANGLE: '五角星箭头',
  HEART: '心形箭头',
}
/**
 * Pairs rather than an object, whose keys would turn the booleans into text.
 */
export const arrowFills = [
  [false, '空心箭头'],
  [true, '实心箭头'],
] as const

/** The boxes of a file, none when it names none; nothing when one can't be read. */
export function readBoxes(value: unknown): LineTestBox[] | undefined {
  if (value === undefined) return []
  // The optional access lets a null entry fail on its ids, before its coordinates are read.
  // Numbers given as text, NaN and infinities fail too.
  const isBox = (box: LineTestBox) =>
    [box?.id, box?.autoId].every((id) => typeof id === 'string' && id) &&
    [box.x, box.y, box.width, box.height].every(Number.isFinite)
  // One bad box refuses the whole list.
  return Array.isArray(value) && value.every(isBox) ? value : undefined
}
