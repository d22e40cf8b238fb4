/*
 * Runs the store, the drawing files and their queued writes against a real temporary folder and
 * checks what is on the disk afterwards. A test plays the page: it opens a file, hands the text
 * over through `put`, waits for `writes.settled()` and only then reads. A new start of the program
 * is played by making further objects over the same folder, while the former ones may still be at
 * work. Failures are made with the disk itself, by removed folders, blocked names and permissions.
 */
import {
  chmodSync,
  copyFileSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DrawingFiles, silent } from './drawingFiles'
import { restoreIndex } from './drawingIndex'
import { fileArgument } from './program'
import { HostStore } from './store'
import { Writes } from './writes'

/**
 * Both are replaced before each test. Tests that need a report of refused writes make their own
 * `writes`, which hides this one; `afterEach` waits for this one only.
 */
let folder: string
let writes: Writes
const read = (name: string) => readFileSync(join(folder, name), 'utf8')
/**
 * Equal arguments give the very same text, so files can be compared by exact content:
 * `drawing('d1')` is `{"id":"d1","data":{"viewData":{"name":"a"}}}`.
 */
const drawing = (id: string, name = 'a') => JSON.stringify({ id, data: { viewData: { name } } })

/** The page stores a drawing. */
function put(store: HostStore, files: DrawingFiles, id: string, text: string) {
  // The store has the text before the files hear of it. A test that calls `store.set` alone leaves
  // the file behind the store, as a run that ended in between would.
  store.set(id, text)
  files.stored(id, text)
}

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'zorva-'))
  writes = new Writes()
  // Output of the code under test is swallowed, so a failing test shows none of its messages
  // unless these two lines are taken out.
  vi.spyOn(console, 'log').mockImplementation(() => {})
  vi.spyOn(console, 'error').mockImplementation(() => {})
})
afterEach(async () => {
  // A write still under way could fail or put something back while the folder is being removed.
  await writes.settled()
  rmSync(folder, { recursive: true, force: true })
})

test('the store survives a new start, keeps its own keys, and a cut-off write leaves the former value', async () => {
  const store = new HostStore(join(folder, 'store'), writes)
  // Keys that would go wrong as plain file names: two that differ only in case, one that climbs
  // out of the folder, one outside ASCII, and one longer than the 255 bytes that common file
  // systems allow.
  const keys = ['a', 'A', '../../etc/passwd', '图', 'x'.repeat(500)]
  keys.forEach((key) => store.set(key, 'old'))
  keys.forEach((key) => store.set(key, `value of ${key}`))
  store.set('gone', '')
  store.delete('gone')
  await writes.settled()
  const [file] = readdirSync(join(folder, 'store'))
  // Whichever key the first file belongs to, its half-written successor must be ignored, so the
  // expectation below covers all keys alike.
  writeFileSync(join(folder, 'store', `${file}.new`), 'half a val')
  const again = new HostStore(join(folder, 'store'))
  expect(keys.map((key) => again.get(key))).toEqual(keys.map((key) => `value of ${key}`))
  expect(again.get('gone')).toBeUndefined()
})

test.each([undefined, '{"d1":{"id"'])('drawings are listed again when their index is %s', async (index) => {
  const store = new HostStore(join(folder, 'store'), writes)
  store.set('d1', drawing('d1', 'One'))
  // Holds the same id as `d1` under another key. It must neither add an entry nor replace the
  // title 'One' with 'Old'.
  store.set('d1_unreadable', drawing('d1', 'Old'))
  store.set('ZORVA-Settings', '{"revertMaxStep":28}')
  if (index) store.set('CanvasDataIndexList', index)
  await writes.settled()
  const again = new HostStore(join(folder, 'store'), writes)
  restoreIndex(again)
  await writes.settled()
  // The outer comparison is exact, so the settings and the unreadable drawing must be absent; the
  // entry itself may have further fields.
  expect(JSON.parse(again.get('CanvasDataIndexList')!)).toEqual({
    d1: expect.objectContaining({ id: 'd1', title: 'One' }),
  })
})

