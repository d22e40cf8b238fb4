// What presses, clicks and the pointer do on a node of a canvas.
import type { DrawCanvas } from '@/canvas'
import { CanvasMode, diagramTypeNames, FunctionType, NodeEvent, NodeMode } from '@/model'
import { FlowContainerNode, type FlowNode } from '@/nodes'
import { t } from '@/plugins/locales'
import {
  addsToSelection,
  CLICK_SLIP,
  type ClientPoint,
  clientPoint,
  followPointer,
  isMainPress,
  type PressEvent,
} from '@/base/pointer'
import { EditorSettings } from '@/base/settings'
import { toast } from '@/base/toast'
import { dragNodes } from './dragNodes'

/** How long a click waits for a second one when selecting opens a pane, in ms. */
const SECOND_CLICK = 250

export const isStill = (canvas: DrawCanvas) => canvas.viewData.mode === CanvasMode.PREVIEW

/** Whether a press there starts a line; in other modes the border is there to take the node by. */
export const startsLine = ({ viewData: { mode } }: DrawCanvas, node: FlowNode, event: ClientPoint) =>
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
  private stopDrag?: () => void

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
    // Rows, lanes and cells leave the press to their composite.
    if (node.data.isCompositeItem || !isMainPress(event)) return
    if (node.data.enableEdit) this.leaveText(event)
    const { enableEdit, enableDrag, mode } = node.data
    if (enableEdit || mode === NodeMode.SOURCE) return
    // The press is for a line, or turns the selected node, whose handle may lie over this one.
    if ([CanvasMode.EDIT_LINE, CanvasMode.ROTATE_NODE].includes(canvas.viewData.mode)) return
    if (this.meansLine(event)) {
      this.stopDrag?.()
      this.stopDrag = refuseLine(canvas, event)
      return
    }
    const nodes = canvas.getMovedNodes(node)
    if (nodes.length > 1 || (enableDrag && mode === NodeMode.MOVE)) {
      this.stopDrag?.()
      this.stopDrag = dragNodes(canvas, nodes, node, event)
    }
  }

  /** From the border of a step that lets no line out one still means to pull one. */
  private meansLine(event: PressEvent) {
    const { canvas, node } = this
    const { enableSource, enableTarget } = node.data
    const isEnd = canvas.isFlow && enableTarget && !enableSource
    return (
      isEnd &&
      !node.isInHand &&
      canvas.viewData.mode === CanvasMode.SMART &&
      node.isInBand(clientPoint(event))
    )
  }

  /** Who has written into a node draws on from its border: the press ends the text and starts the line. */
  private leaveText(event: PressEvent) {
    const { canvas, node } = this
    const isOnDot = node.data.mode === NodeMode.SOURCE || (event instanceof MouseEvent && node.isAtDot(event))
    if (!isOnDot && (!node.data.enableSource || !node.isInBand(clientPoint(event)))) return
    canvas.endWriting()
    canvas.unSelectNode(node.id)
    if (isOnDot || startsLine(canvas, node, clientPoint(event))) node.updateMode(NodeMode.SOURCE)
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
    const selected = !node.isInHand
    if (selected) canvas.selectNode(node.id, addsToSelection(event))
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
    if (node.data.editable) canvas.editText(node)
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
    if (canvas.hovered !== node) canvas.hovered?.unHover()
    canvas.hovered = node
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
    this.canvas.hovered = undefined
  }

  destroy() {
    clearTimeout(this.secondClick)
    this.stopDrag?.()
  }
}

/** Says why no line comes once the pointer has moved. */
function refuseLine({ viewData }: DrawCanvas, press: PressEvent) {
  let isSaid = false
  return followPointer(press, {
    slip: CLICK_SLIP,
    move() {
      if (!isSaid)
        toast.warning(`[${t(diagramTypeNames.get(viewData.diagramType) ?? '')}]: ${t('LINE_OUT_MAX_LIMIT')}`)
      isSaid = true
    },
    end() {},
  })
}

/** Goes on writing in the next entry, cell or lane of a composite. Its title stands before the first one. */
export function editBeside(canvas: DrawCanvas, node: FlowNode, step: 1 | -1, inTitle = false) {
  const composite = node.data.isCompositeItem ? node.currentContainerNode : node
  if (!(composite instanceof FlowContainerNode)) return
  const places = [...(composite.data.hasHeader ? [composite] : []), ...composite.getCompositeItemNodes()]
  const next = places[places.indexOf(node) + step]
  if (next) canvas.editText(next, inTitle || next === composite)
}
