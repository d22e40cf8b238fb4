import { computed, onBeforeUnmount, type Ref, ref, watch } from 'vue'

/** Brings a long list onto the page in portions, the first at once, so that hundreds of cards don't hold it up. */
export function useGradually<T>(list: Ref<T[]>, portion = 30) {
  const count = ref(portion)
  // What a filter has let go comes back in portions, too.
  watch(list, ({ length }) => (count.value = Math.min(count.value, Math.max(length, portion))))
  const timer = setInterval(() => {
    if (count.value < list.value.length) count.value += portion
  }, 50)
  onBeforeUnmount(() => clearInterval(timer))
  return computed(() => list.value.slice(0, count.value))
}
