/*
 * Drives a real page through its canvas and compares three views of one drawing: the elements on
 * screen, the JSON kept in localStorage and the exported text. The named steps run in the order
 * they are written, each on what the one before it left, so the nodes dropped first are joined,
 * moved, aligned and grouped later. After each step, each undo and each redo a poll waits until
 * screen and store agree. The remaining tests open pages of their own: one pastes between two
 * canvases, one loads a drawing full of script and foreign addresses, one saves pictures and looks
 * into the files.
 */
import { readFile } from 'node:fs/promises'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { DrawCanvas, FlowFactory } from '../src/canvas'
import { NodeType } from '../src/model/nodeType'
import { openPage } from './support/page'

/**
 * Types for the compiler only. The callbacks given to page.evaluate run in the browser, where the
 * page provides these two as globals; used directly in the test process they would throw a
 * ReferenceError.
 */
declare const canvas: DrawCanvas
declare const factory: FlowFactory

/** What the page shows and what the store holds: where each node stands, and which lines there are. */
const shownAndStored = (page: Page) =>
  page.evaluate(() => {
    const surface = canvas.canvasElement()!
    // Two decimals make both sides comparable as plain text, such as "n
    // 200.00,100.00,120.00,40.00" for a node n.
    const box = (id: string, ...sides: number[]) => `${id} ${sides.map((side) => side.toFixed(2))}`
    // Direct children only. The stored side leaves out nodes marked isCompositeItem, and the two
    // lists have to come out equal.
    const places = [...surface.querySelectorAll<HTMLElement>(':scope > .component')].map(({ id, style }) => {
      // A place may be split between left/top and a transform, so the shift of the matrix is
      // added: left 200px with a translation of 50px gives 250.
      const { e, f } = new DOMMatrix(style.transform)
      const [left, top, width, height] = [style.left, style.top, style.width, style.height].map(parseFloat)
      return box(id, left + e, top + f, width, height)
    })
    // The id belongs to the parent of the drawn path, not to the path itself.
    const lines = [...surface.querySelectorAll('.line-line')].map((line) => line.parentElement!.id)
    // Reads the entry under the id of the canvas; while there is none yet, this throws.
    const { canvasData, otherData } = JSON.parse(localStorage.getItem(canvas.id)!).data
    const stored = canvasData.nodes
      .filter((node: { data: { isCompositeItem?: boolean } }) => !node.data.isCompositeItem)
      .map(({ id, data: { style } }: { id: string; data: { style: DOMRect } }) =>
        box(id, style.x, style.y, style.width, style.height),
      )
    // Sorted on both sides, because the check compares them as text, where a mere difference in
    // order would count as a mismatch.
    return {
      shown: [places.sort(), lines.sort()],
      stored: [stored.sort(), otherData.lines.map(({ id }: { id: string }) => id).sort()],
    }
  })

/**
 * Functions that run in the page can't see what is imported here, so these values are handed over
 * as an argument; dropped[0] to dropped[3] are these four in order.
 */
const types = [NodeType.PROCESS, NodeType.PROCESS, NodeType.CONDITION, NodeType.HORIZONTAL_LIST_CONTAINER]

/** They run in the page, with the types above. */
const steps: Record<string, (dropped: NodeType[]) => unknown> = {
  'drop three nodes and a list': (dropped) => {
    // Calls the drop handler with an event made by hand. A DataTransfer holds text, hence
    // String(type).
    const drop = (type: NodeType, x: number, y: number) => {
      const dataTransfer = new DataTransfer()
      dataTransfer.setData('nodeType', String(type))
      canvas.onDragDrop(new DragEvent('drop', { dataTransfer, clientX: x, clientY: y }))
    }
    drop(dropped[0], 200, 100)
    drop(dropped[1], 420, 130)
    drop(dropped[2], 700, 160)
    // The list comes last, as the steps below take the first three nodes by index and mean the
    // single ones.
    drop(dropped[3], 300, 500)
  },
  join: () => {
    // Lines from a to b and from b to c exist before anything is moved, aligned, grouped or cut,
    // so those steps are checked with lines attached.
    const [a, b, c] = canvas.data!.nodes
    canvas.addConnectLine(a.id, b.id)
    canvas.addConnectLine(b.id, c.id)
  },
  move: () => {
    canvas.data!.nodes[0].move({ offsetX: 50, offsetY: 30 })
    // The node is moved directly, not through a command of the canvas, so the update is announced
    // by hand.
    canvas.emit('PROCESS_DATA_UPDATE')
  },
  'move back': () => {
    // Takes back the 50 and 30 of the step before by a second move, not by undo, so the history
    // gets longer instead of shorter.
    canvas.data!.nodes[0].move({ offsetX: -50, offsetY: -30 })
    canvas.emit('PROCESS_DATA_UPDATE')
  },
  align: () => {
    // Sets the selection that grouping, copying and cutting go on with; none of them selects
    // anything itself.
    canvas.selectNodes(canvas.data!.nodes.slice(0, 3))
    canvas.alignTop()
  },
  group: () => canvas.selectedToGroup(),
  'copy and paste': () => {
    canvas.copySelected()
    canvas.pasteClipboardData()
  },
  cut: () => canvas.cutSelected(),
  'delete the list': () => canvas.removeNode(canvas.data!.nodes.find(({ data }) => data.isComposite)!.id),
  'clear the canvas': () => canvas.clearCanvas(),
}

