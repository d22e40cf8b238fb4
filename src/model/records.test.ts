/*
 * Checks what node records keep, restore and translate on their way through saved JSON. Most tests
 * clone a template with `create`, pass it through `save` and `readNodeData`, and compare texts or
 * single fields. English texts are loaded first because several expectations name them.
 */
import { reactive } from '@vue/reactivity'
import { beforeAll, expect, test } from 'vitest'
import { i18n, loadTexts } from '@/plugins/locales'
import {
  ContainerNodeData,
  type NodeData,
  NodeMode,
  NodeStatus,
  NodeType,
  NodeTypeRegistry,
  readNodeData,
  type SavedContainerNode,
} from '.'

beforeAll(async () => {
  i18n.locale = 'en-US'
  await loadTexts()
})

/**
 * A clone, so that a test can change its record without touching the registered template.
 */
const create = (type: NodeType) => NodeTypeRegistry.get(type)!.deepClone()
const save = (data: NodeData) => JSON.stringify(data)
/**
 * `change` replaces whole top-level keys of the parsed record, so a nested object such as
 * `headerData` must be given complete. A key set to undefined hides the saved value.
 */
const reload = (data: NodeData, change: Partial<SavedContainerNode> = {}) =>
  readNodeData({ ...JSON.parse(save(data)), ...change })

test.each([
  NodeType.START,
  NodeType.TEXT,
  NodeType.LINE,
  NodeType.FISH_TAIL,
  NodeType.CLASS_NODE,
  NodeType.TREE_ROOT_CIRCLE_BOTTOM,
  NodeType.HORIZONTAL_TITLE_RECT_CONTAINER,
  NodeType.DB_TABLE_NODE,
  61001,
])('a saved node of type %i reads back to the same text', (type) => {
  // The first pass fills in what the template supplies; a second pass must then change nothing.
  const text = save(reload(create(type)))
  expect(save(readNodeData(JSON.parse(text)))).toBe(text)
  // Parsed values are compared, so key order doesn't count here. The reactive proxy must save the
  // same content as the plain record.
  expect(JSON.parse(text)).toEqual(JSON.parse(save(reactive(create(type)) as NodeData)))
})

test('what is not saved comes from the template, also where a value is 0', () => {
  const start = reload(create(NodeType.START))
  // START has the value 0 and x is 0: a test for truthiness would take both for missing.
  expect(start).toMatchObject({ type: 0, style: { x: 0 }, mode: NodeMode.MOVE, status: NodeStatus.NORMAL })
  expect(start.selectedStyle).toEqual({ border: { color: 'deepskyblue', size: 2, style: 'dashed' } })
  expect(reload(create(NodeType.LINE)).editable).toBe(false)
  expect(reload(create(NodeType.LINE), { props: undefined }).props).toEqual(create(NodeType.LINE).props)
  // No template has this type, so `templateOf` falls back to the card, which is editable.
  expect(readNodeData({ ...JSON.parse(save(start)), type: 999_999 }).editable).toBe(true)
})

test('only the own default text of a type is translated', () => {
  expect(create(NodeType.START).content).toBe('Start')
  expect(reload(create(NodeType.START), { content: '开始' }).content).toBe('Start')
  // dictionary keys, typed by the user
  for (const content of ['否', '处理', '共', '流程']) {
    // Each word can be translated but isn't START's own default, so neither reading nor cloning
    // may alter it.
    const typed = reload(create(NodeType.START), { content })
    expect([typed.content, typed.deepClone().content]).toEqual([content, content])
  }
  const pool = create(NodeType.VERTICAL_SWIM_POOL) as ContainerNodeData
  const titled = (title: string) => {
    const data = reload(pool, { headerData: { ...pool.headerData, title } }) as ContainerNodeData
    return data.deepClone().headerData?.title
  }
  // Only the first title is the pool's default; the second is a dictionary word that must stay.
  expect([titled('泳池'), titled('列表')]).toEqual(['Pool', '列表'])
})

test('a text that is only shown translated is saved as it came', () => {
  const start = reload(create(NodeType.START), { content: '开始' })
  expect([start, start.deepClone()].map((data) => JSON.parse(save(data)).content)).toEqual(['开始', '开始'])
  // An edit ends the link to the source text, so the new content is saved instead of '开始'.
  start.content = 'Begin'
  expect(JSON.parse(save(start)).content).toBe('Begin')
  const pool = create(NodeType.VERTICAL_SWIM_POOL) as ContainerNodeData
  const read = reload(pool, { headerData: { ...pool.headerData, title: '泳池' } })
  expect(JSON.parse(save(read)).headerData.title).toBe('泳池')
})

test('cloned records share nothing', () => {
  // Collects the value and every object nested in it, to be compared by identity. A cycle would
  // make it recurse without end.
  const objects = (value: unknown): object[] =>
    value && typeof value === 'object' ? [value, ...Object.values(value).flatMap(objects)] : []
  for (const type of [NodeType.START, NodeType.CLASS_NODE]) {
    const template = NodeTypeRegistry.get(type)!
    const own = new Set(objects(template))
    expect(objects(template.deepClone()).filter((object) => own.has(object))).toEqual([])
  }
})

test('a collapsed container is shown at its header and saved at its full size', () => {
  const box = create(NodeType.COLLAPSE_RECTANGLE_CONTAINER)
  const closed = reload(box, { collapse: true })
  // 32 is the collapsed height on show; `currentStyle` holds the full 200, which the saved text
  // must carry.
  expect([closed.style.height, closed.currentStyle?.height]).toEqual([32, 200])
  expect(JSON.parse(save(closed)).style.height).toBe(200)
  expect(save(reload(closed))).toBe(save(closed))
})

test('selecting, hovering and editing a container leave its saved text alone', () => {
  const pool = create(NodeType.HORIZONTAL_SWIM_POOL) as ContainerNodeData
  const text = save(pool)
  pool.selected = pool.enableEdit = pool.headerData!.enableEdit = true
  pool.status = NodeStatus.SELECTED
  // The border is copied so that the current and selected looks don't share one object.
  pool.currentStyle!.border = { ...pool.selectedStyle!.border }
  expect(save(pool)).toBe(text)
})

test('a style from a file cannot reach the prototype', () => {
  // `JSON.parse` makes `__proto__` an ordinary own key, which an object literal would not. Copying
  // it by plain assignment would replace the style's prototype.
  const saved = JSON.parse(`{"type":1,"style":{"width":1,"__proto__":{"polluted":true}}}`)
  expect(readNodeData(saved).style).not.toHaveProperty('polluted')
})
