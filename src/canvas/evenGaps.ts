/** What a shape covers along the chain that it stands in, and whether it has to stay where it is. */
export interface Link {
  from: number
  size: number
  stays: boolean
  /** How far away the next one was drawn. */
  drawnGap: number
}

/** So many times wider than the others, a gap is one between two groups. */
const BREAK = 3
/** Shapes nearer to each other than this part. */
const LEAST = 16

/**
 * Where the shapes of a chain begin once they have followed those that stay: between two of these with even gaps, or
 * next to the one that they were drawn with, before the first and after the last with the usual gap. The chain gets no
 * longer for it.
 */
export function evenGaps(chain: Link[]): number[] {
  const places = chain.map(({ from }) => from)
  const staying = chain.flatMap(({ stays }, index) => (stays ? index : []))
  const gaps = chain.slice(1).map(({ from }, index) => from - chain[index].from - chain[index].size)
  // On whole pixels even gaps differ by one.
  if (!staying.length || Math.max(...gaps) - Math.min(...gaps) <= 2) return places
  const usual = gaps.toSorted((a, b) => a - b)[gaps.length >> 1]
  const gapAfter = (index: number) => {
    const [last, next] = [staying.findLast((at) => at <= index)!, staying.find((at) => at > index)]
    if (next === undefined) return usual
    const room = sumOf(gaps.slice(last, next))
    const drawn = chain.slice(last, next).map(({ drawnGap }) => drawnGap)
    const widest = Math.max(...drawn)
    const others = sumOf(drawn) - widest
    const isBreak = widest * (drawn.length - 1) > BREAK * others && Math.min(...drawn) >= LEAST
    if (!isBreak) return room / drawn.length
    return index - last === drawn.indexOf(widest) ? room - others : drawn[index - last]
  }
  for (let i = staying[0] - 1; i >= 0; i--) places[i] = places[i + 1] - usual - chain[i].size
  for (let i = staying[0] + 1; i < chain.length; i++) {
    if (!chain[i].stays) places[i] = places[i - 1] + chain[i - 1].size + gapAfter(i - 1)
  }
  const isBeyond = ({ from }: Link, index: number) =>
    index === 0 ? places[index] < from : index === chain.length - 1 && places[index] > from
  if (!chain.some(isBeyond)) return places
  return evenGaps(chain.map((link, index) => ({ ...link, stays: link.stays || isBeyond(link, index) })))
}

const sumOf = (values: number[]) => values.reduce((sum, value) => sum + value, 0)
