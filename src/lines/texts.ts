/** The texts of all items of a kind in a drawing, by id and in order. */
export type Texts = ReadonlyMap<string, string>

/** The texts of the items. When nothing has changed, the map from before is used again. */
export function textsOf<T extends { id: string }>(
  items: readonly T[],
  textOf: (item: T) => string,
  before?: Texts,
): Texts {
  const texts = items.map(textOf)
  const ids = before?.keys()
  const isSame = ({ id }: T, i: number) => ids!.next().value === id && before!.get(id) === texts[i]
  if (before?.size === items.length && items.every(isSame)) return before
  return new Map(items.map(({ id }, i) => [id, texts[i]]))
}