test('after every command, undo and redo the store holds what is shown', async () => {
  const page = await openPage('/dev.html?nodes=0#Canvas')
  // Waits for the first recorded step, not just for the canvas, so that the text taken below
  // belongs to the state where the undos end.
  await page.waitForFunction(() => 'canvas' in window && canvas.stateManager.step === 1)
  const text = () => page.evaluate(() => canvas.generateExportData())
  const check = async (step: string) => {
    // Polled, since screen and store may catch up only after a command has returned. A mismatch
    // yields both lists instead of false, so a failure prints what differs under the name of the
    // step.
    await expect
      .poll(
        async () => {
          const { shown, stored } = await shownAndStored(page)
          return JSON.stringify(shown) === JSON.stringify(stored) || { shown, stored }
        },
        { message: step },
      )
      .toBe(true)
  }

  const empty = await text()
  for (const [step, run] of Object.entries(steps)) {
    // Only the source text of run reaches the page: it can use its argument and the globals there,
    // nothing from around it here.
    await page.evaluate(run, types)
    await check(step)
  }
  const last = await text()
  // Follows the chain of states to its beginning rather than counting steps, as the number of
  // states a command records isn't assumed here.
  while (await page.evaluate(() => !!canvas.stateManager.current!.pre)) {
    await page.evaluate(() => canvas.undo())
    await check('undo')
  }
  // The whole exported text has to return, not just the places and ids that check compares.
  expect(await text()).toBe(empty)
  while (await page.evaluate(() => !!canvas.stateManager.current!.next)) {
    await page.evaluate(() => canvas.redo())
    await check('redo')
  }
  expect(await text()).toBe(last)
})

test('what is copied in one drawing is pasted into another', async () => {
  const page = await openPage('/dev.html#Canvas')
  await page.waitForFunction(() => 'canvas' in window && canvas.data!.nodes.length === 8)
  const pasted = await page.evaluate(() => {
    const [a, b] = canvas.data!.nodes
    // Only the two nodes are selected afterwards; the line has to come along because both its ends
    // do.
    canvas.addConnectLine(a.id, b.id)
    canvas.selectNodes([a, b])
    canvas.copySelected()
    const other = factory.createNewCanvas(100, 'other')
    other.domReady()
    other.pasteClipboardData()
    const { nodes, connectors } = other.data!
    // The ids in joined are those of the pasted nodes, so a line that still named the copied ones
    // would fail, as would a pasted node whose id exists in the first canvas.
    return {
      texts: nodes.map(({ data }) => data.content),
      joined: connectors[0].data.preNodeId === nodes[0].id && connectors[0].data.nextNodeId === nodes[1].id,
      fresh: nodes.every(({ id }) => !canvas.findNodeById(id)),
      stored: JSON.parse(localStorage.getItem(other.id)!).data.canvasData.nodes.length,
    }
  })
  expect(pasted).toEqual({ texts: ['n0', 'n1'], joined: true, fresh: true, stored: 2 })
})

test('a hostile drawing file runs nothing and touches nothing else', async () => {
  // The made-up picture name is asked for at the page's own address, and missing there.
  const page = await openPage('/dev.html#Canvas', { stored: { USER_SESSION: 'session' }, expectErrors: true })
  const asked: string[] = []
  // Listens before the drawing is loaded; a request sent while it loads would be missed otherwise.
  page.on('request', (request) => asked.push(request.url()))
  await page.waitForFunction(() => 'canvas' in window && canvas.data!.nodes.length === 8)
  await page.evaluate(async () => {
    // The leading quote and bracket would end an attribute and its tag if the text were put into
    // markup. Whatever part of it ran would set window.hit, which is looked for below.
    const evil = '"><img src=x onerror="window.hit=1"><script>window.hit=1</scr' + 'ipt>'
    // Hides the global document within this callback: here it is the exported drawing.
    const document = canvas.generateExportObjectData()
    // A drawing is stored under its id, so this one asks for the key of an entry that exists
    // already.
    document.id = 'USER_SESSION'
    const { nodes } = document.data.canvasData!
    nodes[0].id = `a${evil}`
    nodes[1].data.content = evil
    nodes[2].data.style.bgPicture = `x");${evil}`
    nodes[3].data.style.fill = `red;background:url(javascript:window.hit=1)${evil}`
    nodes[4].data.enableLatex = true
    nodes[4].data.content = '\\href{javascript:window.hit=1}{x}\\htmlStyle{color:red}{y}'
    // An address on another host, used for a fill and for the colours of all lines: fetching it
    // would show up in asked.
    nodes[5].data.style.fill = 'url(https://strangers.invalid/a.svg#b)'
    for (const { lineOptions } of document.data.otherData!.lines)
      Object.assign(lineOptions, { color: nodes[5].data.style.fill, fill: nodes[5].data.style.fill })
    document.data.viewData!.name = evil
    // Through JSON and back, the canvas gets plain data as from a file, sharing no object with the
    // drawing it replaces.
    await canvas.recoverDataFromJsonObj(JSON.parse(JSON.stringify(document)))
  })
  // Waits until the markup is seen as plain letters. Without it the checks below could pass before
  // anything was drawn.
  await page.getByText('window.hit=1</script>').waitFor()
  const outcome = await page.evaluate(() => [
    'hit' in window,
    localStorage.getItem('USER_SESSION'),
    canvas.canvasElement()!.querySelectorAll('img, script, a').length,
  ])
  expect(outcome).toEqual([false, 'session', 0])
  expect(asked.filter((address) => address.includes('strangers'))).toEqual([])
})