test('what a full disk refuses is told, and written as soon as there is room', async () => {
  const report = vi.fn()
  const writes = new Writes(report, 20)
  const store = new HostStore(join(folder, 'store'), writes)
  const files = new DrawingFiles(store, writes)
  const path = join(folder, 'a.zorva')
  writeFileSync(path, drawing('d1'))
  files.open(path)
  put(store, files, 'd1', drawing('d1'))
  await writes.settled()
  expect(report).not.toHaveBeenCalled()

  // Two obstacles stand in for the full disk: the store has lost its folder, and a folder occupies
  // the name under which the drawing file's new text is first written.
  rmSync(join(folder, 'store'), { recursive: true })
  mkdirSync(`${path}.new`)
  store.set('a', 'old')
  put(store, files, 'd1', drawing('d1', 'old'))
  expect(await writes.settled()).toBe(false)
  store.set('a', 'new')
  put(store, files, 'd1', drawing('d1', 'new'))
  // The second round replaces texts that are still waiting. Later only 'new' may reach the disk,
  // not 'old'.
  expect(await writes.settled()).toBe(false)
  expect(read('a.zorva')).toBe(drawing('d1'))
  expect(report.mock.calls.flat()).not.toContain(true)

  mkdirSync(join(folder, 'store'))
  rmSync(`${path}.new`, { recursive: true, force: true })
  // Nothing is stored again after the obstacles are gone: the waiting writes must be tried again
  // by themselves, and success is reported only then.
  await vi.waitFor(() => expect(report).toHaveBeenLastCalledWith(true))
  expect(new HostStore(join(folder, 'store')).get('a')).toBe('new')
  expect(read('a.zorva')).toBe(drawing('d1', 'new'))
})

test('a drawing file is bound only when the page takes its text, and hostile ids bind nothing', async () => {
  const store = new HostStore(join(folder, 'store'), writes)
  const left = vi.fn()
  const files = new DrawingFiles(store, writes, { ...silent, left })
  const path = join(folder, 'a.zorva')
  for (const id of ['USER_SESSION', 'filePathRelationKey', 'ZORVA-Settings', '', 7]) {
    const text = JSON.stringify({ id })
    writeFileSync(path, text)
    files.open(path)
    // The first call gives back the file's own text, which would normally bind it; the second
    // would then write 'secret' into the file. A binding would also show in `relations` at the
    // end.
    put(store, files, String(id), text)
    put(store, files, String(id), 'secret')
  }
  writeFileSync(path, drawing('d1'))
  files.open(path)
  // This differs from the text that `open` has read, so the page has not taken the file's version
  // and the path must stay unbound.
  put(store, files, 'd1', drawing('d1', 'kept in the store'))
  put(store, files, 'd1', drawing('d1', 'changed later'))
  await writes.settled()
  expect(read('a.zorva')).toBe(drawing('d1'))
  expect(files.relations.size).toBe(0)
  expect(left.mock.calls).toEqual([[path]])
})

test('a copy that is opened before the page has taken the first file is a drawing of its own', () => {
  const files = new DrawingFiles(new HostStore(join(folder, 'store'), writes), writes)
  // Nothing is put between the two calls, so `d1` is not bound yet. The second `open` must still
  // see that the id is taken by the first.
  const ids = ['a.zorva', 'copy.zorva'].map((name) => {
    writeFileSync(join(folder, name), drawing('d1'))
    return files.open(join(folder, name))!.id
  })
  expect(ids).toEqual(['d1', expect.stringMatching(/^DrawCanvas_/)])
})

test('what the last run could not write waits where somebody has changed the file since', async () => {
  const store = new HostStore(join(folder, 'store'), writes)
  const path = join(folder, 'a.zorva')
  writeFileSync(path, drawing('d1'))
  const files = new DrawingFiles(store, writes)
  files.open(path)
  put(store, files, 'd1', drawing('d1'))
  await writes.settled()
  // Only the store gets this version, so at the next start it is ahead of the file. The file has
  // changed as well, and `catchUp` must not overwrite it.
  store.set('d1', drawing('d1', 'in the evening'))
  writeFileSync(path, drawing('d1', 'at the office'))
  new DrawingFiles(store, writes).catchUp()
  await writes.settled()
  expect(read('a.zorva')).toBe(drawing('d1', 'at the office'))
})

test('a file that holds another drawing now is no more written by the former one', async () => {
  const store = new HostStore(join(folder, 'store'), writes)
  const files = new DrawingFiles(store, writes)
  const path = join(folder, 'a.zorva')
  // Both drawings are bound to the same path in turn; taking `d2` has to end the binding of `d1`.
  for (const id of ['d1', 'd2']) {
    writeFileSync(path, drawing(id))
    files.open(path)
    put(store, files, id, drawing(id))
  }
  put(store, files, 'd1', drawing('d1', 'changed'))
  await writes.settled()
  expect(read('a.zorva')).toBe(drawing('d2'))
})

