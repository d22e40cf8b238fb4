import { translate } from '@/plugins/locales'
import { ContainerNodeData, type ContainerDirection, type OtherParams } from './ContainerNodeData'
import { NodeStatus } from './coreEnums'
import { defaultNodeStyle, headerNodeStyle, hoverNodeStyle, selectedNodeStyle } from './defaultStyles'
import { HeaderData } from './HeaderData'
import { AnchorPositionType, ConnectorLayout } from './lineOptions'
import { type GivenNode, NodeData } from './NodeData'
import type { NodeBorder, NodeStyle } from './nodeStyle'
import type { NodeType } from './nodeType'
import { nodeTypeMetadata } from './nodeTypeMetadata'
import { ShapeType } from './shapeType'

/** One row of a shape library: what a new node of a type is, beyond the default look. */
export interface TemplateRow {
  /** A number for an outline that comes with the type. */
  shape: keyof typeof ShapeType | number
  /** width and height */
  size: readonly [number, number]
  /**
   * What is allowed, one letter each: S, T: lines may start, end at the node; D: dragging; R: resizing.
   * L: resizing keeps the proportions. "STDR" when not given.
   */
  flags?: string
  /** Chinese source of the text */
  text?: string
  /** the name of the type when not given */
  desc?: string
  /** the middles and corners of the border when not given */
  anchors?: keyof typeof ConnectorLayout
  fill?: string
  /** holds for the selected and hovered look, too */
  border?: NodeBorder
  /** more of the node's own style, and of its current look */
  style?: Partial<NodeStyle>
  current?: Partial<NodeStyle>
  editable?: false
  autoResize?: true
  composite?: true
  container?: ContainerRow
}

export interface ContainerRow {
  direction?: ContainerDirection
  /** Chinese source of the header's title; no header without it */
  title?: string
  /** thickness of the header */
  header?: number
  collapsible?: false
  squareCorners?: true
  otherParams?: OtherParams
}

/** The shapes of one family by the member names of their types. */
export type NodeTypeRepo = Partial<Record<keyof typeof NodeType, TemplateRow>>

/** Makes the record from which new nodes of a type are cloned. */
export function buildTemplate(type: NodeType, row: TemplateRow): NodeData {
  const { size, flags = 'STDR', text = '', fill = defaultNodeStyle.fill, style, current, container } = row
  const look = { color: defaultNodeStyle.color, fill }
  const { color, size: width, style: line } = defaultNodeStyle.border
  const border = { color, size: width, style: line, ...row.border }
  const template: GivenNode = {
    type,
    style: {
      shape: typeof row.shape === 'number' ? row.shape : ShapeType[row.shape],
      width: size[0],
      height: size[1],
      x: 0,
      y: 0,
      fontSize: defaultNodeStyle.fontSize,
      ...look,
      fontWeight: defaultNodeStyle.fontWeight,
      fontStyle: defaultNodeStyle.fontStyle,
      textDecoration: defaultNodeStyle.textDecoration,
      textAlign: defaultNodeStyle.textAlign,
      fontName: defaultNodeStyle.fontName,
      ...style,
      border: { ...border, ...style?.border },
    },
    status: NodeStatus.NORMAL,
    selectedStyle: { border: { ...selectedNodeStyle.border, ...row.border } },
    hoverStyle: { border: { ...hoverNodeStyle.border, ...row.border } },
    currentStyle: { ...look, ...current, border: { ...border, ...current?.border } },
    lockAspectRatio: flags.includes('L'),
    enableSource: flags.includes('S'),
    enableTarget: flags.includes('T'),
    enableDrag: flags.includes('D'),
    enableResize: flags.includes('R'),
    enableEdit: false,
    selected: false,
    content: text && translate(text),
    desc: row.desc ?? nodeTypeMetadata[type]?.name,
    editable: row.editable,
    isComposite: row.composite,
    props: row.anchors && {
      connectorPositionType: AnchorPositionType.BORDER_RELATIVE,
      connectors: ConnectorLayout[row.anchors],
    },
    enableAutoResize: row.autoResize,
  }
  const record = container
    ? ContainerNodeData.getInstanceFromData({ ...template, ...containerValues(container) })
    : NodeData.getInstanceFromData(template)
  if (text) record.defaultContent = text
  if (record instanceof ContainerNodeData && record.headerData)
    record.headerData.defaultTitle = container?.title
  return record
}

function containerValues(row: ContainerRow) {
  const { direction = 'column', title, header = headerNodeStyle.height, collapsible = true } = row
  return {
    direction,
    collapsed: collapsible,
    hasHeader: !!title,
    headerData: title ? buildHeader(title, direction, header) : undefined,
    enableBorderRadius: !row.squareCorners,
    otherParams: row.otherParams,
  }
}

function buildHeader(title: string, direction: ContainerDirection, thickness: number): HeaderData {
  const { shape, color, fill, bgPicture, fontName, fontSize, fontWeight } = headerNodeStyle
  return HeaderData.getInstanceFromData({
    title: translate(title),
    ...{ shape, color, fill, bgPicture, fontName, fontSize, fontWeight },
    [direction === 'column' ? 'height' : 'width']: thickness,
  })
}
