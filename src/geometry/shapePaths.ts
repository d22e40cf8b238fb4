// The outline generators as one collection: each appends a figure to the path builder it is given last.
export * from './arrowPaths'
export * from './blockArrowPaths'
export * from './boxPaths'
export { packageBox as package } from './boxPaths'
export * from './roundPaths'
