/*
 * Shows either a rendered picture of the drawing or the whole page in full screen, and keeps the
 * flags in `viewData` in step with it. For the picture, full screen is requested while the
 * rendering still runs; the result arrives later through `fullPreviewImgUrl`. Leaving and failing
 * both reset the flags.
 */
import { t } from '@/plugins/locales'
import { FullScreenUtil } from '@/base/fullScreen'
import { toast } from '@/base/toast'
import type { DrawCanvas } from './DrawCanvas'
import { unselectAll } from './selection'
import { encoded, rasterOf } from './surfacePicture'

/** Shows the drawing as a picture in full screen. */
export function showFullPreviewImg(canvas: DrawCanvas): void {
  const { viewData } = canvas
  if (viewData.showFullPreview) hideFullPreviewImg(canvas)
  viewData.busy = true
  viewData.showFullPreview = true
  unselectAll(canvas)
  // Not awaited: browsers grant full screen only shortly after a user's action, and rendering
  // could outlast that.
  void updateFullPreviewImg(canvas)
  const ended = () => {
    viewData.showFullPreview = false
    viewData.busy = false
  }
  FullScreenUtil.showFullScreen(
    document.getElementById(`fullPreviewWrap${canvas.id}`),
    (isFull) => isFull || ended(),
    () => {
      ended()
      toast.warning(t('全屏演示操作失败，请重试!'))
    },
  )
}

/** Renders the picture of the full-screen presentation. */
export async function updateFullPreviewImg(canvas: DrawCanvas): Promise<void> {
  try {
    const raster = await rasterOf(canvas, { backgroundColor: 'white' })
    const picture = await encoded(raster, 'image/jpeg', 1)
    // An object URL keeps its Blob in memory until revoked. The old one goes only once the new
    // picture is ready, so a failed rendering leaves it valid.
    URL.revokeObjectURL(canvas.fullPreviewImgUrl.value)
    canvas.fullPreviewImgUrl.value = URL.createObjectURL(picture)
  } catch (error) {
    console.warn(error)
    // If the presentation was left during the rendering, there is nothing to close and only the
    // warning appears.
    if (canvas.viewData.showFullPreview) hideFullPreviewImg(canvas)
    toast.warning(t('全屏演示操作失败，请重试!'))
  } finally {
    canvas.viewData.busy = false
  }
}

export function hideFullPreviewImg(canvas: DrawCanvas): void {
  canvas.viewData.showFullPreview = false
  canvas.viewData.busy = false
  FullScreenUtil.exitFullScreen()
}

/** Puts the whole page into full screen. */
export function showFullScreen(canvas: DrawCanvas): void {
  const { viewData } = canvas
  viewData.fullScreen = true
  FullScreenUtil.showFullScreen(
    undefined,
    (isFull) => (viewData.fullScreen = isFull),
    () => {
      toast.warning(t('切换全屏操作失败，请重试!'))
      viewData.fullScreen = false
    },
  )
}

export function exitFullScreen(canvas: DrawCanvas): void {
  FullScreenUtil.exitFullScreen()
  canvas.viewData.fullScreen = false
}
