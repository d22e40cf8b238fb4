import type { DiagramType, FunctionType, NodeType } from '@/model'
import type { FlowNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'

export type CanvasClass = new (...args: ConstructorParameters<typeof DrawCanvas>) => DrawCanvas
export type NodeMaker = (canvas: DrawCanvas, id?: string) => FlowNode

/** Diagram kind → canvas class. Modules enter theirs when they load; kinds without an entry get the default. */
export const canvasClasses = new Map<DiagramType, CanvasClass>()

/** Function type → how its node object is made. */
export const nodeMakers = new Map<FunctionType, NodeMaker>()

/**
 * What has to be there before nodes of some types can be read: icon sets, shape libraries. A loader answers nothing
 * when it has all it needs.
 */
export const typeLoaders = new Set<(types: ReadonlySet<NodeType>) => Promise<unknown> | undefined>()
