/*
 * Plays gestures of mouse and keys on a fresh page for each test and reads from its canvas what
 * came of them: places of nodes, ends of lines, selection and history. The page sits in one
 * variable that is replaced before each test, so the tests can't run side by side. Gestures go
 * through a common helper that can act while the button is still down. The mouse is given pixels
 * of the window, while the data holds units of the drawing; the two agree at zoom 1 in an
 * unscrolled view, and elsewhere the tests multiply by the zoom. What the page finishes later is
 * polled or waited for.
 */
import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import type { DrawCanvas } from '../src/canvas'
import type { ConnectorSpecification } from '../src/lines'
import { AnchorPositionType, DiagramType } from '../src/model'
import { CanvasMode } from '../src/model/coreEnums'
import { NodeType } from '../src/model/nodeType'
import { openPage } from './support/page'

declare const canvas: DrawCanvas

type Place = [x: number, y: number]
let page: Page

/** Eight nodes in a row, 120 × 40, 160 apart, the first at (40, 40). */
beforeEach(async () => {
  page = await openPage('/dev.html#Canvas')
  await page.waitForFunction(() => 'canvas' in window && canvas.data!.nodes.length === 8)
})

/**
 * Presses at one place and releases at the other. beforeRelease runs with the button still down,
 * for what can be seen or done only in the midst of a drag.
 */
async function drag(from: Place, to: Place, beforeRelease?: () => Promise<unknown>) {
  // Arrives from 5 pixels to the left, so the page notices the pointer and can react to what lies
  // there before the press.
  await page.mouse.move(from[0] - 5, from[1])
  await page.mouse.move(...from, { steps: 2 })
  await page.mouse.down()
  await page.mouse.move(...to, { steps: 6 })
  await beforeRelease?.()
  await page.mouse.up()
}

const box = (index: number) =>
  page.evaluate((index) => {
    // Read from the data, not from the screen, so the zoom has no part in it. Rounding hides
    // shifts of less than half a unit.
    const { x, y, width, height } = canvas.data!.nodes[index].data.style
    const [left, top, wide, high] = [x, y, width, height].map(Math.round)
    return { x: left, y: top, width: wide, height: high }
  }, index)

test('a dragged node shows its guide and snaps to it, at any zoom', async () => {
  for (const scale of [1, 0.5]) {
    await page.evaluate((scale) => canvas.setZoom(scale), scale)
    // Read anew in each round: the second one starts where the first left the node, at x 200 and
    // 150 further down.
    const before = await box(0)
    const from: Place = [(before.x + 60) * scale, (before.y + 20) * scale]
    // Held by its middle, the node would begin at 264 - 60 = 204. The second node begins at 200,
    // near enough to snap to.
    const to: Place = [264 * scale, from[1] + 150 * scale]
    // The guide is looked for while the node moves: it may still be one of a place before.
    await drag(from, to, async () => {
      await page.waitForSelector('.component-relative-line')
      await page.waitForFunction(() => canvas.componentLineManager.lines[1]!.data.visible)
    })
    expect(await box(0)).toMatchObject({ x: 200, y: before.y + 150 })
    await expect.poll(() => page.locator('.component-relative-line').count()).toBe(0)
  }
})

test('a rubber band selects; the group of it is resized and dragged as one', async () => {
  // The band is drawn from lower left to upper right, round the nodes that span 40 to 160 and 200
  // to 320, and ends short of the third at 360.
  await drag([20, 120], [330, 20], () => page.waitForSelector('.zorva-rect-selector'))
  expect(await page.locator('.zorva-rect-selector').count()).toBe(0)
  await page.evaluate(() => canvas.selectedToGroup())
  const handle = (await page.locator('.resize-dot-bottom-right').boundingBox())!
  // The group is 280 wide, so 280 more doubles it. The height doubles as well, though the pointer
  // stays level, and the second node moves from 160 to 320 beyond the left edge, to x 360.
  await drag([handle.x + 4, handle.y + 4], [handle.x + 4 + 280, handle.y + 4])
  expect(await box(0)).toEqual({ x: 40, y: 40, width: 240, height: 80 })
  expect(await box(1)).toEqual({ x: 360, y: 40, width: 240, height: 80 })
  await drag([160, 80], [160, 380])
  expect([(await box(0)).y, (await box(1)).y]).toEqual([340, 340])
  // Three steps back reach behind the resizing, so place and size are those of the beginning.
  await page.evaluate(() => canvas.undo(3))
  expect(await box(1)).toEqual({ x: 200, y: 40, width: 120, height: 40 })
})

test('a drag that is held at the edge of the view goes on beyond it, and undoing it brings what it moved back into view', async () => {
  const { height } = page.viewportSize()!
  // The pointer rests 2 pixels above the lower edge. Only a view that moves on by itself can bring
  // the node more than 100 below that edge.
  const isBelow = () => page.waitForFunction((y) => canvas.data!.nodes[0].data.style.y > y, height + 100)
  await drag([100, 60], [100, height - 2], isBelow)
  await page.evaluate(() => canvas.undo())
  // The node began at y 40, so the top of the surface plus 40 is where its upper border stands in
  // the window after the undo.
  const inView = () => page.evaluate(() => canvas.canvasElement()!.getBoundingClientRect().top + 40 >= 0)
  await expect.poll(inView).toBe(true)
})

test('a circle of a Venn diagram is taken where it is seen', async () => {
  await page.evaluate(
    (types) =>
      types.forEach((type, i) => {
        const circle = canvas.factory.createCommonFlowNode(canvas, type)
        Object.assign(circle.data.style, { x: 200 + 100 * i, y: 150 })
        canvas.addNode(circle)
      }),
    [NodeType.VENN_RED_CIRCLE, NodeType.VENN_BLUE_CIRCLE],
  )
  // In the empty corner of the upper one's box.
  await page.mouse.click(312, 170)
  // The click lies 12 to the right and 20 below the corner of the second circle's box, outside its
  // curve. Judged by boxes alone, the blue circle would be taken, as it was added later.
  expect(await page.evaluate(() => canvas.data!.selectNodes.map(({ data }) => data.type))).toEqual([
    NodeType.VENN_RED_CIRCLE,
  ])
})