test('a version that someone else has put into the file is kept beside it, and all may still read it', async () => {
  const store = new HostStore(join(folder, 'store'), writes)
  const path = join(folder, 'a.zorva')
  writeFileSync(path, drawing('d1'))
  // Set after creation, because the process's umask may narrow the mode a new file gets. The
  // result is read back, since `mode` also holds the file type and does not equal 0o666.
  chmodSync(path, 0o666)
  const { mode } = statSync(path)
  const files = new DrawingFiles(store, writes)
  files.open(path)
  put(store, files, 'd1', drawing('d1'))
  put(store, files, 'd1', drawing('d1', 'mine'))
  await writes.settled()
  const change = async (files: DrawingFiles, theirs: string, mine: string) => {
    writeFileSync(path, drawing('d1', theirs))
    put(store, files, 'd1', drawing('d1', mine))
    await writes.settled()
  }
  await change(files, 'theirs', 'mine 2')
  // New files over the same store must still know what was last written. The first change leaves
  // 'theirs' in `a (2).zorva`; that name is now taken, so 'theirs 2' goes to `a (3).zorva`.
  await change(new DrawingFiles(store, writes), 'theirs 2', 'mine 3')
  const names = ['a.zorva', 'a (2).zorva', 'a (3).zorva']
  expect(names.map(read)).toEqual(['mine 3', 'theirs', 'theirs 2'].map((name) => drawing('d1', name)))
  expect(statSync(path).mode).toBe(mode)
  await writes.settled()
})

test('a file that is away for a while gets what was done meanwhile, at its old place or at a new one', async () => {
  const store = new HostStore(join(folder, 'store'), writes)
  const late = vi.fn()
  const files = new DrawingFiles(store, writes, { ...silent, late }, 10)
  const [here, there] = ['here', 'there'].map((name) => join(folder, name))
  mkdirSync(here!)
  const path = join(here!, 'a.zorva')
  writeFileSync(path, drawing('d1'))
  files.open(path)
  put(store, files, 'd1', drawing('d1'))

  renameSync(here!, there!)
  put(store, files, 'd1', drawing('d1', 'while away'))
  await vi.waitFor(() => expect(late).toHaveBeenLastCalledWith({ d1: 'away' }))
  // The missing folder must not be made anew, or the drawing would end up in a second file beside
  // the one that was moved.
  expect(existsSync(here!)).toBe(false)
  renameSync(there!, here!)
  await vi.waitFor(() => expect(late).toHaveBeenLastCalledWith({}))
  expect(read('here/a.zorva')).toBe(drawing('d1', 'while away'))

  // The program ends while the file is away.
  renameSync(here!, there!)
  put(store, files, 'd1', drawing('d1', 'at the end'))
  await writes.settled()
  renameSync(there!, here!)
  new DrawingFiles(new HostStore(join(folder, 'store'), writes), writes).catchUp()
  await writes.settled()
  expect(read('here/a.zorva')).toBe(drawing('d1', 'at the end'))
  // `late` belongs to the first `files`, which lives on beside the new one. It too has to find the
  // file again before the next step moves it.
  await vi.waitFor(() => expect(late).toHaveBeenLastCalledWith({}))

  // Opened at another place, the file goes on there, also when the newer drawing of the program is kept.
  renameSync(here!, there!)
  put(store, files, 'd1', drawing('d1', 'newest'))
  expect(files.open(join(there!, 'a.zorva'))).toMatchObject({ id: 'd1', changed: 0 })
  // The page keeps the program's 'newest' although the file still says 'at the end'. Unlike a
  // first opening, a differing text does bind here, because `d1` already belonged to this file.
  put(store, files, 'd1', drawing('d1', 'newest'))
  await writes.settled()
  expect(read('there/a.zorva')).toBe(drawing('d1', 'newest'))

  // One that is still missing at the next start is forgotten, which is told.
  renameSync(there!, here!)
  // The binding points to `there` by now, so moving the folder back makes the file missing. Once
  // forgotten it stays so, even when the file returns.
  expect(new DrawingFiles(store, writes).forgotten).toEqual([join(there!, 'a.zorva')])
  renameSync(here!, there!)
  expect(new DrawingFiles(store, writes).relations.size).toBe(0)
})

