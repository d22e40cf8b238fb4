// Types hold types between brackets: what stands outside of them belongs to the whole.

/** In how many brackets each sign of a type stands. The brackets themselves stand outside; the arrow of a function is none. */
function depthsIn(type: string): number[] {
  let depth = 0
  return type.split('').map((sign, at) => {
    if (/[>)\]}]/.test(sign) && type[at - 1] !== '=') depth = Math.max(0, depth - 1)
    return /[<([{]/.test(sign) ? depth++ : depth
  })
}

/** The pieces between the commas that stand outside. */
export function partsOfList(list: string): string[] {
  const depths = depthsIn(list)
  const commas = [...list.matchAll(/,/g)].map(({ index }) => index).filter((at) => !depths[at])
  return [...commas, list.length].map((end, i) => list.slice(i ? commas[i - 1] + 1 : 0, end))
}

/** Behind the bracket that closes the one at this place, if there is one. */
export function behindBrackets(type: string, from: number): number {
  const depths = depthsIn(type)
  const end = type[from] === '<' ? depths.findIndex((depth, at) => at > from && depth === depths[from]) : -1
  return end < 0 ? from : end + 1
}

/** Where the type begins that a sign stands behind. */
export function startOfType(type: string, end: number): number {
  const depths = depthsIn(type)
  const depth = depths[end - 1]
  const before = depths.findLastIndex(
    (other, at) => at < end && (other < depth || (other === depth && type[at] === ',')),
  )
  return before + 1 + type.slice(before + 1).search(/\S/)
}
