// Drawings in the workspace: which one opens, several at once, and what becomes of one that changes its kind.
import type { Page } from 'playwright-core'
import { beforeAll, expect, test } from 'vitest'
import type { DrawingDocument } from '../src/canvas/documentTypes'
import type { DrawCanvas } from '../src/canvas/DrawCanvas'
import { nodeTypeByName } from '../src/model/nodeTypeNames'
import { openPage, told } from './support/page'

const workspace = '/drawWorkspace.vhtml'
let sample: DrawingDocument
// The program itself exports the drawing that the tests here start from, so its form is the one
// the program writes. Its 60 nodes are the base of the counts further down: 59 after one is cut,
// 61 after one is pasted.
beforeAll(async () => {
  const page = await openPage('/dev.html?nodes=60#Canvas')
  await page.locator('.flow-container > .component').first().waitFor()
  sample = await page.evaluate(() =>
    (window as unknown as { canvas: DrawCanvas }).canvas.generateExportObjectData(),
  )
})

/**
 * A deep copy is made for each call, so a test may change nodes or push new ones without touching
 * the sample the others use. Only the id and the name differ between two drawings; node ids, texts
 * such as n3 and line ends are the same in both.
 */
const drawing = (id: string): DrawingDocument => {
  const { data } = structuredClone(sample)
  return { id, data: { ...data, viewData: { ...data.viewData, id, name: `Drawing ${id}` } } }
}

/** What the persistent store holds when these drawings are stored, the last one changed last. */
function storeOf(...ids: string[]) {
  // For 'a', 'b', 'c' the last change times are 1, 2 and 3, so a workspace that opens without
  // being told which drawing to take shows 'Drawing c'.
  const index = ids.map((id, i) => [id, { id, title: `Drawing ${id}`, crtTime: i, lastTime: i + 1 }])
  // The store has two parts that must agree: one index of all ids, and one text for each drawing
  // under its own id. Both are JSON strings, because localStorage holds nothing else.
  return {
    CanvasDataIndexList: JSON.stringify(Object.fromEntries(index)),
    ...Object.fromEntries(ids.map((id) => [id, JSON.stringify(drawing(id))])),
  }
}

/**
 * This reads what has reached localStorage, not what the canvas shows, so callers poll it after a
 * change. A missing entry comes back as null.
 */
const stored = (page: Page, id: string): Promise<DrawingDocument | null> =>
  page.evaluate((id) => JSON.parse(localStorage.getItem(id) ?? 'null'), id)
/**
 * The index has to exist: for a missing one JSON.parse yields null and Object.keys throws. The ids
 * come in the order in which they were put into the index.
 */
const storedIds = (page: Page) =>
  page.evaluate(() => Object.keys(JSON.parse(localStorage.getItem('CanvasDataIndexList')!)))
const tabs = (page: Page) => page.getByRole('tab').allInnerTexts()
/**
 * Drawings in other tabs can stay in the page behind the one in front. Without the :not(.behind)
 * part a text such as n3 could match in several of them, and Playwright refuses to click on more
 * than one match.
 */
const surface = (page: Page) => page.locator('.tab-view:not(.behind) .flow-container')
/**
 * This needs at least one node on the canvas in front. For a drawing without nodes it would wait
 * until the timeout.
 */
const shown = (page: Page) => surface(page).locator('> .component').first().waitFor()

/**
 * The menu opens on hover. One click on each row gathers the choice, and the button then opens all
 * chosen drawings together.
 */
async function openStored(page: Page, ...names: string[]) {
  await page.locator('.tabs .more').hover()
  await page.getByRole('menuitem', { name: '打开绘图' }).click()
  for (const name of names) await page.getByRole('row', { name }).click()
  await page.getByRole('button', { name: '打开已选' }).click()
}

