/*
 * Checks how text typed into rows, titles and shapes reaches the drawing, and what its end, its
 * cancelling and undo leave behind. The tests open something with editText, set the values of the
 * draft in canvas.writing as typing would, and then close it or go on to the next row. A fresh
 * canvas is made before each test, and the helpers read it from one shared variable. Later tests
 * look at what follows from writing: boxes that grow, arrows that bend, and indexes and types that
 * name what was renamed.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { NodeType } from '@/model'
import { type ClassNode, type DbTableNode, type FlowContainerNode, itemGroupsOf, MemberNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import type { MemberDraft } from './memberDraft'
import { addBox, addNew, openCanvas } from './testCanvas'

let canvas: DrawCanvas
beforeEach(() => (canvas = openCanvas()))

const addTable = () => addNew<DbTableNode>(canvas, NodeType.DB_TABLE_NODE_CONTAINS_INDEX, { x: 100, y: 100 })
const addClass = () => addNew<ClassNode>(canvas, NodeType.CLASS_NODE, { x: 100, y: 100 })
/**
 * Strings hold the state of the moment, so a snapshot taken before an edit doesn't change along
 * with the members. Comparing two of them also compares the order of the rows.
 */
const members = () =>
  canvas.data!.nodes.filter((node) => node instanceof MemberNode).map(({ member }) => JSON.stringify(member))
/** The fields of the row that is being written. */
const fields = () => (canvas.writing.value!.draft as MemberDraft).values
function open(row: MemberNode) {
  canvas.editText(row)
  return fields()
}

/** Types names into rows, one after the other, beginning with the one that is open. */
function type(key: 'name' | 'code', names: string) {
  // The fields are fetched anew for each name, since the step to the next row may have opened
  // another draft.
  for (const name of names.split(' ')) {
    // The sign ⏎ stands for Enter in a row where nothing was typed.
    if (name !== '⏎') fields()[key] = name
    canvas.writeNextRow()
  }
}

it('is in the drawing letter by letter, and one change when the row is left', () => {
  const [row] = addTable().fieldNodes
  const before = members()
  const values = open(row)
  values.code = 'mail'
  values.isPrimaryKey = true
  expect([row.member.code, row.member.isPrimaryKey]).toEqual(['mail', true])
  canvas.endWriting()
  // Ending twice must count once: a second change would use up the single undo below, and the old
  // members would not come back.
  canvas.endWriting()
  expect(row.member).toMatchObject({ code: 'mail', isPrimaryKey: true })
  canvas.undo()
  expect(members()).toEqual(before)
})

it('shows in its fields what was made of what was typed, and keeps it when the pane is cancelled', () => {
  // Settling turns the typed text into its parts. What is written afterwards and then cancelled
  // must be gone from the fields as well as from the member, while the parts stay.
  const settle = () => {
    const draft = canvas.writing.value!.draft as MemberDraft
    draft.settle()
    draft.values.desc = 'of the pane'
    draft.cancelRest()
    expect(JSON.stringify([draft.values, draft.owner.member])).not.toContain('of the pane')
  }
  const method = open(addClass().methodNodes[0])
  method.name = 'renew(days: int): Date'
  settle()
  const inParams = [{ name: 'days', type: 'int' }]
  expect(method).toMatchObject({ name: 'renew', inParams, returnType: 'Date' })
  const column = open(addTable().fieldNodes[0])
  // The length is split off the type and kept as a string: varchar(50) gives varchar and '50'.
  column.type = 'varchar(50)'
  settle()
  expect(column).toMatchObject({ type: 'varchar', length: '50' })
})

it('keeps a name that is the code once more, typed letter by letter', () => {
  const [row] = addTable().fieldNodes
  const values = open(row)
  values.code = 'kind'
  ;(canvas.writing.value!.draft as MemberDraft).settle()
  // The last of these equals the code. It must still be stored as a name of its own.
  for (const typed of ['k', 'ki', 'kin', 'kind']) values.name = typed
  canvas.endWriting()
  expect(row.member).toMatchObject({ code: 'kind', name: 'kind' })
})

it('lets a name and a code change places', () => {
  const [row] = addTable().fieldNodes
  const values = open(row)
  values.code = 'price'
  ;(canvas.writing.value!.draft as MemberDraft).settle()
  values.name = 'cost'
  // For a moment both are 'cost'. The name that follows must change the name alone, or the two
  // could not be swapped in this order.
  values.code = 'cost'
  values.name = 'price'
  canvas.endWriting()
  expect(row.member).toMatchObject({ code: 'cost', name: 'price' })
})

