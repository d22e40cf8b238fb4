import rough from 'roughjs'
import { dashesOf, isWhite, seedOf, sketchClass, type NodeStyle, type SketchOptions } from '@/model'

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

/** Shows an outline plain, or hides it behind a hand-drawn copy of each of its paths. */
export function drawSketch(
  svg: SVGSVGElement,
  outline: SVGGElement,
  look: Partial<NodeStyle>,
  sketch: SketchOptions | undefined,
  hidden: boolean,
) {
  svg.querySelectorAll(`.${sketchClass}`).forEach((group) => group.remove())
  const visibility = (shown: boolean) => (shown && !hidden ? 'visible' : 'hidden')
  for (const group of svg.querySelectorAll('g')) {
    for (const element of [group, ...group.children]) {
      ;(element as SVGElement).style.visibility = visibility(!sketch)
    }
  }
  if (!sketch) return

  const { enableFill } = sketch
  const fill = !look.fill || (enableFill && isWhite(look.fill)) ? 'blue' : look.fill
  const pen = rough.svg(svg)
  for (const path of outline.querySelectorAll('path')) {
    const d = path.getAttribute('d')
    if (!d) continue
    const copy = pen.path(d, {
      roughness: sketch.roughness || 2.2,
      fill,
      fillStyle: enableFill ? sketch.fillStyle || 'hachure' : 'solid',
      stroke: look.border?.color || 'black',
      strokeWidth: look.border?.size,
      // A shape without border is still filled.
      fillWeight: look.border?.size ? 1 : 0.5,
      ...dashesOf(path),
      seed: seedOf(path.id),
    })
    copy.setAttribute('class', sketchClass)
    copy.setAttribute('transform', 'translate(0.1,0.1)')
    copy.style.visibility = visibility(true)
    svg.append(copy)
  }
}
