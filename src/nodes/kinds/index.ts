// Every kind of node, one file each. A new one is entered here.
import { registerKind } from '../NodeKind'
import { activation } from './activation'
import { classBox } from './classBox'
import { classField, classMethod } from './classMember'
import { compositeItem, container, simpleContainer } from './container'
import { databaseColumn, databaseIndex } from './databaseMember'
import { databaseTable } from './databaseTable'
import { lifeline } from './lifeline'
import { list } from './list'
import { builtInPicture, vendorPicture } from './picture'
import { processShape, shape } from './shape'
import { swimPool } from './swimPool'
import { table } from './table'
import { treeChild, treeRoot } from './tree'

/**
 * Gathers the records only; nothing is registered until the loop below. A record that is imported
 * but left out here stays unknown to the registry, even if its node class is exported further
 * down.
 */
const kinds = [
  shape,
  processShape,
  builtInPicture,
  vendorPicture,
  container,
  simpleContainer,
  compositeItem,
  list,
  table,
  swimPool,
  lifeline,
  activation,
  treeRoot,
  treeChild,
  classBox,
  classField,
  classMethod,
  databaseTable,
  databaseColumn,
  databaseIndex,
]
// Runs once, when this module is first loaded, so importing any class from here registers all the
// kinds as well. `forEach` also passes the index and the array: an optional second parameter given
// to `registerKind` would receive the index.
kinds.forEach(registerKind)

export { SequenceActivationNode } from './activation'
export { ClassNode } from './classBox'
export { ClassFieldNode, ClassMethodNode } from './classMember'
export { DbFieldNode, DbIndexNode } from './databaseMember'
export { DbTableNode } from './databaseTable'
export { actorSize, LifelineContainerNode } from './lifeline'
export { CompositeListNode } from './list'
export { CompositeSwimPoolNode } from './swimPool'
export { CompositeTableNode, type TableData } from './table'
export { TreeChildNode, TreeData, TreeDirection, TreeNode } from './tree'
