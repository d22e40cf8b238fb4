// A new row of a class or a table is only offered until somebody fills it: the drawing is told and stored without it.
import type { Texts } from '@/lines'
import type { Parts } from './Snapshot'
import type { Writing } from './writing'

export interface Offer {
  /** The drawing before the row came and right after: it may have made its box larger, and moved what is around that. */
  before: Parts
  after: Parts
  /** The node that was selected. */
  selected: string
}

export const isUnfilled = ({ offer, draft, first }: Writing) => !!offer && draft.typed === first

/** The drawing as it is without the row. What has changed since it came stays. */
export function withoutOffered(parts: Parts, writing?: Writing): Parts {
  if (!writing || !isUnfilled(writing)) return parts
  const { before, after } = writing.offer!
  const nodes = takenBack(parts.nodes, before.nodes, after.nodes)
  if (!parts.lines || !before.lines || !after.lines) return { ...parts, nodes }
  const elements = takenBack(parts.lines.elements, before.lines.elements, after.lines.elements)
  const lines = takenBack(parts.lines.lines, before.lines.lines, after.lines.lines)
  return { ...parts, nodes, lines: { ...parts.lines, elements, lines } }
}

function takenBack(texts: Texts, before: Texts, after: Texts): Texts {
  return new Map(
    [...texts].flatMap(([id, text]): [string, string][] => {
      if (after.has(id) && !before.has(id)) return []
      return [[id, after.get(id) === text ? before.get(id)! : text]]
    }),
  )
}
