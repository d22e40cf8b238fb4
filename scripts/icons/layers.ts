/*
 * Turns the one-line layer texts of a picture into flat areas of colour and shape. drawLayers
 * takes an optional mode and colour off the front of a layer, and drawLayer makes the shape from
 * the words that are left. A `part` layer runs drawLayers again on a named list, so parts can
 * nest. Later layers change the areas drawn before them in place, which makes the order of layers
 * decide the result.
 */
import type { Style } from './artwork.ts'
import { lettering, packageIcon } from './packages.ts'
import { dashed, ellipse, joined, moved, type Path, pathOf, silhouette, stroked, without } from './paths.ts'

/** A part of a picture in one colour. */
export interface Area {
  fill?: string
  path: Path
}

export interface LayerStyle extends Style {
  parts: Map<string, string[]>
}

const modes = ['cut', 'clear', 'back', 'new']

/** Draws layers one over the other. Gives areas of one colour each, from the bottom up. */
export function drawLayers(layers: string[], style: LayerStyle): Area[] {
  const areas: Area[] = []
  // Reaches only the areas of this call, so a cut inside a part leaves the picture around the part
  // whole.
  const remove = (hole: Path) => areas.forEach((below) => (below.path = without(below.path, hole)))
  for (const layer of layers) {
    const words = layer.split(' ')
    const mode = modes.includes(words[0]) ? words.shift() : undefined
    // The word is taken off only if the palette knows it; otherwise it stays and is read as the
    // shape.
    const colour = style.palette?.[words[0]] && style.palette[words.shift()!]
    const drawn = drawLayer(words, style)
    if (mode === 'cut') {
      drawn.forEach(({ path }) => remove(path))
      continue
    }
    if (mode === 'clear') remove(silhouette(joined(drawn.map(({ path }) => path)), style.rim))
    for (const area of drawn) {
      const fill = colour ?? area.fill ?? style.colour
      const path = mode === 'back' ? silhouette(area.path) : area.path
      const top = areas.at(-1)
      // A layer in the colour of the topmost area grows that area; `new` keeps it apart, so that a
      // later layer sees two.
      if (top?.fill === fill && mode !== 'new') top!.path = joined([top!.path, path])
      else areas.push({ fill, path })
    }
  }
  return areas
}

function drawLayer([first, ...rest]: string[], style: LayerStyle): Area[] {
  const [kind, name] = first.split(/:(.*)/)
  const numbers = rest.map(Number)
  const [x = 0, y = 0, size] = numbers
  switch (kind) {
    case 'area':
      return [{ path: pathOf([name, ...rest].join(' ')) }]
    case 'dot':
      return [{ path: pathOf(ellipse(x, y, size, numbers[3])) }]
    case 'text':
      return [{ path: lettering(name.replaceAll('_', ' '), x, y, size, style.font!) }]
    case 'line':
    case 'edge':
    case 'ring': {
      const [width, dash, gap] = name.split(',').map(Number)
      const path = pathOf(kind === 'ring' ? ellipse(x, y, size, numbers[3]) : rest.join(' '))
      // Dashes keep flat ends, as round ones would reach into the gaps by half the width.
      return [{ path: stroked(dash ? dashed(path, dash, gap) : path, width, kind !== 'edge' && !dash) }]
    }
    case 'part': {
      const areas = drawLayers(style.parts.get(name)!, style)
      return areas.map((area) => ({
        ...area,
        path: moved(area.path, (size ?? style.grid) / style.grid, x, y),
      }))
    }
    default: {
      const icon = packageIcon(first)
      return [{ path: moved(icon.path, (size ?? icon.size ?? style.grid) / icon.grid, x, y) }]
    }
  }
}
