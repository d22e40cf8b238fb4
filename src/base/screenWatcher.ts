import { onMounted, onUnmounted, ref } from 'vue'

/** Tells whether the window is small, and runs the screens' resize listeners. */
export class ScreenWatcher {
  private static readonly resizeListeners: (() => void)[] = []

  static initListeners() {
    window.onresize = () => [...ScreenWatcher.resizeListeners].forEach((listener) => listener())
  }

  static addResizeListener(listener: () => void) {
    ScreenWatcher.resizeListeners.push(listener)
  }

  static removeResizeListener(listener: () => void) {
    const index = ScreenWatcher.resizeListeners.indexOf(listener)
    if (index >= 0) ScreenWatcher.resizeListeners.splice(index, 1)
  }

  static isMobileDevice() {
    return matchMedia('(max-width: 878px)').matches
  }
}

/** `isMobileDevice` as a screen follows it while it is shown. */
export function useSmallScreen() {
  const small = ref(ScreenWatcher.isMobileDevice())
  const follow = () => (small.value = ScreenWatcher.isMobileDevice())
  ScreenWatcher.initListeners()
  onMounted(() => ScreenWatcher.addResizeListener(follow))
  onUnmounted(() => ScreenWatcher.removeResizeListener(follow))
  return small
}