it('keeps what a method takes, also where a field was to be written', () => {
  const [row] = addClass().fieldNodes
  // In a method row this text is split into name, parameters and return type. A field keeps it
  // whole as its name, so that the parameters aren't lost.
  open(row).name = 'renew(days: int): Date'
  canvas.endWriting()
  expect(row.member.name).toBe('renew(days: int): Date')
})

it('leaves no trace when it is given up', () => {
  const box = addClass()
  const table = addTable()
  const before = members()
  Object.assign(open(box.methodNodes[0]), { returnType: 'Date', desc: 'when' })
  canvas.cancelWriting()
  expect(members()).toEqual(before)

  open(table.fieldNodes[0]).code = 'id'
  // The index follows while the code is still being typed, so cancelling has to take back the
  // index row as well as the column.
  expect(table.indexNodes[0].member.fields).toEqual([{ fieldCode: 'id' }])
  canvas.cancelWriting()
  expect(members()).toEqual(before)
})

it('brings back by undo what was given up, also in a new row', () => {
  const box = addClass()
  open(box.methodNodes[0]).name = 'renew'
  canvas.cancelWriting()
  canvas.undo()
  expect(box.methodNodes[0].member.name).toBe('renew')

  canvas.addItem(box, itemGroupsOf(box, box.fieldNodes[0])[0])
  // The new row is open already and counted here, hence one less once it is given up.
  const count = box.fieldNodes.length
  fields().name = 'lender'
  canvas.cancelWriting()
  expect(box.fieldNodes).toHaveLength(count - 1)
  canvas.undo()
  expect(box.fieldNodes.map(({ member }) => member.name)).toContain('lender')
})

it('ends without the empty line that Enter has left; texts that nobody changes keep theirs', () => {
  const node = addNew(canvas, NodeType.PROCESS, { x: 100, y: 100 })
  // Lines at the end go even if they hold a blank; the empty line in the middle and the blank
  // after 'all' stay.
  for (const [typed, kept] of [
    ['Pay\n', 'Pay'],
    ['Pay\n\nall \n \n', 'Pay\n\nall '],
  ]) {
    canvas.editText(node)
    canvas.writing.value!.draft.typed = typed
    canvas.endWriting()
    expect(node.data.content).toBe(kept)
  }
  node.data.content = 'old\n'
  canvas.editText(node)
  canvas.endWriting()
  expect(node.data.content).toBe('old\n')
})

it.each([NodeType.RECTANGLE, NodeType.DB_TABLE_NODE])(
  'hides nothing (%i) with the rows that a table gets',
  (kind) => {
    const below = addBox(canvas, [100, 0, 290, 130], kind)
    const table = addTable()
    below.move({ y: table.borderPos().bottom + 10 }, { quiet: true })
    open(table.fieldNodes[table.fieldNodes.length - 1])
    type('code', ['a', 'b', 'c', 'd', 'e', 'f', 'g'].join(' '))
    canvas.endWriting()
    // Makes sure that the table has really grown past the shape, which began 10 below it.
    // Otherwise the order of the two would prove nothing.
    expect(table.borderPos().bottom).toBeGreaterThan(below.borderPos().bottom)
    expect(below.data.style.zIndex).toBeGreaterThan(table.data.style.zIndex!)
    if (kind === NodeType.DB_TABLE_NODE) expect(below.holder).toBeUndefined()
  },
)

it('leaves an arrow straight beside a text that was larger while it was empty', () => {
  const [above, below] = [addBox(canvas, [0, 0, 120, 40]), addBox(canvas, [0, 100, 120, 40])]
  const line = canvas.addConnectLine(above.id, below.id)!.connectorLine!
  const parts = () => line.drawnSegments().length
  canvas.lineLineInstance!.flush()
  expect(parts()).toBe(1)
  const text = addNew(canvas, NodeType.TEXT, { x: 50, y: 55, width: 100, height: 30 })
  // The text spans x from 50 to 150 and so lies over the middle of both boxes at 60, which makes
  // the arrow go round it.
  expect(parts()).toBeGreaterThan(1)
  canvas.editText(text)
  canvas.writing.value!.draft.typed = 'Yes'
  const input = { blur() {} } as HTMLTextAreaElement
  canvas.writing.value!.field = {
    input,
    place: input,
    // Fitted to 'Yes', the text spans x from 85 to 115 and leaves the middle at 60 free.
    fit: () => text.resize({ x: 85, y: 55, width: 30, height: 30 }),
  }
  canvas.endWriting()
  expect(parts()).toBe(1)
})

