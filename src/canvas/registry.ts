import { type DiagramType, FunctionType, type NodeType, type ShapeType } from '@/model'
import {
  CompositeListNode,
  CompositeSwimPoolNode,
  CompositeTableNode,
  type FlowNode,
  LifelineContainerNode,
  SequenceActivationNode,
  TreeChildNode,
  TreeNode,
} from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'

export type CanvasClass = new (...args: ConstructorParameters<typeof DrawCanvas>) => DrawCanvas
export type NodeMaker = (canvas: DrawCanvas, id?: string) => FlowNode

/** Diagram kind → canvas class. Modules enter theirs when they load; kinds without an entry get the default. */
export const canvasClasses = new Map<DiagramType, CanvasClass>()

/** Function type → how its node object is made; others are plain nodes or plain containers. */
export const nodeMakers = new Map<FunctionType, NodeMaker>([
  [FunctionType.LIST_CONTAINER, (canvas, id) => new CompositeListNode(canvas, false, id)],
  [FunctionType.TABLE_CONTAINER, (canvas, id) => new CompositeTableNode(canvas, false, id)],
  [FunctionType.SWIM_POOL, (canvas, id) => new CompositeSwimPoolNode(canvas, false, id)],
  [FunctionType.SEQUENCE_LIFE_LINE, (canvas, id) => new LifelineContainerNode(canvas, id)],
  [FunctionType.SEQUENCE_ACTIVATION, (canvas, id) => new SequenceActivationNode(canvas, id)],
  [FunctionType.TREE_ROOT_NODE, (canvas, id) => new TreeNode(canvas, id)],
  [FunctionType.TREE_CHILD_NODE, (canvas, id) => new TreeChildNode(canvas, id)],
])

/**
 * What has to be there before nodes of some types can be read: icon sets, shape libraries. A loader answers nothing
 * when it has all it needs.
 */
export const typeLoaders = new Set<(types: ReadonlySet<NodeType>) => Promise<unknown> | undefined>()

/** A picture made of outlines that are filled alike. */
export interface ShapePicture {
  width: number
  height: number
  paths: string[]
}

/** Shapes that are pictures rather than outlines, for the small pictures of a drawing. */
export const shapePictures = new Map<ShapeType, ShapePicture>()
