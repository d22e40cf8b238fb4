// What presses, clicks and the pointer do on a node of a canvas.
import type { DrawCanvas } from '@/canvas'
import { CanvasMode, type ContainerNodeData, FunctionType, NodeEvent, NodeMode } from '@/model'
import { boundedDrag, FlowContainerNode, type FlowNode } from '@/nodes'
import { t } from '@/plugins/locales'
import { CLICK_SLIP, type PressEvent } from '@/base/pointer'
import { EditorSettings } from '@/base/settings'
import { toast } from '@/base/toast'

/** How long a click waits for a second one when selecting opens a pane, in ms. */
const SECOND_CLICK = 250

export const isStill = (canvas: DrawCanvas) => canvas.viewData.mode === CanvasMode.PREVIEW

/** A selection of several nodes or with free lines, and the nodes of a group, are dragged together. */
const movesWithOthers = ({ factory, data }: DrawCanvas, node: FlowNode) =>
  node.inGroup ||
  (node.data.selected &&
    (factory.multiSelected.value ||
      data!.selectConnectors.some(({ connectorLine }) => connectorLine?.hasFreeEnd())))

export function canDragAlone(canvas: DrawCanvas, node: FlowNode) {
  const { enableDrag, mode, enableEdit, isCompositeItem } = node.data
  return (
    !isStill(canvas) &&
    enableDrag &&
    mode === NodeMode.MOVE &&
    !enableEdit &&
    !isCompositeItem &&
    canvas.viewData.mode !== CanvasMode.EDIT_LINE &&
    !movesWithOthers(canvas, node)
  )
}

/** Whether a press there starts a line; in other modes the border is there to take the node by. */
export const startsLine = ({ viewData: { mode } }: DrawCanvas, node: FlowNode, event: MouseEvent) =>
  (mode === CanvasMode.SMART || mode === CanvasMode.EDIT_LINE) && node.canOutLine(event)

function closePickers({ viewData }: DrawCanvas) {
  viewData.selectNodeShow = false
  viewData.replaceNodeShow = false
}

export function leaveTextFields() {
  const focused = document.activeElement
  if (focused instanceof HTMLTextAreaElement || focused instanceof HTMLInputElement) focused.blur()
}

export class NodeGestures {
  /** Where the pointer and the node were at the last press. */
  private pressed = { clientX: 0, clientY: 0, place: '' }
  private secondClick?: ReturnType<typeof setTimeout>

  constructor(
    private readonly canvas: DrawCanvas,
    private readonly node: FlowNode,
  ) {}

  private place() {
    const { x, y, width, height, transform } = this.node.data.style
    return [x, y, width, height, transform?.rotate ?? 0].join()
  }

  press(event: PressEvent) {
    const { canvas, node } = this
    if (isStill(canvas)) return
    if ('clientX' in event)
      this.pressed = { clientX: event.clientX, clientY: event.clientY, place: this.place() }
    const { enableEdit, mode } = node.data
    if (
      ('button' in event && event.button) ||
      enableEdit ||
      mode === NodeMode.SOURCE ||
      canvas.viewData.mode === CanvasMode.EDIT_LINE
    )
      return
    if (movesWithOthers(canvas, node)) dragTogether(canvas, node, event)
  }

  click(event: MouseEvent) {
    const { enableEdit, isMoving } = this.node.data
    if (isStill(this.canvas) || enableEdit || isMoving) return
    if (!EditorSettings.defaultSettings.selectOpenStylePane) return this.select(event)
    // A double click edits; the pane must not open and close under it.
    if (this.secondClick) {
      clearTimeout(this.secondClick)
      this.secondClick = undefined
    } else {
      this.secondClick = setTimeout(() => {
        this.secondClick = undefined
        this.select(event)
      }, SECOND_CLICK)
    }
  }

  private select(event: MouseEvent) {
    const { canvas, node, pressed } = this
    const slipped = [event.clientX - pressed.clientX, event.clientY - pressed.clientY].some(
      (distance) => Math.abs(distance) > CLICK_SLIP,
    )
    if (slipped || this.place() !== pressed.place) return
    event.preventDefault()
    event.stopPropagation()
    node.emit(NodeEvent.CONTEXT_MENU, { cancel: true })
    leaveTextFields()
    closePickers(canvas)
    const selected = !node.data.selected
    if (selected) canvas.selectNode(node.id, event.ctrlKey || event.metaKey)
    else canvas.unSelectNode(node.id)
    if (EditorSettings.defaultSettings.selectOpenStylePane)
      canvas.factory.manageData.hideStyleSettingPane = !selected
  }

