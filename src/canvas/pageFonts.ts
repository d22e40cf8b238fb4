// Texts as outlines, for viewers that lack the fonts that came with the page.
import type { Font } from 'opentype.js'
import { loadedOnce } from '@/base/late'
import type { Box } from './svgElements'

/** The signs of a line, each where the page has put it. */
export type TextLine = (Box & { text: string })[]

export interface OutlinedText {
  signs: TextLine
  /** How far below a sign's top the line stands that it is written on. */
  ascent: number
  font: PageFont
  /** Signs that the font lacks: the page shows them in another one, and so does any viewer. */
  write: (signs: TextLine) => SVGElement
}

interface PageFont {
  family: string
  size: number
  bold: boolean
  italic: boolean
}

export const unquoted = (family: string) => family.replace(/^\s*["']?|["']?\s*$/g, '')

let faces = 0
let families = new Set<string>()

/** Whether a font came with the page. More come with the first formula. */
export function isPageFont(family: string) {
  if (faces !== document.fonts.size) {
    faces = document.fonts.size
    families = new Set([...document.fonts].map((face) => unquoted(face.family)))
  }
  return families.has(family)
}

const fonts = new Map<string, () => Promise<Font>>()

/** Draws a text as the path, and writes beside it what the font can't draw. */
export async function outlineText(path: SVGElement, { signs, ascent, font: look, write }: OutlinedText) {
  const name = [look.family, look.bold, look.italic].join()
  if (!fonts.has(name))
    fonts.set(
      name,
      loadedOnce(() => load(fontAddress(look))),
    )
  const font = await fonts.get(name)!()
  const outlines: string[] = []
  /** In runs, as a sign may be more than one character. */
  const lacking: TextLine[] = []
  let run: TextLine | undefined
  for (const sign of signs) {
    const { text, x, y } = sign
    if (font.charToGlyphIndex(text)) {
      outlines.push(...font.getPaths(text, x, y + ascent, look.size).map((part) => part.toPathData(2)))
      run = undefined
    } else {
      if (!run) lacking.push((run = []))
      run.push(sign)
    }
  }
  path.setAttribute('d', outlines.join(''))
  path.after(...lacking.map(write))
}

async function load(address: string): Promise<Font> {
  const [{ default: opentype }, file] = await Promise.all([import('opentype.js'), fetch(address)])
  return opentype.parse(await file.arrayBuffer())
}

/** Where the page has the font from, in the form that can be read here. */
function fontAddress({ family, bold, italic }: PageFont): string {
  const faces = [...document.styleSheets]
    .flatMap((sheet) => rulesOf(sheet))
    .filter((rule) => rule instanceof CSSFontFaceRule)
    .filter(({ style }) => unquoted(style.getPropertyValue('font-family')) === family)
  const fitting = faces.find(({ style }) => {
    const weight = style.getPropertyValue('font-weight')
    const isItalic = style.getPropertyValue('font-style') === 'italic'
    return (weight === 'bold' || Number(weight) >= 600) === bold && isItalic === italic
  })
  const { style, parentStyleSheet } = fitting ?? faces[0]
  const [, address] = /url\("([^"]*\.ttf[^"]*)"\)/.exec(style.getPropertyValue('src'))!
  return new URL(address, parentStyleSheet?.href ?? document.baseURI).href
}

function rulesOf(sheet: CSSStyleSheet): CSSRule[] {
  try {
    return [...sheet.cssRules]
  } catch {
    return [] // from another site
  }
}
