// When commands are offered. Selection flags are those of the canvas manager, which menus follow.
import { ModelDrawCanvas } from '@/canvas'
import { ContainerNodeData, containerFunctionTypes, FunctionType } from '@/model'
import { TreeChildNode, TreeNode } from '@/nodes'
import type { Rule } from './Command'

export const anySelected: Rule = ({ canvas }) => canvas.hasSelected()
export const movable: Rule = ({ canvas }) => canvas.hasMovable()
/** Groups have no size of their own. */
export const sizable: Rule = ({ canvas }) => canvas.getSizableNodes().length > 0
export const severalSizable: Rule = ({ canvas }) => canvas.getSizableNodes().length > 1
export const nodeSelected: Rule = ({ canvas }) => canvas.factory.nodeSelected.value
/** Nodes and groups that can be aligned, or become a group. */
export const severalSelected: Rule = ({ canvas }) => canvas.factory.multiSelected.value
export const groupSelected: Rule = ({ canvas }) => canvas.factory.groupSelected.value
export const canPaste: Rule = ({ canvas }) => canvas.factory.manageData.canPaste

export const isTree: Rule = ({ node }) => node instanceof TreeNode
export const isTreeChild: Rule = ({ node }) => node instanceof TreeChildNode
export const isNoTree: Rule = ({ node }) => !!node && !(node instanceof TreeNode)
/** Rows, lanes and cells belong to their table. */
export const standsAlone: Rule = ({ node }) => !!node && !node.data.isCompositeItem
/** A group turns only as a whole. */
export const canRotate: Rule = (place) => {
  const members = place.node?.group?.getRootGroup().getAllNodes() ?? [place.node!]
  return standsAlone(place) && members.every(({ data }) => !data.isComposite)
}

/** A container that is not part of another one. */
export const isContainer: Rule = (place) =>
  standsAlone(place) && containerFunctionTypes.includes(place.node!.functionType())

/** Class diagrams and database models. */
export const hasModels: Rule = ({ canvas }) => canvas instanceof ModelDrawCanvas

const modelNodes = [FunctionType.CLASS_NODE, FunctionType.DB_TABLE_NODE]

/** A class or a database table. */
export const isModel: Rule = ({ node }) =>
  !!node && node.data instanceof ContainerNodeData && modelNodes.includes(node.functionType())
