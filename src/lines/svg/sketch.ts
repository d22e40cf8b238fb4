import rough from 'roughjs'
import type { Options } from 'roughjs/bin/core'
import { type LineOptions, LineWeightStyle, type SketchOptions } from '@/model'
import { createSvgElement } from './SvgDrawShape'

/** Class of the groups that hold hand-drawn copies. */
export const sketchClass = 'hand-draw-g'
const hitAreaClass = 'll-event-line'
/** Set on paths that a hand-drawn copy stands for: they are hidden, yet drawn anew. */
const replacedMark = 'data-sketched'

const usualRoughness = 2.2

const isWhite = (colour: string) =>
  ['#ffffff', 'white', 'rgba(255,255,255,1)'].includes(colour.replace(/\s/g, '').toLowerCase())

/** White strokes would not be seen. */
export const filledWith = (fill: string) => (isWhite(fill) ? '#0000FF' : fill)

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

/** Hides the line's paths behind hand-drawn copies. */
export function drawLineSketch(
  root: SVGSVGElement,
  group: SVGGElement,
  line: LineOptions,
  sketch: SketchOptions,
  visible: boolean,
): void {
  root.querySelectorAll(`g.${sketchClass}`).forEach((old) => old.remove())
  const isBand = line.lineWeightStyle === LineWeightStyle.BOLD_LINE
  for (const path of group.querySelectorAll('path')) {
    if (isHidden(path) || path.classList.contains(hitAreaClass)) continue
    const roughness = (sketch.roughness || usualRoughness) / (path.id.includes('Line') ? 5 : 1)
    // The heads of thin lines stay filled, as they mean something.
    const copy = sketchPath(root, path, { ...sketch, roughness, enableFill: isBand && sketch.enableFill })
    if (!copy) continue
    copy.id = `sketch_${path.id}`
    copy.setAttribute('pointer-events', 'none')
    copy.setAttribute('visibility', visible ? 'visible' : 'hidden')
    path.setAttribute('visibility', 'hidden')
    path.setAttribute(replacedMark, '')
  }
}

/** Adds a hand-drawn copy of a path, in the path's own colours, widths and dashes. */
export function sketchPath(root: SVGSVGElement, path: SVGPathElement, sketch: SketchOptions) {
  const d = path.getAttribute('d')
  if (!d) return undefined
  const { enableFill, fillStyle, roughness } = sketch
  const fill = path.getAttribute('fill') ?? 'none'
  const dashes = path.getAttribute('stroke-dasharray')
  const strokeWidth = Number(path.getAttribute('stroke-width') ?? 1)
  const options = {
    roughness: roughness || usualRoughness,
    fill: fill === 'none' ? undefined : enableFill ? filledWith(fill) : fill,
    fillStyle: enableFill ? fillStyle || 'hachure' : 'solid',
    fillWeight: 1,
    // What has no border is still filled.
    hachureGap: 4 * (strokeWidth || 1),
    stroke: path.getAttribute('stroke') ?? 'black',
    strokeWidth,
    // Corners may overshoot; the short curves of round ones would fall apart.
    preserveVertices: /[acq]/i.test(d),
    // Two strokes would fill each other's gaps.
    ...(dashes && { strokeLineDash: dashes.split(' ').map(Number), disableMultiStroke: true }),
    seed: seedOf(path.id),
  }
  const opacity = path.getAttribute('fill-opacity') ?? '1'
  const hatched = options.fill && options.fillStyle !== 'solid'
  const copy = rough.svg(root).path(d, hatched ? { ...options, fill: undefined } : options)
  if (hatched) copy.prepend(...hatching(root, d, options, opacity))
  copy.setAttribute('class', sketchClass)
  copy.setAttribute('transform', 'translate(0.1,0.1)')
  copy.setAttribute('fill-opacity', opacity)
  root.append(copy)
  return copy
}

let clips = 0

/** Strokes wherever the path is filled, also where it covers itself. */
function hatching(root: SVGSVGElement, d: string, options: Options, opacity: string) {
  const places = rough
    .generator()
    .path(d, { roughness: 0, disableMultiStroke: true })
    .sets.flatMap(({ ops }) => ops.flatMap(({ data }) => data))
  // Across and down by turns.
  const [across, down] = [0, 1].map((axis) => places.filter((_, i) => i % 2 === axis))
  const [left, top] = [Math.min(...across), Math.min(...down)]
  const [right, bottom] = [Math.max(...across), Math.max(...down)]
  const strokes = rough
    .svg(root)
    .rectangle(left, top, right - left, bottom - top, { ...options, stroke: 'none' })
  const clip = createSvgElement('clipPath')
  clip.id = `hatching${++clips}`
  const shape = createSvgElement('path')
  shape.setAttribute('d', d)
  clip.append(shape)
  strokes.setAttribute('clip-path', `url(#${clip.id})`)
  strokes.setAttribute('opacity', opacity)
  return [clip, strokes]
}

function isHidden(path: SVGPathElement): boolean {
  if (path.hasAttribute(replacedMark)) return false
  return [path.style.visibility, path.getAttribute('visibility')].some(
    (value) => value?.trim().toLowerCase() === 'hidden',
  )
}

/** The strokes are random; a seed of its own keeps a picture still from one repaint to the next. */
function seedOf(id: string): number {
  let seed = 1
  for (let i = 0; i < id.length; i++) seed = (seed * 31 + id.charCodeAt(i)) % 2147483647
  return seed || 1
}
