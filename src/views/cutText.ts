import { brokenLine } from '@/canvas'
import type { NodeData } from '@/model'
import { roomForText } from './textRoom'

let ruler: CanvasRenderingContext2D | null | undefined

/** What measures texts in the font of a node. */
function rulerFor({ style }: NodeData) {
  ruler ??= document.createElement('canvas').getContext('2d')
  if (!ruler) return undefined
  const { fontStyle, fontWeight, fontSize = 14, fontFamily, fontName } = style
  const family = [fontFamily || fontName, getComputedStyle(document.body).fontFamily].filter(Boolean).join()
  ruler.font = `${fontStyle || 'normal'} ${fontWeight || 'normal'} ${fontSize}px ${family}`
  return ruler
}

/**
 * As much of a node's text as so many lines hold, with its ellipsis. Where the browser cuts it, the dots stand beside the
 * last line, which leaves the middle or its box.
 */
export function cutText(data: NodeData, lines: number): string {
  const { content } = data
  const ruler = rulerFor(data)
  if (!ruler) return content
  const room = roomForText(data)
  const pieces = content.split('\n').flatMap((line) => [...brokenLine(ruler, line, room), '\n'])
  const shown: string[] = []
  let count = 0
  for (const piece of pieces.slice(0, -1)) {
    if (piece !== '\n' && ++count > lines) {
      let last = `${shown.pop()!.trimEnd()}…`
      while (last.length > 2 && ruler.measureText(last).width > room) last = `${last.slice(0, -2)}…`
      return [...shown, last].join('')
    }
    shown.push(piece)
  }
  return content
}

/** How wide a node's text is where it is broken into lines: its box is as wide as its room. Unknown until its font is there. */
export function brokenWidth(data: NodeData, text: string): number | undefined {
  const ruler = rulerFor(data)
  if (!ruler || !document.fonts.check(ruler.font)) return undefined
  const lines = text.split('\n').flatMap((line) => brokenLine(ruler, line, roomForText(data)))
  const widest = Math.max(...lines.map((line) => ruler.measureText(line.trimEnd()).width))
  return lines.length > 1 ? Math.ceil(widest * 1.02) + 1 : undefined
}
