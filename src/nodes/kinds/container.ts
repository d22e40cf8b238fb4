import { FunctionType } from '@/model'
import { boxParts, type NodeKind, textParts } from '../NodeKind'

// Plain containers: what they do stands in FlowContainerNode.

/** A container with a header. */
export const container: NodeKind = {
  functionType: FunctionType.CONTAINER,
  view: 'CommonContainerNode',
  shows: () => boxParts,
  isGround: true,
}

/** A container without one. */
export const simpleContainer: NodeKind = {
  functionType: FunctionType.SIMPLE_CONTAINER,
  view: 'SimpleContainerNode',
  shows: () => boxParts,
  isGround: true,
  seeThrough: true,
}

/** An entry of a list, a lane or a cell; its composite node makes and places it. */
export const compositeItem: NodeKind = {
  functionType: FunctionType.COMPOSITE_CONTAINER_ITEM,
  view: 'CompositeItemNode',
  shows: () => [...textParts, 'fill', 'opacity'],
  isGround: true,
  growsWithText: true,
}
