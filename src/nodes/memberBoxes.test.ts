/*
 * Exercises boxes made of member rows, classes and database tables, on a real drawing canvas, from
 * their row layout to the code and SQL models they yield. A fresh canvas is opened before each
 * test, and the helpers put a box at a fixed place on it, then read back its rows, dividing lines
 * and member names. Edits go either through the box and row methods or through the forms that
 * `kindOf` and the kind objects hold, which parse typed text. Later tests follow the effects
 * outward to attached relations, undo and redo, and saved files.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { DrawCanvas } from '@/canvas'
import { addNew, openCanvas, openText } from '@/canvas/testCanvas'
import { AccessLevel, ClassModelType, CodeLanguage, type ColumnModel, SqlDialect } from '@/codegen'
import type { ConnectionOptions } from '@/lines'
import { AnchorPositionType, type ContainerNodeData, NodeEvent, NodeType, NodeTypeRegistry } from '@/model'
import { toast } from '@/base/toast'
import type { FlowNode } from './FlowNode'
import { ClassNode, DbTableNode } from './kinds'
import { databaseColumn, databaseIndex, type DbFieldNode } from './kinds/databaseMember'
import { databaseTable } from './kinds/databaseTable'
import type { MemberBoxNode, MemberNode } from './MemberBoxNode'
import { kindOf } from './NodeKind'

/**
 * Shared by the helpers below, which read it when they are called and so work on the canvas of the
 * running test.
 */
let canvas: DrawCanvas
beforeEach(() => (canvas = openCanvas()))

/**
 * The fixed position matters: `rows` subtracts exactly 1000 and 2000 to get coordinates relative
 * to the box. A box that was moved would give shifted numbers there.
 */
const add = <Node extends FlowNode>(type: NodeType) => addNew<Node>(canvas, type, { x: 1000, y: 2000 })
const addClass = () => add<ClassNode>(NodeType.CLASS_NODE)
const rows = <Kept extends object>(box: MemberBoxNode<Kept>) =>
  box.getCompositeItemNodes().map(({ data }) => {
    const { x, y, width, height } = data.style
    // Rounding to a tenth hides floating point noise from dividing and adding heights such as
    // 33.6, so that the tests can compare with `toEqual`.
    return [x - 1000, y - 2000, width, height].map((number) => Math.round(number * 10) / 10)
  })
const names = (nodes: { member: { name: string } }[]) => nodes.map(({ member }) => member.name)
/**
 * Unlike `rows`, this takes the line's own `x` and `y` without subtracting the box position, so
 * the two helpers do not share an origin. The class test shows it: the first method row starts at
 * 97.2, while the line between the groups has a `y` of 65.2, which is 32 less.
 */
const lines = <Kept extends object>(box: MemberBoxNode<Kept>) =>
  [...box.componentLines.values()].map(({ data }) => [
    data.x,
    Math.round(data.y * 10) / 10,
    data.len,
    data.color,
  ])

