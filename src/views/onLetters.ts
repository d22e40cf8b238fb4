/** Whether a button under the pointer lies on letters of its node's text: a double click there is for them. */
export function isOnLetters({ currentTarget, clientX: x, clientY: y }: MouseEvent): boolean {
  const node = (currentTarget as Element).closest('.component')!
  return [...node.querySelectorAll('.text, .title-text')].some((text) => {
    const range = document.createRange()
    range.selectNodeContents(text)
    return [...range.getClientRects()].some(
      ({ left, top, right, bottom }) => x >= left && x <= right && y >= top && y <= bottom,
    )
  })
}