test('selected free lines move with the nodes', async () => {
  const placeOfLine = () =>
    page.evaluate(() => {
      const { xStart, yStart } = canvas.data!.connectors[0].connectorLine!
      return [xStart, yStart]
    })
  await page.evaluate(() => {
    canvas.addLine(undefined, { x: 60, y: 200 })
    // Takes in the free line along with the nodes. It is joined to none of them, so only the
    // selection can make it follow.
    canvas.selectAll()
  })
  const [x, y] = await placeOfLine()
  await drag([100, 60], [130, 100])
  expect(await box(0)).toMatchObject({ x: 70, y: 80 })
  expect(await placeOfLine()).toEqual([x + 30, y + 40])
})

test('the border of a container starts a line, or is there to take it by where no lines are drawn', async () => {
  await page.evaluate((type) => {
    const node = canvas.factory.createCommonFlowNode(canvas, type)
    Object.assign(node.data.style, { x: 200, y: 200, width: 300, height: 200 })
    canvas.addNode(node)
    canvas.unselectAll()
  }, NodeType.HORIZONTAL_RECT_CONTAINER)
  for (const mode of [CanvasMode.SELECT, CanvasMode.SMART]) {
    await page.evaluate((mode) => canvas.updateMode(mode), mode)
    // The first round moves the container by 80, so its left border has to be read again for the
    // second.
    const { x } = await box(8)
    // Pressed 2 inside the left border and pulled 78 beyond it: in select mode the container moves
    // by 80, in smart mode it stays and a line appears.
    await drag([x + 2, 300], [x - 78, 300])
    const lines = await page.evaluate(() => canvas.data!.connectors.length)
    expect([(await box(8)).x - x, lines]).toEqual(mode === CanvasMode.SELECT ? [-80, 0] : [0, 1])
    await page.mouse.click(700, 700)
  }
})

test('a line drawn into empty space waits for the next node', async () => {
  // From 2 inside the right border of the first node, which ends at 160, to a place where no node
  // stands.
  await drag([158, 60], [300, 400])
  await page.waitForFunction(() => canvas.viewData.selectNodeShow)
  const joined = await page.evaluate(async () => {
    const node = canvas.factory.createCommonFlowNode(canvas, 101)
    Object.assign(node.data.style, { x: 260, y: 400 })
    canvas.addNode(node)
    // Lets other tasks of the page run first, as the line may be joined only after addNode has
    // returned.
    await new Promise((done) => setTimeout(done))
    // Asks twice: the line must be found between the two nodes, and the drawn line must know the
    // new node as its end.
    return canvas.getLine(canvas.data!.nodes[0].id, node.id)?.connectorLine?.endElement?.id === node.id
  })
  expect(joined).toBe(true)
})

test('a node that is dragged to the loose end of a line takes it, in one step', async () => {
  await drag([158, 60], [300, 400])
  await page.waitForFunction(() => canvas.viewData.selectNodeShow)
  // The click in empty space closes the choice of a next node and leaves the line with a loose
  // end.
  await page.mouse.click(600, 600)
  // A loose end may have no id or an empty one; both are read as the same text.
  const joined = () => page.evaluate(() => canvas.data!.connectors[0].data.nextNodeId ?? '')
  expect(await joined()).toBe('')
  const before = await box(5)
  // Held 30 from its left and 15 from its top, the node comes to stand at 305, 387. The loose end
  // at 300, 400 is then 5 left of its border.
  await drag([before.x + 30, 55], [335, 402])
  expect(await joined()).toBe(await page.evaluate(() => canvas.data!.nodes[5].id))
  await page.evaluate(() => canvas.undo())
  // A single undo has to take back the move and the joining together.
  expect([await box(5), await joined()]).toEqual([before, ''])
})

test('a line that is named first still waits for its next node, and keeps the name when that is undone', async () => {
  await drag([158, 60], [300, 400])
  await page.waitForFunction(() => canvas.viewData.selectNodeShow)
  await page.evaluate(() => canvas.setLineText(canvas.data!.connectors[0].id))
  await page.keyboard.type('yes')
  // Hidden by hand, so that the wait after Enter can be met only when the choice opens again.
  await page.evaluate(() => (canvas.viewData.selectNodeShow = false))
  await page.keyboard.press('Enter')
  await page.waitForFunction(() => canvas.viewData.selectNodeShow)
  // void drops the returned node, which page.evaluate would otherwise try to send back to the
  // test.
  await page.evaluate(() => void canvas.addNode(canvas.factory.createCommonFlowNode(canvas, 101)))
  await page.waitForFunction(() => canvas.data!.connectors[0].data.nextNodeId)
  await page.evaluate(() => canvas.undo())
  const left = await page.evaluate(() => {
    const [{ data, connectorLine }] = canvas.data!.connectors
    return [data.nextNodeId, connectorLine!.middleDesc, canvas.data!.nodes.length]
  })
  // The undo removes the added node and loosens the end, but the name that was typed before stays.
  expect(left).toEqual([expect.toBeOneOf([undefined, '']), 'yes', 8])
})

const addInPlace = (type: NodeType, style: object) =>
  page.evaluate(
    ([type, style]) => {
      // Type and style arrive as one array, because page.evaluate passes a single argument. The
      // style replaces the factory's values before the node is added.
      const node = canvas.factory.createCommonFlowNode(canvas, type)
      Object.assign(node.data.style, style)
      canvas.addInPlace(node)
    },
    [type, style] as const,
  )
const countLines = () => page.evaluate(() => canvas.data!.connectors.length)

test('a node that was just added starts lines from its sides and is resized at its corners', async () => {
  const place = { x: 200, y: 300, width: 120, height: 40 }
  await addInPlace(NodeType.PROCESS, place)
  // 318 is 2 inside the right border at half height: a line starts and the node keeps its place
  // and size.
  await drag([318, 320], [420, 320])
  expect([await box(8), await countLines()]).toEqual([place, 1])
  await page.waitForFunction(() => canvas.autoConnectEndNode)
  // The lower right corner itself, pulled by 40 and 20: 120 by 40 becomes 160 by 60, and the
  // number of lines stays 1.
  await drag([320, 340], [360, 360])
  expect([await box(8), await countLines()]).toEqual([{ ...place, width: 160, height: 60 }, 1])
  // So does a container that is too small to hold much. It isn't for the end of the first line.
  await page.evaluate(() => (canvas.autoConnectEndNode = false))
  const below = { x: 200, y: 400, width: 90, height: 30 }
  await addInPlace(NodeType.SMALL_HORIZONTAL_RECT_NODE, below)
  await drag([288, 415], [420, 415])
  expect([await box(9), await countLines()]).toEqual([below, 2])
})

