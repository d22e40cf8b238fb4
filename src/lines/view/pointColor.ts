/**
 * Finds the colour seen beneath the lines at a client position, going from the topmost element
 * down.
 */
const ownElements =
  '.line-line, .line-line-desc, .line-anchor-element, .connector-anchor, .relative-line, .zorva-rect-selector'

/** The colour of the page at a point, under the lines. */
export function getPointColor(clientX: number, clientY: number): string {
  for (const element of document.elementsFromPoint(clientX, clientY)) {
    if (element.closest(ownElements)) continue
    const style = getComputedStyle(element)
    // SVG shapes are painted by their fill and have no background.
    const color = element instanceof SVGGeometryElement ? style.fill : style.backgroundColor
    if (color && color !== 'none' && color !== 'transparent' && color !== 'rgba(0, 0, 0, 0)') return color
  }
  return 'white'
}
