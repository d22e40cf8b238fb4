import type { AnchorPosition, Area, OutlineDrawing, Point } from '@/geometry'
import type {
  AnchorPositionType,
  ConnectorLayout,
  LineEventType,
  LineOptions,
  SplitStrategyType,
} from '@/model'
import type { ClientPoint } from '@/base/pointer'
import type { TurnedBox } from '@/base/turnedBox'
import type { ConnectableElement } from './ConnectableElement'
import type { LineErrorCode, LineTargetType } from './lineEnums'
import type { SvgConnectorLine } from './SvgConnectorLine'

/** A node's box in canvas units. */
export interface NodeBox extends TurnedBox {
  /** Set where the node's outline is not its box. */
  outline?: OutlineDrawing
  /** Its height stands for time: lines stay where they are when the box is stretched. */
  isTimeline?: boolean
  /** Lines end at its border, not within it, also where the node takes none. */
  isClosed?: boolean
  /** The lines that start here are branches. */
  isDecision?: boolean
  /** A text without an outline: its box isn't seen. */
  isBare?: boolean
  /** Each row of a table has relations of its own. They begin this far below its top. */
  rowsFrom?: number
  rowHeight?: number
  /** The text that stands below the box. */
  textBelow?: { text: string; fontSize: number }
}

interface DotColors {
  color?: string
  hoverColor?: string
  selectedColor?: string
}

/** Tells the colours that show at a canvas point; none are known of pictures. */
export interface LineGrounds {
  at(point: Point): string[]
}

export interface LineCanvasOptions {
  id?: string
  /** Begins the ids of the layer's page elements, where another layer of the page may show the same drawing. */
  pagePrefix?: string
  enableDrawLine?: boolean
  /** A line may start on empty canvas. */
  enableBlankAreaDrawLine?: boolean
  /** A line may start on a free one, which a drag moves otherwise. */
  enableFreeLineDrawLine?: boolean
  /** A second line between the same two nodes in the same direction is allowed. */
  enableSameSourceTargetLineConnect?: boolean
  enableSelfConnect?: boolean
  /** A border point next to a fixed dot snaps to it. */
  enableAutoSelectNearbyAnchor?: boolean
  /** Two lines may share both their dots. */
  enableSameSourceTargetAnchorLineConnect?: boolean
  /** A dot follows the pointer along the border of a node. */
  enableMouseMoveSelectDynamicConnector?: boolean
  /** A dragged free end switches between straight and right-angled routing. */
  autoChangeLinePathMode?: boolean
  /** That switch also overrides a right-angled routing the user chose. */
  autoChangeLinePathForce?: boolean
  /** Threshold of that switch in degrees, 36 when absent. */
  autoChangeLinePathAngle?: number
  readOnly?: boolean
  /** The canvas's zoom. */
  scale?: number
  /** What lies below the lines now. */
  groundsNow?: () => LineGrounds
  /** What labels should not lie on, besides shapes. */
  edgesNow?: () => Area[]
  /** What lines between nodes of a frame don't run through. */
  titlesNow?: () => TitleArea[]
  /** Style and routing of new lines. */
  connectionOptions?: { line?: LineOptions }
  connectorOptions?: DotColors
  adjustorOptions?: DotColors & { relativeLineColor?: string }
}

/** The title of a frame, and that. */
export interface TitleArea extends Area {
  frame: Area
}

export type BoxOf = (nodeId: string) => NodeBox | undefined

/** Names an anchor dot: by its id, a named position, or a place in percent of the element's box. */
export type ConnectorSpecification = readonly [
  type: AnchorPositionType,
  value?: AnchorPosition | Point | readonly [x: number, y: number] | string,
]

export interface ConnectionOptions {
  line?: LineOptions
  sourceId?: string
  targetId?: string
  /** Candidates under the pointer. */
  tempSourceId?: string
  tempTargetId?: string
  sourceConnector?: ConnectorSpecification
  targetConnector?: ConnectorSpecification
  tempSourceConnector?: ConnectorSpecification
  tempTargetConnector?: ConnectorSpecification
  /** End points in canvas units. */
  startPos?: Point
  endPos?: Point
}

