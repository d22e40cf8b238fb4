import type { DrawCanvas } from '@/canvas'
import type { LineType } from '@/model'
import { dragged, dragType } from '../contracts'
import { PresetLineTypes } from './presetLines'

/** Adds a free line of the dragged preset where it is dropped. */
export function dropLine(canvas: DrawCanvas, event: DragEvent) {
  const type = Number(dragged(event, dragType.line)) as LineType
  canvas.addLine(PresetLineTypes.get(type)?.options, canvas.getMouseEventCurrentPos(event))
}
