/*
 * Checks the built-in templates as a whole: their order, their ids and titles, their English names
 * and whether their texts fit. Apart from the first, the tests load all sets and open the real
 * drawings, so a new template is covered as soon as a set lists it. Those that read drawings skip
 * the blank template, known by its empty id.
 */
import { expect, it, onTestFinished } from 'vitest'
import { openText } from '@/canvas/testCanvas'
import { type Point, textSize } from '@/geometry'
import { labelPlace } from '@/lines/view/labelPlace'
import { NodeType } from '@/model'
import { type BoxArea, type FlowNode, LifelineContainerNode } from '@/nodes'
import { i18n, loadTexts } from '@/plugins/locales'
import { compareTemplateOrder, loadAllTemplates, loadTemplateDrawing } from '.'

it('orders templates with an order first, the others as they stand', () => {
  // The titles are the original positions. An order of 0 counts as none, like undefined, so 3 and
  // 5 go last in their old sequence; -1 comes before 1.
  const set = [-1, 1, 1, undefined, 5, 0].map((order, i) => ({
    order,
    title: `${i}`,
    desc: '',
    id: '',
    imgData: '',
  }))
  expect(
    set
      .sort(compareTemplateOrder)
      .map(({ title }) => title)
      .join(''),
  ).toBe('012435')
})

it('no two templates have the same title or drawing id, and every document is complete', async () => {
  const templates = await loadAllTemplates()
  const drawings = templates.filter(({ id }) => id)
  // Titles are compared over all sets together, so a template listed in two of them fails here
  // too.
  expect(new Set(templates.map(({ title }) => title)).size).toBe(templates.length)
  expect(new Set(drawings.map(({ id }) => id)).size).toBe(drawings.length)
  for (const template of drawings) {
    const { id, data } = JSON.parse(await loadTemplateDrawing(template))
    // The id stands in three places of the document, and all must agree with the record. The title
    // is passed along to name the template that fails.
    expect([id, data.viewData.id, data.otherData.options.id], template.title).toEqual(
      Array(3).fill(template.id),
    )
  }
})

it('what an English reader starts from a template has an English name', async () => {
  i18n.locale = 'en-US'
  // The locale is shared state. Registering the reset before the first await brings it back even
  // if the test fails.
  onTestFinished(() => void (i18n.locale = 'zh-CN'))
  await loadTexts()
  for (const template of (await loadAllTemplates()).filter(({ id }) => id)) {
    expect(JSON.parse(await loadTemplateDrawing(template)).data.viewData.name).not.toMatch(/\p{Script=Han}/u)
  }
})

/** Below its head a lifeline is only a line. */
const isBox = (node: FlowNode) =>
  !node.data.hide && node.data.type !== NodeType.TEXT && !(node instanceof LifelineContainerNode)

/**
 * Turns a centre into a corner: a text of 60 by 20 around (100, 50) starts at (70, 40).
 */
const boxAt = ({ x, y }: Point, text: string, fontSize = 14): BoxArea => {
  const { width, height } = textSize(text, fontSize)
  return { x: x - width / 2, y: y - height / 2, width, height }
}

it('what templates say on lines crosses no border, and what they hold lies inside', async () => {
  const templates = await loadAllTemplates()
  // Faults are collected rather than thrown at once, so one run names every text that is badly
  // placed.
  const faults: string[] = []
  for (const template of templates.filter(({ id }) => id)) {
    const { title } = template
    const canvas = openText(await loadTemplateDrawing(template))
    const { nodes, connectors } = canvas.data!
    const boxes = nodes.filter(isBox).map(({ data: { style, content } }) => ({ ...style, content }))
    /** Where one box crosses the border of another. */
    const crosses = (a: BoxArea, b: BoxArea) => {
      // Only `a` may lie inside `b`. A text that surrounds a whole box is neither inside nor
      // apart, and counts as crossing. Boxes that merely touch are apart.
      const [inX, inY] = [a.x >= b.x, a.y >= b.y]
      const isInside = inX && inY && a.x + a.width <= b.x + b.width && a.y + a.height <= b.y + b.height
      const isApart =
        a.x >= b.x + b.width || a.x + a.width <= b.x || a.y >= b.y + b.height || a.y + a.height <= b.y
      return !isInside && !isApart
    }
    for (const { connectorLine: line } of connectors) {
      const label = line?.labelText('middle')
      if (!label) continue
      const box = boxAt(labelPlace(line!, 'middle'), label, line!.lineOptions.fontSize || 12)
      for (const other of boxes) if (crosses(box, other)) faults.push(`${title}: ${label} / ${other.content}`)
    }
    for (const node of nodes.filter(({ data }) => data.type === NodeType.TEXT && !data.hide)) {
      const { content, style } = node.data
      // A text without a font size of its own is measured at 14, the default of `boxAt`; labels on
      // lines fall back to 12.
      const box = boxAt(node.centerPos(), content, style.fontSize)
      for (const other of boxes)
        if (crosses(box, other)) faults.push(`${title}: ${content} / ${other.content}`)
    }
  }
  expect(faults).toEqual([])
})
