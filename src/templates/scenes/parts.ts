// Nodes that many scenes use, placed by their centres.
import type { NodeStyle } from '@/model'
import { blue, green, rose, sand, white } from './looks'
import type { SceneNode } from './scene'

type Part = (x: number, y: number, text: string, look?: Partial<NodeStyle>) => SceneNode

/**
 * Makes a function that places nodes of one type and leaves their size to that type. A look given
 * by the scene replaces the usual one whole and is not merged with it: `end(x, y, text, green)`
 * keeps nothing of rose.
 */
const part =
  (type: SceneNode['type'], usual?: Partial<NodeStyle>): Part =>
  (x, y, text, look = usual) => ({ type, mid: [x, y], text, look })

export const start = part('START', green)
export const step = part('PROCESS')
export const check = part('CONDITION', sand)
export const end = part('END', rose)
export const wait = part('DELAY_PROCESS', blue)
export const text = part('TEXT')
/** Beside a picture, starting at x. */
export const beside = (x: number, y: number, text: string): SceneNode => ({
  type: 'TEXT',
  at: [x, y - 16],
  text,
})
export const title = part('SMALL_TITLE')
export const heading = part('BIG_TITLE')

/** A layer of an architecture, with its title above its parts. */
export function layer(
  name: string,
  [x, y, width, height]: [number, number, number, number],
  look: Partial<NodeStyle>,
  title: string,
  ...parts: string[]
): Record<string, SceneNode> {
  const gap = 14
  // n parts need n + 1 gaps: three parts in a width of 370 get (370 - 56) / 3, about 104.7 each.
  const part = (width - gap * (parts.length + 1)) / parts.length
  const tall = height > 110 ? 52 : 40
  // The container goes in first so that title and parts lie on it. The keys are the name itself,
  // the name with Title and the name with an index, so other nodes of the scene must not use
  // these.
  const nodes: Record<string, SceneNode> = {
    [name]: { type: 'HORIZONTAL_RECTANGLE_CONTAINER_NO_HEADER', at: [x, y], size: [width, height], look },
    [`${name}Title`]: {
      type: 'TEXT',
      at: [x + gap, y + 8],
      text: title,
      look: { fontWeight: 'bold', textAlign: 'left' },
    },
  }
  parts.forEach((text, i) => {
    // The extra 28 moves the parts 14 below the middle to leave room for the title: at a height of
    // 128 they span 52 to 104 within the layer.
    nodes[name + i] = {
      type: 'ROUND_RECTANGLE',
      at: [x + gap + i * (part + gap), y + (height + 28 - tall) / 2],
      size: [part, tall],
      text,
      look: white,
    }
  })
  return nodes
}
