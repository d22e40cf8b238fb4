/*
 * Renders the drawing as a picture in the wanted format and hands the Blob on for download.
 * `convertToImgAndDownload` checks whether there is something to export and ends the writing in an
 * unfilled new row before anything is rendered. SVG is made directly from the canvas, while the
 * other formats go through a raster first. `viewData.exporting` stays set for the whole run and is
 * cleared on failure too, so a later export is not locked out.
 */
import { t } from '@/plugins/locales'
import { EditorSettings } from '@/base/settings'
import { toast } from '@/base/toast'
import type { DrawCanvas } from './DrawCanvas'
import { ExportUtil } from './ExportUtil'
import { isUnfilled } from './offeredRow'
import { computeCanvasSize } from './paperSize'
import { pdfOf } from './pdf'
import { encoded, type PictureOptions, rasterOf, svgOf } from './surfacePicture'
import { type Box, boxAround } from './svgElements'
import { endWriting } from './writing'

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
  const { data, viewData } = canvas
  if (viewData.exporting) return
  // Only a cut to the content needs content: without `fit`, an empty paper is exported as it is.
  if (fit && !data?.nodes.length && !data?.connectors.length) {
    toast.info(t('画布为空，不能下载图片!'))
    return
  }
  // A new row that nobody has filled yet is not part of the drawing.
  if (canvas.writing.value && isUnfilled(canvas.writing.value)) endWriting(canvas)
  // No `await` comes between the check above and this line, so a second call can't slip in.
  viewData.exporting = true
  try {
    // JPEG has no alpha channel, so it gets the white ground whatever `transparent` says.
    const seeThrough = transparent && format !== 'jpeg'
    const options = {
      backgroundColor: seeThrough ? undefined : 'white',
      keepGrid,
      // An SVG document holds the whole paper.
      areaOf: fit && format !== 'svg' ? (texts: Box[]) => contentArea(canvas, texts) : undefined,
    }
    const picture = await pictureOf(canvas, format, quality / 100, options)
    ExportUtil.download(`${name}.${format}`, picture)
  } catch (error) {
    console.error(error)
    toast.warning(t('转换图片失败!'))
  } finally {
    viewData.exporting = false
  }
}

/** The content with a margin, as far as the canvas reaches. Texts may reach beyond it. */
function contentArea(canvas: DrawCanvas, texts: Box[]): Box {
  const { minX, minY, width, height } = computeCanvasSize(canvas)
  const content = boxAround([{ x: minX, y: minY, width, height }, ...texts])
  const { spaceDistance } = EditorSettings.defaultSettings
  // One axis of the area, rounded outward to whole pixels. The margin stops at the paper's edges,
  // but content beyond them is kept. With a distance of 20 on a paper of 500, content from 10 to
  // 490 gives 0 to 500, and content that starts at -5 still starts at -5.
  const side = (start: number, length: number, paper: number) => {
    const from = Math.floor(Math.min(start, Math.max(0, start - spaceDistance)))
    const end = start + length
    return [from, Math.ceil(Math.max(end, Math.min(end + spaceDistance, paper))) - from]
  }
  const [x, across] = side(content.x, content.width, canvas.viewData.width)
  const [y, down] = side(content.y, content.height, canvas.viewData.height)
  return { x, y, width: across, height: down }
}

async function pictureOf(
  canvas: DrawCanvas,
  format: ImageFormat,
  quality: number,
  options: PictureOptions,
): Promise<Blob> {
  if (format === 'svg') return svgOf(canvas, options)
  const raster = await rasterOf(canvas, options, format === 'pdf' ? 2 : undefined)
  const { width, height } = raster
  // A PDF holds its page as a JPEG, which is wrapped below with the raster's width and height.
  const type = `image/${format === 'pdf' ? 'jpeg' : format}`
  const picture = await encoded(raster, type, quality)
  return format === 'pdf' ? pdfOf(picture, { width, height }) : picture
}
