/*
 * Defines a list as a stack of items: the class gives the stack its template, message and slack,
 * and the record below tells how such a node is shown and made.
 */
import { CompositeType, DefaultContainerNodeData, FunctionType } from '@/model'
import { CompositeStackNode, type StackData, stackItems } from '../CompositeStackNode'
import type { NodeCanvas } from '../nodeCanvas'
import { boxParts, type NodeKind } from '../NodeKind'

/** A list: its items follow each other in the direction of the container, after the header. */
export class CompositeListNode extends CompositeStackNode {
  protected readonly template = DefaultContainerNodeData
  protected readonly lastItemText = '少于一个列表项，再删除就没有了！'

  constructor(canvas?: NodeCanvas, isPreview?: boolean, id?: string, name?: string, listData?: StackData) {
    super(canvas, CompositeType.LIST, isPreview, id, name, listData, 4)
  }

  get listData() {
    return this.stackData
  }

  /**
   * Only a list that is not upright has slack, the border of both sides: a border of 3 gives 6,
   * none gives 0.
   */
  protected override slack() {
    return this.upright ? 0 : 2 * (this.data.style.border?.size ?? 0)
  }
}

export const list: NodeKind<CompositeListNode> = {
  functionType: FunctionType.LIST_CONTAINER,
  view: 'CompositeContainerNode',
  shows: () => boxParts,
  isGround: true,
  // The constructor wants the preview flag before the id.
  make: (canvas, id, preview = false) => new CompositeListNode(canvas, preview, id),
  items: [stackItems],
}
