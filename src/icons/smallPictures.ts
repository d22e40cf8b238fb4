import type { NodeType } from '@/model'
import { GRADIENT, presetGraphIcons } from '@/views'
import { svgAddress } from './ImageIconHelper'

/** Pixels of the longer side: sharp at the size of a new node, and cheap to draw a thousand times. */
const SIZE = 160
/** To the browser every SVG picture is a document to be laid out: so many icons share one. */
const ICONS_A_SHEET = 50

/** Nothing for an icon that is still to be painted, or can't be. */
const pictures = new Map<NodeType, ImageBitmap | undefined>()
const waiting: NodeType[] = []
let painting: Promise<void> | undefined

/** The vendor icon of a type, for the small pictures of a drawing. `ready` is called when it and others came later. */
export function smallPicture(type: NodeType, ready?: () => void): ImageBitmap | undefined {
  if (!presetGraphIcons.has(type)) return undefined
  if (!pictures.has(type)) {
    pictures.set(type, undefined)
    waiting.push(type)
    painting ??= paintWaiting()
  }
  const picture = pictures.get(type)
  if (!picture && ready) void painting?.then(ready)
  return picture
}

async function paintWaiting() {
  // A drawing asks for all its icons at once. Between two sheets it is seen and answers.
  await Promise.resolve()
  // A page that goes meanwhile decodes nothing more.
  while (waiting.length) await paint(waiting.splice(0, ICONS_A_SHEET)).catch(console.warn)
  painting = undefined
}

async function paint(types: NodeType[]) {
  const icons = types.map((type, i) => placed(documentOf(presetGraphIcons.get(type)!), i))
  const image = new Image()
  image.src = svgAddress(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${types.length * SIZE}" height="${SIZE}">` +
      `${icons.map(({ svg }) => svg).join('')}</svg>`,
  )
  await image.decode()
  const sheet = await createImageBitmap(image)
  const cut = icons.map(({ width, height }, i) => createImageBitmap(sheet, i * SIZE, 0, width, height))
  for (const [i, picture] of (await Promise.all(cut)).entries()) pictures.set(types[i], picture)
  sheet.close()
}

/** The SVG document of an icon, which may be the address of a picture element. */
function documentOf(markup: string): string {
  const [, address] = /^<img src="data:image\/svg\+xml,([^"]*)"/.exec(markup) ?? []
  return address ? decodeURIComponent(address) : markup
}

/** The document as the i-th part of a sheet. */
function placed(svg: string, i: number) {
  const [, across, down] = /viewBox="\S+ \S+ (\S+) ([^"]+)"/.exec(svg)!.map(Number)
  const scale = SIZE / Math.max(across, down)
  const [width, height] = [Math.round(across * scale), Math.round(down * scale)]
  const place = `x="${i * SIZE}" width="${width}" height="${height}"`
  return {
    width,
    height,
    svg: svg.replace(/ width="[^"]*" height="[^"]*"/, ` ${place}`).replaceAll(GRADIENT, `gradient-${i}`),
  }
}
