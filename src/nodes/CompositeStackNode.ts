import { type CompositeType, type ContainerNodeData, DashedLineType, FunctionType } from '@/model'
import { type Phrase, t } from '@/plugins/locales'
import { toast } from '@/base/toast'
import { countToMake } from './CompositeNode'
import { FlowContainerNode } from './FlowContainerNode'
import type { NodeCanvas } from './nodeCanvas'
import type { ItemGroup } from './NodeKind'
import { StackedNode } from './StackedNode'

export interface StackData {
  style: DashedLineType
  size: number
  nodeIds: string[]
}

/** A composite node with one line of equal items: what lists and swim pools share. */
export abstract class CompositeStackNode extends StackedNode<StackData> {
  items: FlowContainerNode[] = []

  constructor(
    canvas: NodeCanvas | undefined,
    kind: CompositeType,
    isPreview: boolean | undefined,
    id: string | undefined,
    name: string | undefined,
    stackData: StackData | undefined,
    size: number,
  ) {
    super(canvas, kind, isPreview, id, name, stackData ?? { style: DashedLineType.SOLID, size, nodeIds: [] })
  }

  /** The record of a new item. */
  protected abstract readonly template: ContainerNodeData
  /** Shown when the only item is to be removed. */
  protected abstract readonly lastItemText: Phrase

  protected get stackData() {
    return this.kept
  }

  /** Stored ones whose nodes have not come yet stay. */
  protected storeItems() {
    const { stackData, items } = this
    if (!items.length) return
    if (stackData.size !== items.length) stackData.size = items.length
    const ids = items.map((item) => item.id)
    if (ids.join() !== stackData.nodeIds.join()) stackData.nodeIds = ids
  }

  getCompositeItemNodes() {
    return this.items
  }

  initItems() {
    if (!this.data) return
    const { nodeIds, size } = this.stackData
    if (nodeIds.length) {
      this.items = this.findItems(nodeIds, FlowContainerNode)
    } else {
      this.items = Array.from({ length: countToMake(size) }, () =>
        this.setUpItem(this.createItem(), this.template),
      )
      this.items.forEach((item) => this.takeItem(item))
      this.storeItems()
    }
    this.ready = true
    if (!this.data.collapse) this.updateItemsPos()
  }

  /** Appends an item; the node grows by it. */
  addItem(): FlowContainerNode {
    if (this.data.collapse) this.toggleCollapse(false, { quiet: true })
    const item = this.setUpItem(this.createItem(), this.template)
    this.items.push(item)
    this.takeItem(item)
    this.changeLength(this.itemSize)
    return item
  }

  /** Removes an item with all that lies in it; the node shrinks by it. */
  removeItem(itemId: string) {
    if (this.items.length < 2) return toast.info(t(this.lastItemText))
    const item = this.items.find(({ id }) => id === itemId)
    if (!item) return
    this.items = this.items.filter((other) => other !== item)
    this.dropItem(item)
    this.changeLength(-this.itemSize)
  }
}

export const stackItems: ItemGroup<CompositeStackNode> = {
  item: FunctionType.COMPOSITE_CONTAINER_ITEM,
  ids: 'nodeIds',
  add: (node) => node.addItem(),
  remove: (node, id) => node.removeItem(id),
}
