// SVG elements by their attributes, and the boxes they fill.
import { RotationMath } from '@/base/rotation'

const SVG = 'http://www.w3.org/2000/svg'

export type Attributes = Record<string, string | number | undefined>
/** A part of a canvas, in canvas units. */
export interface Box {
  x: number
  y: number
  width: number
  height: number
}

export function make(name: string, attributes: Attributes, ...children: (Node | string)[]): SVGElement {
  const element = document.createElementNS(SVG, name)
  for (const [key, value] of Object.entries(attributes)) {
    if (value !== undefined && value !== '') element.setAttribute(key, String(value))
  }
  element.append(...children)
  return element
}

/** The two radii of an elliptic corner. */
export type Corner = [across: number, down: number]

/** A box with round corners, given clockwise from the top left; `inset` makes it that much smaller on each side. */
export function roundBox(
  { x, y, width, height }: Box,
  corners: Corner[],
  inset: number,
  attributes: Attributes = {},
) {
  const box = { x: x + inset, y: y + inset, width: width - 2 * inset, height: height - 2 * inset }
  const inner = corners.map((corner) => corner.map((radius) => Math.max(0, radius - inset)) as Corner)
  const [a, b, c, d] = inner
  if (inner.every(([rx, ry]) => rx === a[0] && ry === a[1]))
    return make('rect', { ...box, rx: a[0] || undefined, ry: a[1] || undefined, ...attributes })
  const arc = ([rx, ry]: Corner, right: number, down: number) =>
    `a${rx} ${ry} 0 0 1 ${right * rx} ${down * ry}`
  const [right, bottom] = [box.x + box.width, box.y + box.height]
  const path = [
    `M${box.x + a[0]} ${box.y}H${right - b[0]}${arc(b, 1, 1)}V${bottom - c[1]}${arc(c, -1, 1)}`,
    `H${box.x + d[0]}${arc(d, -1, -1)}V${box.y + a[1]}${arc(a, 1, -1)}Z`,
  ]
  return make('path', { d: path.join(''), ...attributes })
}

/** The smallest box that holds them all. */
export function boxAround(boxes: readonly Box[]): Box {
  const x = Math.min(...boxes.map((box) => box.x))
  const y = Math.min(...boxes.map((box) => box.y))
  return {
    x,
    y,
    width: Math.max(...boxes.map((box) => box.x + box.width)) - x,
    height: Math.max(...boxes.map((box) => box.y + box.height)) - y,
  }
}

export function turnedBox(box: Box, centre: { x: number; y: number }, angle: number): Box {
  if (!angle) return box
  const { x, y, width, height } = box
  const corners = [
    [x, y],
    [x + width, y],
    [x, y + height],
    [x + width, y + height],
  ]
  return boxAround(
    corners.map(([x, y]) => ({ ...RotationMath.rotatePos({ x, y }, centre, angle), width: 0, height: 0 })),
  )
}
