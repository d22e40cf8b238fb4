/*
 * Drives the drafts of class and table rows on an open canvas: values are assigned as a form would
 * do it, then the draft is settled, kept, left, cancelled or led on, and the members in the
 * drawing are compared. The cases go from a single row that is written and given up, through
 * indexes that follow a renamed column, to Enter walking through rows and adding new ones.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import type { DrawCanvas } from '@/canvas'
import { addNew, openCanvas } from '@/canvas/testCanvas'
import { NodeType } from '@/model'
import { type ClassNode, type DbTableNode, type FlowContainerNode, MemberNode } from '@/nodes'
import { useMemberDraft } from './memberDraft'

let canvas: DrawCanvas
beforeEach(() => (canvas = openCanvas()))

const addTable = () => addNew<DbTableNode>(canvas, NodeType.DB_TABLE_NODE_CONTAINS_INDEX, { x: 100, y: 100 })
/**
 * As JSON text, a list taken before a change can't alter along with the live members.
 */
const members = () =>
  canvas.data!.nodes.filter((node) => node instanceof MemberNode).map(({ member }) => JSON.stringify(member))
const open = (row: MemberNode) => useMemberDraft(canvas, row)

/** Types names into rows, one after the other, beginning with the one that is open. */
function type(box: ClassNode | DbTableNode, key: 'name' | 'code', names: string) {
  for (const name of names.split(' ')) {
    // `goOn` opens the next row, so each round looks for the open one anew. One must be open
    // before the first name, or `open` fails.
    const row = (box.getCompositeItemNodes() as MemberNode[]).find(({ data }) => data.enableEdit)!
    const { values, goOn } = open(row)
    // ⏎ stands for Enter with nothing typed: no value is set, so a row that Enter had added is
    // taken back.
    if (name !== '⏎') values[key] = name
    goOn()
  }
}

it('is in the drawing letter by letter, and one change when the row is left', () => {
  const [row] = addTable().fieldNodes
  const before = members()
  const { values, leave } = open(row)
  values.code = 'mail'
  values.isPrimaryKey = true
  // The draft watches its values synchronously, so no tick has to be awaited.
  expect([row.member.code, row.member.isPrimaryKey]).toEqual(['mail', true])
  leave()
  // Nothing was typed since the first call, so this one makes no change and a single undo is
  // enough.
  leave()
  expect(row.member).toMatchObject({ code: 'mail', isPrimaryKey: true })
  canvas.undo()
  expect(members()).toEqual(before)
})

it('shows in its fields what was made of what was typed', () => {
  const box = addNew<ClassNode>(canvas, NodeType.CLASS_NODE, { x: 100, y: 100 })
  const method = open(box.methodNodes[0])
  method.values.name = 'renew(days: int)'
  method.settle()
  expect(method.values).toMatchObject({ name: 'renew', inParams: [{ name: 'days', type: 'int' }] })
  const column = open(addTable().fieldNodes[0])
  column.values.type = 'varchar(50)'
  column.settle()
  expect(column.values).toMatchObject({ type: 'varchar', length: '50' })
})

it('leaves no trace when it is given up, also after the page was left for a while', () => {
  const box = addNew<ClassNode>(canvas, NodeType.CLASS_NODE, { x: 100, y: 100 })
  const table = addTable()
  const before = members()
  const method = open(box.methodNodes[0])
  method.values.returnType = 'Date'
  method.cancel()
  expect(members()).toEqual(before)

  const column = open(table.fieldNodes[0])
  column.values.code = 'id'
  column.keep()
  expect(table.indexNodes[0].member.fields).toEqual([{ fieldCode: 'id' }])
  // `keep` has already made a change, so `cancel` must go back to the member from before the
  // draft, not to the last kept one.
  column.cancel()
  expect(members()).toEqual(before)
})

it('leads indexes along that name the column, and no others', () => {
  const table = addTable()
  const [first, second] = table.fieldNodes
  const indexed = () => table.indexNodes.map(({ member }) => member.fields[0].fieldCode)
  const { values, leave } = open(second)
  // On its way to code12 the second column is briefly called code1, like the first; the first
  // one's indexes mustn't go along.
  for (const code of ['code1', 'code12']) values.code = code
  leave()
  expect(indexed()).toEqual(['code1', 'code1'])
  const other = open(first)
  for (const code of ['', 'code12', 'id']) other.values.code = code
  // A browser that ends in mid-word has stored both.
  expect([first.member.code, ...indexed()]).toEqual(['id', 'id', 'id'])
  other.leave()
  expect(indexed()).toEqual(['id', 'id'])
})

describe('Enter', () => {
  it('goes through the rows, adds more after the last one, and leads on from one that stays empty', () => {
    const box = addNew<ClassNode>(canvas, NodeType.CLASS_NODE, { x: 100, y: 100 })
    const names = (rows: { member: { name: string } }[]) => rows.map(({ member }) => member.name).join(' ')
    box.editRow(box.fieldNodes[0])
    // The first ⏎ drops the field row offered after born and leads on to the methods; the second
    // drops the one after make, and with no row behind it nothing stays open.
    type(box, 'name', 'id mail born ⏎ load save drop make ⏎')
    expect([names(box.fieldNodes), names(box.methodNodes)]).toEqual(['id mail born', 'load save drop make'])
    expect(canvas.viewData.enableEdit).toBe(false)
  })

  it('leaves what is around the box as it was when the row it offers stays empty', () => {
    const holder = addNew<FlowContainerNode>(canvas, NodeType.RECTANGLE_CONTAINER, {
      x: 90,
      y: 60,
      width: 400,
      height: 80,
    })
    const table = addTable()
    const text = () => JSON.stringify([holder, table].map(({ data }) => data.style))
    holder.addNode(table)
    holder.holdContent()
    canvas.pushState()
    const before = text()
    table.editRow(table.indexNodes[1])
    type(table, 'code', 'by_mail')
    expect(text()).not.toBe(before)
    type(table, 'code', '⏎')
    expect(text()).toBe(before)
  })

  it('makes a new row and what is written in it one change, and an empty one none', () => {
    const table = addNew<DbTableNode>(canvas, NodeType.DB_TABLE_NODE, { x: 100, y: 100 })
    const steps = () => canvas.stateManager.step
    const before = steps()
    table.editRow(table.fieldNodes[3])
    type(table, 'code', 'city zip ⏎')
    // city goes into the fourth row, which was there, and zip into a fifth that Enter adds: two
    // steps. The sixth stays empty and adds none.
    expect([table.fieldNodes.length, steps() - before]).toEqual([5, 2])
    canvas.undo()
    expect(table.fieldNodes.map(({ member }) => member.code).join(' ')).toBe('code1 code2 code3 city')
  })
})
