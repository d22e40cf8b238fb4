// The names under which the program keeps its own data. Drawings lie beside them, each under its id.
import { LOCALE } from '../plugins/locales/choice'

/** Persistent store. */
export const USER_SESSION = 'USER_SESSION'
export const USER_AVATAR = 'USER_AVATAR'
/** With what the user of this machine, having signed out, signs in again. */
export const RETURN_KEY = 'RETURN_KEY'
export const SETTINGS = 'ZORVA-Settings'
export const DRAWING_INDEX = 'CanvasDataIndexList'
export const OPENED_CANVAS = 'OpenedCanvas'
export const DRAWING_FOLDERS = 'DRAWING_FOLDERS'
export const USER_COMPONENTS = 'USER_COMPONENTS'
/** When the last second copy of the user's work was made. */
export const LAST_COPIED = 'LastCopied'

/** A sketch and code that nobody has finished: they outlive the page on which they were begun. */
export const LASTING_DRAFTS = ['draft sketch', 'draft code']

/** Per-page store: the id of the stored drawing that the workspace opens next. */
export const SELECTED_DRAWING_ID = 'SELECTED_DRAWING_ID'
/** What was copied or cut; the desktop program keeps it in the persistent store. */
export const CLIPBOARD = 'CLIPBOARD'

/** The browser's local storage, also on the desktop, as is the chosen language. */
export const COLOR_HISTORIES = [
  'bgColorHistory',
  'fontColorHistory',
  'borderColorHistory',
  'commonColorHistory',
]

/** Kept by the desktop program itself: the page never writes them. */
export const FILE_RELATIONS = 'filePathRelationKey'
export const FILE_BACKUPS = 'fileBackupsKey'
export const FILE_PRINTS = 'filePrintsKey'
export const DOWNLOADED_SUCCESS = 'downloadedSuccessKey'
export const HOST_KEYS = [FILE_RELATIONS, FILE_BACKUPS, FILE_PRINTS, DOWNLOADED_SUCCESS]

const ownKeys = new Set([
  USER_SESSION,
  USER_AVATAR,
  RETURN_KEY,
  SETTINGS,
  DRAWING_INDEX,
  OPENED_CANVAS,
  DRAWING_FOLDERS,
  USER_COMPONENTS,
  LAST_COPIED,
  ...LASTING_DRAFTS,
  SELECTED_DRAWING_ID,
  CLIPBOARD,
  LOCALE,
  ...COLOR_HISTORIES,
  ...HOST_KEYS,
])

/** Names that every record knows already. */
const taken = new Set(['__proto__', 'constructor', 'prototype'])

/** Whether a value, usually from a file, can be a drawing's id: the drawing is stored under it. */
export function isDrawingId(id: unknown): id is string {
  if (typeof id !== 'string' || id.length > 200) return false
  return id.trim() !== '' && !ownKeys.has(id) && !taken.has(id)
}

/** Whether the user's own work lies under a key of the persistent store: a drawing, their index, the components. */
export const holdsWork = (key: string) => isDrawingId(key) || key === DRAWING_INDEX || key === USER_COMPONENTS
