import { textSize } from '@/geometry'
import type { BoxArea } from '@/nodes'
import {
  FunctionType,
  functionTypeOf,
  getNodeTypeGroups,
  type NodeData,
  nodeTypeName,
  NodeTypeGroup,
  NodeTypeRegistry,
  ShapeType,
} from '@/model'

/** The part of the width that the text of an activity has. */
const WIDTH = 0.88

/** How long the lines of a node's text may be. */
export function roomForText(data: NodeData): number {
  const { type, style, innerContentArea, isCompositeItem } = data
  const isPicture = functionTypeOf(type) === FunctionType.STATIC_PRESET_GRAPH
  const frame = isCompositeItem ? 0 : (style.border?.size ?? 0)
  const width = isPicture ? WIDTH * style.width : style.width - 2 * frame
  return (innerContentArea ? areaForWords(data, innerContentArea).width : width) - 2
}

const words = /[!-~\u00c0-\u024f]+/g

/** The area of a shape's text, or where a word would be broken in it all that slanted sides leave, if that helps. */
export function areaForWords({ content, style, enableLatex }: NodeData, area: BoxArea): BoxArea {
  const lengths = content.match(words)?.map((word) => textSize(word, style.fontSize ?? 14).width) ?? []
  const longest = Math.max(0, ...lengths)
  const more = (style.width - area.width) / 2
  if (longest < 0.95 * area.width || longest > area.width + more || enableLatex) return area
  return { ...area, x: Math.max(0, area.x - more / 2), width: area.width + more }
}

/**
 * Some texts go on below their area: those that take their room when they are done, as they will stand then, and names
 * of frames that are too long for the tab.
 */
export const growsFromTop = (data: NodeData) =>
  !!data.enableAutoResize || isFreeText(data) || data.style.shape === ShapeType.COMPONENT_PARTS

/** A text that stands on the paper by itself. */
export const isFreeText = ({ type }: NodeData) => !!NodeTypeRegistry.get(type)?.enableAutoResize

/** What signs take of the height of a process's activity, above and below its text. */
function signsOf(type: number): [above: number, below: number] {
  const name = nodeTypeName(type) ?? ''
  if (/EVENT_?SUB_PROCESS/.test(name)) return [0.43, 0.25]
  if (name.endsWith('SUB_PROCESS')) return [0, 0.25]
  return [/^(ABSTRACT|TRANSACTION)/.test(name) ? 0 : 0.33, 0]
}

/** What an activity's text leaves free above and below, in parts of the height: a short one stands in the middle. */
export function besideSigns({ type, content, style }: NodeData): [above: number, below: number] {
  if (!content || !getNodeTypeGroups(type).includes(NodeTypeGroup.BPMN_ACTIVITY)) return [0, 0]
  const [above, below] = signsOf(type)
  const { height } = textSize(content, style.fontSize ?? 14, WIDTH * style.width)
  return height <= style.height * (1 - 2 * Math.max(above, below)) ? [0, 0] : [above, below]
}
