/*
 * Decides whether two elements may be joined, and tells listeners how an attempt ended. The rules
 * answer with an error code, or undefined when nothing stands against the connection. refuse()
 * turns such a code into a message, a console warning and a failure event, while
 * announceConnection() reports success and lets listeners still object.
 */
import { LineEventType } from '@/model'
import type { ConnectableElement } from './ConnectableElement'
import type { LineCanvas } from './LineCanvas'
import { LineErrorCode, LineTargetType } from './lineEnums'
import type { SvgConnectorLine } from './SvgConnectorLine'
import type { LineEvent } from './types'

interface Connection {
  sourceId?: string
  targetId?: string
  source?: ConnectableElement
  target?: ConnectableElement
  line?: SvgConnectorLine
  fromDraw?: boolean
}

/** Why a connection was refused. */
export type Refusal = Exclude<LineErrorCode, LineErrorCode.FORCE_DISCONNECT_LINE>

const both = ({ sourceId, targetId }: Connection) => `sourceId:${sourceId},targetId:${targetId}`

const messages: Record<Refusal, (connection: Connection) => string> = {
  NOT_ALLOW_LINE_TO_SELF: (c) => `${both(c)}连线源组件和目标组件不能相同，请检查!`,
  // With a line at hand the ids read a-b, otherwise sourceId:a,targetId:b.
  EXISTS_SAME_LINE_IN_ELEMENTS: (c) =>
    `${c.line ? `${c.sourceId}-${c.targetId}` : both(c)}连线已存在，请检查!`,
  EXISTS_SAME_LINE_ANCHOR_IN_ELEMENTS: (c) => `${both(c)}连线源组件和目标组件的锚点不能同时相同，请检查!`,
  LINE_OUT_MAX_LIMIT: ({ source }) =>
    `${source?.id}组件引出连线已达上限${source?.maxOutConnectLineCount}，请检查!`,
  LINE_IN_MAX_LIMIT: ({ target }) =>
    `${target?.id}组件引入连线已达上限${target?.maxInConnectLineCount}，请检查!`,
  FORCE_CONNECT_LINE: (c) => `${both(c)}的连接被用户主动禁用了!`,
}

/**
 * The connection is spread last, so a given sourceId or fromDraw replaces the default, even when
 * it is given as undefined.
 */
const eventOf = (type: LineEventType, connection: Connection): LineEvent => ({
  sourceType: LineTargetType.CANVAS,
  type,
  success: true,
  fromDraw: false,
  sourceId: connection.source?.id,
  targetId: connection.target?.id,
  ...connection,
})

/** Announces a connection; false when a listener refuses it. */
export function announceConnection(canvas: LineCanvas, connection: Connection): boolean {
  const { LINE_CONNECTED } = LineEventType
  // A truthy answer from emit() counts as a refusal, hence the negation.
  return !canvas.emit(LINE_CONNECTED, eventOf(LINE_CONNECTED, connection))
}

/** Tells why a connection was not made. */
export function refuse(canvas: LineCanvas, errorType: Refusal, connection: Connection) {
  const { LINE_CONNECT_FAILED } = LineEventType
  const event = eventOf(LINE_CONNECT_FAILED, connection)
  // Worded from the event, not the connection: the event has ids taken from the elements when the
  // caller passed only those.
  const msg = messages[errorType](event)
  console.warn(msg)
  // eventOf() sets success to true, so false has to come after the spread.
  canvas.emit(LINE_CONNECT_FAILED, { ...event, success: false, errorType, msg })
}

/** The rules on how often two elements may be joined. */
export function pairRule(canvas: LineCanvas, sourceId: string, targetId: string) {
  const { enableSelfConnect, enableSameSourceTargetLineConnect } = canvas.options
  if (!enableSelfConnect && sourceId === targetId) return LineErrorCode.NOT_ALLOW_LINE_TO_SELF
  if (!enableSameSourceTargetLineConnect && canvas.getLine(sourceId, targetId)) {
    return LineErrorCode.EXISTS_SAME_LINE_IN_ELEMENTS
  }
  return undefined
}

/** The limits of the two elements. A line that is moved doesn't count against them. */
export function limitRule(source: ConnectableElement, target: ConnectableElement, moved?: SvgConnectorLine) {
  // When both elements are full, only the outgoing limit is reported.
  if (!source.canAddOutLine(true, moved)) return LineErrorCode.LINE_OUT_MAX_LIMIT
  if (!target.canAddInLine(moved)) return LineErrorCode.LINE_IN_MAX_LIMIT
  return undefined
}
