// What can be read on what. The one place that decides it, for texts, lines and icons alike.
import { contrast, isColour, readColor } from './colour'

/** A text has to be read, between the strokes of a pattern too, a line or an icon only to be seen. */
export type Use = 'text' | 'between' | 'mark'

/** How well each must be told from its ground by its light: 1 is not at all, 21 black from white. */
const least: Record<Use, number> = { text: 1.55, between: 3, mark: 1.3 }
/** Yellow is hardly darker than white. Such colours are told by their hue: by so much of their red, green or blue. */
const STRONG_HUE = 0.6 * 255
const leastWithHue: Record<Use, number> = { text: 1.2, between: 3, mark: 1 }
/** What is dark is told from black by less. */
const DARK = 3.5
export const isDark = (colour: string) => contrast(colour, 'black') < DARK
/** Two dark colours are told worse: black on pure blue can't be read. */
const leastInDark: Record<Use, number> = { text: DARK, between: DARK, mark: 2.5 }

export function isLegible(colour: string, ground: string, use: Use = 'text'): boolean {
  // Of other names of colours nobody knows what they show.
  if (!isColour(colour) || !isColour(ground)) return true
  const [drawn, below] = [readColor(colour), readColor(ground)]
  // Who chooses no colour at all wants nothing to be seen.
  if (!drawn.a) return true
  const told = contrast(colour, ground)
  if (told < leastInDark[use] && isDark(colour) && isDark(ground)) return false
  if (told >= least[use]) return true
  const parts = (['r', 'g', 'b'] as const).map((part) => Math.abs(drawn[part] - below[part]))
  return told >= leastWithHue[use] && Math.max(...parts) >= STRONG_HUE
}

/** Black, white, and what is seen on both. */
const others = ['#0E0E0E', '#FFFFFF', '#7A7A7A']

/** The colour itself where it can be read on all these grounds, else the one that is told from them best. */
export function legible(colour: string, grounds: readonly string[] = [], use?: Use): string {
  if (grounds.every((ground) => isLegible(colour, ground, use))) return colour
  const worst = (other: string) => Math.min(...grounds.map((ground) => contrast(other, ground)))
  return others.reduce((best, other) => (worst(other) > worst(best) ? other : best))
}

/** Where one hides a text, it decides alone if the colour shown for it can be read on all the others, too. */
export function decidingGrounds(colour: string, grounds: string[]): string[] {
  const hiding = grounds.find((ground) => !isLegible(colour, ground))
  if (!hiding) return grounds
  const shown = legible(colour, [hiding])
  return grounds.every((ground) => isLegible(shown, ground)) ? [hiding] : grounds
}

/**
 * How a text is shown that lies on these grounds. Where they are several and hide a part of it, as the strokes of a
 * hand-drawn fill do, it gets one of them for itself.
 */
export function legibleText(colour = 'black', grounds: readonly string[] = [], use: Use = 'text') {
  if (grounds.every((ground) => isLegible(colour, ground, use))) return { color: colour }
  const [ground] = grounds.toSorted((a, b) => contrast(colour, b) - contrast(colour, a))
  return { color: legible(colour, [ground]), backgroundColor: grounds.length > 1 ? ground : undefined }
}