/** Whether the second copies hold what was stored last. */
async function areCopiesComplete() {
  // This helper stands inside the function because page.evaluate sends only the function's own
  // source to the browser, where nothing from the surrounding module exists.
  const answer = <T>(request: IDBRequest<T>) =>
    new Promise<T>((resolve) => (request.onsuccess = () => resolve(request.result)))
  const database = await answer(indexedDB.open('SecondCopies'))
  const ids = await answer(database.transaction('texts').objectStore('texts').getAllKeys())
  database.close()
  // Each key is a pair whose second part is a time. The copies have caught up once one of them
  // bears the time noted in LastCopied. Without that note Number gives NaN, which equals nothing,
  // and the answer is false.
  return (ids as [string, number][]).some(([, time]) => time === Number(localStorage.LastCopied))
}

/** Where lines start and end, by what they connect. */
const ends = ({ data }: DrawingDocument) =>
  data.otherData!.lines.map((line) => JSON.stringify(line).match(/"[xy](Start|End)":[\d.]+/g))

test('drawings opened at once keep apart, though their nodes have the same ids', async () => {
  const page = await openPage(workspace, { signedIn: true, stored: storeOf('a', 'b', 'c') })
  await shown(page)
  expect(await tabs(page)).toEqual(['Drawing c'])
  await openStored(page, 'Drawing a', 'Drawing b')
  await expect.poll(() => tabs(page)).toEqual(['Drawing c', 'Drawing a', 'Drawing b'])

  // Only the last one has been in front by now.
  await page.getByRole('tab', { name: 'Drawing a' }).click()
  await shown(page)
  await surface(page)
    .getByText('n21', { exact: true })
    .dragTo(surface(page), { targetPosition: { x: 900, y: 700 } })
  // Moving n21 drags along the ends of the lines attached to it, so the coordinates picked out of
  // the stored lines differ from the sample. In b and c, which have an n21 too, they must be the
  // same as before.
  await expect.poll(async () => ends((await stored(page, 'a'))!)).not.toEqual(ends(sample))
  for (const id of ['b', 'c']) expect(ends((await stored(page, id))!)).toEqual(ends(sample))
})

test.each([
  ['browser: under a new id', false],
  ['desktop: under the id by which its file is known', true],
])('a drawing that changes its kind keeps all that is in it (%s)', async (_, desktop) => {
  const page = await openPage(workspace, { signedIn: true, stored: storeOf('a', 'b') })
  if (desktop) {
    // The route changes the answer only for later requests, which is why the page is loaded once
    // more below. The real configuration is fetched and kept, with one line added at its end.
    await page.route('**/config.js', async (route) => {
      const answer = await route.fetch()
      await route.fulfill({ response: answer, body: `${await answer.text()}\nzorvaConfig.desktop = true` })
    })
    // The desktop program's addresses stand behind a #.
    await page.goto(`${new URL(page.url()).origin}/#${workspace}`)
  }
  await shown(page)
  await page.locator('.kind').click()
  await page.getByRole('option', { name: '架构图' }).click()
  await page.getByText('功能组件').waitFor()
  await shown(page)
  // The flag of the test case is also the expected result: in the browser b leaves the index
  // because the drawing moves to a new id, on the desktop b stays.
  await expect.poll(async () => (await storedIds(page)).includes('b')).toBe(desktop)
  // The changed drawing is whichever entry is not a, so this works under the old id and under a
  // new one. The length check makes sure that no second record of it is left beside the first.
  const changed = async () => {
    const ids = await storedIds(page)
    expect(ids).toHaveLength(2)
    return (await stored(
      page,
      ids.find((id) => id !== 'a')!,
    ))!.data
  }
  // Counting nodes and connectors would miss lines that were laid anew, so the coordinates of
  // their ends are compared as well. The id passed on here has no effect, since ends reads just
  // the data.
  const expectAll = (data: DrawingDocument['data']) => {
    expect(data.canvasData!.nodes).toHaveLength(60)
    expect(data.canvasData!.connectors).toHaveLength(sample.data.canvasData!.connectors.length)
    expect(ends({ id: '', data })).toEqual(ends(sample))
  }
  const data = await changed()
  expect(data.viewData).toMatchObject({ name: 'Drawing b', diagramType: 600 })
  expectAll(data)

  // One undo takes back the whole change of kind. The panel of components shows the former title
  // again, and the stored diagramType goes from 600 back to 100 with nothing lost on the way.
  await page.keyboard.press('Control+z')
  await page.getByText('流程组件').waitFor()
  await shown(page)
  await expect.poll(async () => (await changed()).viewData!.diagramType).toBe(100)
  expectAll(await changed())
})

