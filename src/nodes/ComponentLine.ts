import { markRaw, reactive } from 'vue'
import { DashedLineType } from '@/model'
import { generateUuid } from '@/shell/ids'

export enum ComponentLineDirection {
  HORIZONTAL = 'HORIZONTAL',
  VERTICAL = 'VERTICAL',
}

/** Which line of its box a guide marks: the first edge, the centre line or the last edge. */
export enum ComponentLinePosition {
  START,
  MIDDLE,
  END,
}

export interface ComponentLineData {
  x: number
  y: number
  len: number
  lineStyle: DashedLineType
  lineWidth: number
  visible: boolean
  color: string
  currentColor: string
}

/** A thin straight line: an alignment guide of a node, or a separator between the items of a composite node. */
export class ComponentLine {
  readonly id: string
  /** What the line is. */
  readonly realData: ComponentLineData
  /** What is shown of it, for a while stretched or coloured. */
  readonly data: ComponentLineData

  constructor(
    readonly direction: ComponentLineDirection,
    x: number,
    y: number,
    len: number,
    readonly position?: ComponentLinePosition,
    /** The node that the guide belongs to. */
    readonly componentId?: string,
    readonly posInComponent = false,
    color = 'deepskyblue',
    visible = false,
    id?: string,
    lineStyle = DashedLineType.SOLID,
  ) {
    this.id = id || `ZORVA_Component_Line_${generateUuid()}`
    this.realData = { x, y, len, lineStyle, lineWidth: 1, visible, color, currentColor: color }
    this.data = reactive({ ...this.realData })
    markRaw(this)
  }

  show() {
    this.data.visible = true
  }

  hide() {
    this.data.visible = false
  }

  /** A temporary colour lasts until the next call without one. */
  updateColor(color?: string, temporary = false) {
    if (color && !temporary) this.data.color = color
    this.data.currentColor = color || (temporary ? this.data.currentColor : this.data.color)
  }

  /** The coordinate across the line, by which guides are sorted. */
  getOrderValue(): number {
    return this.direction === ComponentLineDirection.HORIZONTAL ? this.data.y : this.data.x
  }

  updateLen(x: number, y: number, len: number, permanent = false) {
    Object.assign(this.data, { x, y, len })
    if (permanent) Object.assign(this.realData, { x, y, len })
  }

  revertData() {
    const { x, y, len, visible, lineWidth, lineStyle } = this.realData
    Object.assign(this.data, { x, y, len, visible, lineWidth, lineStyle })
  }
}
