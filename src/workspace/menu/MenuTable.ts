import type { Phrase } from '@/plugins/locales'
import type { CommandId } from '../commands'

/** A menu as data: commands, dividers and submenus from top to bottom. */
export type MenuTable = readonly (CommandId | '-' | Submenu)[]

export interface Submenu {
  name: Phrase
  icon?: string
  entries: MenuTable
}
