/*
 * Keeps a table as rows of cell nodes and mirrors their ids in the record that is saved. After
 * `init` has tied the record to the node, `initItems` finds the stored cells or makes new ones,
 * and from then on `updateItemsPos` shares the space beside the header equally among them and
 * draws the lines between. Adding or removing a row or column edits `items` first and then goes
 * through `changeSize`, which alters the table by just one cell's size, so the other cells can
 * keep theirs.
 */
import {
  CompositeType,
  DashedLineType,
  DefaultContainerNodeData,
  FunctionType,
  type NodeData,
  NodeEvent,
} from '@/model'
import { t } from '@/plugins/locales'
import { toast } from '@/base/toast'
import { ComponentLineDirection } from '../ComponentLine'
import { CompositeNode, countToMake, type Separator } from '../CompositeNode'
import { FlowContainerNode } from '../FlowContainerNode'
import type { NodeCanvas } from '../nodeCanvas'
import { boxParts, type NodeKind } from '../NodeKind'

export interface TableData {
  style: DashedLineType
  /**
   * Both sizes decide how many cells are made only while `nodeIds` is empty; afterwards they
   * follow the cells.
   */
  rowSize: number
  colSize: number
  /** Rows of cell ids. */
  nodeIds: string[][]
}

/**
 * A grid of cells beside a header. Mind the names: `addCol` and `removeCol` add and remove a row, `addRow` and
 * `removeRow` a column.
 */
export class CompositeTableNode extends CompositeNode {
  /** Rows of cells. */
  items: FlowContainerNode[][] = []
  /**
   * Like `rowWidth`, it is 0 until the cells have been placed for the first time, and adding or
   * removing relies on it.
   */
  colWidth = 0
  /** The height of a row. */
  rowWidth = 0
  tableData: TableData
  protected readonly axes = ['x', 'y'] as const

  constructor(canvas?: NodeCanvas, isPreview?: boolean, id?: string, name?: string, tableData?: TableData) {
    super(canvas, { compositeType: CompositeType.TABLE, componentLineIds: new Set() }, isPreview, id, name)
    this.tableData = tableData ?? { style: DashedLineType.SOLID, rowSize: 4, colSize: 4, nodeIds: [] }
  }

  override init(record: NodeData, replace = true) {
    super.init(record, replace)
    // From here on the record and the node hold the same object, so what `storeCells` writes into
    // `tableData` is in the record too.
    this.compositeNodeData.otherParams ??= this.tableData
    this.tableData = this.compositeNodeData.otherParams
  }

  override toJSON() {
    this.storeCells()
    return super.toJSON()
  }

  /** Writes the cells into the record. Stored ones whose nodes have not come yet stay. */
  private storeCells() {
    const { tableData, items } = this
    // Without this check a table that is saved before its cells are there would lose the stored
    // ids.
    if (!items.length) return
    const ids = items.map((row) => row.map((cell) => cell.id))
    // The semicolon keeps rows apart: two rows of two give "a,b;c,d", one row of four "a,b,c,d",
    // so the same ids in another grid count as a change.
    if (ids.join(';') === tableData.nodeIds.join(';')) return
    Object.assign(tableData, { rowSize: ids.length, colSize: ids[0].length, nodeIds: ids })
  }

  getCompositeItemNodes() {
    return this.items.flat()
  }

  initItems() {
    if (!this.data) return
    const { nodeIds, rowSize, colSize } = this.tableData
    if (nodeIds.length) {
      // A row of which no cell was found goes, because `items[0]` has to tell the number of
      // columns.
      this.items = nodeIds.map((row) => this.findItems(row, FlowContainerNode)).filter((row) => row.length)
    } else {
      this.items = Array.from({ length: countToMake(rowSize) }, () => this.createCells(countToMake(colSize)))
      // Stored at once, so that another call finds these cells instead of making a second set.
      this.storeCells()
    }
    // Until this is set, `updateItemsPos` returns without doing anything.
    this.ready = true
    if (!this.data.collapse) this.updateItemsPos()
  }

  private createCells(count: number): FlowContainerNode[] {
    return Array.from({ length: count }, () => {
      const cell = this.setUpItem(this.createItem(), DefaultContainerNodeData)
      this.takeItem(cell)
      return cell
    })
  }

  updateItemsPos() {
    const { data, items } = this
    if (!this.ready || !items.length) return
    const { style } = data
    const header = this.headerBox()
    const borders = 2 * (style.border?.size ?? 0)
    // With a width of 402, no header width and a border of 1, 400 is left, so four columns get 100
    // each.
    const width = style.width - header.width - borders
    const height = style.height - header.height - borders
    this.colWidth = width / items[0].length
    this.rowWidth = height / items.length

    const left = style.x + header.width
    const top = style.y + header.height
    items.forEach((row, rowIndex) => {
      row.forEach((cell, colIndex) => {
        const x = left + colIndex * this.colWidth
        // The last column takes what is left up to the right edge, not `colWidth`, so that
        // rounding leaves no gap there.
        Object.assign(cell.data.style, {
          x,
          y: top + rowIndex * this.rowWidth,
          width: colIndex === row.length - 1 ? left + width - x : this.colWidth,
          height: this.rowWidth,
        })
        cell.data.enableBorderRadius = data.enableBorderRadius && this.isOuterCorner(rowIndex, colIndex)
      })
    })
    this.updateComponentLines()
  }

