// What the node views share: their props, how they find their node, and small pieces of look.
import { type CSSProperties, inject, type InjectionKey, reactive } from 'vue'
import type { DrawCanvas } from '@/canvas'
import {
  defaultNodeBgPic,
  type NodeData,
  type NodeStyle,
  previewNodeStyle,
  type TextAlign,
  textAlignFlex,
  WritingMode,
} from '@/model'
import { type FlowNode, shadowOf } from '@/nodes'

export interface NodeViewProps {
  nodeId?: string
  /** Draws a small still picture, as in the palette. */
  preview?: boolean
  /** Draws a still sample in full size of a node that is on no canvas. */
  tipNode?: boolean
  /** The record to draw when the node is on no canvas. */
  nodeData?: NodeData
}

/** A drawing surface provides its canvas to what it draws: several of them may show the same drawing. */
export const surfaceCanvas: InjectionKey<DrawCanvas> = Symbol('canvas')

/** The node that a view draws, and its canvas. Neither is there in palette cells and samples. */
export function findNode({ nodeId, preview }: NodeViewProps): {
  canvas?: DrawCanvas
  node?: FlowNode
} {
  const canvas = preview || !nodeId ? undefined : inject(surfaceCanvas, undefined)
  return { canvas, node: canvas?.findNodeById(nodeId!) ?? undefined }
}

/** The record that a shape or icon view draws. Given the id of a node, it draws that node or nothing. */
export function nodeOrThrow<Data extends NodeData = NodeData>(props: NodeViewProps) {
  const { canvas, node } = findNode(props)
  const data = canvas ? node?.data : props.nodeData
  if (!data) throw new Error(`未找到组件nodeId:${props.nodeId}`)
  return { canvas, node, data: data as Data }
}

/** The record that a container view draws: the node's, else the one it is given, made small for a preview. */
export function nodeOrRecord<Data extends NodeData>(props: NodeViewProps & { nodeData: NodeData }) {
  const { canvas, node } = findNode(props)
  const { nodeData, preview } = props
  const data = node?.data ?? (nodeData.isCompositeItem ? nodeData : fitToPreviewBox(preview, nodeData))
  return { canvas, node, data: reactive(data) as Data }
}

/** A turned text reads from right to left, line after line, though its style says "vertical-lr". */
export const writingMode = (stored?: string) =>
  (stored === WritingMode.VERTICAL ? 'vertical-rl' : stored) as CSSProperties['writingMode']

/** A copy that fills 80 % of the preview box along its longer side; without `preview` the record itself. */
export function fitToPreviewBox<Data extends NodeData>(preview: boolean | undefined, data: Data): Data {
  if (!preview) return data
  const copy = data.deepClone() as Data
  const { width, height } = data.style
  const scale = 0.8 / Math.max(width / previewNodeStyle.width, height / previewNodeStyle.height)
  copy.style.width = width * scale
  copy.style.height = height * scale
  return copy
}

/** The SVG dash pattern of a border style. */
export function borderDashArray(style: string | undefined, width: number | undefined): string | undefined {
  const unit = width || 1
  if (style === 'dotted') return `${2 * unit} ${2 * unit}`
  if (style === 'dashed') return `${4 * unit} ${4 * unit}`
  return style === 'solid' ? 'none' : undefined
}

export const px = (value: number | undefined) => (value === undefined ? undefined : `${value}px`)

/** How far from its middle a small button can be hit, however far the drawing is away. */
export const buttonReach = (canvas: DrawCanvas | undefined) => ({
  '--reach': px(8 / (canvas?.viewData.scale ?? 1)),
})

/** The flex-box keyword of a text alignment; centred when there is none. */
export const flexAlign = (align: string | undefined) => textAlignFlex[align as TextAlign] ?? 'center'

export function boxShadow(style: NodeStyle): string | undefined {
  const shadow = shadowOf(style)
  return shadow && `${shadow.x}px ${shadow.y}px ${shadow.blur}px ${shadow.color}`
}

/** That of a shape or icon, which it follows. */
export function dropShadow(style: NodeStyle): string | undefined {
  const shadow = boxShadow(style)
  return shadow && `drop-shadow(${shadow})`
}

/** The background picture that a node other than a picture node shows. It fades with all that stands on it. */
export function bodyPicture({ bgPicture, opacity }: NodeStyle): CSSProperties | undefined {
  return bgPicture && bgPicture !== defaultNodeBgPic ? { ...pictureStyle(bgPicture), opacity } : undefined
}

export function pictureStyle(address: string): CSSProperties {
  return { backgroundImage: pictureUrl(address), backgroundSize: '100% 100%', backgroundRepeat: 'no-repeat' }
}

/**
 * A picture address from a drawing as a CSS value: web addresses, inline pictures and the program's own files.
 * Anything else shows nothing.
 */
export function pictureUrl(address: string): string | undefined {
  const url = URL.parse(address, document.baseURI)
  const own = new URL('./', document.baseURI).href
  if (!url || !(/^(https?|blob):|^data:image\//i.test(url.href) || url.href.startsWith(own))) return undefined
  return `url("${url.href.replace(/["\\\s]/g, encodeURIComponent)}")`
}
