export { addOutline, drawnOutline, type Outline, outlineOf } from './outlines'
export * from './LineShapeImage'
export * from './ShapeImage'
export * from './ShapeImageFactory'
