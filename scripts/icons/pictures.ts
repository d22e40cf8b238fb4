// Draws the pictures of the vendor icons as SVG documents.
import { type Artwork, readLines, type Style } from './artwork.ts'
import { type Area, drawLayers } from './layers.ts'
import { packageIcon } from './packages.ts'
import { boundsOf, evenOddData, moved, pathData } from './paths.ts'

/**
 * Vite replaces the glob with the modules themselves, so this code has to be loaded through Vite.
 * Each export of an artwork module counts as one artwork.
 */
const vendors = Object.values(
  import.meta.glob<Record<string, Artwork>>('./artwork/*.ts', { eager: true }),
).flatMap((module) => Object.values(module))

/** The pictures of an icon set by the member names of its node types, and the set whose pictures it has, too. */
export function drawIconSet(set: string): { icons: Record<string, string>; shared?: string } {
  // An unknown set finds no artwork, and the next line then throws.
  const artwork = vendors.find(({ sets }) => set in sets)!
  const { icons, with: shared, ...look } = artwork.sets[set]
  const parts = readLines(artwork.parts)
  const pictures: Record<string, string> = {}
  for (const [icon, words] of readLines(icons)) {
    const { layers, own } = readIcon(words)
    // Later entries win: what an icon sets for itself goes over the look of its set, and that over
    // the artwork. The parsed `parts` come last, to take the place of the raw text.
    const style = { ...artwork, ...look, ...own, parts }
    const areas = drawLayers(layers, style)
    pictures[icon] = documents[artwork.form](areas, style, layers[0])
  }
  return { icons: pictures, shared }
}

/** Tells the layers of an icon from what only it needs. */
function readIcon(words: string[]) {
  const layers: string[] = []
  const own: Partial<Style> = {}
  for (const word of words) {
    // `grid=32` gives the number 32 and `size=60,40` the pair 60 and 40. Any other word is a
    // layer, in the order given.
    const [, key, value] = /^(grid|size|title)=(.*)/.exec(word) ?? []
    if (key === 'grid') own.grid = Number(value)
    else if (key === 'size') own.size = value.split(',').map(Number)
    else if (key === 'title') own.title = value
    else layers.push(word)
  }
  return { layers, own }
}

const svg = (box: number[], [width, height]: (number | string)[], content: string) =>
  `<svg width="${width}" height="${height}" viewBox="${box.join(' ')}" version="1.1" ` +
  `xmlns="http://www.w3.org/2000/svg">${content}</svg>`
/** As large as the node. */
const full = ['100%', '100%']

/**
 * No fill rule is written, because pathData turns holes against their outline.
 */
const paths = (areas: Area[], digits: number) =>
  areas.map(({ fill, path }) => `<path fill="${fill}" d="${pathData(path, digits)}"/>`).join('')

const documents: Record<Artwork['form'], (areas: Area[], style: Style, first: string) => string> = {
  // Uses only the first area. A title of the icon's own wins; otherwise the first layer must name
  // a package icon that carries one.
  tile([{ path }], style, first) {
    const title = titleOf(style.title) ?? packageIcon(first).title!
    const glyph = (fill: string) => `<path fill="${fill}" fill-rule="evenodd" d="${evenOddData(path, 2)}"/>`
    // The start of the title decides the form: anything but a service is a plain glyph in the
    // set's colour, with no tile behind it.
    if (!title.startsWith('Icon-Architecture/')) {
      return svg([0, 0, style.grid, style.grid], full, `<title>${title}</title>${glyph(style.colour!)}`)
    }
    // Services are white on a tile.
    const stops = `<stop stop-color="${style.dark}" offset="0%"/><stop stop-color="${style.colour}" offset="100%"/>`
    const content = [
      `<title>${title}</title>`,
      `<defs><linearGradient x1="0%" y1="100%" x2="100%" y2="0%" id="linearGradient-1">${stops}</linearGradient></defs>`,
      '<rect fill="url(#linearGradient-1)" x="0" y="0" width="40" height="40"/>',
      glyph('#FFFFFF'),
    ]
    return svg([0, 0, 40, 40], full, content.join(''))
  },
  scaled(areas, { grid, size: [width, height] = [1024, 1024] }) {
    // The height sets the scale and the drawing is centred across. On a grid of 24, a size of 1200
    // by 600 gives scale 25 and a shift of 300.
    const scale = height / grid
    const large = areas.map(({ fill, path }) => ({ fill, path: moved(path, scale, (width - height) / 2, 0) }))
    return svg([0, 0, width, height], full, paths(large, 1))
  },
  /** As large as what is drawn. */
  fitted(areas) {
    // The view box starts at the drawing's own corner, so nothing has to be moved: bounds 2, 3,
    // 22, 19 give the box `2 3 20 16` and a size of 20 by 16.
    const [left, top, right, bottom] = boundsOf(areas.map(({ path }) => path))
    const size = [right - left, bottom - top]
    return svg([left, top, ...size], size, paths(areas, 2))
  },
  // One unit of the artwork is one pixel, so these icons need a size.
  sized: (areas, { size }) => svg([0, 0, ...size!], size!, paths(areas, 2)),
}

/** The name of the published picture, which the artwork shortens. */
function titleOf(name?: string) {
  if (!name) return undefined
  // `Arch_X` becomes `Icon-Architecture/32/Arch_X_32`, the beginning that the tile form looks for;
  // `Res_X` becomes `Icon-Resource/Res_X_48_Dark`.
  return name.startsWith('Arch_') ? `Icon-Architecture/32/${name}_32` : `Icon-Resource/${name}_48_Dark`
}
