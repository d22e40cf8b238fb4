// The built-in templates. Each file of this folder describes one drawing, a scene; the real editor makes the document
// and the picture of it that users get.
//
// 1. Write scenes/NAME.ts with `export default { … } satisfies Scene`. NAME becomes the drawing's id, under which counts
//    and favourites are kept: it stays. Places are in pixels of the canvas. Containers come before what lies in them.
//    Colours and lines that go together stand in looks.ts, nodes that many scenes use in parts.ts.
//    The text that a node has by itself, such as "用户" below an actor, would be English on English pages.
// 2. `npm run templates NAME` writes built/NAME.json; commit it with the scene. Add `-- --pictures DIR` to look at
//    the drawing in full size (DIR/NAME.png) and at its cover (DIR/NAME-cover.png).
// 3. Name it in the set it belongs to: sets/TopHotTemplates.ts (featured), HotTemplates.ts or ProcessTemplateConfig.ts.
//
// A line runs from one node to another: ['apply.right', 'review.left', 'label', look]. Without a side it finds its own;
// `.right@120` leaves the right side at the height of 120, `.top@300` the top at 300 from the left.
import type {
  DiagramType,
  HeaderData,
  LineOptions,
  LineType,
  NodeStyle,
  NodeType,
  SketchOptions,
} from '@/model'

export interface SceneNode {
  /** A member of `NodeType` or of the vendors' icons. */
  type: keyof typeof NodeType | (string & {})
  /** Its top left corner, or `mid`, its centre: what shares a line or column is aligned so, whatever its size. */
  at?: readonly [x: number, y: number]
  mid?: readonly [x: number, y: number]
  /** That of the type when absent; texts are as large as what they say. */
  size?: readonly [width: number, height: number]
  text?: string
  look?: Partial<NodeStyle>
  /** Of a container: its title and how that looks. */
  header?: Partial<HeaderData>
  /** The entries of a list, the titles of lanes or the rows of a table. */
  items?: readonly (string | readonly string[])[]
  /**
   * Of a class: its fields, then its methods; of a table: its columns, then its indexes. What a row does not say is
   * that of a new one. `record` says more of the class or table itself, such as its remark.
   */
  rows?: readonly [readonly object[], readonly object[]]
  record?: object
  /** What grows from the root of a tree, which arranges itself: ['a', { b: ['c', 'd'] }]. */
  branches?: readonly SceneBranch[]
  /** How its children look, and theirs. */
  levels?: readonly Partial<NodeStyle>[]
}

export type SceneBranch = string | { readonly [text: string]: readonly SceneBranch[] }

/** The look may be one of the ready-made lines, which mean something between classes: 'INHERITANCE'. */
export type SceneLine = readonly [
  from: string,
  to: string,
  label?: string,
  look?: LineOptions | keyof typeof LineType,
]

export interface Scene {
  /** No two templates have the same. */
  title: string
  /** What the search finds beside the title. */
  desc?: string
  /** Under which the template is listed. */
  kind: keyof typeof DiagramType
  /** Of the drawing itself, where it differs. */
  canvasKind?: keyof typeof DiagramType
  /** Templates with an order come first in lists, the lowest first. */
  order?: number
  size: readonly [width: number, height: number]
  /** Of all nodes and lines; also of those that the user will add. */
  look?: Partial<NodeStyle>
  lineLook?: LineOptions
  sketch?: SketchOptions
  nodes: Record<string, SceneNode>
  lines?: readonly SceneLine[]
}
