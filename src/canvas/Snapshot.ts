import type { Texts } from '@/lines'
import type { CanvasStatus } from '@/model'

export interface Parts {
  id: string
  /** The view settings as they are stored. */
  view: string
  /** Those of them that undo brings back: all but zoom, mode and thumbnail. */
  settings: string
  status: CanvasStatus
  nodes: Texts
  connectors: Texts
  groups: string
  lines?: { elements: Texts; lines: Texts; options: string }
}

const lists = new WeakMap<Texts, string>()

function list(texts: Texts): string {
  let all = lists.get(texts)
  if (all === undefined) {
    all = '['
    // Appended, not joined: the engine then puts the texts together once, when the whole is written.
    for (const text of texts.values()) all += all.length > 1 ? `,${text}` : text
    all += ']'
    lists.set(texts, all)
  }
  return all
}

/**
 * One state of a drawing, held as the texts of its parts. States that follow each other share the texts of what did
 * not change, so that a long history is small and two states are compared in no time.
 */
export class Snapshot {
  constructor(readonly parts: Parts) {}

  /** The drawing document. */
  get text(): string {
    const { id, view, status, nodes, connectors, groups, lines } = this.parts
    const content = `{"status":${status},"nodes":${list(nodes)},"connectors":${list(connectors)},"groups":${groups}}`
    const other = lines
      ? `,"otherData":{"elements":${list(lines.elements)},"lines":${list(lines.lines)},"options":${lines.options}}`
      : ''
    return `{"id":${JSON.stringify(id)},"data":{"viewData":${view},"canvasData":${content}${other}}}`
  }

  /** Whether undo would find nothing to do between the two. */
  equals({ parts }: Snapshot): boolean {
    const own = this.parts
    return (
      own.settings === parts.settings &&
      own.groups === parts.groups &&
      sameTexts(own.nodes, parts.nodes) &&
      sameTexts(own.connectors, parts.connectors) &&
      sameTexts(own.lines?.lines, parts.lines?.lines)
    )
  }
}

function sameTexts(a?: Texts, b?: Texts): boolean {
  if (a === b) return true
  if (a?.size !== b?.size) return false
  if (!a || !b) return true
  const others = b.entries()
  for (const [id, text] of a) {
    const [otherId, otherText] = others.next().value!
    if (id !== otherId || text !== otherText) return false
  }
  return true
}
