import { type ContainerNodeData, FunctionType, functionTypeOf, hasTextBelow, type NodeData } from '@/model'
import { besideSigns, growsFromTop, isFreeText } from './textRoom'

/** Height of a line of text, in font sizes. */
const LINE = 1.2
/** The part of it that is free between two lines, and may lie outside above the first and below the last. */
const GAP = 0.2
/** Where lines are broken between words, this part of them is full at least. */
const FILLED = 0.8

const boxes = new Set([
  FunctionType.GRAPH,
  FunctionType.PROCESS,
  FunctionType.STATIC_PRESET_GRAPH,
  FunctionType.CONTAINER,
  FunctionType.SIMPLE_CONTAINER,
  FunctionType.COMPOSITE_CONTAINER_ITEM,
  FunctionType.TREE_ROOT_NODE,
  FunctionType.TREE_CHILD_NODE,
])

/**
 * How many lines of its text a box has room for: more would run over its neighbours. Nothing for texts that fit anyway,
 * as browsers pay for every element that they have to clip.
 */
export function shownLines(data: NodeData, writing = data.style.textDirection): number | undefined {
  const { type, content, style, innerContentArea } = data
  if (
    !content ||
    data.enableAutoResize ||
    isFreeText(data) ||
    !boxes.has(functionTypeOf(type)) ||
    hasTextBelow(type)
  )
    return undefined
  const { hasHeader, headerData } = data as Partial<ContainerNodeData>
  const upright = writing?.startsWith('vertical')
  const header = (hasHeader && (upright ? headerData?.width : headerData?.height)) || 0
  const along = upright ? 'height' : 'width'
  const size = style.fontSize || 14
  const [above, below] = besideSigns(data)
  const high = (1 - above - below) * roomAcross(data, upright) - header
  const room = Math.max(1, Math.floor((high + size * GAP) / (size * LINE)))
  const length = (innerContentArea ?? style)[along] / size
  return mostLines(content, Math.max(1, length * FILLED)) > room ? room : undefined
}

/** A text of many lines spreads from the middle of its area, as far as the nearer edge of the shape. */
function roomAcross(data: NodeData, upright?: boolean): number {
  const { style, innerContentArea: area } = data
  const whole = upright ? style.width : style.height
  if (!area || growsFromTop(data)) return whole
  const middle = upright ? area.x + area.width / 2 : area.y + area.height / 2
  const near = Math.min(middle, whole - middle)
  // The text of some shapes stands beside them.
  return near > 0 ? 2 * near : whole
}

/** Chinese signs are as wide as high, others about half as wide. */
function mostLines(text: string, length: number) {
  const lines = text.split('\n').map((line) => {
    const width = line.length * (/[\u2e80-\uffff]/.test(line) ? 1 : 0.6)
    return Math.max(1, Math.ceil(width / length))
  })
  return lines.reduce((sum, count) => sum + count, 0)
}
