import type { NodeData } from '@/model'

type Plain = Record<string, unknown>

// What a snapshot says about a node. Selection, hover and edit marks are not among it.
const restored = [
  'type',
  'lockAspectRatio',
  'enableSource',
  'enableTarget',
  'enableDrag',
  'enableResize',
  'content',
  'desc',
  'isComposite',
  'isCompositeItem',
  'hide',
  'props',
  'enableLatex',
  'enableAutoResize',
  'direction',
  'hasHeader',
  'headerData',
  'collapse',
  'collapsed',
  'enableBorderRadius',
  'otherParams',
]

const copy = <T>(value: T): T => (value === undefined ? value : JSON.parse(JSON.stringify(value)))
const isRecord = (value: unknown): value is Plain =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Makes a record equal to another one, in place, so that whoever observes it sees only what changed. */
function become(target: Plain, source: Plain) {
  for (const key of Object.keys(target)) if (!Object.hasOwn(source, key)) delete target[key]
  for (const key of Object.keys(source)) {
    const value = source[key]
    const old = target[key]
    if (isRecord(value) && isRecord(old)) become(old, value)
    else if (isRecord(value) || Array.isArray(value)) target[key] = copy(value)
    else if (old !== value) target[key] = value
  }
}

/** Takes a saved record back: afterwards the node's record says what the saved one says, and no more. */
export function restoreRecord(data: NodeData, saved: object) {
  // Through its text, since a living record writes its saved form there.
  const source = copy(saved) as Plain
  const target = data as unknown as Plain
  become(target.style as Plain, source.style as Plain)
  for (const key of restored) {
    const value = source[key]
    const old = target[key]
    if (isRecord(value) && isRecord(old)) become(old, value)
    else if (old !== value) target[key] = value
  }
  if (target.isContainer) target.nodeIds = new Set(Array.isArray(source.nodeIds) ? source.nodeIds : [])
}
