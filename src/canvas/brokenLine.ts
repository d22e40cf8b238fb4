/** A line in pieces that fit: broken between words and Chinese signs. */
export function brokenLine(
  context: Pick<CanvasRenderingContext2D, 'measureText'>,
  line: string,
  width: number,
): string[] {
  const fits = (text: string) => context.measureText(text.trimEnd()).width <= width
  if (fits(line)) return [line]
  const pieces = ['']
  for (const word of line.match(/[!-~]+\s*|./gu) ?? []) {
    const longer = pieces.at(-1)! + word
    if (longer === word || fits(longer)) pieces[pieces.length - 1] = longer
    else pieces.push(word)
  }
  return pieces
}
