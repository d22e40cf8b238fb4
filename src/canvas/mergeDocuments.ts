import type { DrawingDocument } from './documentTypes'

interface Item {
  id?: string
}

/**
 * A drawing that two windows have changed since they last had the same: what only one of them has changed counts, and
 * `ours` where both have.
 */
export function mergeDocuments(
  before: DrawingDocument,
  ours: DrawingDocument,
  theirs: DrawingDocument,
): DrawingDocument {
  const pick = <Part>(part: (document: DrawingDocument) => Part): Part => {
    const isOurs = JSON.stringify(part(ours)) !== JSON.stringify(part(before))
    return part(isOurs ? ours : theirs)
  }
  const list = <Part extends Item>(part: (document: DrawingDocument) => readonly Part[] | undefined) =>
    mergeLists(part(before), part(ours), part(theirs))
  return {
    ...theirs,
    data: {
      viewData: pick(({ data }) => data.viewData),
      canvasData: {
        ...theirs.data.canvasData,
        nodes: list(({ data }) => data.canvasData?.nodes),
        connectors: list(({ data }) => data.canvasData?.connectors),
        groups: pick(({ data }) => data.canvasData?.groups) ?? [],
      },
      otherData: {
        ...theirs.data.otherData,
        elements: list(({ data }) => data.otherData?.elements),
        lines: list(({ data }) => data.otherData?.lines),
      },
    },
  }
}

function mergeLists<Part extends Item>(
  before: readonly Part[] = [],
  ours: readonly Part[] = [],
  theirs: readonly Part[] = [],
): Part[] {
  const known = new Map(before.map((item) => [item.id, JSON.stringify(item)]))
  const own = new Map(ours.map((item) => [item.id, item]))
  const isOurs = ({ id }: Part) => JSON.stringify(own.get(id)) !== known.get(id)
  const there = new Set(theirs.map(({ id }) => id))
  return [
    ...theirs.flatMap((item) => (isOurs(item) ? (own.get(item.id) ?? []) : item)),
    ...ours.filter((item) => !there.has(item.id) && isOurs(item)),
  ]
}
