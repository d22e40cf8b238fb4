import rough from 'roughjs'
import { type LineOptions, LineWeightStyle, type SketchOptions } from './lineOptions'

/** Class of the groups that hold hand-drawn copies. */
export const sketchClass = 'hand-draw-g'
const hitAreaClass = 'll-event-line'
/** Set on paths that a hand-drawn copy stands for: they are hidden, yet drawn anew. */
const replacedMark = 'data-sketched'

export const isWhite = (colour: string) =>
  ['#ffffff', 'white', 'rgba(255,255,255,1)'].includes(colour.replace(/\s/g, '').toLowerCase())

/** Takes hand-drawn copies away and shows the line's own paths. */
export function showPlainLine(root: SVGSVGElement, visible: boolean): void {
  const visibility = visible ? 'visible' : 'hidden'
  for (const group of root.querySelectorAll('g')) {
    if (group.classList.contains(sketchClass)) {
      group.remove()
      continue
    }
    group.setAttribute('visibility', visibility)
    for (const part of group.children) {
      if (part.classList.contains(hitAreaClass)) continue
      part.setAttribute('visibility', visibility)
      part.removeAttribute(replacedMark)
    }
  }
}

/** Hides the line's paths behind hand-drawn copies in the same colours. */
export function drawLineSketch(
  root: SVGSVGElement,
  group: SVGGElement,
  line: LineOptions,
  sketch: SketchOptions,
  visible: boolean,
): void {
  root.querySelectorAll(`g.${sketchClass}`).forEach((old) => old.remove())
  const pen = rough.svg(root)
  const hatched = sketch.enableFill && line.lineWeightStyle === LineWeightStyle.BOLD_LINE
  for (const path of group.querySelectorAll('path')) {
    const d = path.getAttribute('d')
    if (!d || isHidden(path) || path.classList.contains(hitAreaClass)) continue
    const roughness = sketch.roughness || 2.2
    const fill = path.getAttribute('fill') ?? 'none'
    const copy = pen.path(d, {
      roughness: path.id.includes('Line') ? roughness / 5 : roughness,
      fill: ['none', 'transparent'].includes(fill) ? undefined : hatched && isWhite(fill) ? 'blue' : fill,
      fillStyle: hatched ? sketch.fillStyle || 'hachure' : 'solid',
      stroke: path.getAttribute('stroke') ?? 'black',
      strokeWidth: Number(path.getAttribute('stroke-width')) || 1,
      ...dashesOf(path),
      seed: seedOf(path.id),
    })
    copy.id = `sketch_${path.id}`
    copy.setAttribute('class', sketchClass)
    copy.setAttribute('transform', 'translate(0.1,0.1)')
    copy.setAttribute('pointer-events', 'none')
    copy.setAttribute('visibility', visible ? 'visible' : 'hidden')
    root.append(copy)
    path.setAttribute('visibility', 'hidden')
    path.setAttribute(replacedMark, '')
  }
}

/** Dashes of two strokes would fill each other's gaps: a dashed path gets one. */
export function dashesOf(path: SVGPathElement) {
  const dashes = path.getAttribute('stroke-dasharray')
  return dashes ? { strokeLineDash: dashes.split(' ').map(Number), disableMultiStroke: true } : {}
}

function isHidden(path: SVGPathElement): boolean {
  if (path.hasAttribute(replacedMark)) return false
  return [path.style.visibility, path.getAttribute('visibility')].some(
    (value) => value?.trim().toLowerCase() === 'hidden',
  )
}

/** The strokes are random; a seed of its own keeps a picture still from one repaint to the next. */
export function seedOf(id: string): number {
  let seed = 1
  for (let i = 0; i < id.length; i++) seed = (seed * 31 + id.charCodeAt(i)) % 2147483647
  return seed || 1
}