test('a drawing handed over as text becomes one with an id of its own; loading again goes on with it', async () => {
  const page = await openPage(workspace, { signedIn: true })
  // The text is handed over through sessionStorage, which belongs to one tab and one origin. A
  // page of the same origin therefore has to be open to put it there before the workspace is
  // loaded with the id in its address. The wait is for the canvas alone, as a broken text brings
  // no nodes. The space in 'tpl 1' is why the id is encoded.
  const enter = async (id: string, text: string) => {
    const { origin } = new URL(page.url())
    await page.goto(`${origin}/templates.html`)
    await page.evaluate(([id, text]) => sessionStorage.setItem(id, text), [id, text] as const)
    await page.goto(`${origin}${workspace}?templateId=${encodeURIComponent(id)}`)
    await surface(page).waitFor()
  }
  const text = JSON.stringify(drawing('tpl 1'))
  await enter('tpl 1', text)
  await shown(page)
  // The name is typed over as a whole: 'Drawing tpl 1' becomes 'Mine', not a mixture of both.
  await page.getByRole('button', { name: '.zorva' }).click()
  await page.keyboard.type('Mine')
  await page.keyboard.press('Enter')
  const names = () =>
    page.evaluate(() =>
      Object.values<{ title: string }>(JSON.parse(localStorage.CanvasDataIndexList)).map(
        ({ title }) => title,
      ),
    )
  await expect.poll(names).toEqual(['Mine'])
  // Who started from the same text has another drawing: a file with it replaces none of one's own.
  expect(await stored(page, 'tpl 1')).toBeNull()

  // The change of kind may give the drawing another id, as the test above shows. The link between
  // the tab and its drawing has to follow, or the reload below would start again from the text.
  await page.locator('.kind').click()
  await page.getByRole('option', { name: '架构图' }).click()
  await page.getByText('功能组件').waitFor()
  await shown(page)
  await expect.poll(names).toEqual(['Mine'])
  // The address still carries templateId. A reload must nevertheless find the drawing 'Mine' and
  // not make a second one.
  await page.reload()
  await shown(page)
  expect(await tabs(page)).toEqual(['Mine'])

  // Handing the text over anew is different from a reload: it makes another drawing, and 'Mine'
  // stays in the index beside it.
  await enter('tpl 1', text)
  await shown(page)
  await expect.poll(names).toEqual(['Mine', 'Drawing tpl 1'])

  // The first text is no JSON at all, the second is JSON whose data is a number. In both cases the
  // workspace still comes up with one tab.
  for (const text of ['{ broken', '{"data":7}']) {
    await enter('tpl 2', text)
    expect(await tabs(page)).toHaveLength(1)
  }
})

test('a new name belongs to the drawing it was typed for, and the click on another tab counts', async () => {
  const page = await openPage(workspace, { signedIn: true, stored: storeOf('a', 'b') })
  await openStored(page, 'Drawing a')
  await page.getByRole('tab', { name: 'Drawing b' }).click()
  await page.getByRole('button', { name: '.zorva' }).click()
  // No Enter follows. The click on the other tab is what ends the typing, so the name has to be
  // stored for b although a is in front right afterwards. The longer name also widens the tab
  // while that click is under way.
  await page.keyboard.type('A name that takes more room than before')
  await page.getByRole('tab', { name: 'Drawing a' }).click()
  await page.getByRole('tab', { name: 'Drawing a', selected: true }).waitFor()
  expect(await tabs(page)).toEqual(['A name that takes more room than before', 'Drawing a'])
  // The one in front comes back, not the one changed last.
  await page.reload()
  await expect.poll(() => tabs(page)).toEqual(['Drawing a'])
})