  contextMenu(event: MouseEvent) {
    const { canvas, node } = this
    if (isStill(canvas)) return
    closePickers(canvas)
    if (event.ctrlKey) {
      this.select(event)
      event.preventDefault()
      event.stopPropagation()
    } else if (!node.data.isContainer) {
      node.emit(NodeEvent.CONTEXT_MENU, { sourceEvent: event, id: node.id, type: 'NODE' })
    }
  }

  edit() {
    const { canvas, node } = this
    if (isStill(canvas) || node.data.isContainer) return
    if (node.data.editable) startEdit(canvas, node)
    else toast.info(t('组件不可编辑!'))
  }

  over(event: MouseEvent) {
    const { canvas, node } = this
    const { data } = node
    if (isStill(canvas) || data.isMoving || data.isResizing) return
    if (data.isCompositeItem) return this.overItem(event)
    if (data.enableSource && node.functionType() !== FunctionType.SIMPLE_CONTAINER)
      node.caculateMouseBorderDistance(event)
    // Of these, the body decides; just outside the border the pointer is not on it.
    else if (startsLine(canvas, node, event)) node.updateMode(NodeMode.SOURCE)
    node.hover()
  }

  /** A press on the open ground of a list entry, lane or cell must not drag the whole composite. */
  private overItem(event: MouseEvent) {
    const { node } = this
    if (!('needActionToPlainNode' in node)) return
    const item = node as FlowNode & { needActionToPlainNode(event: MouseEvent): boolean }
    if (item.needActionToPlainNode(event)) return
    const container = node.currentContainerNode
    if (container?.data.mode === NodeMode.MOVE) container.updateMode(NodeMode.FIXED)
    event.stopPropagation()
  }

  leave() {
    const { isMoving, isResizing, isCompositeItem } = this.node.data
    if (isStill(this.canvas) || isMoving || isResizing || isCompositeItem) return
    this.node.unHover()
  }

  destroy() {
    clearTimeout(this.secondClick)
  }
}

/** Opens the text of a node, or another one that belongs to it. */
export function startEdit(canvas: DrawCanvas, node: FlowNode, text: { enableEdit?: boolean } = node.data) {
  text.enableEdit = true
  canvas.viewData.enableEdit = true
  closePickers(canvas)
}

/** Goes on writing in the next entry, cell or lane of a composite. Its title stands before the first one. */
export function editBeside(canvas: DrawCanvas, node: FlowNode, step: 1 | -1, inTitle = false) {
  const composite = node.data.isCompositeItem ? node.currentContainerNode : node
  if (!(composite instanceof FlowContainerNode)) return
  const places = [...(composite.data.hasHeader ? [composite] : []), ...composite.getCompositeItemNodes()]
  const next = places[places.indexOf(node) + step]
  if (!next) return
  leaveTextFields()
  canvas.selectNode(next.id)
  const title = inTitle || next === composite ? (next.data as ContainerNodeData).headerData : undefined
  startEdit(canvas, next, title ?? next.data)
}

/** Drags the selection, or the group that the node belongs to. */
function dragTogether(canvas: DrawCanvas, node: FlowNode, event: PressEvent) {
  const root = node.group?.getRootGroup()
  const chosen: readonly FlowNode[] = !root
    ? canvas.getPlainSelectedNodes(true)
    : root.selected
      ? (canvas.data?.selectNodes ?? [])
      : root.getAllNodes()
  const frames = root
    ? new Set(root.selected ? [root] : [])
    : new Set(chosen.flatMap((other) => other.group?.getRootGroup() ?? []))

  // A container takes its children along.
  const containers = new Set(chosen.map((other) => other.getRootSelectedContainer()))
  const nodes = chosen.filter(
    (other) => !containers.has(other.getRootContainer()) || !other.getRootContainer(),
  )
  const ids = nodes.map(({ id }) => id)
  const { width, height } = canvas.viewData
  const bounds = EditorSettings.defaultSettings.autoResize
    ? undefined
    : { left: 0, right: width, top: 0, bottom: height }

  let moved = false
  boundedDrag(
    event,
    nodes,
    (offset) => {
      if (!moved) canvas.beginGesture()
      moved = true
      for (const other of nodes) other.move({ ...offset }, { quiet: true, underway: true })
      if (!root || root.selected) canvas.lineLineInstance?.moveSelectedLines(offset.offsetX, offset.offsetY)
      canvas.repaints(ids)
      for (const group of frames) group.updateStatus()
    },
    (released) => {
      if (!moved) return
      for (const other of nodes) other.move({})
      canvas.endGesture(!!released)
      for (const group of frames) group.updateStatus()
    },
    bounds,
  )
}
