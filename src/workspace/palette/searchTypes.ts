import { type NodeType, nodeTypeMetadata } from '@/model'
import { isOffered } from './offeredTypes'

/**
 * The node types whose name or keywords match a text, which is read as a pattern: the words of both languages find the
 * same in each. Nothing is known of a text that is no pattern.
 */
export function searchTypes(text: string): NodeType[] | undefined {
  let pattern: RegExp
  try {
    pattern = new RegExp(text.toLowerCase())
  } catch {
    return undefined
  }
  const matches = (words = '') => pattern.test(words.toLowerCase())
  return Object.entries(nodeTypeMetadata)
    .filter(([, type]) => type && (matches(type.name) || matches(type.keywords)))
    .map(([type]) => Number(type) as NodeType)
    .filter(isOffered)
}