test('a hand that misses a border by a little still draws a line from it, at any zoom', async () => {
  for (const [i, scale] of [1, 0.5].entries()) {
    await page.evaluate((scale) => canvas.setZoom(scale), scale)
    const middle = 100 + 160 * i
    // The border follows the zoom, the miss of the hand doesn't, so the distance is added in
    // window pixels. At zoom 0.5 the border lies at 40, and a miss of 7 is 14 units of the
    // drawing.
    const below = (distance: number): Place => [middle * scale + 4, 80 * scale + distance]
    // At 12 pixels the press counts as empty space: a rubber band appears and no line is added to
    // those of earlier rounds.
    await drag(below(12), [700 * scale, 300], () => page.waitForSelector('.zorva-rect-selector'))
    expect(await countLines()).toBe(i)
    // It may have written into the node before.
    if (i) await page.evaluate(() => canvas.editText(canvas.data!.nodes[1]))
    await drag(below(7), [middle * scale, 300])
    const start = await page.evaluate((i) => {
      const { xStart, yStart } = canvas.data!.connectors[i].connectorLine!
      return [xStart, yStart, canvas.data!.nodes[i].data.enableEdit]
    }, i)
    // Pressed 4 beside and 7 below, the line still starts at the middle of the lower border, and
    // the node is no longer being written in.
    expect(start).toEqual([middle, 80, false])
    await page.keyboard.press('Escape')
  }
})

test('close to a shape that has its name written below, a line starts at the shape', async () => {
  const starts: number[] = []
  // The shape ends at 260, the text below it spans 261 to 291. Presses at 257 and 263 both start
  // at 260, though the second is already on the text; 289 is close to the text's own lower border
  // and starts at 291.
  for (const [i, y] of [257, 263, 289].entries()) {
    const x = 100 + 150 * i
    await addInPlace(NodeType.SERVER, { x, y: 200, width: 60, height: 60 })
    await addInPlace(NodeType.TEXT, { x, y: 261, width: 60, height: 30 })
    await page.mouse.click(700, 500)
    await drag([x + 30, y], [x + 30, 400])
    await page.waitForFunction(() => canvas.autoConnectEndNode)
    starts.push(await page.evaluate(() => canvas.data!.connectors.at(-1)!.connectorLine!.yStart))
    await page.keyboard.press('Escape')
    // The line waits for no further node.
    await page.evaluate(() => (canvas.autoConnectEndNode = false))
  }
  expect(starts).toEqual([260, 260, 291])
})

test('a hand that slips a little draws a level line, unless that would end beside another row of a table', async () => {
  // Type, height of the press below the top of the node, and whether the slip is to be levelled
  // out.
  const ends: [NodeType, number, boolean][] = [
    [NodeType.CLASS_NODE, 50, true],
    [NodeType.CLASS_NODE, 57, false],
    // Rows of 32 below a header of 30.
    [NodeType.DB_TABLE_NODE, 50, true],
    [NodeType.DB_TABLE_NODE, 59, true],
    [NodeType.DB_TABLE_NODE, 65, false],
  ]
  for (const [i, [type, from, isLevel]] of ends.entries()) {
    const y = 120 + 170 * i
    for (const x of [100, 500]) await addInPlace(type, { x, y, width: 290, height: 160 })
    await page.mouse.click(450, y + 150)
    // Levelled slips go up by 6, the others by 7, or down by 12 in the second case. With rows from
    // 30 to 62 and 62 to 94, going from 59 to 53 stays in one row, while 65 to 58 changes to the
    // row above.
    await drag([390, y + from], [503, y + (isLevel ? from - 6 : from + (i === 1 ? 12 : -7))])
    const slant = await page.evaluate(() => {
      const { yStart, yEnd } = canvas.data!.connectors.at(-1)!.connectorLine!
      return Math.abs(yEnd - yStart)
    })
    // The index stands on both sides only so that a failure names the case.
    expect([i, slant < 0.5]).toEqual([i, isLevel])
  }
})

test('a line between two steps in line runs straight, wherever their borders were pressed', async () => {
  // Each new step stands straight below one of the first two nodes, so their middles share the x
  // of 100 and of 260.
  for (const x of [40, 200]) await addInPlace(NodeType.PROCESS, { x, y: 200, width: 120, height: 40 })
  await page.mouse.click(400, 400)
  // Pressed 30 to the right of the middle and let go 4 to the right of it; both ends are still
  // expected at 100.
  await drag([130, 82], [104, 218])
  await page.mouse.click(400, 400)
  await drag([260, 82], [300, 204])
  const ends = () =>
    page.evaluate(() => canvas.data!.connectors.map(({ connectorLine: line }) => [line!.xStart, line!.xEnd]))
  expect(await ends()).toEqual([
    [100, 100],
    [260, 260],
  ])
})

test('so it does beside an activation on its lifeline, and right inside a bar', async () => {
  await addInPlace(NodeType.SEQUENCE_OBJECT_LIFE_LINE, { x: 300, y: 200, width: 120, height: 300 })
  // The activation spans 349 to 371, around the middle of the lifeline at 360.
  await addInPlace(NodeType.SEQUENCE_ACTIVATION, { x: 349, y: 300, width: 22, height: 90 })
  await addInPlace(NodeType.ACTIVITY_SYNC_HORIZONTAL, { x: 600, y: 200, width: 120, height: 20 })
  await page.evaluate(() => canvas.unselectAll())
  // 6 beyond the right border of the activation but still within the lifeline's box, which reaches
  // to 420.
  await drag([377, 330], [500, 332])
  expect(await countLines()).toBe(1)
  await page.keyboard.press('Escape')
  // The bar is only 20 high and ends at 220, so this press is 4 inside it.
  await drag([620, 216], [620, 300])
  expect(await countLines()).toBe(2)
})