/**
 * This fills localStorage nearly to the last character, so that the next larger write fails.
 */
const fillStore = (page: Page) =>
  page.evaluate(() => {
    // Pieces start at 1 << 20, or 1048576 characters, and are halved at each refusal. The smallest
    // piece tried has 16; when that is refused the size becomes 8 and the loop ends.
    for (let size = 1 << 20, i = 0; size > 8;) {
      try {
        // The counter rises before the write is tried, so a refused piece uses up its number and
        // no earlier piece is overwritten.
        localStorage.setItem(`filling${i++}`, 'x'.repeat(size))
      } catch {
        size /= 2
      }
    }
  })

test('a drawing whose changes a full store refuses keeps what was stored of it when its kind changes', async () => {
  const page = await openPage(workspace, { signedIn: true, stored: storeOf('a', 'b') })
  await shown(page)
  await surface(page).getByText('n3', { exact: true }).click()
  await page.keyboard.press('Delete')
  await expect.poll(async () => (await stored(page, 'b'))!.data.canvasData!.nodes).toHaveLength(59)
  // The store is filled only after everything has been saved. A write still pending would
  // otherwise fail too, and the 59 nodes would not be a fixed starting point.
  await page.getByText('所有更改已暂存本地。').waitFor()
  await fillStore(page)
  // Selecting, copying and pasting everything makes the drawing far larger than the room that is
  // left.
  for (const key of ['a', 'c', 'v']) await page.keyboard.press(`Control+${key}`)
  await page.getByText('最近的更改尚未暂存!').waitFor()
  await page.locator('.kind').click()
  await page.getByRole('option', { name: '架构图' }).click()
  await page.getByText('功能组件').waitFor()
  await shown(page)
  await page.getByText('最近的更改尚未暂存!').waitFor()
  // The drawing under its new kind could not be stored, so the old record with 59 nodes has to
  // remain. Removing it first would leave nothing of the drawing.
  expect((await stored(page, 'b'))!.data.canvasData!.nodes).toHaveLength(59)
})

test('what a full store refuses is called unsaved, and is not given up unasked', async () => {
  const page = await openPage(workspace, { signedIn: true, stored: storeOf('large', 'a', 'b') })
  await shown(page)
  // The list is opened before the store is full. It shares localStorage with the workspace because
  // both pages belong to one browser context.
  const list = await page.context().newPage()
  await list.goto(`${new URL(page.url()).origin}/user/drawing.vhtml`)
  await list.locator('article').first().waitFor()
  await page.bringToFront()
  await page.evaluate(() => {
    // One drawing grows by about a million characters, put in behind its first brace so that the
    // text stays valid JSON. Deleting that drawing later makes ample room for b.
    localStorage.large = localStorage.large.replace('{', `{"filling":"${'x'.repeat(1 << 20)}",`)
  })
  await fillStore(page)
  const before = await stored(page, 'b')
  await openStored(page, 'Drawing a')
  await page.getByRole('tab', { name: 'Drawing b' }).click()
  await surface(page).getByText('n3', { exact: true }).click()
  await page.keyboard.press('Control+c')
  await page.keyboard.press('Control+v')
  await page.getByText('最近的更改尚未暂存!').waitFor()
  // A refused write leaves the former text whole, so b reads just as it did before the paste.
  expect(await stored(page, 'b')).toEqual(before)

  // A locator is looked up at each use, so this means the close button of whichever tab is in
  // front at that moment.
  const close = page.locator('.tabs .tab.on .close')
  await close.click()
  await page.getByRole('button', { name: '否', exact: true }).click()
  expect(await tabs(page)).toHaveLength(2)
  // Most make room in another window, where the list of drawings is.
  await list.getByRole('checkbox', { name: 'Drawing large' }).press('Space')
  await list.getByRole('button', { name: '删除', exact: true }).click()
  // Nothing is done in the workspace between the deletion and this message: it tries to store
  // again by itself once another window has made room.
  await page.getByText('所有更改已暂存本地。').waitFor()
  expect(await storedIds(page)).toEqual(['a', 'b'])
  await close.click()
  await expect.poll(() => tabs(page)).toEqual(['Drawing a'])
  // The 60 nodes of the sample and the one that was pasted.
  expect((await stored(page, 'b'))!.data.canvasData!.nodes).toHaveLength(61)
})