test('a file whose name is as long as the disk allows is written back, too', async () => {
  const store = new HostStore(join(folder, 'store'), writes)
  const files = new DrawingFiles(store, writes)
  // The character takes 3 bytes in UTF-8: 83 × 3 + 6 for `.zorva` makes 255, the usual limit.
  // Nothing can be appended for a temporary or backup name without shortening it.
  const name = `${'图'.repeat(83)}.zorva`
  const path = join(folder, name)
  writeFileSync(path, drawing('d1'))
  files.open(path)
  put(store, files, 'd1', drawing('d1'))
  put(store, files, 'd1', drawing('d1', 'new'))
  await writes.settled()
  expect(read(name)).toBe(drawing('d1', 'new'))
  writeFileSync(path, drawing('d1', 'theirs'))
  put(store, files, 'd1', drawing('d1', 'newer'))
  await writes.settled()
  // Room for ` (2)` costs two characters: 81 × 3 + 4 + 6 = 253 bytes, while 82 would give 256.
  expect(read(`${'图'.repeat(81)} (2).zorva`)).toBe(drawing('d1', 'theirs'))
  await files.removeBackups()
  // The store's folder, the drawing and the kept version of the other side; the backups are gone.
  expect(readdirSync(folder)).toHaveLength(3)
})

test('a copy made in a file manager is a drawing of its own', async () => {
  const store = new HostStore(join(folder, 'store'), writes)
  const files = new DrawingFiles(store, writes)
  const [path, copy] = ['a.zorva', 'a copy.zorva'].map((name) => join(folder, name))
  writeFileSync(path!, drawing('d1'))
  const take = (path: string) => {
    const { id, text } = files.open(path)!
    put(store, files, id!, text)
    return id!
  }
  take(path!)
  copyFileSync(path!, copy!)
  const own = take(copy!)
  expect(own).not.toBe('d1')
  put(store, files, 'd1', drawing('d1', 'first'))
  put(store, files, own, drawing(own, 'second'))
  await writes.settled()
  expect([read('a.zorva'), read('a copy.zorva')]).toEqual([drawing('d1', 'first'), drawing(own, 'second')])
  // The copy has been written with its own id meanwhile, so opening it again finds the same
  // drawing and gives no third id.
  expect(take(copy!)).toBe(own)
})

test('a file without a usable id gets one, also when an editor has marked its beginning', async () => {
  const store = new HostStore(join(folder, 'store'), writes)
  const files = new DrawingFiles(store, writes)
  // `JSON.parse` refuses a leading byte order mark, and `__proto__` as a key of a plain object
  // would reach its prototype instead of an entry.
  writeFileSync(join(folder, 'a.zorva'), `\ufeff${drawing('__proto__')}`)
  const { id, text } = files.open(join(folder, 'a.zorva'))!
  put(store, files, id!, text)
  put(store, files, id!, drawing(id!, 'changed'))
  await writes.settled()
  expect(read('a.zorva')).toBe(drawing(id!, 'changed'))
  expect(id).toMatch(/^DrawCanvas_/)
  expect(readdirSync(folder).sort()).toEqual(['a.zorva', 'a.zorva.bak', 'store'])
})

test('a drawing that is deleted and brought back has its file again', async () => {
  const store = new HostStore(join(folder, 'store'), writes)
  const files = new DrawingFiles(store, writes)
  const path = join(folder, 'a.zorva')
  writeFileSync(path, drawing('d1'))
  files.open(path)
  put(store, files, 'd1', drawing('d1'))
  store.delete('d1')
  // The text is passed along with the id. Storing that same text again restores the binding
  // without another `open`, and the change after it reaches the file.
  files.forget('d1', drawing('d1'))
  expect(files.relations.size).toBe(0)
  put(store, files, 'd1', drawing('d1'))
  put(store, files, 'd1', drawing('d1', 'changed'))
  await writes.settled()
  expect(read('a.zorva')).toBe(drawing('d1', 'changed'))
})

test('a write that was cut off leaves the file as it was, and nothing beside it', async () => {
  const store = new HostStore(join(folder, 'store'), writes)
  const path = join(folder, 'a.zorva')
  writeFileSync(path, drawing('d1'))
  const files = new DrawingFiles(store, writes)
  files.open(path)
  put(store, files, 'd1', drawing('d1'))
  writeFileSync(`${path}.new`, '{"id":')
  // Making the object is enough to clear the remains away; no `catchUp` is called.
  new DrawingFiles(store, writes)
  await writes.settled()
  expect(readdirSync(folder).sort()).toEqual(['a.zorva', 'store'])
  expect(read('a.zorva')).toBe(drawing('d1'))
})