test('exports the whole content at any zoom; a picture that may not be read is left out', async () => {
  const page = await openPage('/dev.html#Canvas', { expectErrors: true })
  await page.waitForFunction(() => 'canvas' in window && canvas.data!.nodes.length === 8)
  const middle = await page.evaluate((type) => {
    const [first, second, third, fourth] = canvas.data!.nodes
    const box = canvas.factory.createCommonFlowNode(canvas, type)
    Object.assign(box.data.style, { x: 200, y: 200, width: 420 })
    canvas.addNode(box)
    // Shifted by half a unit after it was added; the check of thin borders below expects the same
    // remainder from it as from the others.
    box.data.style.x += 0.5
    // Slides leave such signs in what is pasted from them: no document may hold one.
    first.data.content = '订\x01单'
    first.rotate(30)
    second.data.style.bgPicture = 'https://example.invalid/a.png'
    third.data.content = 'مرحبا'
    third.updateStyle({ shadow: { enable: true } })
    Object.assign(fourth.data, { content: '\\frac{a}{b} \\text{温度}', enableLatex: true })
    // The sizes expected below are those of the content at zoom 1, so a zoom that had a say would
    // show.
    canvas.setZoom(2)
    return third.data.style.x + third.data.style.width / 2
  }, NodeType.CLASS_NODE)
  const saved = async (format: 'png' | 'svg' | 'pdf') => {
    // Waiting starts before the export does; a download that came sooner would be missed.
    const download = page.waitForEvent('download')
    await page.evaluate((format) => canvas.convertToImgAndDownload('drawing', true, format), format)
    return readFile(await (await download).path())
  }
  // From 40 to 1280 across, with a margin as far as the canvas reaches to the left.
  const width = 1330
  const png = await saved('png')
  // In a PNG the three letters follow one byte that isn't ASCII, and the width is the big-endian
  // number at byte 16.
  expect(png.toString('latin1', 1, 4)).toBe('PNG')
  expect(png.readUInt32BE(16)).toBe(width)

  const svg = (await saved('svg')).toString()
  // An SVG document holds the whole paper.
  expect(svg).toContain(`width="${await page.evaluate(() => canvas.viewData.width)}"`)
  // The control sign between the two letters has to be gone, as they must stand side by side here,
  // on the same row as the rotation.
  expect(svg).toMatch(/rotate\(30 .*订单/)
  expect(svg).not.toContain('foreignObject')
  // The source of the formula would betray itself by the name of its command.
  expect(svg).not.toContain('frac')
  // The font of formulas lacks these signs.
  expect(svg).toContain('>温度<')
  expect(svg).toContain('drop-shadow')
  // A row that has room for them shows all parameters.
  expect(svg).toContain('name1: string, name2: string<')
  // Between two pixels a thin border would be grey.
  const borders = [...svg.matchAll(/<rect x="([\d.]+)"[^>]*stroke-width="1"/g)].map(([, x]) => Number(x) % 1)
  // A stroke of 1 reaches half to each side: at 40.5 it fills the pixel from 40 to 41. If no
  // border matched, the list would be empty and fail as well.
  expect([...new Set(borders)]).toEqual([0.5])
  // In a viewer with another font a centred text still stands in the middle, also one from right to left.
  const [, place] = /<text x="([\d.]+)"[^>]*text-anchor="middle"[^>]*>مرحبا/.exec(svg)!
  expect(Math.abs(Number(place) - middle)).toBeLessThan(1)
  // What lies under the pointer is marked in the page only.
  await page.evaluate((type) => {
    canvas.addNode(canvas.factory.createCommonFlowNode(canvas, type))
    canvas.data!.nodes.at(-1)!.data.content = 'ground'
  }, NodeType.SQUARE_CONTAINER)
  // Saved before the pointer comes and again once the node is known to be hovered; the two texts
  // have to be equal to the letter.
  const plain = (await saved('svg')).toString()
  await page.locator('.component').last().hover()
  await expect.poll(() => page.evaluate(() => canvas.hovered?.data.content)).toBe('ground')
  expect((await saved('svg')).toString()).toBe(plain)

  expect((await saved('pdf')).toString('latin1')).toContain('MediaBox[0 0 612 792]')
  // After all these exports the canvas must be out of its exporting state, with the grid on.
  expect(await page.evaluate(() => [canvas.viewData.exporting, canvas.viewData.editMode.grid])).toEqual([
    false,
    true,
  ])
})
