export enum ResizeOffsetKey {
  x = 'x',
  y = 'y',
  width = 'width',
  height = 'height',
}

export interface OffsetEntry {
  enable: boolean
  offset: number
}

/** One step of a drag or resize: changes since the last step, not totals. */
export type OffsetRecord = { id: string } & Partial<Record<ResizeOffsetKey, OffsetEntry>> & {
    /** Set by a resize handle: whether it takes the left or the top edge along. The opposite edge stays. */
    leads?: { x: boolean; y: boolean }
  }

export enum ResizeStatus {
  RESIZE_START,
  RESIZING,
  RESIZE_END,
}

export enum DragStatus {
  DRAG_START,
  DRAGGING,
  DRAG_END,
}

/** What every box keeps of its size. */
export const smallestBox = { width: 3, height: 3 }

/** The box that a gesture changes, in canvas units. */
export interface BoxArea {
  x: number
  y: number
  width: number
  height: number
}

export const offsetKeys = Object.values(ResizeOffsetKey)

export function offsetRecord(id: string, offsets: Partial<BoxArea> = {}): OffsetRecord {
  const record: OffsetRecord = { id }
  for (const key of offsetKeys) record[key] = { enable: !!offsets[key], offset: offsets[key] || 0 }
  return record
}

/** An entry's offset; 0 when it doesn't count. */
export const offsetOf = (record: OffsetRecord, key: ResizeOffsetKey) =>
  record[key]?.enable ? record[key].offset : 0