test('what a killed browser has not written to the disk is back at the next start', async () => {
  const page = await openPage(workspace, { signedIn: true, stored: storeOf('a', 'b') })
  await shown(page)
  const cut = async (text: string) => {
    await surface(page).getByText(text, { exact: true }).click()
    await page.keyboard.press('Control+x')
    // The quotation marks are part of what is looked for: without them n30 to n39 would count as
    // n3.
    await expect.poll(async () => JSON.stringify(await stored(page, 'b'))).not.toContain(`"${text}"`)
  }
  await cut('n3')
  // This stands for what the disk holds when the browser dies: n3 is already gone, while n4, the
  // typed text and drawing a are as they were before the steps that follow.
  const disk = await page.evaluate(() => ({ ...localStorage }))
  await cut('n4')
  // Also the text in which the writer still is.
  await surface(page).getByText('n5', { exact: true }).dblclick()
  await page.keyboard.type('half a wo')
  await expect.poll(async () => JSON.stringify(await stored(page, 'b'))).toContain('half a wo')
  await page.getByRole('menuitem', { name: '文件', exact: true }).click()
  await page.getByRole('menuitem', { name: '管理已缓存的设计稿' }).click()
  await page.getByRole('row', { name: 'Drawing a' }).click()
  await page.getByRole('button', { name: '删除', exact: true }).click()
  await page.getByRole('row', { name: 'Drawing a' }).waitFor({ state: 'detached' })
  // The store may be set back only when the second copies are complete, for they are the one place
  // left that knows the later changes.
  await expect.poll(() => page.evaluate(areCopiesComplete)).toBe(true)

  // A window that opens beside another one may see late what that stores, and takes nothing back.
  // Neither of the two stores anything by itself.
  const { origin } = new URL(page.url())
  await page.goto(`${origin}/templates.html`)
  await page.getByRole('heading').first().waitFor()
  const other = await page.context().newPage()
  // Clearing comes first, so that entries made after the snapshot disappear as well.
  const setBack = (disk: Record<string, string>) => {
    localStorage.clear()
    Object.assign(localStorage, disk)
  }
  await page.evaluate(setBack, disk)
  await other.goto(`${origin}/templates.html`)
  await other.getByRole('heading').first().waitFor()
  expect(await stored(other, 'a')).not.toBeNull()

  await other.close()
  const blank = { contentType: 'text/html', body: '<link rel="icon" href="data:,">' }
  // The blank page belongs to the same origin and so reaches the same localStorage, but runs no
  // script of the program that could answer to the store being set back. Its empty icon spares a
  // request.
  await page.route('**/blank.html', (route) => route.fulfill(blank))
  await page.goto(`${origin}/blank.html`)
  const windows = async () => (await navigator.locks.query()).held!.length
  // The query covers locks of the whole origin. Once none is held, the pages closed or left before
  // have let go, and the next one to open counts as a first start.
  await expect.poll(() => page.evaluate(windows)).toBe(0)
  await page.evaluate(setBack, disk)
  await page.goto(origin + workspace)
  await shown(page)
  expect(await surface(page).getByText('n4', { exact: true }).count()).toBe(0)
  await surface(page).getByText('half a wo', { exact: true }).waitFor()
  // The deletion of a comes back like the other changes: the snapshot still had the drawing, but
  // it must not return.
  expect(await storedIds(page)).toEqual(['b'])
  expect(await stored(page, 'a')).toBeNull()
})

