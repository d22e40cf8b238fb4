import { toRaw } from 'vue'
import { clonePlain, FunctionType, type LineOptions, NodeEvent, type SketchOptions } from '@/model'
import {
  fittingLook,
  FlowContainerNode,
  type FlowNode,
  headerOf,
  keepsOwnLook,
  kindOf,
  neededLook,
  type NodeStylePatch,
  sharedLook,
  shownLook,
  shows,
} from '@/nodes'
import { t } from '@/plugins/locales'
import { mergeOptions } from '@/base/merge'
import { toast } from '@/base/toast'
import { boundingBox } from '@/base/turnedBox'
import type { DrawCanvas } from './DrawCanvas'
import { updateLineOptions } from './lineWiring'
import { hasSelectedTargets } from './selection'

/** A change of looks: fields for nodes, `headerStyle` for the headers of containers, `line` for lines. */
export type StylePatch = NodeStylePatch & { line?: Partial<LineOptions> }

function refuseWithoutSelection(canvas: DrawCanvas): boolean {
  if (hasSelectedTargets(canvas)) return false
  toast.info(t('未选中目标，无法修改样式!'))
  return true
}

// --- the selection

export function updateSelectedNodesStyle(canvas: DrawCanvas, patch: StylePatch, headerAware = false): void {
  if (!refuseWithoutSelection(canvas)) updateSelectedStyle(canvas, patch, headerAware)
}

/**
 * Changes the selected nodes and lines, and new ones with them; without a patch their stored looks show again. With
 * `headerAware` a container with a header takes the patch for the header, not for its body.
 */
export function updateSelectedStyle(canvas: DrawCanvas, patch?: StylePatch, headerAware = false): void {
  if (!canvas.data) return
  const { selectNodes, selectConnectors } = canvas.data
  /** What showed on one of them. A title in large letters says nothing about the steps that follow. */
  const shown: StylePatch = {}
  // A whole look, not a single choice.
  const isWhole = patch?.color && patch.fill
  const grounds = isWhole ? findGrounds(canvas) : undefined
  for (const node of selectNodes) {
    const { width, height, ...part } = patch ? partFor(node, patch, headerAware) : {}
    node.updateStyle(
      patch && clonePlain(grounds ? fittingLook(node.data, part, grounds.has(node)) : part),
      headerAware ? ownSketch(part) : undefined,
    )
    if (!keepsOwnLook(node.data)) mergeOptions(sharedLook(node.data, part), shown)
    if ((width || height) && !node.data.isCompositeItem) node.resize({ width, height })
  }
  updateNodeStyle(canvas, shown)
  const line = patch?.line
  for (const connector of selectConnectors) connector.updateStyle(clonePlain(line), ownSketch(line))
  if (line && selectConnectors.length) updateLineOptions(canvas, line)
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}

function partFor(
  { data }: FlowNode,
  { line: _line, ...patch }: StylePatch,
  headerAware: boolean,
): NodeStylePatch {
  const shown = shownLook(data, patch)
  if (!headerAware) return shown
  const { headerStyle, ...rest } = shown
  // Who writes in the body means that.
  if (!headerOf(data) || data.enableEdit) return rest
  const { border, fillOpacity, visible } = shown
  return { headerStyle, border, fillOpacity, visible }
}

/** What gets hand-drawn settings of its own no longer follows those of the drawing. */
const ownSketch = (patch?: { sketch?: SketchOptions }) => (patch?.sketch ? false : undefined)

/** Rounded corners of the selected containers. */
export function switchSelectedNodesRadius(canvas: DrawCanvas, enableRadius: boolean): void {
  if (refuseWithoutSelection(canvas)) return
  for (const node of canvas.data!.selectNodes) {
    if (node instanceof FlowContainerNode) node.roundCorners(enableRadius)
  }
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}

// --- new nodes

/** Changes the look of new nodes. Place and size are taken out of the patch. */
export function updateNodeStyle({ viewExtData }: DrawCanvas, patch: StylePatch): void {
  for (const key of ['x', 'y', 'width', 'height'] as const) delete patch[key]
  const look = clonePlain(patch)
  for (const key of neededLook) if (!look[key]) delete look[key]
  mergeOptions(look, viewExtData.nodeStyle, true)
}