test('a hand that slips off a border into the step draws a line; in the middle it takes the step', async () => {
  // Touches the border first, slips to another place and presses only there. It returns the number
  // of all lines so far, so a press that draws none repeats the number before it.
  const press = async (border: Place, place: Place) => {
    await page.mouse.move(...border, { steps: 2 })
    await page.mouse.move(...place, { steps: 3 })
    await page.mouse.down()
    await page.mouse.move(place[0] + 4, 300, { steps: 4 })
    await page.mouse.up()
    await page.keyboard.press('Escape')
    return countLines()
  }
  expect(await press([100, 80], [100, 72])).toBe(1)
  // The second step is being written in when the hand slips on it; the line has to come all the
  // same.
  await page.evaluate(() => canvas.editText(canvas.data!.nodes[1]))
  expect(await press([200, 60], [207, 60])).toBe(2)
  // From within it reaches for the middle of a side.
  expect(await press([420, 60], [422, 73])).toBe(3)
  expect(await press([420, 80], [420, 66])).toBe(3)
  // The last press was 14 inside the border and took the third step along: from 66 to 300 is 234,
  // which brings it from 40 to 274.
  expect([(await box(0)).y, (await box(1)).y, (await box(2)).y]).toEqual([40, 40, 274])
})

test('a line joins steps that stand close to each other, however short the way', async () => {
  // Only 16 lie between the upper row, which ends at 80, and these steps at 96.
  for (const x of [40, 200]) await addInPlace(NodeType.RECTANGLE, { x, y: 96, width: 120, height: 40 })
  // The hand travels just 6 down, from 5 below one border to 5 short of the other, and the line
  // still spans the whole gap from 80 to 96.
  await drag([100, 85], [102, 91])
  // On the dot that has grown under the pointer, too.
  await drag([260, 79], [260, 90])
  const joined = await page.evaluate(() =>
    canvas.data!.connectors.map(({ connectorLine }) => [connectorLine!.yStart, connectorLine!.yEnd]),
  )
  expect(joined).toEqual([
    [80, 96],
    [80, 96],
  ])
})

test('between two steps that stand close together a line is joined to the nearer one', async () => {
  for (const x of [40, 176]) await addInPlace(NodeType.RECTANGLE, { x, y: 200, width: 120, height: 40 })
  // The steps leave a gap from 160 to 176. Let go at 166, the end is 6 from the left one and 10
  // from the right one; at 170 it is the other way round.
  for (const x of [166, 170]) await drag([580, 85], [x, 220])
  const joined = await page.evaluate(() =>
    canvas.data!.connectors.map((line) => line.connectorLine!.endElement!.box().x),
  )
  expect(joined).toEqual([40, 176])
})

test('a line is as easy to hit when zoomed out', async () => {
  await page.evaluate(() => canvas.addConnectLine(canvas.data!.nodes[0].id, canvas.data!.nodes[2].id))
  await page.evaluate(() => canvas.setZoom(0.5))
  const selected = () => page.evaluate(() => canvas.data!.connectors[0].connectorLine!.selected)
  // Between the nodes, 5 pixels above it. Its hit area follows when the zoom rests.
  await expect
    .poll(async () => {
      // 90, 25 in the window is 180, 50 in the drawing: in the gap between two nodes, 10 units
      // above the line. Each try clicks again, as one that came too early hits nothing.
      await page.mouse.click(90, 25)
      return selected()
    })
    .toBe(true)
})

test('a hand that comes down right beside a line means it; where one ends the next one starts', async () => {
  await page.evaluate(() => {
    const [first, second] = canvas.data!.nodes
    // Puts the second node straight below the first, so the line runs down at x 100 from 80 to
    // 300.
    second.move({ x: 40, y: 300 })
    canvas.addConnectLine(first.id, second.id)
  })
  const selected = () => page.evaluate(() => canvas.data!.connectors[0].connectorLine!.selected)
  await page.mouse.click(108, 190)
  expect(await selected()).toBe(true)
  // 8 pixels beside the line the click still selected it; at 16 it counts as empty space and the
  // selection goes.
  await page.mouse.click(116, 190)
  await expect.poll(selected).toBe(false)
  // Pressed 5 above the end of the line, on the line itself: a second one is started instead of
  // the first being changed.
  await drag([100, 295], [300, 200])
  expect(await countLines()).toBe(2)
})

test('only the button that began a drag ends it', async () => {
  await drag([100, 60], [100, 160], async () => {
    await page.mouse.down({ button: 'right' })
    await page.mouse.up({ button: 'right' })
    await page.mouse.move(100, 260, { steps: 3 })
  })
  // From 60 to 260 the node goes 200 down, to 240. Had the right button ended the drag, it would
  // have stayed at 140.
  expect(await box(0)).toMatchObject({ x: 40, y: 240 })
})

test('a line that is refused leaves nothing selected; a slip on a border selects its node', async () => {
  const select = (index: number) =>
    page.evaluate((index) => canvas.selectNode(canvas.data!.nodes[index].id), index)
  const selected = () =>
    page.evaluate(() => canvas.data!.selectNodes.map((node) => canvas.data!.nodes.indexOf(node)))
  await page.evaluate(() => canvas.addConnectLine(canvas.data!.nodes[0].id, canvas.data!.nodes[1].id))
  // Another node is selected before each gesture, so a selection that was simply left alone can be
  // told from one that was cleared or moved.
  await select(3)
  // The two nodes are joined already, so this second line between them is refused.
  await drag([100, 78], [260, 78])
  expect([await countLines(), await selected()]).toEqual([1, []])
  // Slips of 7 outwards and of 16 inwards: neither draws a line, and both select the node that was
  // pressed.
  for (const end of [85, 62]) {
    await select(3)
    await drag([100, 78], [100, end])
    expect([await countLines(), await selected()]).toEqual([1, [0]])
  }
  // What is typed after a line that came out too short would replace the node's name.
  await select(3)
  await drag([100, 78], [100, 92])
  expect([await countLines(), await selected()]).toEqual([1, []])
})

test('the end of a line stays where it is let go on the border of its own node', async () => {
  const end = () =>
    page.evaluate(() => {
      const { xEnd, yEnd } = canvas.data!.connectors[0].connectorLine!
      return [xEnd, yEnd] as Place
    })
  await page.evaluate(() => {
    const [a, b] = canvas.data!.nodes
    // The line is selected so that its end can be taken by the mouse.
    canvas.selectLineById(canvas.addConnectLine(a.id, b.id)!.id)
  })
  const first = await end()
  expect(first).toEqual([200, 60])
  // Let go 2 below the upper border of the same node, the end settles on the border itself, at
  // 260, 40.
  await drag(first, [260, 42])
  expect(await end()).toEqual([260, 40])
  // Inside there is no place for it.
  await drag([260, 40], [260, 62])
  expect(await end()).toEqual([260, 40])
  // One undo leads straight back to 200, 60, so the attempt to drop the end inside the node must
  // not have left a step of its own.
  await page.evaluate(() => canvas.undo())
  expect(await end()).toEqual(first)
})

