import { LASTING_DRAFTS } from '@/base/keys'
import { LocalStore } from '@/base/storage'
import { UserSession } from './session'

/**
 * What is being typed in one place. It outlives a reload, for the session may have ended when it is sent, and belongs
 * to who has typed it; what a guest has begun goes on when he signs in.
 */
export function draftOf<T>(place: string) {
  const key = `draft ${place}`
  // Of several pages each goes on with its own.
  const isLasting = LASTING_DRAFTS.includes(key)
  const user = UserSession.getUser()
  return {
    read(): T | undefined {
      const { by, typed } = LocalStore.get(key, true) ?? (isLasting ? LocalStore.get(key) : null) ?? {}
      return !by || by === user.userId ? typed : undefined
    },
    keep(typed: T) {
      const draft = { by: user.userId, typed }
      LocalStore.set(key, draft, true)
      if (isLasting) LocalStore.set(key, draft, false, true)
    },
    /** Another window has its own where this one would last: what was typed here goes with the page. */
    endsWithPage() {
      const own = LocalStore.get(key, true)
      return !!own && JSON.stringify(own) !== JSON.stringify(LocalStore.get(key))
    },
    drop: () => LocalStore.remove(key, true),
  }
}
