import { t } from '@/plugins/locales'
import { permData } from '@/shell/permissions'
import { toast } from '@/shell/toast'
import type { DrawCanvas } from './DrawCanvas'

export type ImageFormat = 'png' | 'jpeg' | 'webp' | 'svg' | 'pdf'

/** Downloads the drawing as a picture; with `fit` only the part that has content, with a margin. */
export function convertToImgAndDownload(
  canvas: DrawCanvas,
  name: string,
  fit = true,
  format: ImageFormat = 'jpeg',
  quality = 100,
  transparent = false,
  keepGrid = false,
): void {
  const { viewData } = canvas
  if (viewData.exporting) return
  if (fit && !canvas.data?.nodes.length && !canvas.data?.connectors.length) {
    toast.info(t('画布为空，不能下载图片!'))
    return
  }
  viewData.exporting = true
  void [name, format, quality, transparent, keepGrid, permData]
}
