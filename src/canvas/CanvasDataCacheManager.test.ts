/*
 * Takes the drawing store through refused writes, undone deletions, imports, a second window and a
 * damaged index. The index is held in a static field as well as in LocalStore, so each test begins
 * by deleting what is left of the one before. Another window is played by writing to LocalStore
 * directly: the static index knows nothing of that until the next `Store` call merges the two.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { ConfirmHelper } from '@/base/confirm'
import { DRAWING_INDEX } from '@/base/keys'
import { LocalStore } from '@/base/storage'
import { CanvasDataCacheManager as Store } from './CanvasDataCacheManager'

/**
 * The id in the text has to equal the key it is stored under, or a rebuilt index skips the
 * drawing.
 */
const text = (name: string) => JSON.stringify({ id: name.toLowerCase(), data: { viewData: { name } } })
const storedIndex = () => Object.keys(LocalStore.get(DRAWING_INDEX))

beforeEach(() => {
  vi.restoreAllMocks()
  vi.useFakeTimers()
  // Loading also enters stored drawings that the index lacks, so these go too.
  Store.remove(...Store.loadInstances().keys())
})

it('lists nothing that the store refused', () => {
  const write = vi.spyOn(LocalStore, 'set').mockReturnValue(false)
  expect(Store.set('a', 'A', text('a'))).toBe(false)
  write.mockRestore()
  expect(storedIndex()).toEqual([])
  expect(Store.get('a')).toBeNull()
})

it('brings deleted drawings back to their places, once there is room, and never over a newer one', () => {
  for (const id of ['a', 'b', 'c', 'd']) Store.set(id, id, text(id))
  const restore = Store.remove('b', 'c')
  const write = vi.spyOn(LocalStore, 'set').mockReturnValue(false)
  // What could not be written stays on the list of what is to be restored, so the same function
  // can be called again.
  expect(restore()).toBe(false)
  write.mockRestore()
  // Another window still shows it.
  Store.set('c', 'newer', text('newer'))
  expect(restore()).toBe(true)
  // c was entered again after d; the order remembered at the deletion puts it back in front.
  expect(storedIndex()).toEqual(['a', 'b', 'c', 'd'])
  expect(Store.get('b')).toEqual(JSON.parse(text('b')))
  expect(Store.get('c')).toEqual(JSON.parse(text('newer')))
  expect(Store.instances.get('c')!.title).toBe('newer')
})

it('brings a deleted drawing back over an older one that was imported since, or beside it if that was changed', () => {
  for (const id of ['a', 'b']) Store.set(id, 'newest', text(id))
  const restore = Store.remove('a', 'b')
  Store.importDrawings(['a', 'b'].map((id) => ({ id, data: { viewData: { name: 'backup' } } })))
  // Storing over an import turns its `asInFile` from true to false, which tells b from the
  // untouched a.
  Store.set('b', 'changed', text('changed'))
  expect(restore()).toBe(true)
  expect(Store.get('a')).toEqual(JSON.parse(text('a')))
  expect(Store.get('b')).toEqual(JSON.parse(text('changed')))
  const entries = [...Store.instances.values()]
  expect(entries.map(({ title }) => title)).toEqual(['newest', 'changed', 'newest'])
  const { id } = entries[2]
  expect(Store.get(id)).toEqual({ ...JSON.parse(text('b')), id })
})

it("never writes over the program's own data", () => {
  LocalStore.set('USER_SESSION', 'session')
  expect(Store.set('USER_SESSION', 'A', text('a'))).toBe(false)
  // The answer lists what was refused: this drawing was stored, under a fresh id.
  expect(Store.importDrawings([{ id: 'USER_SESSION', data: {} }])).toEqual([])
  expect(LocalStore.get('USER_SESSION')).toBe('session')
  expect(storedIndex()).toEqual([expect.stringMatching(/^DrawCanvas_/)])
})

