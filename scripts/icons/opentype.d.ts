// The package brings no types.
declare module 'opentype.js' {
  export interface Font {
    unitsPerEm: number
    tables: { os2: { sCapHeight: number } }
    /** 0 for what the font lacks. */
    charToGlyphIndex(text: string): number
    getAdvanceWidth(text: string, size: number): number
    getPaths(text: string, x: number, y: number, size: number): { toPathData(digits: number): string }[]
  }
  const opentype: { parse(file: ArrayBuffer): Font }
  export default opentype
}
