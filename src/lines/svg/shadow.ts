import { createSvgElement } from './SvgDrawShape'

export interface Shadow {
  x: number
  y: number
  blur: number
  color: string
}

let made = 0

/**
 * The shadow that a shape in this box throws around itself. Nothing of it lies under the shape, as with the boxes of a
 * page: what can be seen through it stays as it is.
 */
export function shadowAround(
  shape: SVGElement,
  { x, y, blur, color }: Shadow,
  box: { x: number; y: number; width: number; height: number },
): SVGGElement {
  const reach = Math.max(Math.abs(x), Math.abs(y)) + 2 * blur + 10
  const filter = element('filter', {
    id: `shadow${++made}`,
    filterUnits: 'userSpaceOnUse',
    x: box.x - reach,
    y: box.y - reach,
    width: box.width + 2 * reach,
    height: box.height + 2 * reach,
    'color-interpolation-filters': 'sRGB',
  })
  filter.append(
    element('feGaussianBlur', { in: 'SourceAlpha', stdDeviation: blur / 2 }),
    element('feOffset', { dx: x, dy: y }),
    element('feComposite', { operator: 'out', in2: 'SourceAlpha', result: 'around' }),
    element('feFlood', { 'flood-color': color }),
    element('feComposite', { operator: 'in', in2: 'around' }),
  )
  const shadow = element('g', { filter: `url(#${filter.id})` })
  shadow.append(shape)
  const group = element('g', {})
  group.append(filter, shadow)
  return group
}

function element<K extends keyof SVGElementTagNameMap>(name: K, attributes: Record<string, string | number>) {
  const made = createSvgElement(name)
  for (const [key, value] of Object.entries(attributes)) made.setAttribute(key, `${value}`)
  return made
}