describe('a class', () => {
  it('starts with sample members, fields above methods', () => {
    const box = addClass()
    // Five rows of 33.6 take 168. With 30 above the first row and 2 left over, that makes the box
    // 200 high, and the later height checks build on this sum. The 2 also separates the row width
    // of 288 from the box width of 290.
    expect(rows(box)).toEqual([30, 63.6, 97.2, 130.8, 164.4].map((y) => [0, y, 288, 33.6]))
    expect(lines(box)).toEqual([[0, 65.2, 288, '#cacaca']])
    expect(names(box.fieldNodes)).toEqual(['field1', 'field2'])
    expect(box.methodNodes.map(({ member }) => member)).toMatchObject(
      [1, 2, 3].map((number) => ({
        name: `method${number}`,
        inParams: [
          { name: 'name1', type: 'string' },
          { name: 'name2', type: 'string' },
        ],
        index: number - 1,
      })),
    )
  })

  it('has rows as high as their letters need', () => {
    const box = addClass()
    // Only the two field rows get the larger letters, yet all five rows must end up 54 high,
    // because the rows of a box share one height.
    for (const row of box.fieldNodes) row.updateStyle({ fontSize: 36 })
    expect(rows(box).map(([, , , height]) => height)).toEqual([54, 54, 54, 54, 54])
  })

  it('stays legible, whatever size it is given', () => {
    const box = addClass()
    box.resize({ width: 20, height: 20 })
    // A size below the minimum is not refused but raised to `smallestSize()`, so the box and its
    // rows stay readable after a resize to 20 by 20.
    expect(box.data.style).toMatchObject(box.smallestSize())
    expect(rows(box)[0][3]).toBeGreaterThan(20)
  })

  it('grows and shrinks by its rows; the first and the last of a group share the room there is', () => {
    const box = addClass()
    const height = () => Math.round(box.data.style.height * 10) / 10
    const [first, second] = box.fieldNodes
    box.removeField(first.id)
    // One field remains, so the group still exists and the box gives up exactly one row: 200 -
    // 33.6 = 166.4.
    expect(height()).toBe(166.4)
    box.removeField(second.id)
    // Removing the last field keeps the box height and hands the room to the three methods: (166.4
    // - 32) / 3 = 44.8. With a single group left there is nothing to divide, so the line goes as
    // well.
    expect([height(), rows(box)[0][3], lines(box)]).toEqual([166.4, 44.8, []])
    const added = box.addField()
    // The first field of an empty group takes its share of the existing room: 134.4 / 4 = 33.6,
    // with the height unchanged. A field added without values opens for editing, and adding the
    // next one ends that.
    expect([height(), rows(box)[0][3], added.data.enableEdit]).toEqual([166.4, 33.6, true])
    box.addField({ name: 'id' })
    expect([height(), added.data.enableEdit, names(box.fieldNodes)]).toEqual([
      200,
      false,
      ['fieldName', 'id'],
    ])

    // The lists are copied before looping, so that removing rows cannot disturb the iteration.
    for (const { id } of [...box.fieldNodes]) box.removeField(id)
    for (const { id } of [...box.methodNodes]) box.removeMethod(id)
    // The canvas must hold nothing but the box: a removed row may not linger among its nodes, nor
    // its id in the box's record.
    expect([canvas.data!.nodes, box.classData.fieldNodeIds]).toEqual([[box], []])
    const told = vi.spyOn(toast, 'info').mockImplementation(() => {})
    expect([box.removeField('x'), told.mock.calls]).toEqual([false, [['没有字段可删除了！']]])
    const left = height()
    box.addMethod()
    // A lone row fills the whole room, which is the box height less the 32 that rows never occupy.
    expect(rows(box)).toEqual([[0, 30, 288, left - 32]])
    // Two share it no longer, when that leaves them lower than their text.
    box.data.style.height = 70
    box.addField()
    // A height of 70 leaves 38 for the rows, or 19 each for the method and the new field. That is
    // below the 24 their text needs, so here the first field of a group does make the box grow.
    expect(rows(box).map(([, , , rowHeight]) => rowHeight)).toEqual([24, 24])
  })

  it('names its rows in the words of a language, but the classes of the drawing by their names', () => {
    const box = addClass()
    // The trailing line break must not reach the generated names: the code model expects
    // `UserOrder` and the SQL model `user_order`.
    box.data.headerData!.title = 'UserOrder\n'
    const [id, owner] = box.fieldNodes
    id.update(AccessLevel.PRIVATE, 'orderId', 'bigint', '编号', false)
    id.updateModifiers(false, false, true, true, false, true, false)
    owner.update(AccessLevel.PUBLIC, 'owner', 'Registry')
    box.addField({ name: 'fee', type: 'decimal(10,2)' })
    box.addField({ name: 'cache', isTransient: true, isId: true, isSearched: true })

    // `Registry` is passed as a known class name, so the Java model keeps it as a type. In the SQL
    // model below, the same field becomes a `varchar` of length 128.
    const code = box.generateCodeModel(CodeLanguage.JAVA, new Set(['Registry']))
    expect(code).toMatchObject({ name: 'UserOrder', type: ClassModelType.CLASS, x: 1000, width: 290 })
    expect(code.fields.map(({ type }) => type)).toEqual([
      'Long',
      'Registry',
      'java.math.BigDecimal',
      'String',
    ])
    expect(code.methods[0].inParams[0].type).toBe('String')

    const table = box.generateSqlModel(SqlDialect.MySQL)
    expect(table).toMatchObject({ code: 'user_order', engine: 'InnoDB', primaryFields: ['order_id'] })
    // `toMatchObject` also compares array lengths, so three entries for four fields prove that the
    // transient `cache` is left out. Although it is marked as id and as searched, it adds neither
    // a primary field nor an index.
    expect(table.fields).toMatchObject([
      { code: 'order_id', type: 'int', length: 0, permitNull: false, desc: '编号' },
      { code: 'owner', type: 'varchar', length: 128, permitNull: true },
      { code: 'fee', type: 'decimal', length: '10,2' },
    ])
    expect(table.indexs).toMatchObject([
      { code: 'i_order_id', type: 'unique', fields: [{ fieldCode: 'order_id' }] },
    ])
  })
})

