// The ready-made lines, in the order in which they are offered.
import {
  type ArrowOptions,
  ArrowStyle,
  DashedLineType,
  type LineDescInfo,
  type LineOptions,
  LineStyle,
  LineType,
  LineWeightStyle,
  noLabels,
} from '@/model'
import type { Phrase } from '@/plugins/locales'

/**
 * A ready-made line as it is offered and applied. The entries of `PresetLineTypes` are built from
 * `rows` by `preset`; `defaultPresetLine` is a copy of one of them with another order.
 */
export interface PresetLine {
  /**
   * Also the key in `PresetLineTypes`. `dropLine` gets it as text from the drag, turns it into a
   * number and looks the preset up by it.
   */
  type: LineType
  /**
   * The place in the list, from the position of the row: the first row gets 2 and the last of the
   * 70 gets 71. The 1 is left for `defaultPresetLine`, so moving a row renumbers those it passes.
   */
  order: number
  /** To be translated. */
  name: string
  /**
   * To be treated as read-only. There is one such object for each type, `dropLine` hands that very
   * object to the canvas, and `defaultPresetLine` shares it with the preset it is copied from,
   * because the spread copies only the top level. Writing into it would change the preset for
   * every later use.
   */
  options: LineOptions
  /** What the drawing's kind calls the line. */
  desc?: string
}

/**
 * The short form in which a row says how its line differs from a plain one: straight, single,
 * solid, with no mark at either end and no labels. `preset` fills in whatever is absent, so a row
 * names only what is special about it.
 */
interface Look {
  path?: LineStyle
  /**
   * Present or absent, never false: `preset` turns it into `BOLD_LINE` or `SINGLE_LINE`.
   */
  bold?: true
  /**
   * Absent means `SOLID`.
   */
  dash?: DashedLineType
  /**
   * Absent means `{ enable: false }`, which switches the mark off but names no style or length.
   */
  start?: ArrowOptions
  /**
   * As with the start, an absent end leaves the rest of the line's arrow settings as they were.
   * `DOT_STRAIT_LINE` merged into a line whose end has length 12 turns the end off, and the 12 is
   * still there if it is switched on again.
   */
  end?: ArrowOptions
  /** The texts it brings; without them it clears those there were. */
  labels?: LineDescInfo | 'keep'
}

/**
 * Short names that keep each row below on one line. `STRAIT` is missing because a row gets it by
 * leaving out `path`.
 */
const { CURVE, QB_CURVE } = LineStyle
/**
 * `MIXED` is a name of this file only; the stored value remains `BIG_SMALL_SMALL_DOT`.
 */
const { DOT, BIG_SMALL_SMALL_DOT: MIXED } = DashedLineType
/**
 * `NO` isn't taken from `ArrowStyle`, since a row without a mark leaves out `start` or `end`
 * instead.
 */
const { NORMAL, ANGLE, TOW_LINE, TOP_LINE, BOTTOM_LINE, SQUARE } = ArrowStyle
const { CIRCLE, HALF_CIRCLE, DIAMOND, FIVE_ANGLE, HEART } = ArrowStyle

/**
 * The length is always written, even when it is 0, so it replaces the one the line had:
 * `filled(ANGLE)` merged into an end of length 12 leaves 0. The starts with a circle ask for 6,
 * and `filled(CIRCLE, 6)` gives `{ enable: true, style: CIRCLE, arrowFill: true, arrowLen: 6 }`.
 */
const filled = (style: ArrowStyle, arrowLen = 0) => ({ enable: true, style, arrowFill: true, arrowLen })
/**
 * Sets the length as `filled` does, and that is its difference from `openEnd`: over an end of
 * length 12, `hollow(NORMAL)` gives 0 while `openEnd(NORMAL)` keeps 12. Exchanging the two in a
 * row changes what happens to lines that are already drawn.
 */
const hollow = (style: ArrowStyle, arrowLen = 0) => ({ enable: true, style, arrowFill: false, arrowLen })
/** Hollow, and as long as the line's end was before. */
const openEnd = (style: ArrowStyle) => ({ enable: true, style, arrowFill: false })

