import { ref } from 'vue'
import { t } from '@/plugins/locales'
import { isDesktopBuild } from './config'
import { keepCopy } from './secondCopies'
import { toast } from './toast'

interface Store {
  getItem(key: string): string | null
  setItem(key: string, text: string): void
  removeItem(key: string): void
}

class MemoryStore extends Map<string, string> implements Store {
  getItem = (key: string) => this.get(key) ?? null
  setItem = (key: string, text: string) => void this.set(key, text)
  removeItem = (key: string) => void this.delete(key)
}

const browserStore: Store = {
  getItem: (key) => localStorage.getItem(key),
  setItem(key, text) {
    localStorage.setItem(key, text)
    keepCopy(key, text)
  },
  removeItem(key) {
    localStorage.removeItem(key)
    keepCopy(key, null)
  },
}

const hostStore: Store = {
  getItem: (key) => hostBridge!.store.get(key) ?? null,
  setItem: (key, text) => hostBridge!.store.set(key, text),
  removeItem: (key) => hostBridge!.store.delete(key),
}

// Outside a page (tests, scripts) there is no web storage.
const outside = typeof window === 'undefined' && { page: new MemoryStore(), lasting: new MemoryStore() }

function storeFor(session: boolean): Store {
  if (outside) return session ? outside.page : outside.lasting
  if (session) return sessionStorage
  return isDesktopBuild && globalThis.hostBridge ? hostStore : browserStore
}

/** The desktop program takes what it writes later: whether the disk has refused some of it. */
export const diskRefuses = ref(false)

/** Everything the page keeps. With `session` a value lives as long as this page and is its own. */
export class LocalStore {
  /** Answers whether the value was written; a refusal has been told to the user. */
  static set(key: string, value: unknown, session = false): boolean {
    const plain = value instanceof Map ? Object.fromEntries(value) : value
    const text = typeof plain === 'string' ? plain : (JSON.stringify(plain) ?? 'null')
    try {
      storeFor(session).setItem(key, text)
      return true
    } catch {
      toast.warning(t('浏览器storage本地存储空间不足，请删除一些绘图或者更改浏览器的storage上限设置！'))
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

  /** Whether the lasting store has something under the key. */
  static has(key: string): boolean {
    return storeFor(false).getItem(key) !== null
  }

  static remove(key: string, session = false) {
    storeFor(session).removeItem(key)
  }
}
