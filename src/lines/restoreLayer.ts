import type { LineCanvas } from './LineCanvas'
import { readElement } from './storedForm'
import { sortAs, type Texts } from './texts'
import type { StoredElement, StoredLine } from './types'

/** The stored form of a layer by parts: the text of each element and line, by id and in order. */
export interface LayerTexts {
  elements: Texts
  lines: Texts
  options: string
}

/** Makes the layer's stored form equal to these texts again. No event is sent. */
export function restoreLayer(canvas: LineCanvas, { elements, lines }: LayerTexts) {
  for (const line of [...canvas.allLines()]) if (!lines.has(line.id)) canvas.dropLine(line)
  for (const id of [...canvas.elements.keys()]) if (!elements.has(id)) canvas.removeElement(id)

  const renewed = new Set<string | undefined>()
  for (const [id, text] of elements) {
    const element = canvas.getElement(id)
    if (element?.storedText() === text) continue
    const stored: StoredElement = JSON.parse(text)
    if (element) element.read(stored)
    else readElement(canvas, stored, false)
    renewed.add(id)
  }

  for (const [id, text] of lines) {
    const line = canvas.getLineById(id)
    const { startElement, endElement } = line ?? {}
    if (line?.storedText() === text && !renewed.has(startElement?.id) && !renewed.has(endElement?.id))
      continue
    const stored: StoredLine = JSON.parse(text)
    if (line) line.read(stored)
    const restored = line ?? canvas.readLine(stored, false)
    if (!restored) continue
    restored.lineOptions = stored.lineOptions
    restored.touch()
    restored.redraw()
  }
  sortAs(canvas.lines, lines)
  const sorted = [...canvas.elements.values()]
  sortAs(sorted, elements)
  canvas.elements.clear()
  for (const element of sorted) {
    canvas.elements.set(element.id, element)
    // The stored lines fit their nodes: they need not follow.
    element.hasMoved()
  }
}
