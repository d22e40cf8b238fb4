import { ref } from 'vue'
import { t } from '@/plugins/locales'
import { isDesktopBuild } from './config'
import { holdsWork } from './keys'
import { keepCopy } from './secondCopies'
import { toast } from './toast'

interface Store {
  getItem(key: string): string | null
  setItem(key: string, text: string): void
  removeItem(key: string): void
  keys(): string[]
}

/** For where there is no web storage: outside a page, in tests and scripts. */
function memoryStore(): Store {
  const texts = new Map<string, string>()
  return {
    getItem: (key) => texts.get(key) ?? null,
    setItem: (key, text) => void texts.set(key, text),
    removeItem: (key) => void texts.delete(key),
    keys: () => [...texts.keys()],
  }
}

const pageStore: Store = {
  getItem: (key) => sessionStorage.getItem(key),
  setItem: (key, text) => sessionStorage.setItem(key, text),
  removeItem: (key) => sessionStorage.removeItem(key),
  keys: () => Object.keys(sessionStorage),
}

/**
 * Some browsers give a text twice the room as soon as one of its signs needs it. JSON can say such signs otherwise;
 * where there are many of them that would take more room.
 */
function narrow(json: string): string {
  const wide = /[\u0100-\uffff]/g
  const count = json.match(wide)?.length ?? 0
  if (!count || count * 50 > json.length) return json
  return json.replace(wide, (sign) => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`)
}

const browserStore: Store = {
  getItem: (key) => localStorage.getItem(key),
  setItem(key, text) {
    const written = holdsWork(key) ? narrow(text) : text
    localStorage.setItem(key, written)
    keepCopy(key, written)
  },
  removeItem(key) {
    localStorage.removeItem(key)
    keepCopy(key, null)
  },
  keys: () => Object.keys(localStorage),
}

const hostStore: Store = {
  getItem: (key) => hostBridge!.store.get(key) ?? null,
  setItem: (key, text) => hostBridge!.store.set(key, text),
  removeItem: (key) => hostBridge!.store.delete(key),
  keys: () => [],
}

const outside = typeof window === 'undefined' && { page: memoryStore(), lasting: memoryStore() }

function storeFor(session: boolean): Store {
  if (outside) return session ? outside.page : outside.lasting
  if (session) return pageStore
  return isDesktopBuild && globalThis.hostBridge ? hostStore : browserStore
}

/** The desktop program takes what it writes later: whether the disk has refused some of it. */
export const diskRefuses = ref(false)

/** Drawings whose files the desktop program can't find at the moment, or may not change. */
export const lateFiles = ref<Record<string, 'away' | 'locked'>>({})

/** Everything the page keeps. With `session` a value lives as long as this page and is its own. */
export class LocalStore {
  /** Answers whether the value was written. The user is told of a refusal, unless he knows. */
  static set(key: string, value: unknown, session = false, known = false): boolean {
    const plain = value instanceof Map ? Object.fromEntries(value) : value
    const text = typeof plain === 'string' ? plain : (JSON.stringify(plain) ?? 'null')
    try {
      storeFor(session).setItem(key, text)
      return true
    } catch {
      const full = '浏览器storage本地存储空间不足，请删除一些绘图或者更改浏览器的storage上限设置！'
      if (!known) toast.warning(t(full))
      return false
    }
  }

  /** The value as stored: parsed where its text is JSON, null when there is none. */
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- the caller knows what it stored
  static get(key: string, session = false): any {
    const text = storeFor(session).getItem(key)
    if (!text) return text
    try {
      return JSON.parse(text)
    } catch {
      return text
    }
  }

  /** The very text in the lasting store. */
  static textOf(key: string): string | null {
    return storeFor(false).getItem(key)
  }

  /** Whether the lasting store has something under the key. */
  static has(key: string): boolean {
    return LocalStore.textOf(key) !== null
  }

  /** Under what the lasting store has something. */
  static keys(): string[] {
    return storeFor(false).keys()
  }

  static remove(key: string, session = false) {
    storeFor(session).removeItem(key)
  }
}
