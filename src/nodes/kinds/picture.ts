import { FunctionType, hasTextBelow } from '@/model'
import { type NodeKind, textBelowParts, textParts } from '../NodeKind'

/** An icon of the program's own, chosen by the shape of its record. */
export const builtInPicture: NodeKind = {
  functionType: FunctionType.STATIC_GRAPH,
  view: 'CommonStaticGraphNode',
  shows: () => [...textBelowParts, 'shadow'],
}

/** An icon of a vendor's set, chosen by the node type; the set loads when it is needed. */
export const vendorPicture: NodeKind = {
  functionType: FunctionType.STATIC_PRESET_GRAPH,
  view: 'PresetStaticGraphNode',
  shows: ({ type }) => (hasTextBelow(type) ? textBelowParts : textParts),
}