export interface ElementOptions {
  source?: boolean
  target?: boolean
  /** Limits; any negative number stands for none. */
  maxOutConnectLineCount?: number
  maxInConnectLineCount?: number
  connectorPositionType?: AnchorPositionType
  /** A layout, or places in percent of the box. */
  connectors?: ConnectorLayout | [x: number, y: number][]
  rotateAngle?: number
  /** Whether the element responds to the pointer and may start lines now; `isBeside`, the pointer is not on it. */
  filter?: (element: ConnectableElement, isBeside: boolean) => boolean
  /** Whether a place on it is free ground for a line whose other end is free, or at an element that it holds. */
  isGround?: (place: ClientPoint, otherId?: string) => boolean
}

/** What listeners of line events receive. */
export interface LineEvent {
  sourceType: LineTargetType
  type: LineEventType
  line?: SvgConnectorLine
  sourceId?: string
  source?: ConnectableElement
  targetId?: string
  target?: ConnectableElement
  success?: boolean
  fromDraw?: boolean
  errorType?: LineErrorCode
  msg?: string
  sourceEvent?: Event
  /** Of END_DRAW_LINE: absent when the line ended in empty space. */
  connected?: boolean
  /** The element an end leaves, and which end. */
  elementId?: string
  releaseSource?: boolean
  releaseTarget?: boolean
  descId?: string
  descContent?: string
  descPosition?: LabelPosition
}

export type LineListener = (type: LineEventType, event: LineEvent) => unknown

export const labelPositions = ['start', 'middle', 'end'] as const
export type LabelPosition = (typeof labelPositions)[number]

export interface LinesArea {
  minX: number
  minY: number
  maxX: number
  maxY: number
  width: number
  height: number
}

export interface StoredDot {
  id: string
  name?: string
  color?: string
  hoverColor?: string
  selectedColor?: string
  pos: Point
  positionType: AnchorPositionType
  relativePosition?: AnchorPosition
  shapeType?: string
}

export interface StoredElement {
  id: string
  name?: string
  source?: boolean
  target?: boolean
  maxInConnectLineCount?: number
  maxOutConnectLineCount?: number
  connectors?: StoredDot[]
  connectorPositionType?: AnchorPositionType
  initConnectors?: ElementOptions['connectors']
}

/** One part of a routed line, from joint to joint, in the line's own frame. */
export interface SvgAnchorLinePart {
  id: string
  name?: string
  autoPath: boolean
  /** The user placed this end; it stays when the line is split anew. */
  fixedStart: boolean
  fixedEnd: boolean
  /** The part shows a handle at this end. */
  enableStartAnchor: boolean
  enableEndAnchor: boolean
  xEnd: number
  xStart: number
  yEnd: number
  yStart: number
  /** Control points of a curve, once the user has moved them. */
  controlPos1?: Point
  controlPos2?: Point
}

export interface StoredRoute {
  id?: string
  name?: string
  strategyType?: SplitStrategyType
  /** Where the line's start point lies in the frame of the parts. */
  offsets?: Point
  list: SvgAnchorLinePart[]
}

export interface StoredLine {
  id: string
  name?: string
  lineOptions: LineOptions
  autoDynamicStartConnector: boolean
  autoDynamicEndConnector: boolean
  startElementId?: string
  endElementId?: string
  startConnectorType?: AnchorPositionType
  startConnectorRelativePosition?: AnchorPosition
  startConnectorRelativePos?: Point
  endConnectorType?: AnchorPositionType
  endConnectorRelativePosition?: AnchorPosition
  endConnectorRelativePos?: Point
  /** Written by earlier versions. */
  startConnectorId?: string
  endConnectorId?: string
  line: StoredRoute
  xSection: number
  ySection: number
  xStart: number
  yStart: number
  xEnd: number
  yEnd: number
  showStartDesc: boolean
  showMiddleDesc: boolean
  showEndDesc: boolean
  startDesc?: string
  middleDesc?: string
  endDesc?: string
  detour?: Detour
  isLed?: boolean
}

/** The way that a line went before it was led around something, and the turns that it makes since. */
export interface Detour {
  before: Point[]
  turns: string
}

/** The layer's part of a drawing document. */
export interface StoredLines {
  elements: StoredElement[]
  lines: StoredLine[]
  options?: LineCanvasOptions
}
