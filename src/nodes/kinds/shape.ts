import { FunctionType, type NodeData, NodeType } from '@/model'
import { type LookPart, type NodeKind, textParts } from '../NodeKind'
import { outlineOf } from '../shapes'

function shows({ type, style }: NodeData): readonly LookPart[] {
  if (type === NodeType.RECTANGLE_PICTURE) return ['textDecoration', 'textDirection', 'border', 'shadow']
  const parts: LookPart[] = [...textParts, 'opacity', 'border', 'shadow', 'sketch']
  return outlineOf(style.shape).solid ? parts : [...parts, 'fill']
}

/** A shape with a text: its outline is the one that its record names. */
export const shape: NodeKind = { functionType: FunctionType.GRAPH, view: 'CommonGraphNode', shows }

/** A step of a flowchart, drawn like any other shape. */
export const processShape: NodeKind = { functionType: FunctionType.PROCESS, view: 'CommonProcessNode', shows }
