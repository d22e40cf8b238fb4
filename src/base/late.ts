// What is loaded when it is first needed: parts of the program, and data that they read. The program may have been ended
// meanwhile, or the network be gone. No failure is kept.
import { type AsyncComponentLoader, type Component, defineAsyncComponent } from 'vue'

/** Loads something once. After a failure, who needs it next asks again. */
export function loadedOnce<T>(load: () => Promise<T>): () => Promise<T> {
  let loading: Promise<T> | undefined
  return () =>
    (loading ??= load().catch((error) => {
      loading = undefined
      throw error
    }))
}

/** Loads something as soon as it can be fetched. A newer program may no longer have it: then only a reload helps. */
export async function patiently<T>(load: () => Promise<T>): Promise<T> {
  for (let failures = 1; ; failures++) {
    try {
      return await load()
    } catch (error) {
      if (failures === 5) throw error
      await programAnswers()
    }
  }
}

/** Completes when the program can be reached, after a second at the earliest. */
export async function programAnswers() {
  do await new Promise((resolve) => setTimeout(resolve, 1000))
  while (!(await fetch('/config.js', { method: 'HEAD', cache: 'no-store' }).catch(() => undefined)))
}

/** A component that is loaded when it is first shown. */
export const lateComponent = <T extends Component>(load: AsyncComponentLoader<T>): T =>
  defineAsyncComponent(() => patiently(load))