test('the backup that its user has beside a drawing file stays', async () => {
  const store = new HostStore(join(folder, 'store'), writes)
  const path = join(folder, 'a.zorva')
  writeFileSync(path, drawing('d1'))
  writeFileSync(`${path}.bak`, 'my own')
  const files = new DrawingFiles(store, writes)
  files.open(path)
  put(store, files, 'd1', drawing('d1'))
  put(store, files, 'd1', drawing('d1', 'new'))
  await writes.settled()
  // The usual backup name is taken by the user's file, so the program's backup gets a numbered one
  // and holds the text from before the write.
  expect(read('a.zorva (2).bak')).toBe(drawing('d1'))
  // Also when the program was killed meanwhile.
  const again = new DrawingFiles(new HostStore(join(folder, 'store'), writes), writes)
  // The new object has made no backup itself, so it must learn from the store's folder which one
  // is the program's. Going by the ending `.bak` would delete the user's own.
  await again.removeBackups()
  await writes.settled()
  expect(readdirSync(folder).sort()).toEqual(['a.zorva', 'a.zorva.bak', 'store'])
  expect(read('a.zorva.bak')).toBe('my own')
})

test.skipIf(!process.getuid)(
  'a file that may not be changed holds up nothing, and is told once',
  async () => {
    const inner = join(folder, 'inner')
    const path = join(inner, 'a.zorva')
    mkdirSync(inner)
    writeFileSync(path, drawing('d1'))
    const incomplete = vi.fn()
    const [locked, late] = [vi.fn(), vi.fn()]
    const writes = new Writes(incomplete)
    const store = new HostStore(join(folder, 'store'), writes)
    const files = new DrawingFiles(store, writes, { ...silent, locked, late })
    files.open(path)
    put(store, files, 'd1', drawing('d1'))
    await writes.settled()
    const change = async (name: string) => {
      put(store, files, 'd1', drawing('d1', name))
      await writes.settled()
    }
    // Who may do everything is refused nothing.
    const isRoot = process.getuid!() === 0
    // The temporary folder is made for its owner alone; the user that root changes to below must
    // still be able to write the store.
    chmodSync(folder, 0o777)
    chmodSync(join(folder, 'store'), 0o777)
    if (isRoot) process.seteuid!(65534)
    try {
      await change('b')
      await change('c')
      // Changing the mode needs the owner or root, so root is taken back for this one step.
      if (isRoot) process.seteuid!(0)
      chmodSync(inner, 0)
      if (isRoot) process.seteuid!(65534)
      // A file that can't be looked at is not a missing one: the binding must survive a start,
      // where a missing file would be forgotten.
      expect(new DrawingFiles(store, writes).relations.get('d1')).toBe(path)
    } finally {
      // Rights come back even after a failed expectation, or the folder could not be removed and
      // later tests would run as the other user.
      if (isRoot) process.seteuid!(0)
      chmodSync(inner, 0o755)
    }
    // Two changes were refused, 'b' and 'c', but the user hears of it once. The store took both,
    // so the report of incomplete writes stays silent.
    expect(locked.mock.calls).toEqual([[path]])
    expect(late).toHaveBeenLastCalledWith({ d1: 'locked' })
    expect(incomplete).not.toHaveBeenCalled()
    expect(read('inner/a.zorva')).toBe(drawing('d1'))
    await change('d')
    expect(read('inner/a.zorva')).toBe(drawing('d1', 'd'))
    expect(late).toHaveBeenLastCalledWith({})
  },
)

test('only a file that the command line names is opened', () => {
  // A relative path counts from `INIT_CWD`, which npm sets to the folder it was called in; without
  // it, `resolve` takes the current folder.
  expect(fileArgument(['--x', 'b/plan.zorva'])).toBe(resolve(process.env.INIT_CWD ?? '', 'b/plan.zorva'))
  // Each gives an empty string: two addresses with a scheme, in either case of letters, a name
  // with another ending, and no name at all.
  expect(
    ['zorvaCustom:/etc/x.zorva', 'ZORVACUSTOM://a.bzorva', 'a.zorva.txt', ''].map((last) =>
      fileArgument([last]),
    ),
  ).toEqual(['', '', '', ''])
})
