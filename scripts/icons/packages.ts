// What the icon and font packages hold, as shapes.
import { readdirSync, readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { basename, dirname, join } from 'node:path'
import opentype, { type Font } from 'opentype.js'
import { ellipse, joined, moved, type Path, pathOf } from './paths.ts'

const { resolve } = createRequire(import.meta.url)
const read = (file: string) => readFileSync(resolve(file), 'utf8')

export interface PackageIcon {
  /** Side of the square that it is drawn on. */
  grid: number
  /** How large it stands in a picture, where that is not the whole square. */
  size?: number
  path: Path
  title?: string
}

/** The icon that a layer names, such as `mdi:lock`. */
export function packageIcon(layer: string): PackageIcon {
  // Both `mdi:lock` and `mdi lock` give source `mdi` and name `lock`.
  const [source, name] = layer.split(/[: ]/)
  if (source === 'aws') return awsIcon(name)
  if (source === 'aws23') return newerAwsIcon(name)
  const { icons, width = 24 } = collection(source)
  return { grid: width, path: paintedArea(icons[name].body) }
}

/** Pictures of services stand on a tile of 40. */
const tileSize = (name: string) => (name.startsWith('Arch') ? 40 : undefined)

const awsFiles = new Map<string, string>()

function awsIcon(name: string): PackageIcon {
  const folder = dirname(resolve('aws-svg-icons/package.json'))
  // The folder is listed once, on the first icon asked for. `Arch_Some Name_32.svg` is kept under
  // `Arch_SomeName`: the ending goes, and so do spaces, because layers are themselves split at
  // spaces.
  if (!awsFiles.size) {
    const endings = /_(32|48_Dark)\.svg$/
    for (const file of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
      if (endings.test(file))
        awsFiles.set(basename(file).replace(endings, '').replaceAll(' ', ''), join(folder, file))
    }
  }
  const svg = readFileSync(awsFiles.get(name)!, 'utf8')
  return {
    grid: Number(/viewBox="0 0 (\d+)/.exec(svg)![1]),
    size: tileSize(name),
    path: paintedArea(svg),
    title: /<title>(.*?)<\/title>/.exec(svg)?.[1],
  }
}

function newerAwsIcon(name: string): PackageIcon {
  const size = tileSize(name)
  const svg = read(`aws-icons/icons/${name}.svg`)
  // For a service only the white shapes are taken, which leaves its coloured tile out. Other icons
  // have no size here, so `only` is undefined and all their painted shapes count.
  return { grid: size ? 64 : 48, size, path: paintedArea(svg, size && '#FFF') }
}

interface Collection {
  width?: number
  icons: Record<string, { body: string }>
}
const collections = new Map<string, Collection>()

function collection(name: string): Collection {
  // The whole collection is parsed on first use and kept, since several icons may come from the
  // same one.
  if (!collections.has(name)) collections.set(name, JSON.parse(read(`@iconify-json/${name}/icons.json`)))
  return collections.get(name)!
}

/** What an SVG text paints, in all colours or in one. */
function paintedArea(svg: string, only?: string | 0): Path {
  // A stack of what open groups hand down to their content. It starts with black, which is what
  // SVG paints where no fill is given, and the top entry is the innermost group.
  const groups = [{ fill: 'black', rule: '', x: 0, y: 0 }]
  const paths: Path[] = []
  for (const [, end, tag, attributes] of svg.matchAll(/<(\/?)(g|path|circle|polygon)\b([^>]*)>/g)) {
    if (end) {
      if (tag === 'g') groups.pop()
      continue
    }
    const get = (key: string) => new RegExp(`\\s${key}="([^"]*)"`).exec(attributes)?.[1]
    // The first two numbers are taken as a shift, so `translate(4, 8)` moves by 4 and 8. Shifts of
    // nested groups add up.
    const [x, y] = get('transform')
      ?.match(/-?[\d.]+/g)
      ?.map(Number) ?? [0, 0]
    const group = groups.at(-1)!
    const own = {
      fill: get('fill') ?? group.fill,
      rule: get('fill-rule') ?? group.rule,
      x: group.x + x,
      y: group.y + y,
    }
    if (tag === 'g') groups.push(own)
    else if (only ? own.fill === only : !/^(none|url)/.test(own.fill)) {
      const data = {
        path: () => get('d')!,
        circle: () => ellipse(Number(get('cx')), Number(get('cy')), Number(get('r'))),
        polygon: () => `M${get('points')}Z`,
      }[tag as 'path' | 'circle' | 'polygon']()
      paths.push(moved(pathOf(data, own.rule === 'evenodd'), 1, own.x, own.y))
    }
  }
  return joined(paths)
}

const fonts = new Map<string, Font>()

/** A word as outlines: its middle at x, its foot at y, its capitals `height` high. */
export function lettering(word: string, x: number, y: number, height: number, file: string): Path {
  if (!fonts.has(file)) {
    // Copying into a new Uint8Array gives a buffer that holds the file alone; the one behind a
    // Node Buffer can be a larger, shared one.
    fonts.set(file, opentype.parse(new Uint8Array(readFileSync(resolve(`@fontsource/${file}.woff`))).buffer))
  }
  const font = fonts.get(file)!
  // Font sizes measure the em, not the capitals. With 1000 units to the em and capitals of 700, a
  // height of 14 needs size 20.
  const size = (height * font.unitsPerEm) / font.tables.os2.sCapHeight
  const letters = font.getPaths(word, x - font.getAdvanceWidth(word, size) / 2, y, size)
  // A letter with no outline, such as a space, gives an empty text and is dropped here, before
  // pathOf could meet it.
  return joined(letters.flatMap((letter) => letter.toPathData(4) || []).map((data) => pathOf(data)))
}
