import type { NodeType } from '@/model'
import { presetGraphIcons } from '@/views'
import { svgAddress } from './ImageIconHelper'

/** Pixels of the longer side: sharp at the size of a new node, and cheap to draw a thousand times. */
const SIZE = 160

interface SmallPicture {
  picture?: HTMLCanvasElement
  /** Painted, or it can't be. */
  done?: boolean
}
const pictures = new Map<NodeType, SmallPicture>()
/** One after the other, so that a drawing with hundreds of icons is seen and answers meanwhile. */
let lastPainted: Promise<unknown> = Promise.resolve()

async function allPainted() {
  for (let last; last !== lastPainted;) await (last = lastPainted)
}

/** The vendor icon of a type, for the small pictures of a drawing. `ready` is called when it and others came later. */
export function smallPicture(type: NodeType, ready?: () => void): HTMLCanvasElement | undefined {
  const markup = presetGraphIcons.get(type)
  if (!markup) return undefined
  let small = pictures.get(type)
  if (!small) {
    const made: SmallPicture = {}
    lastPainted = lastPainted
      .then(async () => (made.picture = await paint(markup)))
      .catch(console.error)
      .finally(() => (made.done = true))
    pictures.set(type, (small = made))
  }
  if (!small.done && ready) void allPainted().then(ready)
  return small.picture
}

async function paint(markup: string): Promise<HTMLCanvasElement> {
  const image = new Image()
  image.src = /^<img src="([^"]*)"/.exec(markup)?.[1] ?? svgAddress(withOwnSize(markup))
  await image.decode()
  const scale = SIZE / Math.max(image.naturalWidth, image.naturalHeight)
  const canvas = document.createElement('canvas')
  canvas.width = image.naturalWidth * scale
  canvas.height = image.naturalHeight * scale
  canvas.getContext('2d')!.drawImage(image, 0, 0, canvas.width, canvas.height)
  return canvas
}

/** A document that fills its node has no size by itself. */
const withOwnSize = (svg: string) =>
  svg.replace(/width="100%" height="100%" (viewBox="0 0 (\d+) (\d+)")/, 'width="$2" height="$3" $1')
