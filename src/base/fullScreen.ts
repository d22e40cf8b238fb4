export class FullScreenUtil {
  /** Shows the element (the whole page when none is given) full screen; a later call replaces its handlers. */
  static showFullScreen(
    element?: HTMLElement | null,
    onChange?: (isFull: boolean) => void,
    onError?: (message: string) => void,
  ) {
    const target = element ?? document.documentElement
    const failed = (reason: unknown) => {
      console.error(reason)
      onError?.('全屏显示失败，请重试！')
    }
    target.onfullscreenerror = failed
    target.onfullscreenchange = () => onChange?.(!!document.fullscreenElement)
    // The refusal also arrives as the error event above.
    target.requestFullscreen?.().catch(() => {})
  }

  static exitFullScreen() {
    if (!document.fullscreenElement) return
    document.exitFullscreen().catch((reason) => console.warn(reason))
  }
}
