import { FunctionType } from '@/model'
import type { NodeKind } from '../NodeKind'

/** A shape with a text: its outline is the one that its record names. */
export const shape: NodeKind = { functionType: FunctionType.GRAPH, view: 'CommonGraphNode' }

/** A step of a flowchart, drawn like any other shape. */
export const processShape: NodeKind = { functionType: FunctionType.PROCESS, view: 'CommonProcessNode' }
