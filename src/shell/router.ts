import { createMemoryHistory, createRouter, createWebHashHistory, createWebHistory } from 'vue-router'
import { isDesktopBuild } from '@/base/config'

function history() {
  if (typeof window === 'undefined') return createMemoryHistory()
  // The desktop program's page is one file: its route stands in the fragment.
  return isDesktopBuild ? createWebHashHistory() : createWebHistory()
}

/** Where the page is and where it goes. The entry adds the routes and their guard. */
export const router = createRouter({ history: history(), routes: [] })

/**
 * Waits for something slow; answers whether the user has stayed where he asked for it. Who has gone elsewhere is not
 * called back from there.
 */
export async function staysFor(work: Promise<unknown>): Promise<boolean> {
  let stays = true
  const stop = router.beforeEach(() => void (stays = false))
  await work.finally(stop)
  return stays
}

/**
 * Opens a screen of the program in a window of its own; on the desktop in the one there is. Without an opener it gets a
 * process of its own, too: whatever keeps it busy doesn't stop this window.
 */
export const openScreen = (name: string) => window.open(router.resolve({ name }).href, '_blank', 'noopener')