it('neither loses what another window stored nor brings back what it deleted', () => {
  Store.set('a', 'A', text('a'))
  Store.set('b', 'B', text('b'))
  // The other window deletes one and stores another.
  LocalStore.remove('a')
  LocalStore.set('c', text('c'))
  LocalStore.set(DRAWING_INDEX, {
    b: Store.instances.get('b'),
    c: { id: 'c', title: 'C', crtTime: 1, lastTime: 1 },
  })
  // The merge drops a, which is neither in the stored index nor in the store, and takes c from the
  // stored index.
  Store.set('d', 'D', text('d'))
  expect(storedIndex().sort()).toEqual(['b', 'c', 'd'])
  expect(Store.get('a')).toBeNull()
})

it('takes the name that another window gave last, whatever the clocks say', () => {
  Store.set('a', 'before', text('a'))
  LocalStore.set(DRAWING_INDEX, { a: { id: 'a', title: 'after', crtTime: 1, lastTime: 1 } })
  Store.set('b', 'B', text('b'))
  expect(Store.instances.get('a')?.title).toBe('after')
})

it.each([
  ['is gone', null],
  ['is damaged', '{"a":{"id":"a","ti'],
  ['lacks a drawing', { a: { id: 'a', title: 'A', crtTime: 1, lastTime: 1 }, b: null }],
])('lists every stored drawing when the index %s', (_, index) => {
  Store.set('a', 'A', text('A'))
  Store.set('b', 'B', text('B'))
  // Neither this text without an id nor the copy of b under another key, whose id is still b, may
  // be listed.
  Store.set('damaged', '', '{}')
  Store.keepAside('b')
  LocalStore.set(DRAWING_INDEX, index)
  Store.loadInstances()
  const titles = [...Store.instances].map(([id, { title }]) => [id, title])
  expect(titles).toEqual([
    ['a', 'A'],
    ['b', 'B'],
  ])
  expect(storedIndex()).toEqual(['a', 'b'])
})

it('offers to delete the drawing changed longest ago that is not open when there are too many', () => {
  LocalStore.set('OpenedCanvas', ['drawing0'])
  const ask = vi.spyOn(ConfirmHelper, '$confirm')
  for (let i = 0; i <= 21; i++) {
    expect(ask).not.toHaveBeenCalled()
    vi.advanceTimersByTime(1)
    Store.set(`drawing${i}`, '', text('x'))
  }
  expect(ask).toHaveBeenCalledOnce()
  // Drawing 21 is stored by now: 22 without drawing1, the oldest that is not open, leaves 21.
  ask.mock.calls[0][0].onOk()
  expect(Store.instances.has('drawing0')).toBe(true)
  expect(Store.instances.has('drawing1')).toBe(false)
  expect(storedIndex()).toHaveLength(21)
})

it('opens the drawing changed last that no other window shows', () => {
  for (const id of ['a', 'b', 'c']) {
    // With equal times the first free one, a, would win instead of b.
    vi.advanceTimersByTime(1)
    Store.set(id, id, text(id))
  }
  LocalStore.set('OpenedCanvas', ['c'], true)
  expect(Store.loadLastCanvasDataCacheManager()?.id).toBe('b')
})

it('takes the room of the drawing that gives way once there is enough, and leaves that until then', () => {
  Store.set('a', 'A', text('a'))
  const cacheManager = new Store({ id: 'b', viewData: { name: 'B' } as never })
  cacheManager.replaces = 'a'
  // Taken before the spy is set, so that the mock can reach the real method.
  const set = LocalStore.set.bind(LocalStore)
  let room = false
  vi.spyOn(LocalStore, 'set').mockImplementation((key, ...rest) =>
    key !== 'b' || (room && !LocalStore.has('a')) ? set(key, ...rest) : false,
  )
  // b is refused, a removed, b refused again, and a brought back.
  expect(cacheManager.save(text('b'))).toBe(false)
  expect(storedIndex()).toEqual(['a'])
  room = true
  // The first write still fails because a is there; the second, after its removal, succeeds.
  expect(cacheManager.save(text('b'))).toBe(true)
  expect([storedIndex(), Store.get('a'), cacheManager.replaces]).toEqual([['b'], null, undefined])
})