// prettier-ignore
const rows: [type: LineType, name: Phrase | '1' | 'N' | 'M', look?: Look][] = [
  [LineType.STRAIT_END_NORMAL_ARROW_LINE, '普通连线', { end: filled(NORMAL) }],
  [LineType.STRAIT_END_ANGLE_ARROW_LINE, '三角连线', { end: filled(ANGLE) }],
  [LineType.INHERITANCE, '继承关系', { end: filled(ANGLE), labels: { middleDesc: 'Extends' } }],
  [LineType.STRAIT_END_TOW_LINE_ARROW_LINE, '线形连线', { end: filled(TOW_LINE) }],
  [LineType.ASSOCIATION, '关联关系', { end: filled(TOW_LINE), labels: { middleDesc: 'Association' } }],
  [LineType.DASHED_STRAIT_END_NORMAL_ARROW_LINE, '正常虚连线', { dash: DOT, end: filled(NORMAL) }],
  [LineType.DASHED_STRAIT_END_ANGLE_ARROW_LINE, '三角虚连线', { dash: DOT, end: filled(ANGLE) }],
  [LineType.IMPLEMENTS, '实现关系', { dash: DOT, end: filled(ANGLE), labels: { middleDesc: 'Implements' } }],
  [LineType.DASHED_STRAIT_END_TOW_LINE_ARROW_LINE, '线形虚连线', { dash: DOT, end: filled(TOW_LINE) }],
  [LineType.DEPENDENCY, '依赖关系', { dash: DOT, end: filled(TOW_LINE), labels: { middleDesc: 'Dependency' } }],
  [LineType.BOLD_STRAIT_END_NORMAL_EMPTY_ARROW_LINE, '宽连线', { bold: true, end: hollow(NORMAL) }],
  [LineType.DASHED_BOLD_STRAIT_END_NORMAL_EMPTY_ARROW_LINE, '宽虚连线', { bold: true, dash: DOT, end: hollow(NORMAL) }],
  [LineType.BOLD_STRAIT_END_ANGLE_EMPTY_ARROW_LINE, '三角宽连线', { bold: true, end: hollow(ANGLE) }],
  [LineType.DASHED_BOLD_STRAIT_END_ANGLE_EMPTY_ARROW_LINE, '三角宽虚连线', { bold: true, dash: DOT, end: hollow(ANGLE) }],
  [LineType.BOLD_STRAIT_END_SQUARE_EMPTY_ARROW_LINE, '矩形宽连线', { bold: true, end: hollow(SQUARE) }],
  [LineType.DASHED_BOLD_STRAIT_END_SQUARE_EMPTY_ARROW_LINE, '矩形宽虚连线', { bold: true, dash: DOT, end: hollow(SQUARE) }],
  [LineType.BOLD_STRAIT_START_SQUARE_END_ANGLE_EMPTY_ARROW_LINE, '矩形+三角宽连线', { bold: true, start: hollow(SQUARE), end: hollow(ANGLE) }],
  [LineType.DASHED_BOLD_STRAIT_START_SQUARE_END_ANGLE_EMPTY_ARROW_LINE, '矩形+三角宽虚连线', { bold: true, dash: DOT, start: hollow(SQUARE), end: hollow(ANGLE) }],
  [LineType.DASHED_SOLID_BOLD_STRAIT_START_SQUARE_END_ANGLE_EMPTY_ARROW_LINE, '矩形+三角宽虚实连线', { bold: true, dash: MIXED, start: hollow(SQUARE), end: hollow(ANGLE) }],
  [LineType.STRAIT_END_NORMAL_EMPTY_ARROW_LINE, '空心直连线', { end: openEnd(NORMAL), labels: 'keep' }],
  [LineType.STRAIT_END_ANGLE_EMPTY_ARROW_LINE, '三角空心直连线', { end: openEnd(ANGLE), labels: 'keep' }],
  [LineType.STRAIT_START_TOP_END_BOTTOM_LINE_ARROW_LINE, '线形实心直连线', { start: filled(BOTTOM_LINE), end: filled(BOTTOM_LINE) }],
  [LineType.BIG_SMALL_DOT_STRAIT_END_NORMAL_EMPTY_ARROW_LINE, '粗空心虚连线', { dash: MIXED, end: openEnd(NORMAL), labels: 'keep' }],
  [LineType.BIG_SMALL_DOT_STRAIT_END_ANGLE_EMPTY_ARROW_LINE, '粗空心三角虚连线', { dash: MIXED, end: openEnd(ANGLE), labels: 'keep' }],
  [LineType.BIG_SMALL_DOT_STRAIT_START_TOP_END_BOTTOM_LINE_ARROW_LINE, '粗空心线形虚连线', { dash: MIXED, start: filled(BOTTOM_LINE), end: filled(BOTTOM_LINE) }],
  [LineType.STRAIT_START_CIRCLE_END_NORMAL_ARROW_LINE, '有起点连线', { start: filled(CIRCLE, 6), end: filled(NORMAL) }],
  [LineType.STRAIT_START_CIRCLE_END_NORMAL_EMPTY_ARROW_LINE, '有起点空心连线', { start: filled(CIRCLE, 6), end: openEnd(NORMAL), labels: 'keep' }],
  [LineType.STRAIT_START_CIRCLE_END_ANGLE_ARROW_LINE, '有起点三角形连线', { start: filled(CIRCLE, 6), end: filled(ANGLE) }],
  [LineType.STRAIT_START_CIRCLE_END_ANGLE_EMPTY_ARROW_LINE, '有起点三角空心连线', { start: hollow(CIRCLE, 6), end: openEnd(ANGLE), labels: 'keep' }],
  [LineType.DOT_STRAIT_START_CIRCLE_END_ANGLE_EMPTY_ARROW_LINE, '有起点三角空心虚连线', { dash: DOT, start: hollow(CIRCLE, 6), end: openEnd(ANGLE), labels: 'keep' }],
  [LineType.STRAIT_START_CIRCLE_END_TOW_LINE_ARROW_LINE, '有起点线形连线', { start: filled(CIRCLE, 6), end: filled(TOW_LINE) }],
  [LineType.STRAIT_LINE, '连线'],
  [LineType.STRAIT_LINE_DESC, '联系', { labels: { middleDesc: 'desc' } }],
  [LineType.STRAIT_LINE_DESC_1, '1', { labels: { middleDesc: '1' } }],
  [LineType.STRAIT_LINE_DESC_N, 'N', { labels: { middleDesc: 'N' } }],
  [LineType.STRAIT_LINE_DESC_M, 'M', { labels: { middleDesc: 'M' } }],
  [LineType.STRAIT_LINE_1_1, '1:1关系', { labels: { startDesc: '1', endDesc: '1' } }],
  [LineType.STRAIT_LINE_1_N, '1:n关系', { labels: { startDesc: '1', endDesc: 'n' } }],
  [LineType.STRAIT_LINE_M_N, 'm:n关系', { labels: { startDesc: 'm', endDesc: 'n' } }],
  [LineType.DOT_STRAIT_LINE, '虚连线', { dash: DOT, labels: 'keep' }],
  [LineType.DOT_STRAIT_LINE_1_1, '1:1关系', { dash: DOT, labels: { startDesc: '1', endDesc: '1' } }],
  [LineType.DOT_STRAIT_LINE_1_N, '1:n关系', { dash: DOT, labels: { startDesc: '1', endDesc: 'n' } }],
  [LineType.DOT_STRAIT_LINE_M_N, 'm:n关系', { dash: DOT, labels: { startDesc: 'm', endDesc: 'n' } }],
  [LineType.BIG_SMALL_DOT_STRAIT_LINE, '虚实相间连线', { dash: MIXED, labels: 'keep' }],
  [LineType.STRAIT_START_NORMAL_END_NORMAL_ARROW_LINE, '双箭头连线', { start: filled(NORMAL), end: filled(NORMAL) }],
  [LineType.DOT_STRAIT_START_NORMAL_END_NORMAL_ARROW_LINE, '双箭头虚连线', { dash: DOT, start: filled(NORMAL), end: filled(NORMAL) }],
  [LineType.BIG_SMALL_DOT_STRAIT_START_NORMAL_END_NORMAL_ARROW_LINE, '双箭头虚实相间连线', { dash: MIXED, start: filled(NORMAL), end: filled(NORMAL) }],
  [LineType.STRAIT_END_TOP_LINE_ARROW_LINE, '简单顶部线形连线', { end: filled(TOP_LINE) }],
  [LineType.STRAIT_END_BOTTOM_LINE_ARROW_LINE, '简单底部线形连线', { end: filled(BOTTOM_LINE) }],
  [LineType.STRAIT_END_SQUARE_ARROW_LINE, '正方形连线', { end: filled(SQUARE) }],
  [LineType.STRAIT_END_SQUARE_EMPTY_ARROW_LINE, '空心正方形连线', { end: hollow(SQUARE) }],
  [LineType.STRAIT_END_CIRCLE_ARROW_LINE, '圆形连线', { end: filled(CIRCLE) }],
  [LineType.STRAIT_END_CIRCLE_EMPTY_ARROW_LINE, '空心圆形连线', { end: hollow(CIRCLE) }],
  [LineType.STRAIT_END_HALF_CIRCLE_EMPTY_ARROW_LINE, '半圆形连线', { end: hollow(HALF_CIRCLE) }],
  [LineType.STRAIT_END_DIAMOND_ARROW_LINE, '菱形连线', { end: filled(DIAMOND) }],
  [LineType.COMPOSITION, '菱形连线', { end: filled(DIAMOND), labels: { middleDesc: 'Composition' } }],
  [LineType.STRAIT_START_DIAMOND_END_TOW_LINE_ARROW_LINE, '菱形+线形箭头连线', { start: filled(DIAMOND), end: filled(TOW_LINE) }],
  [LineType.STRAIT_END_DIAMOND_EMPTY_ARROW_LINE, '空心菱形连线', { end: hollow(DIAMOND) }],
  [LineType.AGGREGATE, '聚合关系', { end: hollow(DIAMOND), labels: { middleDesc: 'Aggregate' } }],
  [LineType.STRAIT_START_DIAMOND_EMPTY_END_TOW_LINE_ARROW_LINE, '空心菱形+线形箭头连线', { start: hollow(DIAMOND), end: hollow(TOW_LINE) }],
  [LineType.STRAIT_END_FIVE_ANGLE_ARROW_LINE, '五角星连线', { end: filled(FIVE_ANGLE) }],
  [LineType.STRAIT_END_FIVE_ANGLE_EMPTY_ARROW_LINE, '空心五角星连线', { end: hollow(FIVE_ANGLE) }],
  [LineType.STRAIT_END_HEART_ARROW_LINE, '心形连线', { end: filled(HEART) }],
  [LineType.STRAIT_END_HEART_EMPTY_ARROW_LINE, '空心心形连线', { end: hollow(HEART) }],
  [LineType.QB_CURVE_STRAIT_END_NORMAL_ARROW_LINE, '弧形连线', { path: QB_CURVE, end: filled(NORMAL) }],
  [LineType.BOLD_QB_CURVE_END_NORMAL_ARROW_LINE, '弧形宽线', { path: QB_CURVE, bold: true, end: filled(NORMAL) }],
  [LineType.CURVE_STRAIT_END_NORMAL_ARROW_LINE, '曲线', { path: CURVE, end: filled(NORMAL) }],
  [LineType.DOT_QB_CURVE_STRAIT_END_NORMAL_ARROW_LINE, '弧形连线', { path: QB_CURVE, dash: DOT, end: filled(NORMAL) }],
  [LineType.BOLD_DOT_QB_CURVE_END_NORMAL_ARROW_LINE, '弧形宽连线', { path: QB_CURVE, bold: true, dash: DOT, end: filled(NORMAL) }],
  [LineType.DOT_CURVE_STRAIT_END_NORMAL_ARROW_LINE, '曲形虚连线', { path: CURVE, dash: DOT, end: filled(NORMAL) }],
]

