import { t } from '@/plugins/locales'
import { EditorSettings } from '@/base/settings'
import { toast } from '@/base/toast'
import type { DrawCanvas } from './DrawCanvas'
import { ExportUtil } from './ExportUtil'
import { computeCanvasSize } from './paperSize'
import { pdfOf, type PictureArea, rasterOf, svgOf } from './surfacePicture'

export type ImageFormat = 'png' | 'jpeg' | 'webp' | 'svg' | 'pdf'

/** Downloads the drawing as a picture; with `fit` only the part that has content, with a margin. */
export async function convertToImgAndDownload(
  canvas: DrawCanvas,
  name: string,
  fit = true,
  format: ImageFormat = 'jpeg',
  quality = 100,
  transparent = false,
  keepGrid = false,
): Promise<void> {
  const { viewData } = canvas
  if (viewData.exporting) return
  const area = fit ? contentArea(canvas) : { x: 0, y: 0, width: viewData.width, height: viewData.height }
  if (!area) {
    toast.info(t('画布为空，不能下载图片!'))
    return
  }
  viewData.exporting = true
  try {
    const seeThrough = transparent && format !== 'jpeg'
    const options = { backgroundColor: seeThrough ? undefined : 'white', keepGrid }
    const picture = await pictureOf(canvas, area, format, quality / 100, options)
    ExportUtil.download(`${name}.${format}`, picture)
  } catch (error) {
    console.error(error)
    toast.warning(t('转换图片失败!'))
  } finally {
    viewData.exporting = false
  }
}

/** The content with a margin, as far as the canvas reaches. */
function contentArea(canvas: DrawCanvas): PictureArea | undefined {
  const { data, viewData } = canvas
  if (!data?.nodes.length && !data?.connectors.length) return undefined
  const { minX, minY, maxX, maxY } = computeCanvasSize(canvas)
  const { spaceDistance } = EditorSettings.defaultSettings
  const x = Math.max(0, minX - spaceDistance)
  const y = Math.max(0, minY - spaceDistance)
  return {
    x,
    y,
    width: Math.min(maxX + spaceDistance, viewData.width) - x,
    height: Math.min(maxY + spaceDistance, viewData.height) - y,
  }
}

async function pictureOf(
  canvas: DrawCanvas,
  area: PictureArea,
  format: ImageFormat,
  quality: number,
  options: { backgroundColor?: string; keepGrid: boolean },
): Promise<Blob> {
  if (format === 'svg') return svgOf(canvas, area, options)
  const raster = await rasterOf(canvas, area, options)
  if (format === 'pdf') return pdfOf(raster, area, quality)
  return new Promise((resolve, reject) =>
    raster.toBlob(
      (blob) => (blob ? resolve(blob) : reject(new Error('The picture could not be encoded'))),
      `image/${format}`,
      quality,
    ),
  )
}