it.each(['', '"inParams":5,', '"inParams":[null],'])(
  'a member that a file spoils with "%s" is mended',
  (spoilt) => {
    addClass()
    // The three cases drop the key, replace the list with a number, and put a null in the list.
    // The pattern stops at the first closing bracket, which suffices because the sample parameters
    // contain no brackets of their own.
    const opened = openText(canvas.generateExportData().replaceAll(/"inParams":\[[^\]]*\],/g, spoilt))
    const box = opened.data!.nodes.find((node) => node instanceof ClassNode)!
    expect(box.methodNodes.map(({ member }) => member.inParams)).toEqual([[], [], []])
  },
)

describe('a table', () => {
  it('has columns and indexes', () => {
    const plain = add<DbTableNode>(NodeType.DB_TABLE_NODE)
    expect(plain.fieldNodes.map(({ member }) => [member.code, member.name, member.type])).toEqual(
      [1, 2, 3, 4].map((number) => [`code${number}`, `name${number}`, 'varchar']),
    )
    plain.addField()
    // Five rows but four SQL fields: a column that was just added and has nothing written in it is
    // not passed on.
    expect(plain.generateSqlModel(SqlDialect.MySQL).fields).toHaveLength(4)
    const before = plain.data.style.height
    plain.addIndex()
    // The first index starts a new group and shares the room that is there, so only the second one
    // makes the table higher. This is the same rule as for the fields of a class.
    expect(plain.data.style.height).toBe(before)
    plain.addIndex()
    expect(plain.data.style.height).toBeGreaterThan(before)
    const indexed = add<DbTableNode>(NodeType.DB_TABLE_NODE_CONTAINS_INDEX)
    expect(indexed.indexNodes.map(({ member }) => [member.code, member.fields])).toEqual([
      ['i_code1', [{ fieldCode: 'code1' }]],
      ['i_code2', [{ fieldCode: 'code1' }]],
    ])
  })

  it('orders its columns', () => {
    const warned = vi.spyOn(toast, 'warning').mockImplementation(() => {})
    const table = add<DbTableNode>(NodeType.DB_TABLE_NODE)
    const [one, two, three, four] = table.fieldNodes
    // Each pair holds the digit at the end of the column's code and the member's stored `index`.
    // Comparing both shows that a move renumbers the members as well as reordering the nodes.
    const order = () => table.fieldNodes.map(({ member }) => [Number(member.code.at(-1)), member.index])
    const as = (...numbers: number[]) => numbers.map((number, index) => [number, index])
    table.topField(three.id)
    expect(order()).toEqual(as(3, 1, 2, 4))
    table.bottomField(one.id)
    expect(order()).toEqual(as(3, 2, 4, 1))
    table.upField(four.id)
    table.downField(two.id)
    // From 3, 2, 4, 1, raising four gives 3, 4, 2, 1, and lowering two then gives 3, 4, 1, 2.
    expect(order()).toEqual(as(3, 4, 1, 2))
    expect(table.tableData.fieldNodeIds).toEqual([three, four, one, two].map(({ id }) => id))
    expect(rows(table).map(([, y]) => y)).toEqual([30, 62, 94, 126])

    expect(warned).not.toHaveBeenCalled()
    table.upField(three.id)
    table.bottomField(two.id)
    table.downIndex('x')
    // A move beyond either end, or of an unknown id, results in a warning and not in an exception.
    expect(warned.mock.calls.flat()).toEqual([
      '已经处于最顶部，无法继续上移了!',
      '已经处于最底部，无法继续下移了!',
      '未找到该索引id:x',
    ])
  })

  it('says what its columns are in SQL', () => {
    const table = add<DbTableNode>(NodeType.DB_TABLE_NODE_CONTAINS_INDEX)
    const [text, number, written] = table.fieldNodes
    text.update('a', 'A', 'varchar', "it's")
    text.updateFlags(undefined, true, false, true)
    number.update('b', 'B', 'int', '0', '', '11')
    number.updateFlags(false, false, false, true)
    written.update('', 'C', 'char', 'NULL')
    const model = table.generateSqlModel(SqlDialect.MySQL)
    expect(model).toMatchObject({ engine: 'InnoDB', charset: 'utf8', primaryFields: ['a'] })
    // Defaults are quoted by need: text is quoted with its inner quote doubled, while a number and
    // `NULL` stay bare. Auto increment was asked for on both of the first two columns, but only
    // the `int` one keeps it. The third has an empty code and falls back on its name, `C`.
    expect(model.fields).toMatchObject([
      { defaultValue: "'it''s'", length: 128, isAutoIncrement: false, permitNull: true },
      { defaultValue: '0', length: '11', isAutoIncrement: true, permitNull: false },
      { defaultValue: 'NULL', code: 'C' },
    ])
    expect(table.generateCodeModel(CodeLanguage.JS)).toMatchObject({
      name: 'Table',
      fields: [{ name: 'a', type: 'string', accessLevel: 'PRIVATE' }, { type: 'number' }, {}],
    })
    const typesInCpp = table.generateCodeModel(CodeLanguage.CCC).fields.map(({ type }) => type)
    expect(typesInCpp).toEqual(['string', 'int', 'string'])
  })

  it('has rows whose texts say all that others read when they are written there', () => {
    const table = add<DbTableNode>(NodeType.DB_TABLE_NODE)
    const box = addClass()
    const [[first, second], [one, two], [run, stop]] = [table.fieldNodes, box.fieldNodes, box.methodNodes]
    first.update('fee', 'Fee', 'decimal', undefined, '', '8,2')
    first.updateFlags(false)
    one.update(AccessLevel.PRIVATE, 'names', 'Map<Day, List<int>> = null')
    run.update(AccessLevel.PROTECTED, 'run', { type: 'Loan' }, [{ name: 'a', type: 'List<A>' }])
    // Puts the whole displayed text of one row into a single input of another and saves it through
    // the form's writer, which has to split it into type, length, parameters and so on. The other
    // inputs keep the target row's values.
    const write = (row: MemberNode, { data }: MemberNode, key: string) => {
      const form = kindOf(row.data.type).member!
      form.writer(row)({ ...form.read(row.data), [key]: form.text(data) })
      return row.member
    }
    expect(write(second, first, 'code')).toMatchObject({
      ...{ code: 'fee', type: 'decimal', length: '8,2', permitNull: false },
    })
    // The nested generic type contains a comma and must survive as one type. Only `index` differs,
    // since the target keeps its own place in the list.
    expect(write(two, one, 'name')).toEqual({ ...one.member, index: 1 })
    const { accessLevel, name, inParams, outParam } = run.member
    expect(write(stop, run, 'name')).toMatchObject({ accessLevel, name, inParams, outParam })
  })

  it('has its columns as they are typed, also in one go', () => {
    const { fieldNodes } = add<DbTableNode>(NodeType.DB_TABLE_NODE)
    const typed = (row: DbFieldNode, values: Partial<ColumnModel>) => {
      databaseColumn.member!.writer(row)({ ...row.member, ...values })
      return row.member
    }
    expect(typed(fieldNodes[0], { type: 'decimal(8,2) not null' })).toMatchObject({
      ...{ code: 'code1', name: 'name1', type: 'decimal', length: '8,2', permitNull: false },
    })
    // Here the text is typed into the code input, with a full-width colon before the type. The
    // name follows the new code, because nobody has written a name yet.
    expect(typed(fieldNodes[1], { code: '编号：bigint primary key' })).toMatchObject({
      ...{ code: '编号', name: '编号', type: 'bigint', length: 0, isPrimaryKey: true, permitNull: true },
    })
  })

  it('is called in SQL by its title, unless that is no name there or it was given a code', () => {
    const table = add<DbTableNode>(NodeType.DB_TABLE_NODE)
    const form = databaseTable.form!
    const code = () => table.generateSqlModel(SqlDialect.MySQL).code
    const title = (text: string) => {
      table.data.headerData!.title = text
      return code()
    }
    const codes = ['Table', 'ORDERS', 'OrderItem', 'Order items (old)', '订单'].map(title)
    expect(codes).toEqual(['table', 'orders', 'order_item', 'order_items_old', '订单'])
    Object.assign(table.tableData, { name: 'Order', code: 'order' })
    // A stored code that merely equals what the stored name would give does not count as chosen,
    // so the title still decides: `Visit` gives `visit`, not `order`.
    expect(['Order', 'Visit', '订单'].map(title)).toEqual(['order', 'visit', '订单'])
    title('orders')
    form.save(table, { ...form.read(table.data), engine: 'MEMORY', name: 'invoices' })
    expect(code()).toBe('invoices')
    form.save(table, { ...form.read(table.data), code: 't_invoice' })
    // `t_invoice` cannot be derived from the name, so it counts as given and outlasts a change of
    // title.
    expect(title('bills')).toBe('t_invoice')
  })

  it('has indexes that follow their columns', () => {
    const table = add<DbTableNode>(NodeType.DB_TABLE_NODE_CONTAINS_INDEX)
    const [first, second] = table.fieldNodes
    table.indexNodes[1].update('i', 'i', '', [
      { fieldCode: 'code1' },
      { fieldCode: 'code2' },
      { fieldCode: '' },
    ])
    const indexed = () =>
      table.generateSqlModel(SqlDialect.MySQL).indexs.map(({ fields }) => fields.map((one) => one.fieldCode))
    databaseColumn.member!.writer(first)({ ...first.member, code: 'order_no' })
    // Indexes refer to columns by code, so renaming a column has to rewrite each reference. The
    // blank entry in the second index is left out of the SQL model.
    expect(indexed()).toEqual([['order_no'], ['order_no', 'code2']])
    table.removeField(second.id)
    expect(indexed()).toEqual([['order_no'], ['order_no']])
  })

  it.each([
    ['varchar', 128, 'datetime', 0],
    ['varchar', 128, 'char', 128],
    ['varchar', '50', 'text', 0],
    ['varchar', '10,2', 'decimal', '10,2'],
    ['enum', "'a','b'", 'char', 0],
    ['decimal', '8,2', 'decimal(8,2) unsigned', '8,2'],
  ])('as %s(%s) becomes %s with the length %s', (type, length, next, kept) => {
    const [row] = add<DbTableNode>(NodeType.DB_TABLE_NODE).fieldNodes
    row.update('a', 'A', type, undefined, '', length)
    // Only the type is written and the old length goes along with it, so the writer must decide
    // whether it still makes sense. For example, 128 survives from `varchar` to `char`, but the
    // value list of an `enum` is no length for a `char` and becomes 0.
    databaseColumn.member!.writer(row)({ ...row.member, type: next })
    expect(row.member.length).toBe(kept)
  })

  it('has names that follow the codes until somebody writes one', () => {
    const table = add<DbTableNode>(NodeType.DB_TABLE_NODE_CONTAINS_INDEX)
    const [row] = table.fieldNodes
    const write = (values: object) => {
      databaseColumn.member!.writer(row)({ ...row.member, ...values })
      return row.member.name
    }
    const names = [{ type: 'int' }, { code: 'nr' }, { code: 'no' }, { name: 'n' }, { code: 'id' }].map(write)
    // Changing the type leaves the sample name alone, and the codes `nr` and `no` carry the name
    // along. Once `n` is written as a name, the later code `id` no longer changes it.
    expect(names).toEqual(['name1', 'nr', 'no', 'n', 'n'])
    const [index] = table.indexNodes
    databaseIndex.member!.writer(index)({ ...index.member, code: 'i_no' })
    expect(index.member.name).toBe('i_no')
  })

  it('is made from a class, and a class from it, at its place', () => {
    const record = (type: NodeType) => NodeTypeRegistry.get(type)!.deepClone() as ContainerNodeData
    const source = addClass()
    source.data.headerData!.title = 'OrderItem'
    source.fieldNodes[0].updateModifiers(false, false, false, true, false, true)
    const before = canvas.generateExportData()

    const table = new DbTableNode(canvas)
    table.initFromModel(record(NodeType.DB_TABLE_NODE), source.generateSqlModel(SqlDialect.MySQL))
    canvas.addNode(table)
    expect(table.data.style).toMatchObject({ x: 1000, y: 2000, width: 290, height: 200 })
    expect(table.tableData).toMatchObject({
      name: 'OrderItem',
      code: 'order_item',
      fieldCount: 2,
      indexCount: 1,
    })
    expect(table.fieldNodes[0].member).toMatchObject({ code: 'field1', isPrimaryKey: true })
    expect(rows(table)).toHaveLength(3)

    canvas.removeNode(table.id)
    // Making the table and removing it again must leave the export identical to the text taken
    // beforehand, so the source class may not be altered on the way.
    expect(canvas.generateExportData()).toBe(before)
  })
})