/** Containers, and the shapes on which others lie. */
function findGrounds({ data }: DrawCanvas): Set<FlowNode> {
  // A text is nobody's ground, nor makes what it lies on one. A frame that hides nothing may get a fill.
  const filled = data!.nodes.filter(
    ({ data: record }) => shows(record, 'fill') && (!keepsOwnLook(record) || kindOf(record.type).isGround),
  )
  const boxes = filled.map((node) => {
    const style = toRaw(toRaw(node.data).style)
    return { node, layer: style.zIndex ?? 0, ...boundingBox(style) }
  })
  type Box = (typeof boxes)[number]
  const holds = (a: Box, b: Box) =>
    a.left <= b.left && a.top <= b.top && a.right >= b.right && a.bottom >= b.bottom && a !== b
  const shapes = boxes.filter(({ node: { data } }) => !data.isCompositeItem && !keepsOwnLook(data))
  const carries = (ground: Box) =>
    shapes.some((shape) => holds(ground, shape) && shape.layer >= ground.layer && !holds(shape, ground))
  // What lies on a lifeline lies on a line.
  const isGround = (box: Box) => {
    const { isGround, functionType } = kindOf(box.node.data.type)
    return isGround || (functionType !== FunctionType.SEQUENCE_LIFE_LINE && carries(box))
  }
  return new Set(boxes.filter(isGround).map(({ node }) => node))
}

// --- the whole drawing; a temporary look is shown, not stored, and ends with a call without a patch

export function updateAllNodeStyle(canvas: DrawCanvas, patch?: StylePatch, temporary = false): void {
  if (!canvas.data) return
  const grounds = patch && findGrounds(canvas)
  for (const node of canvas.data.nodes) {
    if (!patch) node.updateStyle()
    else if (keepsOwnLook(node.data)) continue
    else {
      const look = clonePlain(fittingLook(node.data, patch, grounds!.has(node)))
      if (temporary) node.updateTempStyle(look)
      else node.updateStyle(look)
    }
  }
  if (!patch) canvas.updatePreviewImg()
  else if (!temporary) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}

export function updateAllLineStyle(
  canvas: DrawCanvas,
  patch?: Partial<LineOptions>,
  temporary = false,
): void {
  updateLineStyle(canvas, patch, undefined, temporary)
}

/**
 * Changes the selected lines, the others, or all. A temporary look for all lines goes to the selected ones only, while
 * there are any.
 */
export function updateLineStyle(
  canvas: DrawCanvas,
  patch?: Partial<LineOptions>,
  selected?: boolean,
  temporary = false,
): void {
  const { connectors = [], selectConnectors = [] } = canvas.data ?? {}
  const which = selected ?? (temporary && selectConnectors.length ? true : undefined)
  for (const connector of connectors) {
    if (which !== undefined && selectConnectors.includes(connector) !== which) continue
    if (temporary) connector.updateTempStyle(clonePlain(patch))
    else connector.updateStyle(clonePlain(patch))
  }
  if (patch && !temporary) {
    updateLineOptions(canvas, patch)
    canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  }
  canvas.updatePreviewImg()
}

/** Sets the hand-drawn look of the drawing; all its nodes and lines follow it from now on. */
export function updateSketch(canvas: DrawCanvas, sketch?: SketchOptions, emit = true): void {
  const { viewExtData, data } = canvas
  if (sketch) {
    const { enableStroke, enableFill, roughness, fillStyle } = sketch
    Object.assign(viewExtData.sketch, { enableStroke, enableFill, roughness, fillStyle })
  }
  for (const node of data?.nodes ?? []) node.updateImageStyle(true)
  for (const connector of data?.connectors ?? []) connector.updateOriginalStyle(true)
  if (!viewExtData.sketch.enableStroke) {
    viewExtData.sketch.enableFill = false
    delete viewExtData.nodeStyle.sketch
    delete viewExtData.lineOptions.sketch
  }
  updateLineOptions(canvas, { sketch: viewExtData.sketch })
  if (emit) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}