test('a line that is led back to where it begins would be out of sight: it goes back', async () => {
  const line = () =>
    page.evaluate(() => {
      const { nodes, connectors } = canvas.data!
      const { xStart, xEnd } = connectors[0].connectorLine!
      return [nodes.findIndex(({ id }) => id === connectors[0].data.nextNodeId), xStart, xEnd]
    })
  await drag([158, 60], [202, 60])
  await page.evaluate(() => canvas.selectLineById(canvas.data!.connectors[0].id))
  // Leads the end from the second node back to 161, where the line starts at 160. Accepted, it
  // would have next to no length.
  await drag([199, 60], [161, 62])
  expect(await line()).toEqual([1, 160, 200])
})

test('a class or table can be related to itself', async () => {
  await addInPlace(NodeType.CLASS_NODE, { x: 200, y: 300, width: 300, height: 200 })
  await page.evaluate(() => canvas.unselectAll())
  const { x, y, width } = await box(8)
  // Goes out 60 beyond the right border and, before the release, back to the same border 80
  // further down: a loop that starts and ends on one node.
  await drag([x + width - 2, y + 60], [x + width + 60, y + 100], () =>
    page.mouse.move(x + width - 2, y + 140, { steps: 4 }),
  )
  expect(
    await page.evaluate(() => canvas.data!.connectors.map(({ data }) => data.preNodeId === data.nextNodeId)),
  ).toEqual([true])
})

test('a line led into a node that takes none ends free at its outline', async () => {
  await addInPlace(NodeType.FISH_BODY, { x: 100, y: 300, width: 400, height: 120 })
  await page.evaluate(() => canvas.unselectAll())
  await drag([158, 60], [158, 365])
  const end = await page.evaluate(() => {
    const [{ data, connectorLine }] = canvas.data!.connectors
    return [data.nextNodeId, Math.round(connectorLine!.xEnd), Math.round(connectorLine!.yEnd)]
  })
  // The box begins at 300, but at x 158 the outline is met only at 340. There the line stops,
  // although it was led on to 365, and no next node is recorded.
  expect(end).toEqual(['', 158, 340])
  // No picker for a next node opens then.
  await page.evaluate(() => new Promise((done) => setTimeout(done)))
  expect(await page.evaluate(() => canvas.viewData.selectNodeShow)).toBe(false)
})

test('commands that come up under the end of a line leave it to the node', async () => {
  await addInPlace(NodeType.CLASS_NODE, { x: 200, y: 300, width: 300, height: 200 })
  await page.evaluate(() => canvas.unselectAll())
  await page.mouse.move(300, 315)
  const { x, y, width, height } = (await page.locator('[data-choice]').boundingBox())!
  const plus: Place = [x + width / 2, y + height / 2]
  // Asks which element would get a press at that place. A command that is there but lets the
  // pointer through doesn't count.
  const isCommand = () =>
    page.evaluate(([x, y]) => !!document.elementFromPoint(x, y)?.closest('[data-choice]'), plus)
  expect(await isCommand()).toBe(true)
  // Checked before the release, while the line is being led over the place of the command.
  await drag([158, 60], plus, async () => expect(await isCommand()).toBe(false))
  await page.mouse.move(300, 315)
  expect(await isCommand()).toBe(true)
})

test('in line mode a line lies where it is drawn in an empty lane or container', async () => {
  await page.evaluate((mode) => canvas.updateMode(mode), CanvasMode.EDIT_LINE)
  for (const [index, type] of [NodeType.HORIZONTAL_SWIM_POOL, NodeType.HORIZONTAL_RECT_CONTAINER].entries()) {
    // The second container begins at 380, clear of the first, which ends at 360. Each round adds
    // one line, so the index finds it too.
    const y = 100 + 280 * index
    await addInPlace(type, { x: 100, y, width: 700, height: 260 })
    await page.evaluate(() => canvas.unselectAll())
    await drag([300, y + 50], [500, y + 100])
    const ends = await page.evaluate((index) => {
      const { xStart, yStart, xEnd, yEnd } = canvas.data!.connectors[index].connectorLine!
      return [xStart, yStart, xEnd, yEnd].map(Math.round)
    }, index)
    // Both ends lie well inside the container and must be kept as drawn, not pulled to a border.
    expect(ends).toEqual([300, y + 50, 500, y + 100])
  }
})

test('in line mode a line starts where a free one ends or passes, which stays', async () => {
  await page.evaluate((mode) => canvas.updateMode(mode), CanvasMode.EDIT_LINE)
  // The second stroke begins where the first ends, the third in the middle of the first.
  // Everything read back has to equal the strokes, so the first must neither move nor bend.
  const strokes: [Place, Place][] = [
    [
      [200, 500],
      [400, 500],
    ],
    [
      [400, 500],
      [400, 350],
    ],
    [
      [300, 500],
      [300, 600],
    ],
  ]
  for (const [from, to] of strokes) await drag(from, to)
  const drawn = await page.evaluate(() =>
    canvas.data!.connectors.map(({ connectorLine: line }) => [
      [line!.xStart, line!.yStart],
      [line!.xEnd, line!.yEnd],
    ]),
  )
  expect(drawn).toEqual(strokes)
})

