import { reactive } from 'vue'
import { clonePlain, type ContainerNodeData, type NodeData } from '@/model'
import { type Phrase, t } from '@/plugins/locales'
import { isLegible } from '@/base/legible'
import { toast } from '@/base/toast'
import { countToMake } from './CompositeNode'
import { FlowContainerNode } from './FlowContainerNode'
import type { FlowNode } from './FlowNode'
import type { NodeCanvas } from './nodeCanvas'
import type { NodeStylePatch } from './nodeLook'
import { StackedNode } from './StackedNode'

/** Of the text in a row, in font sizes. */
const lineHeight = 1.5

/** What a row says of its member: a field, a method, a column or an index. */
export interface Member {
  /** Its place among its like. */
  index: number
}

/** A row of a class or a table: one member. Its record in the drawing is that of the member. */
export abstract class MemberNode<Kind extends Member = Member> extends FlowContainerNode {
  constructor(
    canvas?: NodeCanvas,
    id?: string,
    name?: string,
    private readonly first?: Kind,
  ) {
    super(canvas, id, name)
  }

  /** The member of a new row. */
  protected abstract newMember(): Kind

  override init(record: NodeData, replace = true) {
    super.init(record, replace)
    this.data.isCompositeItem = true
    // Files of other programs may leave out what has its usual value, or hold something else in its place.
    const kept = (this.data.otherParams ??= {})
    for (const [key, usual] of Object.entries(this.first ?? this.newMember())) {
      if (!isLike(kept[key], usual)) kept[key] = usual
    }
  }

  get member() {
    return this.data.otherParams as Kind
  }

  /** Shapes that lie over a row do not belong to it. */
  override accepts() {
    return false
  }

  /** However high it is, it has no open ground: a click means the row. */
  protected override get hasGround() {
    return false
  }

  /** Larger letters make all rows higher. */
  override updateStyle(patch?: NodeStylePatch, followsDrawing?: boolean, emitEvent = true) {
    super.updateStyle(patch, followsDrawing, emitEvent)
    const missing = (patch?.fontSize ?? 0) * lineHeight - this.data.style.height
    if (missing > 0) this.makeRoomForText({ bottom: missing })
  }

  protected change(values: Partial<Kind>, notify = true) {
    Object.assign(this.member, values)
    if (notify) this.emitChange()
  }

  /** Takes all that a form holds but the place of the row, without a word to the canvas. */
  write(values: Partial<Kind>) {
    this.change({ ...values, index: this.member.index }, false)
  }
}

/** Whether a value can stand for the usual one: a text for a text, a list of records for a list. */
function isLike(value: unknown, usual: unknown): boolean {
  if (Array.isArray(usual)) return Array.isArray(value) && value.every((one) => one instanceof Object)
  return typeof usual === 'string' ? typeof value === 'string' : value !== undefined && value !== null
}

/** One of the two groups of rows in a box. */
export interface MemberGroup<Kept, Row extends MemberNode = MemberNode> {
  /** Where the record of the box counts the rows and names them. */
  count: keyof Kept
  ids: keyof Kept
  template: ContainerNodeData
  make(canvas?: NodeCanvas): Row
  /** The members of a new box, counted from 1. */
  sample(number: number): Partial<Row['member']>
  /** Shown when there is nothing to remove, nothing to move, and no place below. */
  texts: { none: Phrase; unknown: Phrase; bottom: Phrase }
}

interface Placed {
  x: number
  y: number
  width: number
  height: number
}
const LOWEST_ROW = 24
const sides = ['x', 'y', 'width', 'height'] as const

/** A class or a table: a header and two groups of rows, one below the other. The first are its fields or columns. */
export abstract class MemberBoxNode<
  Kept extends object,
  Field extends MemberNode = MemberNode,