/** With so many nodes that it is stored with a delay. */
function largeDrawing(id: string) {
  const document = drawing(id)
  const { canvasData } = document.data
  // Four copies of 60 nodes join the 60 that are there, which makes the 300 the test below counts
  // on.
  const more = Array.from({ length: 4 }, (_, i) =>
    canvasData!.nodes.map((node) => {
      const copy = structuredClone(node)
      copy.id += i
      // The copies lie 3000 to the right and have no text, so they cover none of the originals and
      // n3 is still found just once.
      copy.data.style.x += 3000
      copy.data.content = ''
      return copy
    }),
  )
  canvasData!.nodes.push(...more.flat())
  return JSON.stringify(document)
}

test.each([
  ['small', 60],
  ['large', 300],
])('two windows with one %s drawing show what either changes', async (size, count) => {
  const text = size === 'large' ? largeDrawing('a') : JSON.stringify(drawing('a'))
  const page = await openPage(workspace, { signedIn: true, stored: { ...storeOf('a'), a: text } })
  await shown(page)
  const other = await page.context().newPage()
  await other.goto(`${new URL(page.url()).origin}/templates.html`)
  // The second window is told which drawing to open. Left to itself it would avoid one that is
  // open elsewhere.
  await other.evaluate(() => sessionStorage.setItem('SELECTED_DRAWING_ID', 'a'))
  await other.goto(page.url())
  await shown(other)
  // The first window has to know, or its thumbnail would write over what the other one changes.
  await page.getByRole('button', { name: '取消，稍后再处理' }).click()
  await surface(page).getByText('n3', { exact: true }).click()
  await page.keyboard.press('Control+x')
  // Its thumbnail is made while the other one goes on.
  await surface(other).getByText('n3', { exact: true }).waitFor({ state: 'detached' })
  await surface(other).getByText('n4', { exact: true }).click()
  await other.keyboard.press('Control+x')
  await surface(page).getByText('n4', { exact: true }).waitFor({ state: 'detached' })
  // Both cuts must be in the one stored text: 58 nodes remain of 60, and 298 of 300. If one window
  // saved an older state, a node would be back.
  await expect.poll(async () => (await stored(page, 'a'))!.data.canvasData!.nodes.length).toBe(count - 2)
  await page.close()
  // Closing the first window must not write its own state over the shared one.
  expect((await stored(other, 'a'))!.data.canvasData!.nodes).toHaveLength(count - 2)
})

test('a drawing that another window deletes is called so, and is stored again with its next change', async () => {
  const page = await openPage(workspace, { signedIn: true, stored: storeOf('a', 'b') })
  await shown(page)
  const other = await page.context().newPage()
  await other.goto(`${new URL(page.url()).origin}/templates.html`)
  // The removal is done in another window because browsers send storage events to the other pages
  // of an origin, not to the one that made the change.
  await other.evaluate(() => localStorage.removeItem('b'))
  await page.getByText('已在其他窗口中删除，仅保留在本窗口!').waitFor()
  await surface(page).getByText('n3', { exact: true }).click()
  await page.keyboard.press('Control+x')
  await page.getByText('所有更改已暂存本地。').waitFor()
  expect((await stored(page, 'b'))!.data.canvasData!.nodes).toHaveLength(59)
})

