/*
 * Keeps an anchor dot's place, colours and status, and shows it as a div inside the page element
 * of its parent. Status and place change through updateStatus and updatePos, which both end in
 * paint. That makes the div when it is first needed, styles it anew and attaches it, or takes it
 * out while the dot is hidden. A change written straight to a field shows only at the next paint.
 */
import { type AnchorPosition, AnchorPositionPercent, type Point } from '@/geometry'
import { AnchorPositionType } from '@/model'
import { generateUuid } from '@/base/ids'
import type { ConnectableElement } from './ConnectableElement'
import { ConnectorShape, ConnectorStatus } from './lineEnums'
import type { StoredDot } from './types'

const radius = 4
const largeRadius = 12

export const dotColors = { color: '#65e85c', hoverColor: '#129a29', selectedColor: '#ee6d8c' }

/**
 * Null and targets without a class list, such as the document, give false rather than throw.
 */
export const isDot = (target: EventTarget | null) =>
  !!(target as Element | null)?.classList?.contains(SvgElementConnector.ELEMENT_CONNECTOR_CLASS_NAME)

/** An anchor dot: a place on an element where lines end. It has a page element only while it shows. */
export class SvgElementConnector {
  static readonly ELEMENT_CONNECTOR_CLASS_NAME = 'connector-anchor'

  name?: string
  /** In percent of the element's box. */
  pos: Point
  shapeType = ConnectorShape.CIRCLE
  color = dotColors.color
  hoverColor = dotColors.hoverColor
  selectedColor = dotColors.selectedColor
  connectorStatus = ConnectorStatus.HIDDEN
  /** What the dot returns to when the pointer leaves it. */
  lastStatus = ConnectorStatus.HIDDEN
  private div?: HTMLElement

  constructor(
    readonly parentElement: ConnectableElement,
    public positionType: AnchorPositionType = AnchorPositionType.BORDER_RELATIVE,
    public relativePosition?: AnchorPosition,
    pos: Point = { x: 0, y: 0 },
    readonly id = `SvgElementConnector-${generateUuid()}`,
  ) {
    const { color, hoverColor, selectedColor } = parentElement.canvas.options.connectorOptions ?? {}
    if (color) this.color = color
    if (hoverColor) this.hoverColor = hoverColor
    if (selectedColor) this.selectedColor = selectedColor
    // A named dot takes its place from the table and ignores `pos`, which counts only for other
    // dots or where no side is given.
    const percent = this.isNamed && relativePosition && AnchorPositionPercent[relativePosition]
    this.pos = percent ? { x: percent.left, y: percent.top } : pos
  }

  get isNamed() {
    return this.positionType === AnchorPositionType.BORDER_RELATIVE
  }

  updateStatus(status: ConnectorStatus) {
    if (status === this.connectorStatus) return
    this.connectorStatus = status
    // Hiding is not noted here, so `lastStatus` still tells how the dot last showed.
    if (status !== ConnectorStatus.HIDDEN) this.lastStatus = status
    this.paint()
  }

  updatePos(pos: Point) {
    this.pos = pos
    this.paint()
  }

  /** Shows the dot as its status says, or takes it out of the page. */
  paint() {
    const parent = this.connectorStatus !== ConnectorStatus.HIDDEN && this.parentElement.pageElement()
    if (!parent) return this.destroy()
    const div = (this.div ??= this.makeDiv())
    const large = this.connectorStatus !== ConnectorStatus.NORMAL
    // With a `pixel` of 1 a small dot at 50% gets `calc(50% - 4px)` and a width of 8px, a large
    // one 12px and 24px: either way its centre stays on `pos`.
    const r = (large ? largeRadius : radius) * this.parentElement.canvas.pixel
    div.style.left = `calc(${this.pos.x}% - ${r}px)`
    div.style.top = `calc(${this.pos.y}% - ${r}px)`
    div.style.width = div.style.height = `${2 * r}px`
    div.style.backgroundColor =
      this.connectorStatus === ConnectorStatus.HOVERED
        ? this.hoverColor
        : large
          ? this.selectedColor
          : this.color
    div.style.opacity = large ? '0.7' : '1'
    // Appending again would move a div that is already there behind its siblings.
    if (div.parentNode !== parent) parent.append(div)
  }

  destroy() {
    // The field keeps the div, so the next paint that shows the dot reuses it, and a second call
    // does nothing.
    this.div?.remove()
  }

  toJSON(): StoredDot {
    const { id, name, color, hoverColor, selectedColor, pos, positionType, relativePosition, shapeType } =
      this
    return { id, name, color, hoverColor, selectedColor, pos, positionType, relativePosition, shapeType }
  }

  private makeDiv(): HTMLElement {
    const div = document.createElement('div')
    div.id = this.id
    div.className = SvgElementConnector.ELEMENT_CONNECTOR_CLASS_NAME
    Object.assign(div.style, {
      position: 'absolute',
      boxSizing: 'border-box',
      borderRadius: this.shapeType === ConnectorShape.CIRCLE ? '50%' : '',
      cursor: 'crosshair',
      pointerEvents: 'auto',
      zIndex: '9999',
    })
    return div
  }
}