> extends StackedNode<Kept> {
  protected abstract readonly groups: readonly [MemberGroup<Kept>, MemberGroup<Kept>]
  /** The rows of both groups in order. */
  protected rows: MemberNode[][] = [[], []]

  getCompositeItemNodes() {
    return this.rows.flat()
  }

  get fieldNodes() {
    return this.rows[0] as Field[]
  }

  /** The name of the class or table: its header, where Enter may have begun a new line. */
  get title() {
    return this.data.headerData?.title?.replace(/\s+/g, ' ').trim()
  }

  /** How many rows the group of a row has. */
  countBeside(row: MemberNode) {
    const place = this.rows.findIndex((rows) => rows.includes(row))
    return Number(this.kept[this.groups[place]?.count])
  }

  protected change(values: Partial<Kept>, notify = true) {
    Object.assign(this.kept, values)
    if (notify) this.emitChange()
  }

  private idsOf(group: MemberGroup<Kept>) {
    return (this.kept[group.ids] ?? []) as string[]
  }

  initItems() {
    if (!this.data) return
    const isNew = this.groups.every((group) => !this.idsOf(group).length)
    this.setRows(
      this.groups.map((group) =>
        isNew
          ? Array.from({ length: countToMake(this.kept[group.count]) }, (_, index) =>
              this.makeRow(group, group.sample(index + 1)),
            )
          : this.findItems(this.idsOf(group), MemberNode),
      ),
    )
  }

  private setRows(rows: MemberNode[][]) {
    this.rows = rows
    for (const row of rows.flat()) this.takeItem(row)
    this.ready = true
    this.storeItems()
    if (!this.data.collapse) this.updateItemsPos()
  }

  private makeRow(group: MemberGroup<Kept>, member?: object) {
    const row = this.setUpItem(group.make(this.canvasInstance), group.template)
    Object.assign(row.member, clonePlain(member))
    return row
  }

  /** Stored rows whose nodes have not come yet stay. */
  protected storeItems() {
    if (!this.ready) return
    const kept = this.kept as Record<keyof Kept, unknown>
    this.groups.forEach(({ count, ids }, place) => {
      const rows = this.rows[place]
      const rowIds = rows.map(({ id }) => id)
      kept[count] = rows.length
      if (String(kept[ids]) !== String(rowIds)) kept[ids] = rowIds
      rows.forEach(({ member }, index) => (member.index = index))
    })
  }

  /** All rows can be read and written in. */
  override smallestSize() {
    const { width, height } = this.headerBox()
    const borders = 2 * (this.data.style.border?.size ?? 0)
    const rows = this.getCompositeItemNodes().length
    return { width: width + borders + 100, height: height + borders + rows * LOWEST_ROW }
  }

  /** Classes and tables are no parts of each other. */
  override accepts(node: FlowNode) {
    return !(node instanceof FlowContainerNode) && super.accepts(node)
  }

  /** Its rows leave no ground. */
  override isGroundFor() {
    return false
  }

  /** One line, between the groups. */
  protected override separate() {
    const [upper, lower] = this.rows
    this.setSeparators(upper.length && lower.length ? [this.lineBefore(lower[0], 2)] : [])
  }

  /** Fainter than the frame, as long as it can be seen. */
  protected override separatorColour(frame?: string) {
    const { style, currentStyle } = this.data
    return isLegible('#cacaca', currentStyle?.fill ?? style.fill ?? 'white', 'mark') ? '#cacaca' : frame
  }

  /**
   * Appends a row and opens it for writing. The box grows by it; the first of its group shares the room there is, as
   * long as that is enough.
   */
  protected addRow(place: 0 | 1, member?: object) {
    this.canvasInstance?.endWriting()
    if (this.data.collapse) this.toggleCollapse(false, { quiet: true })
    const row = this.makeRow(this.groups[place], member)
    const rows = this.rows[place]
    rows.push(row)
    this.takeItem(row)
    const lacking = Math.max(0, this.smallestSize().height - this.data.style.height)
    this.changeLength(rows.length > 1 ? this.itemSize : lacking)
    this.canvasInstance?.editText(row)
    return row
  }

  /** Answers whether a row went. The last of its group leaves its room to the others. */
  protected removeRow(place: 0 | 1, rowId: string): boolean {
    this.canvasInstance?.endWriting()
    const rows = this.rows[place]
    if (!rows.length) toast.info(t(this.groups[place].texts.none))
    const index = rows.findIndex(({ id }) => id === rowId)
    if (index < 0) return false
    const [row] = rows.splice(index, 1)
    this.dropItem(row)
    this.changeLength(rows.length ? -this.itemSize : 0)
    return true
  }

  /** Moves a row by so many places, at most to the end of its group. */
  protected moveRow(place: 0 | 1, rowId: string, by: number) {
    const rows = this.rows[place]
    const { unknown, bottom } = this.groups[place].texts
    const from = rows.findIndex(({ id }) => id === rowId)
    if (from < 0) return toast.warning(`${t(unknown)}id:${rowId}`)
    const to = Math.min(Math.max(from + by, 0), rows.length - 1)
    if (to === from) return toast.warning(t(by < 0 ? '已经处于最顶部，无法继续上移了!' : bottom))
    rows.splice(to, 0, ...rows.splice(from, 1))
    this.storeItems()
    this.withLines(() => this.arrange())
    this.emitChange()
  }

  addField(field?: Partial<Field['member']>) {
    return this.addRow(0, field) as Field
  }
  removeField(rowId: string) {
    return this.removeRow(0, rowId)
  }
  topField(rowId: string) {
    this.moveRow(0, rowId, -Infinity)
  }
  upField(rowId: string) {
    this.moveRow(0, rowId, -1)
  }
  downField(rowId: string) {
    this.moveRow(0, rowId, 1)
  }
  bottomField(rowId: string) {
    this.moveRow(0, rowId, Infinity)
  }

  /** Gives a model the place of the box, at its full size. */
  protected placed<Model extends Placed>(model: Model): Model {
    const { style } = this.data.toJSON()
    for (const side of sides) model[side] = style[side]
    return model
  }

  /** Becomes the box of a model: where it says, with a row for each of its members. `kept` says the rest. */
  protected become(
    data: ContainerNodeData,
    model: Placed & { name: string },
    kept: Partial<Kept>,
    members: object[][],
  ) {
    data.otherParams = { ...data.otherParams, otherParams: kept }
    data.headerData!.title = model.name
    for (const side of sides) data.style[side] = model[side] || data.style[side]
    this.init(reactive(data) as ContainerNodeData)
    this.rows = this.groups.map((group, place) => members[place].map((member) => this.makeRow(group, member)))
    // They come onto the canvas with the box, and lie on it.
    for (const row of this.rows.flat()) this.addNode(row, false)
    this.ready = true
    this.storeItems()
  }
}
