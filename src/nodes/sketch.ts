import { filledWith, sketchClass, sketchPath } from '@/lines'
import type { NodeStyle, SketchOptions } from '@/model'

/**
 * The hand-drawn settings that hold for a node: the drawing's while the node follows it, else its own.
 * None when it is drawn plain.
 */
export function sketchOf(
  { canvasSketch, sketch }: NodeStyle,
  drawing?: SketchOptions,
): SketchOptions | undefined {
  const used = canvasSketch ? drawing : sketch
  return used?.enableStroke ? used : undefined
}

/** How a shape is filled by hand: with strokes, between which shows what lies below, or all over. */
export function handFill(style: NodeStyle, fill: string, drawing?: SketchOptions) {
  const { enableFill, fillStyle } = sketchOf(style, drawing) ?? {}
  return enableFill ? { colour: filledWith(fill), hatched: fillStyle !== 'solid' } : undefined
}

/** Shows an outline plain, or hides it behind a hand-drawn copy of each of its paths. */
export function drawSketch(
  svg: SVGSVGElement,
  outline: SVGGElement,
  sketch: SketchOptions | undefined,
  hidden = false,
) {
  svg.querySelectorAll(`.${sketchClass}`).forEach((group) => group.remove())
  const visibility = (shown: boolean) => (shown && !hidden ? '' : 'hidden')
  for (const group of svg.querySelectorAll('g')) {
    for (const element of [group, ...group.children]) {
      ;(element as SVGElement).style.visibility = visibility(!sketch)
    }
  }
  if (!sketch) return
  for (const path of outline.querySelectorAll('path')) {
    const copy = sketchPath(svg, path, sketch)
    if (copy) copy.style.visibility = visibility(true)
  }
}
