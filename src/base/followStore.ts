import { onBeforeUnmount, onMounted } from 'vue'
import { Debouncer } from './timing'

interface Follower {
  keys: string[]
  follow: () => void
}
const followers = new Set<Follower>()

/**
 * Runs the step whenever something was changed under one of the keys: by another window, once it pauses, or by this one,
 * which tells so.
 */
export function followStore(keys: string[], follow: () => void) {
  const soon = Debouncer.use(follow, 300)
  const changed = ({ key }: StorageEvent) => void (keys.includes(key ?? '') && soon())
  const follower = { keys, follow }
  onMounted(() => {
    addEventListener('storage', changed)
    followers.add(follower)
  })
  onBeforeUnmount(() => {
    removeEventListener('storage', changed)
    followers.delete(follower)
  })
}

/** Tells what is shown now: who takes something back may have gone on since he did it. */
export function tellChanged(changed: string) {
  for (const { keys, follow } of followers) if (keys.includes(changed)) follow()
}
