// SVG documents of a drawing, and rasters of them. An SVG picture shows nothing from outside: it has to bring along what it holds.
import { outlineText } from './pageFonts'
import type { SurfaceSvg } from './surfaceSvg'
import { type Box, make } from './svgElements'

/** A document that shows an area of the canvas. */
export const svgDocument = (area: Box, parts: Iterable<Node>) =>
  make(
    'svg',
    {
      width: area.width,
      height: area.height,
      viewBox: [area.x, area.y, area.width, area.height].join(' '),
    },
    ...parts,
  )

/** Puts in what is drawn from elsewhere: pictures, signs of the page's sprite, texts in its fonts. */
export async function complete(parts: SVGElement[], { outlines }: SurfaceSvg) {
  const all = <T extends SVGElement>(name: string) =>
    parts.flatMap((part) => [...part.querySelectorAll<T>(name)])
  const data = once(dataOf)
  const sprite = once(async (address) =>
    new DOMParser().parseFromString(await (await fetch(address)).text(), 'image/svg+xml'),
  )
  await Promise.all([
    ...all('image').map(async (image) => {
      const address = image.getAttribute('href')
      if (address && !address.startsWith('data:'))
        image.setAttribute('href', (await data(address)) ?? address)
    }),
    ...all('use').map(async (use) => {
      const [address, id] = use.getAttribute('href')?.split('#') ?? []
      const symbol = address && (await sprite(address)).getElementById(id)
      if (!symbol) return
      const sign = make('svg', { viewBox: symbol.getAttribute('viewBox') ?? undefined })
      sign.append(...[...symbol.children].map((part) => document.importNode(part, true)))
      use.replaceWith(sign)
    }),
    ...[...outlines].map(([path, text]) => outlineText(path, text)),
  ])
}

/** Asks once for each address. */
function once<T>(ask: (address: string) => Promise<T>) {
  const answers = new Map<string, Promise<T>>()
  return (address: string) => {
    if (!answers.has(address)) answers.set(address, ask(address))
    return answers.get(address)!
  }
}

async function dataOf(address: string): Promise<string | undefined> {
  try {
    const answer = await fetch(address)
    if (!answer.ok) return undefined
    const reader = new FileReader()
    reader.readAsDataURL(await answer.blob())
    await new Promise((resolve, reject) => Object.assign(reader, { onload: resolve, onerror: reject }))
    return reader.result as string
  } catch {
    return undefined
  }
}

/** Control signs come with texts that were pasted. One of them would make the whole document unreadable. */
// eslint-disable-next-line no-control-regex
const forbidden = /[\0-\x08\x0b\x0c\x0e-\x1f\ufffe\uffff]/g

export const svgBlob = (root: SVGElement) =>
  new Blob([new XMLSerializer().serializeToString(root).replace(forbidden, '')], { type: 'image/svg+xml' })

/** Draws a document over the whole raster. */
export async function paint(
  context: CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D,
  root: SVGElement,
) {
  const { width, height } = context.canvas
  const address = URL.createObjectURL(svgBlob(root))
  try {
    const image = new Image()
    image.src = address
    await image.decode()
    context.drawImage(image, 0, 0, width, height)
  } finally {
    URL.revokeObjectURL(address)
  }
}
