import { clonePlain } from './clone'
import { ArrowStyle, type LineOptions } from './lineOptions'

const selectedLook: Partial<LineOptions> = { color: '#5f9ea0' }

export interface SavedConnectorData {
  preNodeId: string
  nextNodeId: string
  style: LineOptions
  selectedStyle?: Partial<LineOptions>
  enableEdit?: boolean
  selected?: boolean
}

/** Which nodes a line joins and how it looks. A free end has the id "". */
export class ConnectorData {
  preNodeId: string
  nextNodeId: string
  style: LineOptions
  /** laid over the line while it is selected or hovered */
  selectedStyle: Partial<LineOptions>
  enableEdit: boolean
  selected: boolean
  startPos = { x: 0, y: 0 }
  endPos = { x: 0, y: 0 }

  constructor(
    preNodeId: string,
    nextNodeId: string,
    style: LineOptions,
    selectedStyle: Partial<LineOptions> = clonePlain(selectedLook),
    enableEdit = false,
    selected = false,
  ) {
    this.preNodeId = preNodeId
    this.nextNodeId = nextNodeId
    this.style = style
    this.selectedStyle = selectedStyle
    this.enableEdit = enableEdit
    this.selected = selected
  }

  static getInstanceFromData(saved: SavedConnectorData): ConnectorData {
    if (!saved.style) throw new Error('A connector record needs a style')
    saved.style.endArrow ??= { enable: true, arrowFill: true, style: ArrowStyle.NORMAL }
    return new ConnectorData(
      saved.preNodeId,
      saved.nextNodeId,
      saved.style,
      saved.selectedStyle,
      saved.enableEdit,
      saved.selected,
    )
  }

  toJSON() {
    return { preNodeId: this.preNodeId, nextNodeId: this.nextNodeId, style: this.style }
  }
}
