// Pictures of the whole drawing, made from an SVG document of its surface.
import { nextTick } from 'vue'
import { permData } from '@/base/permissions'
import type { DrawCanvas } from './DrawCanvas'
import { unselectAll } from './selection'
import type { Order } from './encodePicture'
import Encoder from './encodePicture?worker&inline'
import { type Box, make } from './svgElements'
import { complete, paint, svgBlob, svgDocument } from './svgPicture'
import { SurfaceSvg } from './surfaceSvg'
import type { WatermarkItem } from './watermark'
import { selectWritten } from './writing'

export interface PictureOptions {
  /** Without one the ground is transparent. */
  backgroundColor?: string
  keepGrid?: boolean
  /** What the picture shows, given the boxes of all texts; without it the whole paper. */
  areaOf?: (texts: Box[]) => Box
}

/** What a web view still makes a raster of: pixels a side, and in all. */
const LARGEST_SIDE = 16_000
const MOST_PIXELS = 200_000_000

const largestScale = ({ width, height }: Box) =>
  Math.min(LARGEST_SIDE / Math.max(width, height), Math.sqrt(MOST_PIXELS / (width * height)))

// The page can answer its user between two steps. Each costs a frame, so they aren't too small.
const NODES_PER_STEP = 100
/** With one pixel for a unit of the canvas; more pixels take longer. */
const LAYERS_PER_STEP = 300
/** Milliseconds */
const LONGEST_STEP = 50

const tick = () => new Promise((resolve) => setTimeout(resolve))

/** What lies under the pointer is marked, but not in the picture. */
function unmark(canvas: DrawCanvas) {
  canvas.hovered?.unHover()
  canvas.hoveredLine?.unhover()
  canvas.hovered = canvas.hoveredLine = undefined
}

/** Translates the drawing. A few nodes at a time stand in the page for it: most lie far from the view. */
async function translate(canvas: DrawCanvas, surface: HTMLElement): Promise<SurfaceSvg> {
  const { viewData } = canvas
  const svg = new SurfaceSvg(surface)
  const nodes = [...viewData.nodes.values()].sort((a, b) => a.order - b.order).map(({ id }) => id)
  const taken = new Set<Element>()
  const take = (part: HTMLElement) => {
    taken.add(part)
    svg.add(part)
  }
  try {
    for (let i = 0; i < nodes.length; i += NODES_PER_STEP) {
      const step = nodes.slice(i, i + NODES_PER_STEP)
      viewData.pictured = new Set(step)
      unmark(canvas)
      for (const view of await viewsOf(canvas, step)) take(view)
      await tick()
    }
    canvas.lineLineInstance?.showArea(null)
    canvas.lineLineInstance?.shown.coverLabels()
    // What has an id belongs to the drawing, and not to the hand that works on it.
    const lines = [...surface.children].filter((part) => part.id && !taken.has(part)) as HTMLElement[]
    let end = performance.now() + LONGEST_STEP
    for (const line of lines) {
      unmark(canvas)
      take(line)
      if (performance.now() < end) continue
      await tick()
      end = performance.now() + LONGEST_STEP
    }
  } finally {
    viewData.pictured = undefined
  }
  // What has been closed meanwhile is empty.
  if (canvas.closed) throw new Error('The drawing has been closed')
  return svg
}

/** Milliseconds for views to come and to load what they show. */
const PATIENCE = 10_000

/** The nodes' page elements, once they show what they have to; none for nodes that are gone. */
async function viewsOf(canvas: DrawCanvas, ids: string[]): Promise<HTMLElement[]> {
  const end = performance.now() + PATIENCE
  await nextTick()
  for (;;) {
    const views = ids.map((id) => document.getElementById(canvas.pageId(id)))
    const ready = views.every((view, i) =>
      view ? !view.querySelector('[aria-busy=true]') : !canvas.viewData.nodes.has(ids[i]),
    )
    if (ready || performance.now() > end) {
      // Fonts are asked for when the page is laid out.
      void document.body.offsetHeight
      await document.fonts.ready
      return views.filter((view) => view !== null)
    }
    await tick()
  }
}

