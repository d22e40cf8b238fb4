export { drawnOutline, outlineOf } from './outlines'
export * from './LineShapeImage'
export * from './ShapeImage'
export * from './ShapeImageFactory'
