/*
 * Builds the line layer options of a diagram kind together with the look of its new lines. Two
 * helpers fill in what a kind leaves out, and a table keeps the results, some of them one object
 * shared by several kinds. Callers go on to change what they get, such as the id or the style of
 * new lines, so they receive a deep clone and the table stays as it was built.
 */
import type { LineCanvasOptions } from '@/lines'
import {
  ArrowStyle,
  DashedLineType,
  DiagramType,
  type LineOptions,
  LineStyle,
  LineWeightStyle,
  SplitStrategyType,
} from '@/model'

/**
 * The arrows come after the spread and are merged field by field. With `endArrow: { style:
 * HALF_CIRCLE }` the arrow keeps `enable: true` and `arrowLen: 0`; spread last, the options would
 * replace it whole.
 */
const line = (options: Partial<LineOptions> = {}): LineOptions => ({
  strategyType: SplitStrategyType.NO_SPLIT,
  lineWidth: 1,
  innerLineWidth: 6,
  lineWeightStyle: LineWeightStyle.SINGLE_LINE,
  dashedLineType: DashedLineType.SOLID,
  style: LineStyle.STRAIT,
  color: '#000000',
  fill: 'transparent',
  ...options,
  startArrow: { enable: false, style: ArrowStyle.NO, arrowFill: true, arrowLen: 0, ...options.startArrow },
  endArrow: { enable: true, style: ArrowStyle.NORMAL, arrowFill: true, arrowLen: 0, ...options.endArrow },
})

/**
 * Makes the line style required, so that it can be read without a check.
 */
type LayerDefaults = LineCanvasOptions & { connectionOptions: { line: LineOptions } }

/**
 * The connection options come last: those given in `options` would be lost, a look goes into
 * `lineOptions`. The id is replaced when a canvas makes its layer.
 */
const layer = (options: Partial<LineCanvasOptions>, lineOptions?: Partial<LineOptions>): LayerDefaults => ({
  id: 'defaultId',
  enableSelfConnect: true,
  enableDrawLine: true,
  enableBlankAreaDrawLine: false,
  enableMouseMoveSelectDynamicConnector: true,
  enableSameSourceTargetLineConnect: true,
  // Said by every kind: a drawing can change from one to another.
  enableAutoSelectNearbyAnchor: true,
  autoChangeLinePathMode: false,
  autoChangeLinePathForce: false,
  ...options,
  connectionOptions: { line: line(lineOptions) },
})

const orthogonal = { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE }
/**
 * Says nothing of `arrowFill`, which `line` then sets to true.
 */
const circle = { enable: true, style: ArrowStyle.CIRCLE, arrowLen: 6 }

const flowchart = layer({ enableSameSourceTargetLineConnect: false }, orthogonal)
const free = layer({ autoChangeLinePathMode: true })

/** How the lines of each diagram kind behave and look; kinds without an entry are like flowcharts. */
export const DiagramLineDefaults: Partial<Record<DiagramType, LayerDefaults>> = {
  [DiagramType.PROCESS_DIAGRAM]: flowchart,
  [DiagramType.BPMN2]: flowchart,
  [DiagramType.ACTIVITY_DIAGRAM]: layer({}, orthogonal),
  [DiagramType.PLAIN_FREE_STYLE]: free,
  [DiagramType.USE_CASE_DIAGRAM]: free,
  [DiagramType.COMPONENT_DIAGRAM]: free,
  [DiagramType.FISH_BONE]: free,
  [DiagramType.VENN]: free,
  [DiagramType.ARCHITECTURE_DIAGRAM]: free,
  [DiagramType.CLASS_DIAGRAM]: free,
  [DiagramType.ER_DIAGRAM]: free,
  [DiagramType.ER_SIMPLE_DIAGRAM]: free,
  [DiagramType.TREE]: layer({ autoChangeLinePathMode: true }, { startArrow: circle, endArrow: circle }),
  [DiagramType.MIND_DIAGRAM]: layer(
    {},
    { ...orthogonal, lineWidth: 2, endArrow: { style: ArrowStyle.HALF_CIRCLE } },
  ),
  [DiagramType.SEQUENCE_DIAGRAM]: layer({
    autoChangeLinePathMode: true,
    autoChangeLinePathForce: true,
    enableAutoSelectNearbyAnchor: false,
  }),
  [DiagramType.DEPLOY_DIAGRAM]: layer(
    { autoChangeLinePathMode: true },
    { endArrow: { enable: false, style: ArrowStyle.NO } },
  ),
}

/** A fresh copy of the options with which a canvas of the kind makes its line layer. */
export const layerDefaults = (kind: DiagramType): LayerDefaults =>
  structuredClone(DiagramLineDefaults[kind] ?? flowchart)

/** The look of new lines in a drawing of the kind. */
export const defaultLineOptions = (kind: DiagramType): LineOptions =>
  layerDefaults(kind).connectionOptions.line
