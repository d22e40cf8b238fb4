/*
 * Tells the browser whether a drag may be dropped on a drawing and, on the drop, picks by kind of
 * content the canvas call that receives it; both handlers cancel the browser's default, which
 * would refuse the drop or open a dropped file.
 */
import type { DrawCanvas } from '@/canvas'
import { dragged, drags, dragType, isPictureAddress } from '../contracts'
import { dropLine } from '../lines/dropLine'

const types = Object.values(dragType)

/**
 * Looks at the items because while the drag still hovers the browser reveals only their kind and
 * type, and the files list stays empty until the drop.
 */
const holdsPicture = ({ dataTransfer }: DragEvent) =>
  [...(dataTransfer?.items ?? [])].some(({ kind, type }) => kind === 'file' && type.startsWith('image/'))

export function acceptDrag(event: DragEvent) {
  event.preventDefault()
  if (!event.dataTransfer) return
  const known = types.some((type) => drags(event, type)) || holdsPicture(event)
  event.dataTransfer.dropEffect = known ? 'copy' : 'none'
}

/** Makes what was dragged onto a drawing part of it. */
export function dropOnCanvas(canvas: DrawCanvas, event: DragEvent) {
  event.preventDefault()
  // While something is dragged over the page, the pointer reports no moves.
  canvas.notePointer(event)
  if (drags(event, dragType.node)) canvas.onDragDrop(event)
  else if (drags(event, dragType.line)) dropLine(canvas, event)
  else if (drags(event, dragType.component)) {
    canvas.addNodeFromMyComponent(event, dragged(event, dragType.component))
  } else if (drags(event, dragType.picture)) {
    const address = dragged(event, dragType.picture)
    if (isPictureAddress(address)) canvas.addNodeFromImgUrl(event, address)
  } else {
    // Of several dropped files the first image counts, and a drop without one does nothing.
    const picture = [...(event.dataTransfer?.files ?? [])].find(({ type }) => type.startsWith('image/'))
    if (picture) canvas.addNodeFromImageFile(event, picture)
  }
}