test('a line from a step in a lane ends in free space there, or at the border of the pool', async () => {
  await page.evaluate(
    (types) => {
      for (const [index, type] of types.entries()) {
        const node = canvas.factory.createCommonFlowNode(canvas, type)
        // The pool comes first and gets a size of its own; the step is then placed inside it.
        Object.assign(
          node.data.style,
          index ? { x: 240, y: 240 } : { x: 100, y: 200, width: 700, height: 300 },
        )
        canvas.addNode(node)
        canvas.unselectAll()
      }
    },
    [NodeType.HORIZONTAL_SWIM_POOL, NodeType.PROCESS],
  )
  const ends = () =>
    page.evaluate(() => {
      // Gives undefined for an end that is joined to no node.
      const typeOf = (id?: string) => canvas.findNodeById(id ?? '')?.data.type
      return canvas.data!.connectors.map(({ data }) => typeOf(data.nextNodeId))
    })
  // Ends in the open, inside the pool: the end has to stay loose and not go to the pool around it.
  await drag([358, 260], [500, 260])
  await page.waitForFunction(() => canvas.viewData.selectNodeShow)
  expect(await ends()).toEqual([undefined])
  await page.keyboard.press('Escape')
  // 799 is 1 inside the right border of the pool, which ends at 800, so here the pool itself is
  // meant.
  await drag([358, 260], [799, 420])
  await expect.poll(ends).toEqual([undefined, NodeType.HORIZONTAL_SWIM_POOL])
  // From outside a hand that misses the step by a little doesn't mean the pool.
  await drag([100, 82], [234, 262])
  // The last line was let go at 234, 6 short of the step's left border at 240 and well inside the
  // pool.
  await expect.poll(ends).toEqual([undefined, NodeType.HORIZONTAL_SWIM_POOL, NodeType.PROCESS])
})

test('an arrow goes to where its step stays that is let go on the border of its lane', async () => {
  await page.evaluate(
    ([diagram, pool, decision, process, chosen]) => {
      canvas.viewData.diagramType = diagram
      const add = (type: NodeType, x: number, y: number, width: number, height: number) => {
        const node = canvas.factory.createCommonFlowNode(canvas, type)
        Object.assign(node.data.style, { x, y, width, height })
        canvas.addNode(node)
        return node
      }
      add(pool, 9, 130, 518, 700)
      add(process, 79, 200, 120, 40)
      const [paid, stock] = [59, 318].map((x) => add(decision, x, 290, 160, 80))
      const [pick, order] = [338, 79].map((x) => add(process, x, 420, 120, 40))
      canvas.addConnectLine(paid.id, stock.id)
      canvas.addConnectLine(stock.id, pick.id)
      // Places in percent of a node's box: 0, 75 lies on the left border three quarters down, 100,
      // 50 on the right border at half height.
      const [sourceConnector, targetConnector] = [
        [0, 75],
        [100, 50],
      ].map(([x, y]) => [chosen, { x, y }] as ConnectorSpecification)
      canvas.addConnectLine(stock.id, order.id, { sourceConnector, targetConnector })
      canvas.unselectAll()
    },
    [
      ...([DiagramType.PROCESS_DIAGRAM, NodeType.VERTICAL_SWIM_POOL, NodeType.CONDITION] as const),
      ...([NodeType.PROCESS, AnchorPositionType.CURSOR_CHOOSE] as const),
    ] as const,
  )
  // Takes the step by 120 to the right and 90 down, which would put it at 199, 510.
  await drag([159, 440], [279, 530])
  const end = () =>
    page.evaluate(() => {
      const { xEnd, yEnd, endElement } = canvas.data!.connectors[2].connectorLine!
      const { right, top, bottom } = endElement!.area()
      // Measured against the step itself, so it holds wherever the step finally settles: 0, 0 is
      // the middle of its right border, the place chosen for this line.
      return [xEnd - right, yEnd - (top + bottom) / 2].map(Math.round)
    })
  await expect.poll(end).toEqual([0, 0])
})

test('from afar a pool gets a lane by a press beside the sign for it, and is resized next', async () => {
  const index = await page.evaluate((type) => {
    canvas.setZoom(0.6)
    const node = canvas.factory.createCommonFlowNode(canvas, type)
    Object.assign(node.data.style, { x: 100, y: 200, width: 500, height: 300 })
    canvas.addNode(node)
    canvas.unselectAll()
    return canvas.data!.nodes.indexOf(node)
  }, NodeType.HORIZONTAL_SWIM_POOL)
  await page.locator('.header').first().hover()
  const sign = (await page.locator('.add-icon button').boundingBox())!
  // Pressed 7.5 above the middle of the sign, not on the middle.
  await page.mouse.click(sign.x + sign.width / 2, sign.y + sign.height / 2 - 7.5)
  await expect.poll(() => box(index)).toMatchObject({ width: 500, height: 449 })
  // The lower right corner of the pool: 600 × 0.6 = 360 and (200 + 449) × 0.6 = 389.4. A pull of
  // 60 pixels is 100 units, so the width grows from 500 to 600.
  await drag([360, 389.4], [420, 389.4])
  expect(await box(index)).toMatchObject({ width: 600, height: 449 })
})

test('a press on the middle of a side begins a line there, also where another passes close by', async () => {
  await page.evaluate((type) => {
    const [first, , third] = canvas.data!.nodes
    const below = [type, { x: 50, y: 100 }] as ConnectorSpecification
    const ends = { sourceConnector: below, targetConnector: below }
    const line = canvas.addConnectLine(first.id, third.id, ends)!.connectorLine!
    // Counted from the start of the line at 100, 80: it runs 5 below the row to x 420 and so
    // passes close under the middle of the second node's lower border.
    line.line.lead([
      { x: 0, y: 5 },
      { x: 320, y: 5 },
      { x: 320, y: 0 },
    ])
    line.touch()
    line.paint(true)
    // As one that was just drawn or named.
    line.select(false)
  }, AnchorPositionType.CURSOR_CHOOSE)
  // Pressed on that middle, 260, 80. The expected result is a new line from the second node to the
  // fifth, with the old one still joined to the same nodes.
  await drag([260, 80], [740, 60])
  const joined = () =>
    page.evaluate(() => {
      const at = (id?: string) => canvas.data!.nodes.findIndex((node) => node.id === id)
      return canvas.data!.connectors.map(({ data }) => [at(data.preNodeId), at(data.nextNodeId)])
    })
  await expect.poll(joined).toEqual([
    [0, 2],
    [1, 4],
  ])
})

test('the label of a line is written in place', async () => {
  // The line bridges the gap from 160 to 200, so the double-click at 180 hits its middle.
  await drag([158, 60], [202, 60])
  await page.mouse.dblclick(180, 60)
  await page.keyboard.type('是')
  await page.mouse.click(700, 600)
  await page.waitForFunction(() => canvas.data!.connectors[0].data.style.descInfo?.middleDesc === '是')
  expect(await page.evaluate(() => canvas.viewData.enableEdit)).toBe(false)
})

