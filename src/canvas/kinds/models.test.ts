/*
 * Checks how class and database diagrams become models, code and each other. The helpers put
 * titled boxes on a canvas and join them with lines in a preset style; the tests then compare what
 * the canvas generates from them. A conversion feeds the models of one canvas to a new one of the
 * other kind, which leads from classes to tables and back.
 */
import { describe, expect, it, test } from 'vitest'
import { ClassRelationType, CodeLanguage, SqlDialect } from '@/codegen'
import { clonePlain, DiagramType, LineType, NodeType } from '@/model'
import { ClassNode, DbTableNode, type FlowNode } from '@/nodes'
import { PresetLineTypes } from '@/workspace/lines/presetLines'
import type { DrawCanvas } from '../DrawCanvas'
import type { FlowConnector } from '../FlowConnector'
import { addBox, openCanvas } from '../testCanvas'
import { FlowFactory } from '../FlowFactory'
import type { DataModelCanvas, ObjectModelCanvas } from '.'

const openDiagram = () => openCanvas(DiagramType.CLASS_DIAGRAM) as ObjectModelCanvas

function addClass(canvas: DrawCanvas, title: string, type = NodeType.CLASS_NODE) {
  // All classes begin at the same place and size, x 100, y 100, 290 wide and 200 high. A test that
  // compares places has to move one first.
  const node = addBox(canvas, [100, 100, 290, 200], type) as ClassNode
  node.data.headerData!.title = title
  return node
}

/** Draws one of the ready-made lines. */
const connect = (canvas: DrawCanvas, type: LineType, from: FlowNode, to: FlowNode) =>
  giveLook(canvas.addConnectLine(from.id, to.id)!, type)
const giveLook = (line: FlowConnector, type: LineType) =>
  line.updateStyle(clonePlain(PresetLineTypes.get(type)!.options))

test('ready-made lines mean what they are called', () => {
  const canvas = openDiagram()
  const [from, to] = ['A', 'B'].map((name) => addClass(canvas, name))
  const line = canvas.addConnectLine(from.id, to.id)!
  // One line takes every look in turn, so a trace that an earlier style left behind would show as
  // a wrong meaning.
  const meaning = (type: LineType) => {
    giveLook(line, type)
    return canvas.parseLineType(line.id)
  }
  const { ASSOCIATION, AGGREGATION, COMPOSITION, DEPENDENCY, GENERALIZATION, REALIZATION } = ClassRelationType
  // The seventh look has no relation of its own and counts as a composition, like the third.
  expect(
    [
      LineType.ASSOCIATION,
      LineType.AGGREGATE,
      LineType.COMPOSITION,
      LineType.DEPENDENCY,
      LineType.INHERITANCE,
      LineType.IMPLEMENTS,
      LineType.STRAIT_START_DIAMOND_END_TOW_LINE_ARROW_LINE,
    ].map(meaning),
  ).toEqual([
    ...[ASSOCIATION, AGGREGATION, COMPOSITION, DEPENDENCY, GENERALIZATION, REALIZATION],
    COMPOSITION,
  ])
  // An id without a line gives the default instead of throwing.
  expect(canvas.parseLineType('gone')).toBe(ASSOCIATION)
})

