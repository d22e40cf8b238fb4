import { darker, lighter } from '@/base/colour'
import { isLegible, legible } from '@/base/legible'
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

/**
 * A look that many nodes get, as it suits one of them. A ground, on which others lie, must not look as they do, nor the
 * lines inside a shape as its fill.
 */
export function fittingLook(
  data: NodeData,
  look: NodeStylePatch,
  isGround = !!kindOf(data.type).isGround,
): NodeStylePatch {
  const fitting = sharedLook(data, look)
  if (!shows(data, 'fill')) return fitting
  // Items have the lines of their composite.
  if (look.border) fitting.border = look.border
  const { type, style } = data
  const { fill = paper } = { ...style, ...fitting }
  const border = { color: borderColor, ...style.border, ...fitting.border }
  const { bordered, ring, hollow } = outlineOf(style.shape)

  if (look.fill || look.border) {
    const isSeen = (colour: string) => [fill, paper].every((ground) => isLegible(colour, ground, 'mark'))
    const shade = [border.color, darker(fill, 0.6), lighter(fill, 0.6)].find(isSeen) ?? border.color
    if (isGround && !(border.size && shade === border.color)) {
      // The nodes on it have this fill, and no border that would show there.
      const ground = lighter(fill, 0.12)
      const frame = { ...border, color: legible(fill, [ground], 'mark'), size: border.size || 1 }
      return { ...fitting, color: fontColor, fill: ground, border: frame }
    }
    // Lines inside the shape, and those that run on beside it.
    if (isLifeline(data) || bordered || ring) fitting.border = { ...fitting.border, color: shade }
  }
  // The name of a figure stands beside the fill that its colour goes with.
  const isFigure = isLifeline(data) ? !!actorSize(data as ContainerNodeData) : hollow || hasTextBelow(type)
  if (isFigure) delete fitting.color
  return fitting
}