test('from a step whose text was written the next line starts', async () => {
  await page.mouse.dblclick(420, 60)
  await page.keyboard.type('Hint')
  await page.keyboard.press('Escape')
  // From 2 inside the left border of the third step to 2 inside the right border of the second.
  // The width checked below shows that the press didn't resize the step.
  await drag([362, 60], [318, 60])
  await expect.poll(() => page.evaluate(() => canvas.data!.connectors.length)).toBe(1)
  expect(await box(2)).toMatchObject({ width: 120 })
})

test('a double-click where two lines run together names the one that was just drawn', async () => {
  await page.evaluate(() => canvas.data!.nodes[1].move({ x: 200, y: 300 }))
  const words = () =>
    page.evaluate(() => canvas.data!.connectors.map(({ data }) => data.style.descInfo?.middleDesc))
  await drag([420, 78], [318, 320])
  // Here the first line is still alone, on its way down from the third node.
  await page.mouse.dblclick(420, 200)
  await page.keyboard.type('否')
  await page.keyboard.press('Escape')
  await drag([580, 78], [318, 320])
  // On the last stretch, at height 320, both lines lead to the same border. The name has to go to
  // the second, and the first has to keep its own.
  await page.mouse.dblclick(400, 320)
  await page.keyboard.type('是')
  await page.keyboard.press('Escape')
  await expect.poll(words).toEqual(['否', '是'])
})

test('a line is bent by the label that covers it, too', async () => {
  await page.evaluate(() => canvas.data!.nodes[2].move({ x: 0, y: 200 }))
  await drag([158, 60], [362, 260])
  await page.mouse.dblclick(260, 160)
  await page.keyboard.type('是')
  await page.mouse.click(700, 600)
  const label = page.locator('.line-line-desc', { hasText: '是' })
  // The pointer takes the label, not the bare line. The label stood around x 260; its left edge
  // gets below 220 only if it goes along with the bend.
  await drag([260, 160], [220, 160])
  await expect.poll(async () => (await label.boundingBox())!.x).toBeLessThan(220)
})

test('a drag from a corner turns the selected node, and the mode returns', async () => {
  // Another node lies under the corner.
  await page.evaluate(() => canvas.data!.nodes[4].move({ x: 600, y: 10 }))
  await page.mouse.click(560, 60)
  const mode = async () => {
    // Two moves a pixel apart, so each poll gives the page a fresh reason to choose the mode. The
    // place is 10 right of and 8 above the corner at 640, 40.
    await page.mouse.move(649, 31)
    await page.mouse.move(650, 32)
    return page.evaluate(() => canvas.viewData.mode)
  }
  await expect.poll(mode).toBe(CanvasMode.ROTATE_NODE)
  const steps = await page.evaluate(() => canvas.stateManager.step)
  await drag([650, 32], [663, 58])
  // The release ends it, also when the hand rests.
  await page.waitForFunction((steps) => canvas.stateManager.step > steps, steps)
  expect(await page.locator('.relative-line').count()).toBe(0)
  const angle = await page.evaluate(() => canvas.data!.nodes[3].data.style.transform?.rotate)
  // Seen from the node's middle at 580, 60, the pointer turns by about 20 degrees, from 70, -28 to
  // 83, -2. The check only asks for a clear turn.
  expect(angle).toBeGreaterThan(5)
  expect(await box(4)).toMatchObject({ x: 600, y: 10 })
  await page.mouse.move(800, 300)
  await page.waitForFunction(() => canvas.viewData.mode === 0)
})

test('a line that is refused, given up or deleted while it is drawn or moved leaves no trace', async () => {
  // From the fourth node to the third and the second.
  await page.evaluate(() => {
    const [, b, c, d] = canvas.data!.nodes
    canvas.addConnectLine(d.id, c.id)
    canvas.addConnectLine(d.id, b.id)
  })
  const lines = () =>
    page.evaluate(() => {
      const { canvasData, otherData } = canvas.generateExportObjectData().data
      const order = canvas.data!.nodes.map(({ id }) => id)
      const ends = canvasData!.connectors!.map(({ data }) => [data.preNodeId, data.nextNodeId])
      // The number of stored lines, then a pair of node indexes for each connector, such as '3-2'
      // for a line from the fourth node to the third. Both records have to agree.
      return [otherData!.lines!.length, ...ends.map((ids) => ids.map((id) => order.indexOf(id)).join('-'))]
    })
  const drawn = [2, '3-2', '3-1']
  const [second, third]: Place[] = [
    [260, 60],
    [420, 60],
  ]

  const isDrawing = () => page.evaluate(() => canvas.lineLineInstance!.onDrawingLine)

  // A second line from the fourth node to the third.
  await drag([580, 78], third, async () => expect([await isDrawing(), await lines()]).toEqual([true, drawn]))
  expect(await lines()).toEqual(drawn)

  // Escape comes while the line hangs in empty space; the check before it makes sure that one was
  // really being drawn.
  await drag([580, 78], [580, 300], async () => {
    expect(await isDrawing()).toBe(true)
    await page.keyboard.press('Escape')
  })
  expect(await lines()).toEqual(drawn)

  const end = await page.evaluate(() => {
    const [line] = canvas.data!.connectors
    canvas.selectLineById(line.id)
    return [line.connectorLine!.xEnd, line.connectorLine!.yEnd] as [number, number]
  })
  // This would turn the line to the third node into a second one to the second node, where one
  // leads already, so it is refused.
  await drag(end, second)
  expect(await lines()).toEqual(drawn)
  await drag(end, [420, 300], () => page.keyboard.press('Escape'))
  expect(await lines()).toEqual(drawn)
  // Deleted with its end still in the hand: the release afterwards must not bring it back.
  await drag(end, second, () => page.evaluate(() => canvas.removeSelectedLine()))
  expect(await lines()).toEqual([1, '3-1'])
})

