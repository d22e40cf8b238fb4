import { FunctionType } from '@/model'
import type { NodeKind } from '../NodeKind'

// Plain containers: what they do stands in FlowContainerNode.

/** A container with a header. */
export const container: NodeKind = { functionType: FunctionType.CONTAINER, view: 'CommonContainerNode' }

/** A container without one. */
export const simpleContainer: NodeKind = {
  functionType: FunctionType.SIMPLE_CONTAINER,
  view: 'SimpleContainerNode',
  seeThrough: true,
}

/** An entry of a list, a lane or a cell; its composite node makes and places it. */
export const compositeItem: NodeKind = {
  functionType: FunctionType.COMPOSITE_CONTAINER_ITEM,
  view: 'CompositeItemNode',
  growsWithText: true,
}