it.each([undefined, 30, 50])(
  'a new row leaves level relations of classes level (height chosen: %s)',
  (height) => {
    const [box, other] = [add<ClassNode>(NodeType.CLASS_NODE), add<ClassNode>(NodeType.CLASS_NODE)]
    other.move({ offsetX: 600 })
    const ends: ConnectionOptions = {
      sourceConnector: [AnchorPositionType.CURSOR_CHOOSE, [100, height ?? 0]],
      targetConnector: [AnchorPositionType.CURSOR_CHOOSE, [0, height ?? 0]],
    }
    const line = canvas.addConnectLine(box.id, other.id, height ? ends : undefined)!.connectorLine!
    const { yStart } = line
    box.addField()
    box.addField()
    // The box grows as rows are added, so an end held at a plain percentage of its height would
    // slide down: 50% is 100 at a height of 200, but 116.8 at 233.6. Both ends must keep their
    // height instead, or the relation would slant.
    expect([line.yStart, line.yEnd]).toEqual([yStart, yStart])
    box.removeField(box.fieldNodes[0].id)
    expect([line.yStart, line.yEnd]).toEqual([yStart, yStart])
    other.move({ offsetX: -1200 })
    canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
    // The other box now lies to the left. A relation with chosen ends stays on the right side
    // where it was attached, whereas one without them switches to the near side, at the box's `x`.
    expect(line.xStart).toBe(box.data.style.x + (height ? box.width() : 0))
  },
)

