import { markRaw, reactive } from 'vue'
import { DashedLineType } from '@/model'
import { generateUuid } from '@/base/ids'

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
}

/** A thin straight line: an alignment guide of a drawing, or a separator between the items of a composite node. */
export class ComponentLine {
  readonly id = `ZORVA_Component_Line_${generateUuid()}`
  readonly data: ComponentLineData

  constructor(
    readonly direction: ComponentLineDirection,
    x: number,
    y: number,
    len: number,
    color = 'deepskyblue',
    visible = false,
  ) {
    this.data = reactive({ x, y, len, lineStyle: DashedLineType.SOLID, lineWidth: 1, visible, color })
    markRaw(this)
  }

  show() {
    this.data.visible = true
  }

  hide() {
    this.data.visible = false
  }

  updateLen(x: number, y: number, len: number) {
    Object.assign(this.data, { x, y, len })
  }
}
