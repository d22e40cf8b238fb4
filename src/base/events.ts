/** Events of nodes and canvases on the event bus; each value is its own name. */
export enum NodeEvent {
  NODE_INITED = 'NODE_INITED',
  HOVER = 'HOVER',
  UN_HOVER = 'UN_HOVER',
  SELECTED = 'SELECTED',
  UN_SELECTED = 'UN_SELECTED',
  MOVED = 'MOVED',
  MOVING = 'MOVING',
  RESIZE = 'RESIZE',
  RESIZING = 'RESIZING',
  RESIZE_START = 'RESIZE_START',
  CLICK = 'CLICK',
  DB_CLICK = 'DB_CLICK',
  CONTEXT_MENU = 'CONTEXT_MENU',
  MOUSE_DOWN = 'MOUSE_DOWN',
  MOUSE_UP = 'MOUSE_UP',
  CONNECTED = 'CONNECTED',
  DISCONNECTED = 'DISCONNECTED',
  ADD_NODE = 'ADD_NODE',
  REMOVE_NODE = 'REMOVE_NODE',
  PROCESS_DATA_UPDATE = 'PROCESS_DATA_UPDATE',
  ROTATE_END = 'ROTATE_END',
  STYLE_UPDATE = 'STYLE_UPDATE',
  Z_INDEX_CHNAGE = 'Z_INDEX_CHNAGE',
  NODE_OVER = 'NODE_OVER',
  NODE_LEAVE = 'NODE_LEAVE',
  NODE_IN = 'NODE_IN',
  NODE_OUTING = 'NODE_OUTING',
  NODE_OUT = 'NODE_OUT',
  NODE_IMAGE_LOADED = 'NODE_IMAGE_LOADED',
  USER_SESSION_EXPIRED = 'USER_SESSION_EXPIRED',
  OPEN_LOGIN_DLG = 'OPEN_LOGIN_DLG',
}

/** Events of the line layer; listeners subscribe with the values. */
export enum LineEventType {
  START_DRAW_LINE = 'LineCanvas.START_DRAW_LINE',
  DRAWING_LINE = 'LineCanvas.DRAWING_LINE',
  END_DRAW_LINE = 'LineCanvas.END_DRAW_LINE',
  LINE_CONNECTED = 'LineCanvas.LINE_CONNECTED',
  LINE_CONNECT_FAILED = 'LineCanvas.LINE_CONNECT_FAILED',
  LINE_DISCONNECTED = 'LineCanvas.LINE_DISCONNECTED',
  LINE_DISCONNECT_FAILED = 'LineCanvas.LINE_DISCONNECT_FAILED',
  LINE_CLICK = 'LINE_CLICK',
  LINE_DBLCLICK = 'LINE_DBLCLICK',
  LINE_HOVER = 'LINE_HOVER',
  LINE_UN_HOVER = 'LINE_UN_HOVER',
  LINE_CONTEXT_MENU = 'LINE_CONTEXT_MENU',
  LINE_ADD = 'LINE_ADD',
  LINE_REMOVE = 'LineCanvas.LINE_REMOVE',
  LINE_MOVE = 'LineCanvas.LINE_MOVE',
  LINE_DESC_DBLCLICK = 'LINE_DESC_DBLCLICK',
}

/** Listener groups of the event bus. */
export enum EventGroup {
  GLOBAL = 'FLOW_GLOBAL',
  FLOW_CANVAS = 'FLOW_CANVAS',
  FLOW_NODE = 'FLOW_NODE',
  FLOW_CONNECTOR = 'FLOW_CONNECTOR',
}

/** The names for which the bus passes a node's events on to its parent. */
export const allEventNames: ReadonlySet<string> = new Set([
  ...Object.keys(NodeEvent),
  ...Object.keys(LineEventType),
])
