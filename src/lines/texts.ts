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

/** Puts the items into the order of their texts, which all of them have. */
export function sortAs(items: { id: string }[], order: Texts) {
  const ids = order.keys()
  if (items.every(({ id }) => id === ids.next().value)) return
  const places = new Map([...order.keys()].map((id, place) => [id, place]))
  items.sort((a, b) => places.get(a.id)! - places.get(b.id)!)
}
