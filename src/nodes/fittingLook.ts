import { contrast, darker, lighter } from '@/base/colour'
import {
  ContainerNodeData,
  defaultColors,
  FunctionType,
  functionTypeOf,
  hasTextBelow,
  type HeaderData,
  type NodeData,
  NodeType,
  ShapeType,
} from '@/model'
import { actorSize } from './kinds'
import { kindOf, shownLook, shows } from './NodeKind'
import type { NodeStylePatch } from './nodeLook'
import { outlineOf } from './shapes'

const transparent = ['transparent', 'rgba(255,255,255,0)']
const paper = 'white'
const { fontColor, borderColor } = defaultColors

/** Texts, pictures, comments and see-through frames don't follow the look of the whole drawing. */
export function keepsOwnLook({ type, style }: NodeData): boolean {
  const isFrame = !!kindOf(type).seeThrough || style.shape === ShapeType.COMPONENT_PARTS
  return (
    style.shape === ShapeType.TEXT ||
    type === NodeType.RECTANGLE_PICTURE ||
    type === NodeType.COMMENT ||
    (isFrame && transparent.includes(style.fill ?? ''))
  )
}

/** The first of the colours that can be seen on all these grounds. */
const seenOn = (grounds: string[], ...colours: string[]) =>
  colours.find((colour) => grounds.every((ground) => contrast(colour, ground) >= 1.5)) ?? colours[0]

const isLifeline = ({ type }: NodeData) => functionTypeOf(type) === FunctionType.SEQUENCE_LIFE_LINE

/** The header of a container, which has a look of its own. The name of a lifeline is its own text. */
export const headerOf = (data: NodeData): HeaderData | undefined =>
  data instanceof ContainerNodeData && data.hasHeader && !isLifeline(data) ? data.headerData : undefined

/** What a node shares with others of a change of looks. Colours belong together: what shows no fill has its own. */
export function sharedLook(
  data: NodeData,
  { headerStyle: _header, ...look }: NodeStylePatch,
): NodeStylePatch {
  const shared = shownLook(data, look)
  if (!shows(data, 'fill')) {
    delete shared.color
    delete shared.border
  }
  return shared
}

/** A look that many nodes get, as it suits one of them: nothing gets the colour of what it stands on. */
export function fittingLook(data: NodeData, look: NodeStylePatch): NodeStylePatch {
  const fitting = sharedLook(data, look)
  if (!shows(data, 'fill')) return fitting
  // Items have the lines of their composite.
  if (look.border) fitting.border = look.border
  const { type, style } = data
  const { color = fontColor, fill = paper } = { ...style, ...fitting }
  const border = { color: borderColor, ...style.border, ...fitting.border }
  const { bordered, ring, hollow } = outlineOf(style.shape)
  const isFigure = isLifeline(data) ? !!actorSize(data as ContainerNodeData) : hollow || hasTextBelow(type)

  if (look.fill || look.border) {
    const shade = seenOn([fill, paper], border.color, darker(fill, 0.6), lighter(fill, 0.6))
    if (kindOf(type).isGround && !(border.size && shade === border.color)) {
      // The nodes on it have this fill, and no border that would show there.
      const ground = lighter(fill, 0.12)
      const frame = { ...border, color: seenOn([ground], fill, borderColor), size: border.size || 1 }
      return { ...fitting, color: fontColor, fill: ground, border: frame }
    }
    // Lines inside the shape, and those that run on beside it.
    if (isLifeline(data) || bordered || ring) fitting.border = { ...fitting.border, color: shade }
  }
  if (isFigure) delete fitting.color
  else fitting.color = seenOn([fill], color, fontColor, paper)
  return fitting
}
