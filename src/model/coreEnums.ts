// Small stored vocabularies of canvases and nodes. Their values stand in drawings and never change.

/** Behaviour class of a node type: decides its node class, its view and whether it is a container. */
export enum FunctionType {
  GRAPH = 0,
  CONTAINER = 1,
  PROCESS = 2,
  SIMPLE_CONTAINER = 3,
  LIST_CONTAINER = 4,
  TABLE_CONTAINER = 5,
  SWIM_POOL = 6,
  SEQUENCE_LIFE_LINE = 7,
  SEQUENCE_ACTIVATION = 8,
  COMPOSITE_CONTAINER_ITEM = 9,
  CLASS_FIELD_NODE = 10,
  CLASS_METHOD_NODE = 11,
  CLASS_NODE = 12,
  DB_FIELD_NODE = 14,
  DB_INDEX_NODE = 15,
  DB_TABLE_NODE = 16,
  TREE_ROOT_NODE = 17,
  TREE_CHILD_NODE = 18,
  STATIC_GRAPH = 100,
  STATIC_PRESET_GRAPH = 101,
}

/** Function types whose nodes hold other nodes and have a `ContainerNodeData`. */
export const containerFunctionTypes: FunctionType[] = [
  FunctionType.CONTAINER,
  FunctionType.SIMPLE_CONTAINER,
  FunctionType.SWIM_POOL,
  FunctionType.TABLE_CONTAINER,
  FunctionType.LIST_CONTAINER,
  FunctionType.SEQUENCE_LIFE_LINE,
  FunctionType.SEQUENCE_ACTIVATION,
  FunctionType.COMPOSITE_CONTAINER_ITEM,
  FunctionType.CLASS_FIELD_NODE,
  FunctionType.CLASS_METHOD_NODE,
  FunctionType.CLASS_NODE,
  FunctionType.DB_FIELD_NODE,
  FunctionType.DB_INDEX_NODE,
  FunctionType.DB_TABLE_NODE,
  FunctionType.TREE_ROOT_NODE,
  FunctionType.TREE_CHILD_NODE,
]

export enum CanvasStatus {
  ACTIVE,
  DISABLE,
  MODIFY_ENABLE,
}

/** What the pointer does on a canvas. */
export enum CanvasMode {
  SMART,
  SELECT,
  EDIT_LINE,
  DRAG_CANVAS,
  ROTATE_NODE,
  PREVIEW,
}

/** What pressing a node does: start a line, drag the node, or leave it where it is. */
export enum NodeMode {
  SOURCE,
  MOVE,
  FIXED,
}

export enum NodeStatus {
  NORMAL,
  SELECTED,
  HOVERED,
}

export enum CanvasSizeChange {
  increase,
  decrease,
}

export enum ZoomDirection {
  enlarge,
  shrink,
}

/** States (first five) and steps of dragging and resizing a box. */
export enum DragResizeStatus {
  INIT = 'init',
  RESIZE_ACTIVATED = 'resize-activated',
  RESIZE_DISABLED = 'resize-disabled',
  DRAG_ACTIVATED = 'drag-activated',
  DRAG_DISABLED = 'drag-disabled',
  RESIZE_START = 'resize-start',
  RESIZING = 'resizing',
  RESIZE_END = 'resize-end',
  DRAG_START = 'drag-start',
  DRAGGING = 'dragging',
  DRAG_END = 'drag-end',
}

/** A box in canvas pixels. */
export class Area {
  constructor(public pos: { left: number; right: number; top: number; bottom: number }) {}

  area(): number {
    const { left, right, top, bottom } = this.pos
    return (right - left) * (bottom - top)
  }
}
