import { CanvasMode } from '@/model'
import { permData } from '@/base/permissions'
import type { DrawCanvas } from './DrawCanvas'
import { unselectAll } from './selection'
import { surfaceToSvg } from './surfaceSvg'

// Pictures of the drawing surface as it stands in the page. The packages load at the first picture.

/** Part of a canvas, in canvas units. */
export interface PictureArea {
  x: number
  y: number
  width: number
  height: number
}

interface PictureOptions {
  /** Without one the ground is transparent. */
  backgroundColor?: string
  keepGrid?: boolean
}

/** What a web view still makes a raster of: pixels a side, and in all. */
const LARGEST_SIDE = 16_000
const MOST_PIXELS = 200_000_000

/** Two pixels for one of the canvas, fewer where the raster would get too large. */
const resolutionFor = ({ width, height }: PictureArea) =>
  Math.min(2, LARGEST_SIDE / Math.max(width, height), Math.sqrt(MOST_PIXELS / (width * height)))

/** The pictures being taken of each canvas, and how its grid was before them. The last one puts the surface back. */
const running = new WeakMap<DrawCanvas, { count: number; grid: boolean }>()

/** Runs an action while the whole drawing stands in the page as pictures show it: no selection, with watermark. */
async function prepared<T>(
  canvas: DrawCanvas,
  { keepGrid }: PictureOptions,
  action: (surface: HTMLElement) => Promise<T>,
): Promise<T> {
  const surface = canvas.canvasElement()
  if (!surface) throw new Error('未找到容器!')
  const { viewData, watermarkManager } = canvas
  const { editMode } = viewData
  const pictures = running.get(canvas) ?? { count: 0, grid: editMode.grid }
  running.set(canvas, pictures)
  pictures.count++
  unselectAll(canvas)
  viewData.showAll = true
  if (!keepGrid) editMode.grid = false
  if (!permData.disableWaterMask) watermarkManager.show()
  try {
    // The views follow in the next ticks.
    await new Promise((resolve) => setTimeout(resolve))
    return await action(surface)
  } finally {
    if (!--pictures.count) {
      running.delete(canvas)
      viewData.showAll = false
      editMode.grid = pictures.grid
      if (viewData.mode !== CanvasMode.PREVIEW) watermarkManager.hide()
    }
  }
}

/** The surface at zoom 1. */
export function rasterOf(
  canvas: DrawCanvas,
  area: PictureArea,
  options: PictureOptions,
): Promise<HTMLCanvasElement> {
  const { backgroundColor } = options
  return prepared(canvas, options, async (surface) => {
    const { domToCanvas } = await import('modern-screenshot')
    const raster = await domToCanvas(surface, {
      width: area.width,
      height: area.height,
      scale: resolutionFor(area),
      backgroundColor,
      // Outlines reach half a border beyond their box; the package takes that for the default and forgets it.
      onCloneEachNode(copy) {
        if (copy instanceof SVGSVGElement) copy.style.overflow = 'visible'
      },
      style: {
        width: `${canvas.viewData.width}px`,
        height: `${canvas.viewData.height}px`,
        transform: `translate(${-area.x}px, ${-area.y}px)`,
        // wherever the view has put it
        inset: '0 auto auto 0',
        margin: '0',
        boxShadow: 'none',
        border: 'none',
        ...(!backgroundColor && { background: 'transparent' }),
      },
    })
    if (!raster.width || !raster.height) throw new Error('The picture is empty')
    return raster
  })
}

/** A document of shapes and texts; only formulas and pictures are rasters in it. */
export function svgOf(canvas: DrawCanvas, area: PictureArea, options: PictureOptions): Promise<Blob> {
  return prepared(canvas, options, async (surface) => {
    const { root, formulas } = surfaceToSvg(surface, area, options.backgroundColor)
    if (formulas.size) {
      const { domToPng } = await import('modern-screenshot')
      for (const [image, formula] of formulas) {
        const [width, height] = ['width', 'height'].map((side) => Number(image.getAttribute(side)))
        image.setAttribute('href', await domToPng(formula, { width, height, scale: 4 }))
      }
    }
    return new Blob([new XMLSerializer().serializeToString(root)], { type: 'image/svg+xml' })
  })
}

/** One page, as large as the picture. */
export async function pdfOf(
  raster: HTMLCanvasElement,
  { width, height }: PictureArea,
  quality: number,
): Promise<Blob> {
  const { jsPDF } = await import('jspdf')
  const orientation = width > height ? 'landscape' : 'portrait'
  const document = new jsPDF({ unit: 'px', hotfixes: ['px_scaling'], format: [width, height], orientation })
  document.addImage(raster.toDataURL('image/jpeg', quality), 'JPEG', 0, 0, width, height)
  return document.output('blob')
}
