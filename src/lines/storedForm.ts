import { ConnectableElement } from './ConnectableElement'
import type { LineCanvas } from './LineCanvas'
import type { StoredElement, StoredLines } from './types'

/**
 * Reads a stored layer into this one. What it holds already is skipped. A record that can't be read, or that belongs
 * to a node that is gone, costs itself alone; lines of such a node get a free end.
 */
export function readLayer(canvas: LineCanvas, data: StoredLines, clearFirst: boolean, freshIds: boolean) {
  const { elements, lines } = data
  if (!Array.isArray(elements) || !Array.isArray(lines)) throw new Error('elements and lines are missing')
  if (clearFirst) canvas.clear()
  for (const stored of elements) readElement(canvas, stored, freshIds)
  for (const stored of lines) {
    if (!canvas.getLineById(stored?.id)) canvas.readLine(stored, false)
  }
  for (const element of canvas.elements.values()) element.checkAndRemoveFreeAutoConnectors()
  // Whoever reads them may go on with them before they show.
  queueMicrotask(() => canvas.shown.refresh())
}

export function readElement(canvas: LineCanvas, stored: StoredElement, freshIds: boolean) {
  try {
    if (canvas.getElement(stored.id)) return
    if (!canvas.boxOf(stored.id)) throw new Error('its node is gone')
    const element = ConnectableElement.parseJSON(stored, canvas, freshIds)
    canvas.elements.set(element.id, element)
    canvas.page.markNode(element)
  } catch (error) {
    console.warn(`line ends of ${stored?.id} can't be read:`, error)
  }
}
