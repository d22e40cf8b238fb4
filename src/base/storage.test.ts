/*
 * Checks what the store gives back for what it was given, how it answers a refused write and how
 * it packs a drawing's text. The first cases run on its in-memory store. The tests that stub
 * `window` import the module anew, because it picks its store while loading.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { isDrawingId } from './keys'
import { LocalStore } from './storage'

afterEach(() => vi.resetModules())

test.each([
  ['abc', 'abc'],
  ['42', 42],
  ['', ''],
  ['null', null],
  [new Map([[1, 'a']]), { 1: 'a' }],
  [
    [1, { a: null }],
    [1, { a: null }],
  ],
])('%j comes back as %j', (value, read) => {
  expect(LocalStore.set('key', value)).toBe(true)
  // Text that parses as JSON comes back parsed, so 'null' turns into null; 'abc' does not parse
  // and stays text.
  expect(LocalStore.get('key')).toEqual(read)
  expect(LocalStore.get('key', true)).toBeNull()
  LocalStore.remove('key')
  expect(LocalStore.get('key')).toBeNull()
})

test('says so when the browser refuses to write', async () => {
  vi.stubGlobal('window', {})
  vi.stubGlobal('localStorage', {
    getItem: () => 'old',
    setItem: () => {
      throw new DOMException('full', 'QuotaExceededError')
    },
  })
  const { LocalStore } = await import('./storage')
  // Has to come from the same fresh modules as the store, or the spy would sit in another copy.
  const { setToast } = await import('./toast')
  const shown = vi.fn()
  setToast(shown)
  expect(LocalStore.set('key', 'new')).toBe(false)
  expect(LocalStore.get('key')).toBe('old')
  expect(shown).toHaveBeenCalledOnce()
  vi.unstubAllGlobals()
})

test('a drawing is written in signs of one byte, as long as that is shorter', async () => {
  const texts = new Map<string, string>()
  vi.stubGlobal('window', {})
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => texts.get(key) ?? null,
    setItem: (key: string, text: string) => texts.set(key, text),
  })
  const { LocalStore } = await import('./storage')
  // Three code units lie above \xff: one of 图, two of 😀. 3 * 50 is less than the long text's
  // length, so that is escaped, but more than the short one's.
  const name = '图 😀 é'
  const drawing = { name, nodes: 'x'.repeat(1000) }
  LocalStore.set('drawing', drawing)
  LocalStore.set('short', { name })
  expect(texts.get('drawing')).toMatch(/^[\0-\xff]*$/)
  expect([LocalStore.get('drawing'), texts.get('short')]).toEqual([drawing, JSON.stringify({ name })])
  vi.unstubAllGlobals()
})

test.each([
  ['DrawCanvas_0123456789abcdef0123456789abcdef', true],
  ['any text', true],
  ['USER_SESSION', false],
  ['filePathRelationKey', false],
  ['ZORVA-Settings', false],
  ['', false],
  [undefined, false],
  [7, false],
  ['x'.repeat(10_000), false],
])('%j is a drawing id: %s', (id, right) => expect(isDrawingId(id)).toBe(right))
