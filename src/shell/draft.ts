import { LocalStore } from '@/base/storage'
import { UserSession } from './session'

/**
 * What is being typed in one place. It outlives a reload, for the session may have ended when it is sent, and belongs
 * to who has typed it; what a guest has begun goes on when he signs in.
 */
export function draftOf<T>(place: string) {
  const key = `draft ${place}`
  const user = UserSession.getUser()
  return {
    read(): T | undefined {
      const { by, typed } = LocalStore.get(key, true) ?? {}
      return !by || by === user.userId ? typed : undefined
    },
    keep: (typed: T) => LocalStore.set(key, { by: user.userId, typed }, true),
    drop: () => LocalStore.remove(key, true),
  }
}
