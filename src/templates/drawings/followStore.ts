import { onBeforeUnmount, onMounted } from 'vue'
import { Debouncer } from '@/base/timing'

/** Runs the step whenever another window has changed something under one of the keys, once it pauses. */
export function followStore(keys: string[], follow: () => void) {
  const soon = Debouncer.use(follow, 300)
  const changed = ({ key }: StorageEvent) => void (keys.includes(key ?? '') && soon())
  onMounted(() => addEventListener('storage', changed))
  onBeforeUnmount(() => removeEventListener('storage', changed))
}
