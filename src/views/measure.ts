import { autoResizeByNode, type DrawCanvas } from '@/canvas'
import { NodeEvent } from '@/model'
import { EditorSettings } from '@/base/settings'

/** Reads a size from the page; answers what applies it, or nothing. */
export type Measure = () => (() => void) | undefined | void

/** Texts take their new form first: typing and restyling come in bursts. */
const SETTLED = 150

const waiting = new Map<Measure, DrawCanvas>()

/**
 * Measures texts that size their node, in one go: first all are read, then all applied. One after the other would
 * lay out the page anew for each.
 */
export function measureSoon(canvas: DrawCanvas, measure: Measure) {
  if (!waiting.size) setTimeout(measureAll, SETTLED)
  waiting.set(measure, canvas)
}

function measureAll() {
  const measures = [...waiting]
  // First of all: should one fail, the next texts are still measured.
  waiting.clear()
  const changed = new Set<DrawCanvas>()
  const changes = measures.map(([measure, canvas]) => {
    const change = measure()
    if (change) changed.add(canvas)
    return change
  })
  for (const change of changes) change?.()
  for (const canvas of changed) {
    // One undo takes back a change and the sizes it led to. While something is dragged or written, the end of it tells.
    if (canvas.atRest && !canvas.viewData.enableEdit) {
      canvas.emit(NodeEvent.PROCESS_DATA_UPDATE, { amend: 'shown' })
      continue
    }
    // What is written stays in sight.
    if (canvas.atRest && EditorSettings.defaultSettings.autoResize) autoResizeByNode(canvas, false)
    canvas.lineLineInstance?.followNodes()
  }
}
