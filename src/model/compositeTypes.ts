/** Kind of a composite container, stored in its `otherParams`. */
export enum CompositeType {
  LIST = 'LIST',
  SWIM_POOL = 'SWIM_POOL',
  TABLE = 'TABLE',
  CLASS = 'CLASS',
  DB_TABLE = 'DB_TABLE',
}
