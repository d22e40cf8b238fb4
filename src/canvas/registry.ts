import type { DiagramType, NodeType, ShapeType } from '@/model'
import type { DrawCanvas } from './DrawCanvas'

export type CanvasClass = new (...args: ConstructorParameters<typeof DrawCanvas>) => DrawCanvas

/** Diagram kind → canvas class. Modules enter theirs when they load; kinds without an entry get the default. */
export const canvasClasses = new Map<DiagramType, CanvasClass>()

/**
 * What nodes of some types need to be shown: icon sets. A loader answers nothing when it has all.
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

/**
 * The icon of a node type that has one, for the same pictures. One that has to be loaded comes later: `ready` is
 * called then.
 */
export const typePictures: { find?: (type: NodeType, ready: () => void) => ImageBitmap | undefined } = {}
