export enum ConnectorShape {
  SQUARE = 'SQUARE',
  CIRCLE = 'CIRCLE',
  DIAMOND = 'DIAMOND',
  CUSTOM = 'CUSTOM',
}

/** Status of an anchor dot or a line handle. */
export enum ConnectorStatus {
  HIDDEN = 'HIDDEN',
  NORMAL = 'NORMAL',
  HOVERED = 'HOVERED',
  SELECTED = 'SELECTED',
}

/** Status of an element that lines connect to. */
export enum ElementStatus {
  NORMAL = 'NORMAL',
  HOVERED = 'HOVERED',
}

/** Status of a line and of each of its parts. */
export enum LineDrawStatus {
  INIT = 'INIT',
  DRAWING = 'DRAWING',
  END = 'END',
}

/** `CANVAS` is also the event bus group of all line events. */
export enum LineTargetType {
  LINE = 'LINE',
  ELEMENT = 'ELEMENT',
  CONNECTOR = 'CONNECTOR',
  CANVAS = 'CANVAS',
}

/** Why a connection or a disconnection was refused; also the translation key of the text shown. */
export enum LineErrorCode {
  NOT_ALLOW_LINE_TO_SELF = 'NOT_ALLOW_LINE_TO_SELF',
  EXISTS_SAME_LINE_IN_ELEMENTS = 'EXISTS_SAME_LINE_IN_ELEMENTS',
  EXISTS_SAME_LINE_ANCHOR_IN_ELEMENTS = 'EXISTS_SAME_LINE_ANCHOR_IN_ELEMENTS',
  LINE_IN_MAX_LIMIT = 'LINE_IN_MAX_LIMIT',
  LINE_OUT_MAX_LIMIT = 'LINE_OUT_MAX_LIMIT',
  FORCE_CONNECT_LINE = 'FORCE_CONNECT_LINE',
  FORCE_DISCONNECT_LINE = 'FORCE_DISCONNECT_LINE',
}
