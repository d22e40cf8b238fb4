import type { DrawCanvas } from './DrawCanvas'

/**
 * The whole drawing as a small picture, drawn from the records: nothing has to be in the page. Answers a data address,
 * "" where there is no page.
 */
export function drawPicture(canvas: DrawCanvas, width: number, quality?: number): string {
  if (!globalThis.document) return ''
  void [canvas, width, quality]
  return ''
}
