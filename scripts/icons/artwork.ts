/** How the pictures of a vendor's icons are made. README.md tells how layers are written. */
export interface Artwork extends Style {
  /**
   * Of the documents: the published pictures on tiles; a drawing scaled to fill the node; as large as what is drawn; with
   * the size that the icon has.
   */
  form: 'tile' | 'scaled' | 'fitted' | 'sized'
  /** Drawings that several icons use, one a line: name and layers. */
  parts?: string
  sets: Record<string, IconSet>
}

export interface IconSet extends Partial<Style> {
  /** One icon a line: the member name of its node type, its layers, and what only it needs (`size=60,50`). */
  icons: string
  /** A set whose icons belong to this one, too. */
  with?: string
}

export interface Style {
  /** Side of the square that layers are drawn on. */
  grid: number
  /** How much `clear` keeps free around a shape. */
  rim?: number
  font?: string
  colour?: string
  /** Colours that layers name. */
  palette?: Record<string, string>
  /** Where the ground of a tile begins; it ends in `colour`. */
  dark?: string
  /** Width and height of the picture, where they don't follow from the drawing. */
  size?: number[]
  /** Name of the published picture. */
  title?: string
}

/** The lines of a table: a name, then its layers. */
export function readLines(table = ''): Map<string, string[]> {
  return new Map(
    table
      .trim()
      .split('\n')
      .map((line) => {
        const end = line.indexOf(' ')
        return [line.slice(0, end), line.slice(end + 1).split(' | ')]
      }),
  )
}
