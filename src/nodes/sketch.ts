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

/**
 * How a shape is filled by hand: all over, or with strokes, between which shows what lies below. Each stroke has the
 * shadow of the shape.
 */
export function handFill(style: NodeStyle, fill: string, drawing?: SketchOptions) {
  const { enableFill, fillStyle } = sketchOf(style, drawing) ?? {}
  if (!enableFill) return undefined
  const hatched = fillStyle !== 'solid'
  return { colour: filledWith(fill), hatched, shadow: hatched ? shadowColour(style) : undefined }
}

/** The colour of a shadow, where there is one. */
export const shadowColour = ({ shadow }: NodeStyle) =>
  shadow?.enable ? shadow.color || '#dadce0' : undefined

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
