// Colours and lines that go together.
import {
  ArrowStyle,
  DashedLineType,
  type LineOptions,
  LineStyle,
  LineWeightStyle,
  type NodeStyle,
  SplitStrategyType,
} from '@/model'

/**
 * Sets just the fill and the border colour, so a scene can spread keys such as `fontSize` beside
 * them. A `border` spread later replaces this one whole.
 */
export const tint = (fill: string, color: string): Partial<NodeStyle> => ({ fill, border: { color } })

export const ink = '#1f2a2e'
export const stroke = '#3c4a50'

export const white = tint('#ffffff', stroke)
export const green = tint('#d9eee7', '#107252')
export const blue = tint('#e9ebfe', '#4a568f')
export const sand = tint('#fff2e2', '#8a6a3a')
export const rose = tint('#fde6e0', '#8f4a38')

export const mist = tint('#f5f8f8', '#8fa1a7')

/** A text or region without ground and border. */
export const bare: Partial<NodeStyle> = { fill: 'transparent', border: { size: 0 } }

const arrow = { enable: true, style: ArrowStyle.ANGLE, arrowLen: 10, arrowFill: true }
/**
 * The common base of `straight` and `angled`, and through `angled` of `curved`.
 */
const plain: LineOptions = { color: stroke, endArrow: arrow, style: LineStyle.STRAIT }

export const straight: LineOptions = { ...plain, strategyType: SplitStrategyType.NO_SPLIT }
export const angled: LineOptions = { ...plain, strategyType: SplitStrategyType.BROKEN_STRAIT_LINE }
/** One smooth bend from side to side. */
export const curved: LineOptions = { ...angled, style: LineStyle.CURVE }
/**
 * Holds a single key without colour or route, so it is spread after a full look or given to a line
 * as its difference from the scene's look.
 */
export const dashed: LineOptions = { dashedLineType: DashedLineType.DOT }
export const bold: LineOptions = { lineWeightStyle: LineWeightStyle.BOLD_LINE }
/**
 * Has to be spread after a look with an arrow: in `{ ...curved, ...headless }` this `endArrow`
 * replaces the one from `plain`, while in the reverse order the arrow would come back.
 */
export const headless: LineOptions = { endArrow: { enable: false, style: ArrowStyle.NO } }
/** Two strokes in place of a triangle. */
export const openHead: LineOptions = { endArrow: { ...arrow, style: ArrowStyle.TOW_LINE } }