  /** Whether a cell lies in one of the two corners away from the header. */
  private isOuterCorner(row: number, col: number): boolean {
    const lastRow = row === this.items.length - 1
    const lastCol = col === this.items[0].length - 1
    // In a grid of three by three these are the top and bottom cells of the last column for 'row',
    // otherwise the left and right cells of the last row.
    return this.data.direction === 'row'
      ? lastCol && (lastRow || row === 0)
      : lastRow && (lastCol || col === 0)
  }

  /**
   * Lines run only between cells: four rows and four columns give three lines each way, a single
   * cell none. Their places count from 0, not from the table's place on the canvas. There has to
   * be at least one row.
   */
  updateComponentLines() {
    const { colWidth, rowWidth, items } = this
    const rows = items.slice(1).map((_, index): Separator => ({
      direction: ComponentLineDirection.HORIZONTAL,
      x: 0,
      y: (index + 1) * rowWidth,
      length: colWidth * items[0].length,
    }))
    const cols = items[0].slice(1).map((_, index): Separator => ({
      direction: ComponentLineDirection.VERTICAL,
      x: (index + 1) * colWidth,
      y: 0,
      length: rowWidth * items.length,
    }))
    this.setSeparators([...rows, ...cols])
  }

  /** Appends a row. */
  addCol() {
    // Opened first, so that the new row is added to the height of the open table.
    if (this.data.collapse) this.toggleCollapse(false, { quiet: true })
    this.items.push(this.createCells(this.items[0]?.length ?? 1))
    // Four rows of 50 become five in a height of 250, which again makes 50 for each.
    this.changeSize('height', this.rowWidth)
  }

  /** Appends a column. */
  addRow() {
    if (this.data.collapse) this.toggleCollapse(false, { quiet: true })
    for (const row of this.items) row.push(...this.createCells(1))
    this.changeSize('width', this.colWidth)
  }

  /** Removes the row of a cell. */
  removeCol(cellId: string) {
    if (this.items.length < 2) return toast.info(t('少于一行，再删除就没有了！'))
    const { rowIndex } = this.getIndexByItemId(cellId)
    if (rowIndex < 0) return
    const [row] = this.items.splice(rowIndex, 1)
    row.forEach((cell) => this.dropItem(cell))
    this.changeSize('height', -this.rowWidth)
  }

  /** Removes the column of a cell. */
  removeRow(cellId: string) {
    // Written as a negation so that a table without rows stops here too: `undefined > 1` is false.
    if (!(this.items[0]?.length > 1)) return toast.info(t('少于一列，再删除就没有了！'))
    const { colIndex } = this.getIndexByItemId(cellId)
    if (colIndex < 0) return
    // The index found in one row holds for all, since all rows have the same length.
    for (const row of this.items) row.splice(colIndex, 1).forEach((cell) => this.dropItem(cell))
    this.changeSize('width', -this.colWidth)
  }

  /** The place of a cell, -1 and -1 when the table has none with the id. */
  getIndexByItemId(cellId: string): { rowIndex: number; colIndex: number } {
    const rowIndex = this.items.findIndex((row) => row.some((cell) => cell.id === cellId))
    // With a `rowIndex` of -1 there is no such row, and the fallback makes the column -1 as well.
    const colIndex = this.items[rowIndex]?.findIndex((cell) => cell.id === cellId) ?? -1
    return { rowIndex, colIndex }
  }

  /**
   * The end of every edit of the grid; `by` is negative when something was removed. The ids are
   * stored before listeners hear of the change, so they find a record that matches the cells.
   */
  private changeSize(side: 'width' | 'height', by: number) {
    this.data.style[side] += by
    this.storeCells()
    this.adjustParentContainerNodeSize()
    this.arrange()
    this.emit(NodeEvent.RESIZE)
    this.emitChange()
  }
}

const cells = { item: FunctionType.COMPOSITE_CONTAINER_ITEM, ids: 'nodeIds' }

export const table: NodeKind<CompositeTableNode> = {
  functionType: FunctionType.TABLE_CONTAINER,
  view: 'CompositeContainerNode',
  shows: () => boxParts,
  isGround: true,
  make: (canvas, id, preview = false) => new CompositeTableNode(canvas, preview, id),
  items: [
    { ...cells, label: '行', add: (node) => node.addCol(), remove: (node, id) => node.removeCol(id) },
    { ...cells, label: '列', add: (node) => node.addRow(), remove: (node, id) => node.removeRow(id) },
  ],
}
