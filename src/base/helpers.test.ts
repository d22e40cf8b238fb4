/*
 * Covers small helpers that share no subject: call timing, ids, merging, layer lists, rotation,
 * overtaken promises and stored settings. The timing test goes through one helper that replays
 * calls at set moments on a fake clock and records when the function ran and with which argument.
 * Fake timers are installed before each test and removed after it, so no test waits in real time.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { generateUuid } from './ids'
import { IndexedLinkedList } from './linkedList'
import { mergeOptions } from './merge'
import { RotationMath } from './rotation'
import { SETTINGS } from './keys'
import { EditorSettings } from './settings'
import { LocalStore } from './storage'
import { CallLimiter, Debouncer, onlyLatest, Throttler } from './timing'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** Calls at the given moments; answers when `fn` ran and with which call's argument. */
function runs(limit: (fn: (call: number) => void) => (call: number) => void, calls: number[]) {
  // Date.now() follows the fake clock, so moments are measured from this start. The calls must be
  // listed in ascending order, since the clock only moves forward by the gap to the next one.
  const start = Date.now()
  const ran: [time: number, call: number][] = []
  const limited = limit((call) => ran.push([Date.now() - start, call]))
  for (const time of calls) {
    vi.advanceTimersByTime(start + time - Date.now())
    limited(time)
  }
  // Far longer than the waits under test, so a run still pending after the last call is recorded
  // too.
  vi.advanceTimersByTime(10_000)
  return ran
}

test('limits how often a function runs', () => {
  // Each call restarts the wait: the last comes at 600 and runs 1000 ms later. With the third
  // argument true the first call runs at once, and those at 300 and 600 are dropped.
  expect(runs((fn) => Debouncer.use(fn), [0, 300, 600])).toEqual([[1600, 600]])
  expect(runs((fn) => Debouncer.use(fn, 1000, true), [0, 300, 600, 2000])).toEqual([
    [0, 0],
    [2000, 2000],
  ])
  // The first call's argument is kept and runs after 200 ms; calls in between are dropped, and 250
  // starts a new wait.
  expect(runs((fn) => Throttler.use(fn), [0, 50, 150, 250])).toEqual([
    [200, 0],
    [450, 250],
  ])
  // Here the wait also counts from the first call, but the newest argument wins: the run at 1000
  // gets 600.
  expect(runs((fn) => CallLimiter.use(fn, 1000), [0, 600, 1200])).toEqual([
    [1000, 600],
    [2200, 1200],
  ])
})

test('ids have the digits of a version-4 UUID', () => {
  const ids = Array.from({ length: 200 }, generateUuid)
  expect(new Set(ids).size).toBe(200)
  // 32 digits without hyphens: the 13th is the version, the 17th the variant.
  for (const id of ids) expect(id).toMatch(/^[0-9a-f]{12}4[0-9a-f]{3}[89ab][0-9a-f]{15}$/)
})

test('merges one level deep, without nothing and without the names of prototypes', () => {
  const target = { a: 1, b: { c: 1, d: { e: 1, f: 1 } }, list: [1, 2] }
  // Parsed from JSON because there "__proto__" becomes an ordinary own key, while in an object
  // literal it would set the prototype.
  const source = JSON.parse(
    '{"a":null,"b":{"d":{"e":2}},"new":{"x":1},"__proto__":{"bad":1},"constructor":{"bad":1}}',
  )
  expect(mergeOptions(source, target, true)).toBe(target)
  // The null leaves a alone and b keeps c, but b.d is replaced whole and so loses f.
  expect(target).toEqual({ a: 1, b: { c: 1, d: { e: 2 } }, list: [1, 2], new: { x: 1 } })
  expect('bad' in {}).toBe(false)
  expect(mergeOptions(undefined, target)).toBe(target)
})

test('lists items by layer, each once', () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const items = [
    { id: 'a', z: 2, auto: 1 },
    { id: 'b', z: 1, auto: 5 },
    { id: 'c', z: 1, auto: 3 },
    { id: 'a', z: 9, auto: 1 },
  ]
  const list = IndexedLinkedList.generateNumberList(items, 'id', 'z', 'auto')
  const ids = []
  for (let node = list.head; node; node = node.next) ids.push(node.id)
  // Lowest z first, and auto decides between equals: c with 3 precedes b with 5. The second "a" is
  // dropped, so the last item's data is 2, not 9.
  expect(ids).toEqual(['c', 'b', 'a'])
  expect([list.size, list.last?.data, list.get('a')?.pre?.id]).toEqual([3, 2, 'b'])
})

test('turns a point onto the ray through another', () => {
  const centre = { x: 0, y: 0 }
  const angle = RotationMath.xPosPosOffsetAngle(centre, { x: 1, y: 0 }, { x: 0, y: 1 })
  expect(angle).toBeCloseTo(-90)
  const { x, y } = RotationMath.rotatePos({ x: 0, y: 1 }, centre, angle)
  expect([x, y]).toEqual([expect.closeTo(1), expect.closeTo(0)])
})

test('a call that a later one has overtaken counts no more', async () => {
  const latest = onlyLatest()
  const answers: (() => void)[] = []
  const call = (name: string) => latest(new Promise((answer) => answers.push(() => answer(name))))
  const all = Promise.all([call('first'), call('second')])
  // Both promises exist by now, as their executors run synchronously; the second is answered
  // before the first.
  answers.reverse().forEach((answer) => answer())
  expect(await all).toEqual([undefined, 'second'])
})

test('completes the settings of an earlier version', () => {
  // The stored 0 is replaced by 10, whereas the stored false survives, so not every falsy value
  // counts as unset.
  LocalStore.set(SETTINGS, { revertMaxStep: 40, borderDistancePercent: 0, showPreview: false })
  expect(EditorSettings.init()).toEqual({
    revertMaxStep: 40,
    borderDistancePercent: 10,
    showPreview: false,
    maxCanvasCount: 20,
    maxWidth: 10000,
    maxHeight: 10000,
    minWidth: 600,
    minHeight: 800,
    enableMouseMoveSelectDynamicConnector: true,
    enableAutoAddNodeToContainer: true,
  })
  expect(LocalStore.get(SETTINGS)).toEqual(EditorSettings.defaultSettings)
})