const gridLines = { '--z-grid': 10, '--z-grid-strong': 40 }

function gridOf(surface: HTMLElement, area: Box): SVGElement[] {
  const style = getComputedStyle(surface)
  return Object.entries(gridLines).flatMap(([color, size]) => {
    const line = { fill: style.getPropertyValue(color) }
    const across = make('rect', { width: size, height: 1, ...line })
    const down = make('rect', { width: 1, height: size, ...line })
    const look = { id: `grid${size}`, width: size, height: size, patternUnits: 'userSpaceOnUse' }
    return [make('pattern', look, across, down), make('rect', { ...area, fill: `url(#grid${size})` })]
  })
}

function watermark(item: WatermarkItem, { width, height }: { width: number; height: number }): SVGElement {
  const [x, y] = [(width * parseFloat(item.x)) / 100, (height * parseFloat(item.y)) / 100]
  const { color, opacity, fontSize, rotateAngle, text } = item
  const font = { 'font-family': 'sans-serif', 'font-size': fontSize, 'dominant-baseline': 'middle' }
  return make(
    'text',
    { x, y, fill: color, opacity, ...font, transform: `rotate(${-rotateAngle} ${x} ${y})` },
    text,
  )
}

/** The pictures being taken of each canvas: one after the other. */
const running = new WeakMap<DrawCanvas, Promise<unknown>>()

/** The layers of a picture, the lowest first, and what of the canvas it shows. */
async function layersOf(canvas: DrawCanvas, options: PictureOptions) {
  const surface = canvas.canvasElement()
  if (!surface) throw new Error('未找到容器!')
  unselectAll(canvas)
  const translated = (running.get(canvas) ?? Promise.resolve())
    .catch(() => {})
    .then(() => translate(canvas, surface))
  running.set(canvas, translated)
  const svg = await translated
  selectWritten(canvas)

  const { viewData, watermarkManager } = canvas
  const area = options.areaOf?.(svg.texts) ?? { x: 0, y: 0, width: viewData.width, height: viewData.height }
  const { backgroundColor, keepGrid } = options
  const layers = svg.parts()
  await complete(layers, svg)
  if (keepGrid && viewData.editMode.grid) layers.unshift(...gridOf(surface, area))
  if (backgroundColor) layers.unshift(make('rect', { ...area, fill: backgroundColor }))
  if (!permData.disableWaterMask)
    layers.push(...watermarkManager.items.map((item) => watermark(item, viewData)))
  return { area, layers }
}

/** With so many pixels for a unit of the canvas, or fewer where the raster would get too large. */
export async function rasterOf(canvas: DrawCanvas, options: PictureOptions, scale = devicePixelRatio) {
  const { area, layers } = await layersOf(canvas, options)
  const fitting = Math.min(scale, largestScale(area))
  const raster = new OffscreenCanvas(Math.round(area.width * fitting), Math.round(area.height * fitting))
  const context = raster.getContext('2d', { willReadFrequently: true })
  if (!context || !raster.width || !raster.height) throw new Error('The picture is empty')
  const step = Math.ceil(LAYERS_PER_STEP / fitting)
  for (let i = 0; i < layers.length; i += step)
    await paint(context, svgDocument(area, layers.slice(i, i + step)))
  return raster
}

/** A document of shapes and texts, which any viewer shows; only formulas and pictures are rasters in it. */
export async function svgOf(canvas: DrawCanvas, options: PictureOptions): Promise<Blob> {
  const { area, layers } = await layersOf(canvas, options)
  return svgBlob(svgDocument(area, layers))
}

/** The raster as a file. It is empty afterwards. */
export async function encoded(raster: OffscreenCanvas, type: string, quality: number): Promise<Blob> {
  const worker = new Encoder()
  try {
    return await new Promise((resolve, reject) => {
      worker.onmessage = ({ data }: MessageEvent<Blob>) => resolve(data)
      worker.onerror = ({ message }) => reject(new Error(message || 'The picture could not be encoded'))
      const order: Order = { picture: raster.transferToImageBitmap(), type, quality }
      worker.postMessage(order, [order.picture])
    })
  } finally {
    worker.terminate()
  }
}
