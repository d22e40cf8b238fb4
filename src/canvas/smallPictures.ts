import type { Point } from '@/geometry'
import type { DrawCanvas } from './DrawCanvas'
import { drawPicture } from './drawingPicture'
import { computeCanvasSize } from './paperSize'
import { MINIMAP_WIDTH } from './viewData'
import { scrollViewBy, updateViewArea } from './viewport'

const THUMBNAIL_WIDTH = 300

const THUMBNAIL_EDGE = 20

const COVER_SHAPE = 8 / 5

export function updatePreviewImgNow(canvas: DrawCanvas): void {
  if (!canvas.viewData.showPreview || canvas.closed || canvas.importing) return
  const host = canvas
    .canvasElement()
    ?.closest('.flow-canvas-wrap')
    ?.querySelector<HTMLElement>('.process-img-preview-wrapper .preview-img-wrapper .flow-canvas')
  if (!host) return
  const image = host.querySelector('img') ?? host.appendChild(new Image())
  image.src = drawPicture(canvas, MINIMAP_WIDTH)
  host.style.width = `${MINIMAP_WIDTH}px`
  host.style.height = `${(canvas.viewData.height / canvas.viewData.width) * MINIMAP_WIDTH}px`
  updateViewArea(canvas)
}

/** Scrolls the canvas as the view rectangle is moved: to a point or by a distance on the minimap. */
export function moveViewArea(canvas: DrawCanvas, { x, y }: Point, absolute = false): void {
  const { previewViewArea: area, width, scale } = canvas.viewData
  const factor = MINIMAP_WIDTH / (width * scale)
  const [dx, dy] = absolute ? [x - area.x, y - area.y] : [x, y]
  scrollViewBy(canvas, dx / factor, dy / factor)
}

/** The thumbnail shows what is drawn, in the shape of the lists' covers, and not the empty paper around it. */
export function thumbnailOf(canvas: DrawCanvas, quality = 0.3): string {
  const { minX, minY, width, height } = computeCanvasSize(canvas)
  const shown = Math.max(width + 2 * THUMBNAIL_EDGE, (height + 2 * THUMBNAIL_EDGE) * COVER_SHAPE, 400)
  const area = {
    x: minX + (width - shown) / 2,
    y: minY + (height - shown / COVER_SHAPE) / 2,
    width: shown,
    height: shown / COVER_SHAPE,
  }
  return drawPicture(canvas, THUMBNAIL_WIDTH, quality, area)
}

/** Makes the thumbnail that is stored with the drawing. The callback runs in every outcome. */
export function updateSmallPreviewImg(
  canvas: DrawCanvas,
  callback?: (picture?: string) => void,
  quality = 0.3,
): void {
  canvas.later(() => {
    try {
      canvas.smallPreviewImgUrl = thumbnailOf(canvas, quality)
    } catch (error) {
      console.warn(error)
    }
    callback?.(canvas.smallPreviewImgUrl)
  })
}
