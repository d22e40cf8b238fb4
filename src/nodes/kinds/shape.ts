import { FunctionType, hasTextBelow, type NodeData, NodeType } from '@/model'
import { type LookPart, type NodeKind, textBelowParts, textParts } from '../NodeKind'
import { outlineOf } from '../shapes'

function shows({ type, style }: NodeData): readonly LookPart[] {
  if (type === NodeType.RECTANGLE_PICTURE) return [...textBelowParts, 'border', 'shadow']
  const text = hasTextBelow(type) ? textBelowParts : textParts
  const parts: LookPart[] = [...text, 'opacity', 'border', 'sketch']
  if (!outlineOf(style.shape).solid) parts.push('fill')
  // Without ground and border a text has no outline that could throw one.
  if (style.border?.size || style.fill !== 'transparent') parts.push('shadow')
  return parts
}

/** A shape with a text: its outline is the one that its record names. */
export const shape: NodeKind = { functionType: FunctionType.GRAPH, view: 'CommonGraphNode', shows }

/** A step of a flowchart, drawn like any other shape. */
export const processShape: NodeKind = { functionType: FunctionType.PROCESS, view: 'CommonProcessNode', shows }
