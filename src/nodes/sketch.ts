import { filledWith, type Shadow, shadowAround, sketchClass, sketchPath } from '@/lines'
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

/** How a shape is filled by hand: all over, or with strokes, between which shows what lies below. */
export function handFill(style: NodeStyle, fill: string, drawing?: SketchOptions) {
  const { enableFill, fillStyle } = sketchOf(style, drawing) ?? {}
  return enableFill ? { colour: filledWith(fill), hatched: fillStyle !== 'solid' } : undefined
}

/** The shadow of a node, where there is one. */
export function shadowOf({ shadow }: NodeStyle): Shadow | undefined {
  if (!shadow?.enable) return undefined
  const { xShadow, yShadow, spread, color } = shadow
  return { x: xShadow || 4, y: yShadow || 4, blur: spread || 0, color: color || '#dadce0' }
}

/** Shows an outline plain, or hides it behind a hand-drawn copy of each of its paths, and its shadow under them. */
export function drawSketch(
  svg: SVGSVGElement,
  outline: SVGGElement,
  sketch: SketchOptions | undefined,
  style: NodeStyle,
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
  const shadow = shadowOf(style)
  if (shadow && !hidden) {
    const whole = shadowAround(silhouetteOf(outline), shadow, { ...style, x: 0, y: 0 })
    whole.setAttribute('class', sketchClass)
    svg.append(whole)
  }
  for (const path of outline.querySelectorAll('path')) {
    const copy = sketchPath(svg, path, sketch)
    if (copy) copy.style.visibility = visibility(true)
  }
}

/** All that an outline covers. Between its strokes by hand there would be a shadow of each. */
function silhouetteOf(outline: SVGGElement): SVGGElement {
  const silhouette = outline.cloneNode(true) as SVGGElement
  silhouette.removeAttribute('style')
  for (const path of silhouette.querySelectorAll('path')) {
    path.removeAttribute('id')
    path.removeAttribute('style')
    path.removeAttribute('fill-opacity')
  }
  return silhouette
}
