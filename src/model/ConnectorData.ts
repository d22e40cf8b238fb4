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

/** What the record says of its line once there is one. */
interface RecordedLine {
  readonly startElement?: { readonly id: string }
  readonly endElement?: { readonly id: string }
  /** The line's look without one that passes. */
  readonly ownOptions: LineOptions
}

/**
 * Which nodes a line joins and how it looks. A free end has the id "". A record without a line says what it was made
 * with; afterwards it reads all of it from the line.
 */
export class ConnectorData {
  private line?: RecordedLine

  constructor(
    private readonly sourceId: string,
    private readonly targetId: string,
    private readonly look: LineOptions,
    /** laid over the line while it is selected or hovered */
    public selectedStyle: Partial<LineOptions> = clonePlain(selectedLook),
    public enableEdit = false,
    public selected = false,
  ) {}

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

  follow(line: RecordedLine) {
    this.line = line
  }

  get preNodeId(): string {
    return this.line ? (this.line.startElement?.id ?? '') : this.sourceId
  }
  get nextNodeId(): string {
    return this.line ? (this.line.endElement?.id ?? '') : this.targetId
  }
  /** To read; a change goes through the connector. */
  get style(): LineOptions {
    return this.line?.ownOptions ?? this.look
  }

  toJSON() {
    return { preNodeId: this.preNodeId, nextNodeId: this.nextNodeId, style: this.style }
  }
}