describe('a class diagram', () => {
  it('gives each class once, after those it needs, with its relations', () => {
    const canvas = openDiagram()
    const [dog, animal, food] = ['Dog', 'Animal', 'Food'].map((name) => addClass(canvas, name))
    const runner = addClass(canvas, 'Runner', NodeType.INTERFACE_NODE)
    // A plain box is no class: the inheritance drawn to it below must add neither a model nor a
    // parent.
    const note = addBox(canvas, [600, 100, 100, 100])
    connect(canvas, LineType.INHERITANCE, dog, animal)
    connect(canvas, LineType.IMPLEMENTS, dog, runner)
    connect(canvas, LineType.DEPENDENCY, animal, food)
    // With the line before, this closes a circle between Animal and Food. Sorting by need has to
    // end all the same, and neither of the two can claim to come first.
    connect(canvas, LineType.DEPENDENCY, food, animal)
    connect(canvas, LineType.INHERITANCE, dog, note)
    dog.fieldNodes[0].member.type = 'Animal'

    const models = canvas.generateCodeModels(CodeLanguage.JAVA)
    const names = models.map(({ name }) => name)
    // Sorted here because only the place of Dog is certain: it needs Animal and Runner, so it
    // comes last.
    expect([...names].sort()).toEqual(['Animal', 'Dog', 'Food', 'Runner'])
    expect(names.at(-1)).toBe('Dog')
    const [own, parent] = ['Dog', 'Animal'].map((name) => models.find((model) => model.name === name)!)
    expect([own.extendsParents, own.implementsParents.map(({ name }) => name)]).toEqual([
      [parent],
      ['Runner'],
    ])
    // Children are keyed by the id of their node, not by the name of the class.
    expect([...parent.children]).toEqual([[dog.id, own]])
    expect(own.fields[0].type).toBe('Animal')

    // [^]* also matches line breaks, so the code may have a comment of several lines before the
    // class.
    expect(canvas.generateNodeCode(dog.id, CodeLanguage.JS)).toMatch(
      /^\/\*\*[^]*export class Dog extends Animal implements Runner\{/,
    )
    expect(canvas.generateNodeCode(note.id, CodeLanguage.JS)).toBe('')
  })

  it.each([
    [CodeLanguage.JS, 'Map<Follow_up, Big_Animal>'],
    [CodeLanguage.JAVA, 'Map<Follow_up, Big_Animal>'],
    [CodeLanguage.CCC, 'map<Follow_up*, Big_Animal*>'],
  ])('calls a class of several words by one name, in types too (%d)', (language, type) => {
    const canvas = openDiagram()
    // "Big" is also the start of "Big Animal": replacing the shorter name first would spoil the
    // longer one inside the type.
    const [cage] = ['Cage', 'Big Animal', 'Big', 'Follow-up'].map((name) => addClass(canvas, name))
    cage.fieldNodes[0].member.type = 'Map<Follow-up, Big Animal>'
    const code = canvas.generateNodeCode(cage.id, language)
    expect(code).toContain(type)
  })

  it('becomes a database model of the classes that are kept, and that a class diagram', () => {
    const canvas = openDiagram()
    const order = addClass(canvas, 'OrderItem')
    // User stays at 100, 100, so OrderItem lies 600 to the right of it and 300 below, the
    // distances expected of the tables.
    Object.assign(order.data.style, { x: 700, y: 400 })
    addClass(canvas, 'Payable', NodeType.INTERFACE_NODE)
    addClass(canvas, 'Cache').updateModifiers(undefined, false, false, true)
    addClass(canvas, 'User')
    order.addField({ name: 'userId', type: 'bigint', isId: true })
    // Compared again after the conversion: generating models must leave the diagram as it was.
    const before = canvas.generateExportData()

    const database = convert(canvas.generateSqlModels(SqlDialect.MySQL), DiagramType.ER_DIAGRAM)
    const tables = database.data!.nodes.filter((node) => node instanceof DbTableNode)
    expect(tables.map(({ tableData }) => [tableData.name, tableData.code])).toEqual([
      ['OrderItem', 'order_item'],
      ['User', 'user'],
    ])
    // Its rows lie on it.
    expect(database.data!.nodes[0]).toBe(tables[0])
    const [{ style }, { style: user }] = tables.map(({ data }) => data)
    // Only distances are compared, so the tables may shift on the new canvas as long as they do so
    // together.
    expect([style.x - user.x, style.y - user.y, style.width]).toEqual([600, 300, order.data.style.width])
    expect(tables[0].fieldNodes.map(({ member }) => member.code)).toEqual(['field1', 'field2', 'user_id'])
    expect(canvas.generateExportData()).toBe(before)

    const back = convert(
      (database as DataModelCanvas).generateCodeModels(CodeLanguage.JAVA),
      DiagramType.CLASS_DIAGRAM,
    )
    const classes = back.data!.nodes.filter((node) => node instanceof ClassNode)
    expect(classes.map(({ title, methodNodes }) => [title, methodNodes.length])).toEqual([
      ['OrderItem', 0],
      ['User', 0],
    ])
    // The key that was user_id as a column is called userId again, and the fields come back
    // private.
    expect(classes[0].fieldNodes.map(({ member }) => [member.accessLevel, member.name])).toEqual(
      ['field1', 'field2', 'userId'].map((name) => ['PRIVATE', name]),
    )
  })
})

test('new tables, all of one code, do not drop each other in a script', () => {
  const canvas = openCanvas(DiagramType.ER_DIAGRAM) as DataModelCanvas
  for (const x of [0, 400]) addBox(canvas, [x, 0, 290, 160], NodeType.DB_TABLE_NODE)
  // The first table keeps the code that both have; the second gets a number.
  expect(canvas.generateSqlModels(SqlDialect.MySQL).map(({ code }) => code)).toEqual(['table', 'table_2'])
})

/**
 * Serves both directions, hence the loose type: the models must suit the kind, SQL models for
 * ER_DIAGRAM and code models for CLASS_DIAGRAM.
 */
function convert(models: unknown[], kind: DiagramType): DrawCanvas {
  const canvas = new FlowFactory().createNewCanvas(kind)
  canvas.initDataFromModel(models)
  canvas.domReady()
  return canvas
}
