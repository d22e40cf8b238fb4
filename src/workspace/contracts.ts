// What the pieces of the workspace agree on.

/** What was right-clicked. A node of a group is asked for as NODE; the menu itself shows GROUP. */
export enum ContextMenuType {
  CANVAS = 'CANVAS',
  NODE = 'NODE',
  LINE = 'LINE',
  GROUP = 'GROUP',
}

/** What CONTEXT_MENU carries on a canvas: open the menu for an object, or close it. */
export type ContextMenuRequest =
  { sourceEvent: MouseEvent; id: string; type: ContextMenuType; cancel?: never } | { cancel: true }

/** What can be dragged onto a canvas, by the type of its drag data. */
export const dragType = {
  /** a `NodeType` number */
  node: 'nodeType',
  /** a `LineType` number */
  line: 'linetype',
  /** the id of a saved component */
  component: 'myComponent',
  /** the address of a picture */
  picture: 'netImgUrl',
} as const

export type DragType = (typeof dragType)[keyof typeof dragType]

/** Puts something into a drag; it can only be copied. */
export function startDrag(event: DragEvent, type: DragType, value: string | number) {
  if (!event.dataTransfer) return
  event.dataTransfer.setData(type, String(value))
  event.dataTransfer.effectAllowed = 'copy'
}

/** The value that a drag carries under a type, whose letter case browsers change; "" when it carries none. */
export function dragged({ dataTransfer }: DragEvent, type: DragType) {
  return dataTransfer?.getData(type) ?? ''
}

/** Whether a drag carries something under a type; its value can't be read before the drop. */
export function drags({ dataTransfer }: DragEvent, type: DragType) {
  return !!dataTransfer?.types.some((name) => name.toLowerCase() === type.toLowerCase())
}

/** Whether an address from outside can name a picture: any web page can be the source of a drag. */
export const isPictureAddress = (address: string) => /^(https?:\/\/|data:image\/)/i.test(address)

export type PageSize = 'auto' | 'A3' | 'A4' | 'A5'

/** Sizes of a canvas that are offered by name, upright, in px. */
export const pageSizes = {
  A3: { width: 1500, height: 2100 },
  A4: { width: 1050, height: 1500 },
  A5: { width: 750, height: 1050 },
} as const

/** The name of a size; "auto" for any other. */
export function pageSizeOf(width: number, height: number): PageSize {
  const names = Object.keys(pageSizes) as (keyof typeof pageSizes)[]
  return names.find((name) => pageSizes[name].width === width && pageSizes[name].height === height) ?? 'auto'
}