it('a relation drawn to a row stays at it', () => {
  const [table, other] = [add<DbTableNode>(NodeType.DB_TABLE_NODE), add<DbTableNode>(NodeType.DB_TABLE_NODE)]
  other.move({ offsetX: 600, offsetY: 100 })
  const [first, row] = table.fieldNodes
  const middle = () => row.data.style.y + row.data.style.height / 2
  // Connector positions are percentages of the box, so the middle of the second row is converted:
  // it starts at 62 and is 32 high, which puts its middle at 78 from the top of the table.
  const share = (100 * (middle() - table.data.style.y)) / table.height()
  const line = canvas.addConnectLine(table.id, other.id, {
    sourceConnector: [AnchorPositionType.CURSOR_CHOOSE, [100, share]],
    targetConnector: [AnchorPositionType.CURSOR_CHOOSE, [0, 30]],
  })!.connectorLine!
  for (const change of [
    () => table.addField(),
    () => table.bottomField(row.id),
    () => table.removeField(first.id),
  ]) {
    change()
    canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
    // The expected middle is measured anew after each change, so the line has to follow the row
    // itself and not the percentage it was drawn with.
    expect(line.yStart).toBeCloseTo(middle())
  }
})

it.each([NodeType.CLASS_NODE, NodeType.DB_TABLE_NODE_CONTAINS_INDEX])(
  'type %d comes back from an undo, and from a file, with the same rows in the same order',
  (type) => {
    const box = add<ClassNode | DbTableNode>(type)
    const saved = (opened = canvas) => JSON.stringify(opened.data!.nodes)
    const before = saved()
    const ids = () => box.getCompositeItemNodes().map(({ id }) => id)
    const first = ids()

    box.addField()
    box.downField(first[0])
    box.removeField(first[1])
    box.toggleCollapse()
    const [after, left] = [saved(), ids()]
    // Four edits were made since `before`, each of them one undo step. Ids are compared along with
    // the saved text, because `box` itself must find its old rows again in their old order.
    canvas.undo(4)
    expect([saved(), ids()]).toEqual([before, first])
    canvas.redo(4)
    expect([saved(), ids()]).toEqual([after, left])
    expect(saved(openText(canvas.generateExportData()))).toBe(after)
  },
)

it('rows that a file names but does not hold are given up', () => {
  const gone = addClass().fieldNodes[0].id
  const saved = canvas.generateExportObjectData()
  const { canvasData } = saved.data
  // The class record still lists the id of the removed row, which leaves a reference without a
  // node.
  canvasData!.nodes = canvasData!.nodes.filter(({ id }) => id !== gone)
  const box = openText(JSON.stringify(saved)).data!.nodes.find((node) => node instanceof ClassNode)!
  expect([box.classData.fieldCount, rows(box).length]).toEqual([1, 4])
  // The box keeps its saved height of 200, so the four remaining rows share 168 at 42 each, and
  // the last one starts at 30 + 3 * 42 = 156.
  expect(rows(box)[3]).toEqual([0, 156, 288, 42])
})
