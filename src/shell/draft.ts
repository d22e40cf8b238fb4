import { LASTING_DRAFTS } from '@/base/keys'
import { LocalStore } from '@/base/storage'
import { UserSession } from './session'

/** The places whose text is on its way to the service: who comes there meanwhile starts with an empty field. */
const sending = new Set<string>()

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
      if (sending.has(key)) return
      const { by, typed } = LocalStore.get(key, true) ?? (isLasting ? LocalStore.get(key) : null) ?? {}
      return !by || by === user.userId ? typed : undefined
    },
    keep(typed: T) {
      // Who has signed out is a guest: only what he had begun before stays his.
      const by = user.online ? user.userId : LocalStore.get(key, true)?.by
      const draft = { by, typed }
      LocalStore.set(key, draft, true)
      if (isLasting) LocalStore.set(key, draft, false, true)
    },
    /** Another window has its own where this one would last: what was typed here goes with the page. */
    endsWithPage() {
      const own = LocalStore.get(key, true)
      return !!own && JSON.stringify(own) !== JSON.stringify(LocalStore.get(key))
    },
    drop: () => LocalStore.remove(key, true),
    /**
     * Waits until what was typed has been sent. Only that is forgotten then: answers false, with the text left as it is,
     * when somebody has typed on meanwhile.
     */
    async send(call: Promise<unknown>): Promise<boolean> {
      const stored = () => JSON.stringify(LocalStore.get(key, true))
      const sent = stored()
      sending.add(key)
      await call.finally(() => sending.delete(key))
      if (stored() !== sent) return false
      LocalStore.remove(key, true)
      return true
    },
    /** The page is left, and its text given up or left as `rest`. What is being sent stays: that may fail. */
    leave(rest?: T) {
      if (sending.has(key)) return
      if (rest) this.keep(rest)
      else this.drop()
    },
  }
}
