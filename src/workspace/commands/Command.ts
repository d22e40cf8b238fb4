import type { DrawCanvas, FlowConnector } from '@/canvas'
import type { FlowNode, NodeGroup } from '@/nodes'
import type { Phrase } from '@/plugins/locales'

/** What a command acts on: a canvas, and on it what was right-clicked or, in the main menu, the current node. */
export interface Place {
  canvas: DrawCanvas
  node?: FlowNode
  line?: FlowConnector
  group?: NodeGroup
}

export type Rule = (place: Place) => boolean

/** Everything about one command. Menus, bars and keyboard read it here. */
export interface Command {
  /** Where it changes with the state, or isn't a phrase: as it is to be shown. */
  name: Phrase | ((place: Place) => string)
  /** What context menus and the file bar call it, where that is shorter. */
  short?: Phrase
  icon?: string
  /** As it is shown: "Ctl + Shift + G", "DELETE", "←". */
  key?: string
  /** Stands in the key's place: another command's key that does the same here, or a gesture. */
  hint?: string
  /** Explains the command while the pointer rests on it. */
  tip?: Phrase
  /** The key also works while a text is being edited. */
  whileEditing?: true
  /** It neither changes the drawing nor needs it finished: what is being written goes on. */
  writesOn?: true
  /** Does it in the text that is being written; answers whether that was meant rather than the node. */
  inText?: (place: Place) => boolean | Promise<boolean>
  /** What it copies takes the place of a text that was copied before. */
  copies?: true
  /** The key runs it at once and as long as it is held. */
  repeats?: true
  /** What the user is asked before the key runs it. */
  question?: Phrase
  /** Guests are sent to the login dialog. */
  signedIn?: true
  /** What the command is for. Context menus leave it out on anything else. */
  suits?: Rule
  /** Whether there is something to do just now. */
  ready?: Rule
  run: (place: Place) => unknown
  /** What the key does, where that is less than the command asks for. */
  runByKey?: (place: Place) => unknown
}

/** Checks a table of commands and keeps its keys. */
export const table = <Id extends string>(commands: Record<Id, Command>) => commands