/**
 * Writes out weight, dash, path and both ends even where they are plain, so that a plain preset
 * takes the boldness and dashes off a line that had them. Labels have three cases: 'keep' adds no
 * `descInfo` at all, since spreading false adds nothing; absent labels give `noLabels`, which
 * clears all three texts; given ones replace only the texts they name, so `{ middleDesc: 'Extends'
 * }` leaves the start and end texts. `look = {}` is needed for the `STRAIT_LINE` row, which has no
 * third element: reading `look.bold` would otherwise throw while the module loads.
 */
const preset = ([type, name, look = {}]: (typeof rows)[number], index: number): PresetLine => ({
  type,
  order: index + 2,
  name,
  options: {
    lineWidth: 1,
    innerLineWidth: 6,
    lineWeightStyle: look.bold ? LineWeightStyle.BOLD_LINE : LineWeightStyle.SINGLE_LINE,
    dashedLineType: look.dash ?? DashedLineType.SOLID,
    style: look.path ?? LineStyle.STRAIT,
    startArrow: look.start ?? { enable: false },
    endArrow: look.end ?? { enable: false },
    ...(look.labels !== 'keep' && { descInfo: look.labels ?? noLabels }),
  },
})

/** Merged into a line's style, a preset changes what it holds and leaves the rest: colours, text style, routing. */
export const PresetLineTypes: ReadonlyMap<LineType, PresetLine> = new Map(
  rows.map((row, index) => [row[0], preset(row, index)]),
)

/** Stands in where a kind of drawing names a line that has no preset. */
export const defaultPresetLine: PresetLine = {
  ...PresetLineTypes.get(LineType.STRAIT_END_NORMAL_ARROW_LINE)!,
  order: 1,
}
