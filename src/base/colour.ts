// Colours as texts and numbers.

export interface Rgba {
  r: number
  g: number
  b: number
  /** 0 transparent, 1 opaque */
  a: number
}

export interface Hsv {
  /** whole degrees */
  h: number
  s: number
  v: number
}

const named: Record<string, Rgba> = {
  white: { r: 255, g: 255, b: 255, a: 1 },
  black: { r: 0, g: 0, b: 0, a: 1 },
  transparent: { r: 0, g: 0, b: 0, a: 0 },
}

const hex = /^#?([\da-f]{3}|[\da-f]{6}|[\da-f]{8})$/i
const numbers = /^(rgba?\()?\s*[\d.]+\s*(,\s*[\d.]+\s*){2,3}\)?$/

/** Whether a text is a colour that can be read; browsers know more names. */
export const isColour = (text: string) => hex.test(text) || numbers.test(text) || Object.hasOwn(named, text)

/** Reads any text, also one that is still being typed: what can't be read counts as 0, and alpha as 1. */
export function readColor(colour?: string | (Omit<Rgba, 'a'> & { a?: number })): Rgba {
  if (!colour) return { ...named.black }
  if (typeof colour !== 'string') return { ...colour, a: colour.a ?? 1 }
  if (colour.includes('#')) return readHex(colour)
  if (colour.includes('rgb')) return readNumbers(/rgba?\((.*?)\)/.exec(colour)?.[1] ?? '')
  return Object.hasOwn(named, colour) ? { ...named[colour] } : readNumbers(colour)
}

/** Of three digits each stands for two. */
function readHex(text: string): Rgba {
  if (text.length === 4 && isColour(text)) return readHex(text.replace(/[\da-f]/gi, '$&$&'))
  const pair = (start: number) => parseInt(text.slice(start, start + 2), 16) || 0
  return { r: pair(1), g: pair(3), b: pair(5), a: 1 }
}

function readNumbers(text: string): Rgba {
  const [r, g, b, alpha] = text.split(',').map((part) => part.trim())
  const a = alpha ? Number(alpha) : 1
  return { r: Number(r) || 0, g: Number(g) || 0, b: Number(b) || 0, a: Number.isNaN(a) ? 1 : a }
}

const hundredths = (value: number) => Math.round(value * 100) / 100

export function rgbToHsv({ r, g, b }: Omit<Rgba, 'a'>): Hsv {
  const [red, green, blue] = [r / 255, g / 255, b / 255]
  const most = Math.max(red, green, blue)
  const range = most - Math.min(red, green, blue)
  let h = 0
  if (range && most === red) h = (60 * (green - blue)) / range + (green < blue ? 360 : 0)
  else if (range && most === green) h = (60 * (blue - red)) / range + 120
  else if (range) h = (60 * (red - green)) / range + 240
  return { h: Math.floor(h), s: most ? hundredths(range / most) : 0, v: hundredths(most) }
}

/** Without alpha. Typed numbers may be no whole ones, or none that a colour has. */
export const rgbToHex = ({ r, g, b }: Omit<Rgba, 'a'>) =>
  `#${[r, g, b]
    .map((part) => Math.round(Math.min(Math.max(part, 0), 255)))
    .map((part) => part.toString(16).padStart(2, '0'))
    .join('')}`.toUpperCase()

export const rgbString = ({ r, g, b }: Rgba) => `rgb(${r}, ${g}, ${b})`
export const rgbaStringShort = ({ r, g, b, a }: Rgba) => [r, g, b, a].join(', ')
export const rgbaString = (colour: Rgba) => `rgba(${rgbaStringShort(colour)})`

/** As drawings store it. */
export const storedColour = (colour: Rgba) =>
  colour.r || colour.g || colour.b || colour.a ? rgbaString(colour) : 'transparent'

const black = named.black
export const white = named.white

/** What is seen of a colour that lies over an opaque one. */
export function layOver({ a, ...colour }: Rgba, ground: Rgba): Rgba {
  const part = (name: 'r' | 'g' | 'b') => Math.round(colour[name] * a + ground[name] * (1 - a))
  return { r: part('r'), g: part('g'), b: part('b'), a: 1 }
}

/** Another tint of a colour: so much of it over white, or else over black. */
export const lighter = (colour: string, share: number) =>
  rgbToHex(layOver({ ...readColor(colour), a: share }, white))
export const darker = (colour: string, share: number) =>
  rgbToHex(layOver({ ...readColor(colour), a: share }, black))

/** How much light a colour gives, from 0 to 1, as the eye sees it. */
function lightness({ r, g, b }: Rgba): number {
  const [red, green, blue] = [r, g, b].map((part) => (part / 255) ** 2.2)
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

/** How well one colour can be told from another: 1 not at all, 21 as black from white. */
export function contrast(colour: string, ground: string): number {
  const below = layOver(readColor(ground), white)
  const [dark, light] = [lightness(below), lightness(layOver(readColor(colour), below))].sort((a, b) => a - b)
  return (light + 0.05) / (dark + 0.05)
}

export const isSameColour = (a: string, b: string) => rgbaString(readColor(a)) === rgbaString(readColor(b))
