import type { NodeTypeGroup, PaletteGroup } from '../nodeTypeGroup.ts'

/** A vendor whose icons are node types. Their pictures are made by the file of the same name in scripts/icons/artwork. */
export interface Vendor {
  /** The component chooser shows its categories together. */
  group: PaletteGroup
  name: string
  /** What the palette search finds its icons by, besides their names. */
  keywords: string
  /** In the order in which they are offered. */
  categories: [category: NodeTypeGroup, caption: string][]
  icons: IconRun[]
  /** New nodes are as large as their pictures; otherwise pictures are as large as their nodes. */
  picturesHaveSize?: true
  /** Text can be written on the icons. */
  editable?: true
}

/** Icon types with consecutive values, which are stored in drawings and never change. */
interface IconRun {
  category: NodeTypeGroup
  /** value of the first icon */
  first: number
  /** one icon a line: its member name and, where it differs, the name under which it is shown */
  icons: string
}
