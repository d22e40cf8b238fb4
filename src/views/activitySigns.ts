import { textSize } from '@/geometry'
import { getNodeTypeGroups, type NodeData, nodeTypeName, NodeTypeGroup } from '@/model'

/** What signs take of the height of a process's activity, above and below its text. */
function signsOf(type: number): [above: number, below: number] {
  const name = nodeTypeName(type) ?? ''
  if (/EVENT_?SUB_PROCESS/.test(name)) return [0.43, 0.25]
  if (name.endsWith('SUB_PROCESS')) return [0, 0.25]
  return [/^(ABSTRACT|TRANSACTION)/.test(name) ? 0 : 0.28, 0]
}

/** What an activity's text leaves free above and below, in parts of the height: a short one stands in the middle. */
export function besideSigns({ type, content, style }: NodeData): [above: number, below: number] {
  if (!content || !getNodeTypeGroups(type).includes(NodeTypeGroup.BPMN_ACTIVITY)) return [0, 0]
  const [above, below] = signsOf(type)
  const { height } = textSize(content, style.fontSize ?? 14, 0.88 * style.width)
  return height <= style.height * (1 - 2 * Math.max(above, below)) ? [0, 0] : [above, below]
}
