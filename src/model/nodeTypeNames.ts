import { NodeType } from './nodeType'
import { vendorIcons } from './vendorIcons'

const vendorTypes = new Map(vendorIcons.map(({ member, type }) => [member, type]))
const vendorNames = new Map(vendorIcons.map(({ member, type }) => [type, member]))

/** The value of a member name, vendor icons included. */
export function nodeTypeByName(name: string): number | undefined {
  return vendorTypes.get(name) ?? NodeType[name as keyof typeof NodeType]
}

/** The member name of a value, vendor icons included. */
export function nodeTypeName(type: number): string | undefined {
  return NodeType[type] ?? vendorNames.get(type)
}