it('hides nothing behind the container that grows with its table', () => {
  // Begins at 450, 20 below the container, which ends at 50 + 380 = 430 until its table grows.
  const below = addBox(canvas, [200, 450, 60, 40])
  const container = addBox(canvas, [50, 50, 400, 380], NodeType.RECTANGLE_CONTAINER)
  const table = addTable()
  expect(table.holder).toBe(container)
  open(table.fieldNodes[table.fieldNodes.length - 1])
  type('code', ['a', 'b', 'c', 'd', 'e', 'f', 'g', 'h', 'i', 'j'].join(' '))
  canvas.endWriting()
  expect(container.covers(below)).toBe(true)
  expect(below.data.style.zIndex).toBeGreaterThan(table.data.style.zIndex!)
})

it('leads indexes along that name the column, and no others', () => {
  const table = addTable()
  const [first, second] = table.fieldNodes
  const indexed = () => table.indexNodes.map(({ member }) => member.fields[0].fieldCode)
  const values = open(second)
  // On its way to 'code12' the second column bears the name of the first for a moment. The indexes
  // belong to the first and must not go along.
  for (const code of ['code1', 'code12']) values.code = code
  canvas.endWriting()
  expect(indexed()).toEqual(['code1', 'code1'])
  const other = open(first)
  // Passes through an empty code and through that of the second column, and the indexes still have
  // to arrive at 'id'.
  for (const code of ['', 'code12', 'id']) other.code = code
  // A browser that ends in mid-word has stored both.
  expect([first.member.code, ...indexed()]).toEqual(['id', 'id', 'id'])
  canvas.endWriting()
  expect(indexed()).toEqual(['id', 'id'])
})

it('leads types along that name a class, while no other has its old name', () => {
  const [loan, plan] = [addClass(), addClass()]
  const rename = (node: ClassNode, title: string) => {
    canvas.editText(node, true)
    canvas.writing.value!.draft.typed = title
    canvas.endWriting()
  }
  rename(loan, 'Loan')
  open(plan.fieldNodes[0]).name = 'loans: Map<String, Loan[]>'
  canvas.endWriting()
  // The parameter LoanCard merely begins with the name of the class; its type int must stay.
  open(plan.methodNodes[0]).name = 'renew(loan: Loan, LoanCard: int): Loan'
  canvas.endWriting()
  rename(loan, 'Lease')
  const types = () => JSON.stringify([plan.fieldNodes[0].member, plan.methodNodes[0].member])
  expect(types().match(/(?<="type":")[^"]*/g)).toEqual(['Map<String, Lease[]>', 'Lease', 'int', 'Lease'])
  // Two classes are called Lease now. When this one takes its own name again, the types stay with
  // the other.
  rename(plan, 'Lease')
  const before = types()
  rename(plan, 'Plan')
  expect(types()).toBe(before)
  // By mistake.
  rename(loan, 'Plan')
  rename(loan, 'Lease')
  expect(types()).toBe(before)
})

describe('Enter', () => {
  it('goes through the rows, adds more after the last one, and leads on from one that stays empty', () => {
    const box = addClass()
    const names = (rows: { member: { name: string } }[]) => rows.map(({ member }) => member.name).join(' ')
    canvas.editText(box.fieldNodes[0])
    // The first empty row leads from the fields to the methods, the second ends the writing.
    // Neither is left in the box.
    type('name', 'id mail born ⏎ load save drop make ⏎')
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
    const lines = () => canvas.generateExportObjectData().data.otherData!.lines
    const text = () => JSON.stringify([[holder, table].map(({ data }) => data.style), lines()])
    canvas.addConnectLine(table.id, addBox(canvas, [100, 700, 120, 60]).id)
    holder.addNode(table)
    holder.holdContent()
    canvas.pushState()
    const before = text()
    canvas.editText(table.indexNodes[1])
    type('code', 'by_mail')
    // The row offered after 'by_mail' has changed the styles or lines. Without this check the
    // comparison after the empty Enter could hold for no reason.
    expect(text()).not.toBe(before)
    type('code', '⏎')
    expect(text()).toBe(before)
  })

  it('makes a new row and what is written in it one change, and an empty one none', () => {
    const table = addNew<DbTableNode>(canvas, NodeType.DB_TABLE_NODE, { x: 100, y: 100 })
    const steps = () => canvas.stateManager.step
    const before = steps()
    canvas.editText(table.fieldNodes[3])
    // 'city' goes into the fourth row and 'zip' into a new fifth one, which makes two changes. The
    // sixth stays empty, vanishes and adds none.
    type('code', 'city zip ⏎')
    expect([table.fieldNodes.length, steps() - before]).toEqual([5, 2])
    // One undo takes away 'zip' together with its row, so four codes remain.
    canvas.undo()
    expect(table.fieldNodes.map(({ member }) => member.code).join(' ')).toBe('code1 code2 code3 city')
  })
})
