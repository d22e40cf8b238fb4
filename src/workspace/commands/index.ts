// Everything that can be done in the workspace, one record a command.
import { FlowFactory } from '@/canvas'
import { NodeEvent } from '@/model'
import { t } from '@/plugins/locales'
import { EventBus } from '@/base/bus'
import { UserSession } from '@/shell/session'
import { toast } from '@/base/toast'
import { arrangeCommands } from './arrange'
import { codeCommands } from './code'
import type { Command, Place } from './Command'
import { editCommands } from './edit'
import { fileCommands } from './file'
import { insertCommands } from './insert'
import { otherCommands } from './other'
import { dropOldText } from './systemClipboard'
import { groupCommands, lineCommands, nodeCommands } from './target'
import { viewCommands } from './view'

const all = {
  ...fileCommands,
  ...editCommands,
  ...arrangeCommands,
  ...insertCommands,
  ...viewCommands,
  ...codeCommands,
  ...otherCommands,
  ...nodeCommands,
  ...lineCommands,
  ...groupCommands,
}
export type CommandId = keyof typeof all
export const commands: Record<CommandId, Command> = all

/** What commands act on that were not chosen on the drawing itself: the canvas in front and its current node. */
export function currentPlace(): Place | undefined {
  const { factory } = FlowFactory
  const canvas = factory.activeCanvasInstance()
  const node = factory.currentNode()
  return canvas && { canvas, node: node?.data.selected ? node : undefined }
}

export const suits = ({ suits }: Command, place: Place) => !suits || suits(place)

export const isOffered = (command: Command, place: Place) =>
  suits(command, place) && (!command.ready || command.ready(place))

export function nameOf({ name }: Command, place: Place): string {
  return typeof name === 'string' ? t(name) : name(place)
}

/** Runs a command, here or, without a place, on what is current. */
export function runCommand(command: Command, place = currentPlace()) {
  if (!place) return
  if (command.signedIn && !UserSession.getUser().online) {
    toast.warning(t('请先登录后再执行此操作!'))
    EventBus.emit(NodeEvent.OPEN_LOGIN_DLG)
    return
  }
  const run = () => {
    if (!command.writesOn) place.canvas.endWriting()
    const done = command.run(place)
    if (done && command.copies) void dropOldText()
  }
  if (!command.inText || !place.canvas.writing.value) return run()
  void Promise.resolve(command.inText(place)).then((done) => done || run())
}
