/** The gap from one step of a chain to the next. */
export interface Gap {
  size: number
  /** So much the steps between the two need, or their arrow and its word. */
  least: number
}

/** So many times wider than the others, a gap is one between two groups. */
const BREAK = 3
/** Usual gaps take no step so far from where it was drawn. */
const FAR = 60
/** An arrow is hardly seen in less. */
const LEAST = 20
/** So much room any arrow has, also with a short word. */
const COMMON = 40

/** The sizes of gaps that share some room evenly, those apart that need more. */
function shareEvenly(gaps: Gap[], room: number): number[] {
  const wide = new Set<Gap>()
  for (;;) {
    const taken = sumOf([...wide].map(({ least }) => least))
    const share = (room - taken) / (gaps.length - wide.size)
    const wider = gaps.filter((gap) => !wide.has(gap) && gap.least > share)
    if (!wider.length) return gaps.map((gap) => (wide.has(gap) ? gap.least : share))
    if (wide.size + wider.length === gaps.length) return gaps.map(() => room / gaps.length)
    for (const gap of wider) wide.add(gap)
  }
}

/** Even gaps between two steps that stay, on whole pixels. One between two groups keeps its size. */
export function evenBetween(gaps: Gap[], room: number): number[] {
  const widest = Math.max(...gaps.map(({ size }) => size))
  const others = sumOf(gaps.map(({ size }) => size)) - widest
  const isBreak = gaps.length > 1 && others > 0 && widest * (gaps.length - 1) > BREAK * others
  const known = isBreak ? gaps.map((gap) => (gap.size === widest ? { ...gap, least: widest } : gap)) : gaps
  let [way, last] = [0, 0]
  return shareEvenly(known, room).map((size, index) => {
    const before = last
    way += size
    last = index < gaps.length - 1 ? Math.round(way) : way
    return last - before
  })
}

/** Even gaps from a step that stays to the end of its chain: the usual ones, where these look almost alike. */
export function evenFrom(gaps: Gap[], usual?: number): number[] {
  const shared = shareEvenly(gaps, sumOf(gaps.map(({ size }) => size)))
  const common = Math.min(...shared)
  const isUsual =
    usual !== undefined &&
    Math.abs(common - usual) < usual / 3 &&
    Math.abs(common - usual) * gaps.length < FAR
  // Where some stand closer than their arrows allow, all part.
  const isTight = common < LEAST || gaps.some(({ size, least }) => size < Math.min(least, COMMON))
  const even = isTight && common < COMMON ? COMMON : isUsual ? usual : common
  return gaps.map(({ least }) => Math.round(Math.max(even, least)))
}

const sumOf = (values: number[]) => values.reduce((sum, value) => sum + value, 0)