test('a gesture that is cut off leaves everything as it was, and the drawing at rest', async () => {
  // Two ways to break off: the key, and the window losing the focus, which is played by an event.
  const cutOff = {
    escape: () => page.keyboard.press('Escape'),
    blur: () => page.evaluate(() => window.dispatchEvent(new Event('blur'))),
  }
  // The fourth node spans 520 to 640 and 40 to 80. The corner is a place just outside it, where a
  // drag turns; the handle is its lower right corner, where a drag resizes.
  const corner: Place = [650, 30]
  const handle: Place = [640, 80]
  await page.mouse.click(580, 60)
  const state = () =>
    page.evaluate(() => {
      const { x, y, width, height, transform } = canvas.data!.nodes[3].data.style
      // The step is part of the state, so a gesture that is cut off must not leave an entry in the
      // history either.
      return [x, y, width, height, transform?.rotate ?? 0, canvas.stateManager.step]
    })
  const before = await state()
  for (const [from, to] of [
    [
      [580, 60],
      [600, 200],
    ],
    [handle, [700, 200]],
    [corner, [700, 200]],
  ] as [Place, Place][]) {
    for (const end of Object.values(cutOff)) {
      await drag(from, to, async () => {
        // Makes sure that the gesture has begun. Otherwise there would be nothing to cut off and
        // the test would pass for nothing.
        expect(await page.evaluate(() => canvas.atRest)).toBe(false)
        await end()
      })
      await page.waitForFunction(() => canvas.atRest)
      expect(await state()).toEqual(before)
    }
  }
  // The node is removed while it is being dragged; the canvas still has to come to rest, with
  // seven of eight nodes left.
  await drag([580, 60], [600, 200], () => page.evaluate(() => canvas.removeSelectedNode()))
  await page.waitForFunction(() => canvas.atRest)
  expect(await page.evaluate(() => canvas.data!.nodes.length)).toBe(7)
})

test('a hand that slips changes nothing, whatever it is on', async () => {
  const types = [
    NodeType.RECTANGLE,
    NodeType.RECTANGLE_CONTAINER,
    NodeType.CLASS_NODE,
    NodeType.VERTICAL_LIST_CONTAINER,
    NodeType.HORIZONTAL_TABLE_CONTAINER,
    NodeType.HORIZONTAL_SWIM_POOL,
    NodeType.SEQUENCE_OBJECT_LIFE_LINE,
  ]
  const boxes = await page.evaluate((types) => {
    const nodes = types.map((type, i) => {
      const node = canvas.factory.createCommonFlowNode(canvas, type)
      Object.assign(node.data.style, { x: 40 + i * 220, y: 150, width: 180, height: 220 })
      return canvas.addNode(node)
    })
    // A group of the first two nodes is put under test as well, by way of the first node's box.
    canvas.selectNodes(canvas.data!.nodes.slice(0, 2))
    canvas.selectedToGroup()
    canvas.unselectAll()
    return [canvas.data!.nodes[0], ...nodes].map(({ data: { style } }) => ({ ...style }))
  }, types)
  const state = () =>
    page.evaluate(() => {
      const places = canvas.data!.nodes.map(({ data: { style: box } }) => [
        box.x,
        box.y,
        box.width,
        box.height,
      ])
      // As one text, so that toBe can compare it. The open choice of a next node counts as a
      // change, too.
      return JSON.stringify([places, canvas.data!.connectors.length, canvas.viewData.selectNodeShow])
    })
  const before = await state()
  for (const { x, y, width, height } of boxes) {
    const [middle, centre] = [x + width / 2, y + height / 2]
    // Presses at the centre, near the top, 1 inside the right border and 1 inside the lower
    // border, each followed by a slip of at most 5 pixels either way.
    for (const [fromX, fromY, dx, dy] of [
      [middle, centre, 3, 3],
      [x + width * 0.7, y + 15, 3, -3],
      [x + width - 1, centre, 5, 3],
      [middle, y + height - 1, -4, 5],
    ]) {
      await drag([fromX, fromY], [fromX + dx, fromY + dy])
      expect(await state(), `${fromX}, ${fromY}`).toBe(before)
      // Selecting a node by the press is allowed, but the next press should again meet an
      // unselected one.
      await page.evaluate(() => canvas.unselectAll())
    }
  }
})

test('a line let go just short of a node is joined to it, further away it stays loose until it is led there', async () => {
  const ends = () =>
    page.evaluate(() => canvas.data!.connectors.map(({ data }) => [!!data.preNodeId, !!data.nextNodeId]))
  const before = (await ends()).length
  // The middle of a node's right border: 160, 60 for the first, 480, 60 for the third.
  const right = (place: number): Place => [40 + 160 * place + 120, 60]
  const gap = 40
  // Let go at 194, which is 6 short of the second node at 200: it is joined.
  await drag(right(0), [right(0)[0] + gap - 6, 66])
  // Let go at 500, 130, in the gap and 50 below the row: it stays loose.
  await drag(right(2), [right(2)[0] + gap / 2, 130])
  await expect
    .poll(async () => (await ends()).slice(before))
    .toEqual([
      [true, true],
      [true, false],
    ])
  await page.mouse.click(700, 400)
  // Takes the loose end from 5 beside and 2 below it, and leads it to 550, 66, which is 30 inside
  // the fourth node.
  await drag([right(2)[0] + gap / 2 - 5, 132], [right(2)[0] + gap + 30, 66])
  await expect.poll(async () => (await ends()).at(-1)).toEqual([true, true])
})

test('a double-click between the steps of a lane writes no text that would lie beneath them', async () => {
  await page.evaluate(
    ([pool, step]) => {
      canvas.clearCanvas()
      const add = (type: NodeType, x: number, y: number) => {
        const node = canvas.factory.createCommonFlowNode(canvas, type)
        Object.assign(node.data.style, { x, y })
        return canvas.addNode(node)
      }
      add(pool, 100, 100)
      // The step was placed by its coordinates alone, so it is handed to the lane explicitly.
      canvas.takeIntoLane(add(step, 115, 250))
      canvas.unselectAll()
    },
    [NodeType.VERTICAL_SWIM_POOL, NodeType.PROCESS] as const,
  )
  const isWriting = () => page.evaluate(() => canvas.viewData.enableEdit)
  // 175 is the middle of the step's column, which spans 115 to 235, and 400 is well below the
  // step: text begun here would run beneath it.
  await page.mouse.dblclick(175, 400)
  expect(await isWriting()).toBe(false)
  // The same height but away from the step's column: here a double-click does start writing.
  await page.mouse.dblclick(325, 400)
  await expect.poll(isWriting).toBe(true)
})
