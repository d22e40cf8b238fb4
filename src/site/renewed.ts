/**
 * Records that are listed anew. Those that were there stay the same ones: what a page has added to them, an answer that
 * is being written above all, goes on.
 */
export function renewed<T extends object>(former: T[] | undefined, records: T[], key: keyof T): T[] {
  return records.map((record) => {
    const same = former?.find((other) => other[key] === record[key])
    return same ? Object.assign(same, record) : record
  })
}