test('what was cut can be pasted after the page was loaded again', async () => {
  const page = await openPage(workspace, { signedIn: true, stored: storeOf('a') })
  const count = async () => (await stored(page, 'a'))!.data.canvasData!.nodes.length
  await shown(page)
  await surface(page).getByText('n3', { exact: true }).click()
  await page.keyboard.press('Control+x')
  await expect.poll(count).toBe(59)
  await page.reload()
  await shown(page)
  // What was cut has to outlive the page for this, since the reload discards everything held in
  // memory.
  await page.keyboard.press('Control+v')
  await surface(page).getByText('n3', { exact: true }).waitFor()
  await expect.poll(count).toBe(60)
})

test('a drawing is there before its icons, and what is drawn meanwhile stays', async () => {
  const document = drawing('a')
  const { nodes } = document.data.canvasData!
  nodes[0].data.type = nodeTypeByName('AWS_ROBOMAKER')!
  // The executor of a promise runs at once, so by the time the page asks for its icons this
  // variable holds the resolve function. The request then waits until the test calls it.
  let sendIcons = () => {}
  const asked = new Promise<void>((resolve) => (sendIcons = resolve))
  const page = await openPage(workspace, {
    signedIn: true,
    stored: { ...storeOf('a'), a: JSON.stringify(document) },
    prepare: (page) => page.route('**/*AWS_ROBOTICS*', async (route) => (await asked, route.continue())),
  })
  const frame = surface(page).locator('.named-frame')
  await surface(page).getByText('n3', { exact: true }).click()
  await page.keyboard.press('Control+x')
  await frame.waitFor()
  sendIcons()
  await frame.waitFor({ state: 'detached' })
  // The arrival of the icons must not bring back the drawing as it was first loaded, with n3 still
  // in it.
  expect(await surface(page).getByText('n3', { exact: true }).count()).toBe(0)
  await expect.poll(async () => (await stored(page, 'a'))!.data.canvasData!.nodes.length).toBe(59)
})

test('who chooses a drawing that is gone gets no other one in its place', async () => {
  const page = await openPage('/user/drawing.vhtml', { signedIn: true, stored: storeOf('a', 'b') })
  // The list removes the entry in its own window and so gets no storage event. It goes on showing
  // a card whose drawing is gone, which is the case wanted here.
  await page.evaluate(() => localStorage.removeItem('a'))
  await page.getByText('Drawing a').click()
  await told(page, '该绘图已被删除或无法读取!')
  await page.waitForURL('**/user/drawing.vhtml')
})

test('windows that open at once take a drawing each that none has open, else a new one', async () => {
  const page = await openPage(workspace, { signedIn: true, stored: storeOf('a', 'b', 'c') })
  await shown(page)
  const others = await Promise.all([1, 2, 3].map(() => page.context().newPage()))
  await Promise.all(others.map((other) => other.goto(page.url())))
  // Which window gets which drawing is left to chance, so the titles are sorted. The drawing c is
  // taken by the first window, a and b go to two others, and the third finds none free.
  const titles = async () => (await Promise.all(others.map(tabs))).flat().sort()
  await expect.poll(titles).toEqual(['Drawing a', 'Drawing b', '未命名设计图'])
  expect(await page.getByRole('dialog').count()).toBe(0)
  // A window finds its own drawing again.
  await page.reload()
  await expect.poll(() => tabs(page)).toEqual(['Drawing c'])
})

test('a tab closed by a middle click keeps what was being typed', async () => {
  const page = await openPage(workspace, { signedIn: true, stored: storeOf('a', 'b') })
  await shown(page)
  await openStored(page, 'Drawing a')
  await page.getByRole('tab', { name: 'Drawing a', selected: true }).waitFor()
  await surface(page).getByText('n21', { exact: true }).dblclick()
  await page.keyboard.type('typed last')
  await page.getByRole('tab', { name: 'Drawing a' }).click({ button: 'middle' })
  await expect.poll(() => tabs(page)).toEqual(['Drawing b'])
  // This is read without polling: the text has to be stored by the time the tab is gone.
  expect(JSON.stringify(await stored(page, 'a'))).toContain('typed last')
})
