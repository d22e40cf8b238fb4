// Which nodes stand in the page: those near the view, found from their records.
import type { Area } from '@/geometry'

interface Style {
  x: number
  y: number
  width: number
  height: number
  transform?: { rotate?: number }
}

export interface Candidate {
  style: Style
  /** Selected and moving nodes keep their view wherever they are. */
  held: boolean
  /** In the page wherever it is. */
  wanted?: boolean
  shown: boolean
}

/** Views leave the page only together: taking out a few at every scroll step costs more than they do. */
const FAR_LIMIT = 60

/** The common part of two areas; null when they have none. */
export function intersect(a: Area, b: Area): Area | null {
  const left = Math.max(a.left, b.left)
  const top = Math.max(a.top, b.top)
  const right = Math.min(a.right, b.right)
  const bottom = Math.min(a.bottom, b.bottom)
  return left < right && top < bottom ? { left, top, right, bottom } : null
}

/** How far a node lies outside an area, along the wider gap; 0 or less when they touch. */
export function gap({ x, y, width, height, transform }: Style, area: Area): number {
  // A turned node reaches at most half its diagonal from its centre.
  const reach = transform?.rotate ? Math.hypot(width, height) / 2 : 0
  const halfWidth = reach || width / 2
  const halfHeight = reach || height / 2
  const centreX = x + width / 2
  const centreY = y + height / 2
  return Math.max(
    area.left - centreX - halfWidth,
    centreX - halfWidth - area.right,
    area.top - centreY - halfHeight,
    centreY - halfHeight - area.bottom,
  )
}

/** The nodes to show for an area, in the order given. */
export function pickNear<T extends Candidate>(nodes: readonly T[], area: Area): T[] {
  const stays = (node: T) => node.wanted || (node.held && node.shown)
  const far = new Set(nodes.filter((node) => !stays(node) && gap(node.style, area) > 0))
  const leave = [...far].filter((node) => node.shown).length >= FAR_LIMIT
  return nodes.filter((node) => !far.has(node) || (node.shown && !leave))
}

/** Of the nodes that are still missing, the next ones, nearest to the covered area first; and how far they reach. */
export function nextNodes<T extends Candidate>(missing: readonly T[], covered: Area, count: number) {
  const byDistance = missing
    .map((node) => ({ node, distance: gap(node.style, covered) }))
    .sort((a, b) => a.distance - b.distance)
    .slice(0, count)
  return {
    next: new Set(byDistance.map(({ node }) => node)),
    reach: Math.max(0, byDistance.at(-1)!.distance),
  }
}
