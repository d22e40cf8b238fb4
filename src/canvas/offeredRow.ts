// A new row of a class or a table is only offered until somebody fills it: the drawing is told and stored without it.
import type { Texts } from '@/lines'
import type { DrawCanvas } from './DrawCanvas'
import type { Writing } from './writing'

export interface Offer {
  /** The nodes before the row came and right after: it may have made its box larger, and what is around that. */
  before: Texts
  after: Texts
  /** The node that was selected. */
  selected: string
}

export const isUnfilled = ({ offer, draft, first }: Writing) => !!offer && draft.typed === first

/** The nodes as they are without the row. What has changed since it came stays. */
export function withoutOffered({ writing }: DrawCanvas, nodes: Texts): Texts {
  if (!writing.value || !isUnfilled(writing.value)) return nodes
  const { before, after } = writing.value.offer!
  return new Map(
    [...nodes].flatMap(([id, text]): [string, string][] => {
      if (after.has(id) && !before.has(id)) return []
      return [[id, after.get(id) === text ? before.get(id)! : text]]
    }),
  )
}
