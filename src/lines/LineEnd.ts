import type { Point } from '@/geometry'
import { AnchorPositionType } from '@/model'
import type { ConnectableElement } from './ConnectableElement'
import { ConnectorStatus } from './lineEnums'
import type { SvgConnectorLine } from './SvgConnectorLine'
import type { SvgElementConnector } from './SvgElementConnector'

export type LineSide = 'start' | 'end'

/** One end of a line: on a dot of an element, or free at a point. */
export class LineEnd {
  element?: ConnectableElement
  private dot?: SvgElementConnector
  /** The element and dot under the pointer while this end is drawn or moved. */
  tempElement?: ConnectableElement
  tempConnector?: SvgElementConnector
  /** The dot is chosen anew at every paint. */
  auto = true
  /** In canvas units; of a joined end, the centre of its dot. */
  x = 0
  y = 0

  constructor(
    readonly line: SvgConnectorLine,
    readonly side: LineSide,
  ) {}

  get connector(): SvgElementConnector | undefined {
    return this.dot
  }
  set connector(dot) {
    if (dot === this.dot) return
    this.dot = dot
    // It stores no dot that serves no line any more.
    this.element?.touch()
  }

  get other(): LineEnd {
    return this.side === 'start' ? this.line.end : this.line.start
  }

  /** The element the end is drawn to: a candidate comes before the joined one. */
  get aim(): ConnectableElement | undefined {
    return this.tempElement ?? this.element
  }

  moveTo({ x, y }: Point) {
    this.x = x
    this.y = y
  }

  /** Joins the end to an element, at a dot when one is given; on the same element it keeps its own. */
  join(element?: ConnectableElement, connector?: SvgElementConnector) {
    if (element !== this.element) this.release()
    const dot = connector ?? this.connector
    if (element === this.element && dot === this.connector) return
    this.element = element
    this.connector = dot
    element?.addLine(this.line, this.side)
    this.line.touch()
  }

  /** Takes the end off its element; it stays where it is. */
  release() {
    const { element } = this
    if (!element) return
    this.element = this.connector = undefined
    element.removeLine(this.line, this.side)
    element.checkAndRemoveFreeAutoConnectors()
    this.line.touch()
  }

  releaseTemp() {
    this.tempConnector?.updateStatus(ConnectorStatus.HIDDEN)
    this.tempElement = this.tempConnector = this.line.sides = undefined
  }

  /** A message runs between the sides of two timelines that face each other, wherever these are moved. */
  faceOther() {
    const { element, connector, other } = this
    if (!connector || !element?.box().isTimeline || !other.aim?.box().isTimeline) return
    const [own, far] = [element.area(), other.aim.area()]
    const { x, y } = connector.pos
    const facing = far.right < own.left ? 0 : far.left > own.right ? 100 : x
    if (facing === x) return
    this.connector = element.getConnector([AnchorPositionType.CURSOR_CHOOSE, { x: facing, y }])
    this.line.touch()
  }

  /** Whether the element may take this end. The line itself doesn't count against its limits. */
  mayJoin(element: ConnectableElement): boolean {
    return this.side === 'start' ? element.canAddOutLine(false, this.line) : element.canAddInLine(this.line)
  }

  /** Goes to its dot, that of a candidate first; answers whether it has moved. */
  settle(): boolean {
    const [element, dot] = this.tempConnector
      ? [this.tempElement, this.tempConnector]
      : [this.element, this.connector]
    if (!element || !dot) return false
    const { x, y } = element.pointAt(dot.pos)
    if (x === this.x && y === this.y) return false
    this.moveTo({ x, y })
    return true
  }
}
