/**
 * The font of a text, and the page's own on machines that lack it. Else a browser takes one by the page's language, and
 * another one in a saved picture.
 */
export const shownFont = (family?: string) => (family ? `${family}, var(--z-font)` : undefined)
