import { isColour, readColor, rgbaString } from '@/base/colour'
import { mergeOptions } from '@/base/merge'
import { type ContainerNodeData, defaultNodeStyle, isVenn, type NodeData, type NodeStyle } from '@/model'

type Look = Partial<NodeStyle>

/** What a style command changes; absent fields stay. */
export type NodeStylePatch = Look & { headerStyle?: Look }

/** Copies the colours and the border line of a look; what it leaves open stays. */
export function showLook(shown: Look, look: Look | undefined) {
  if (!look) return
  if (look.color) shown.color = look.color
  if (look.fill) shown.fill = look.fill
  if (!look.border) return
  shown.border ??= {}
  if (look.border.color) shown.border.color = look.border.color
  if (look.border.style) shown.border.style = look.border.style
}

/** A look with its border width, 0 included. */
export function showWholeLook(shown: Look, look: Look) {
  showLook(shown, look)
  if (look.border?.size !== undefined) shown.border!.size = look.border.size
}

/**
 * What the body of a container is painted with; its text is not as translucent. The items of a composite, which fade
 * with it, cover its own body: seen through them, it would count twice.
 */
export function bodyFill({ isComposite, currentStyle, style }: ContainerNodeData, holder?: NodeData) {
  const fill = currentStyle?.fill ?? style.fill ?? 'transparent'
  const read = readColor(fill)
  const a = read.a * (style.opacity ?? 1) * (holder?.style.opacity ?? 1)
  if (isComposite && a < 1) return undefined
  return a === read.a || !isColour(fill) ? fill : rgbaString({ ...read, a })
}

/** A translucent circle of a Venn diagram lies over others as coloured glass does: it hides nothing. */
export const isGlass = ({ type, currentStyle, style }: NodeData) =>
  isVenn(type) && readColor(currentStyle?.fill ?? style.fill).a * (style.opacity ?? 1) < 1

/** How a node mixes with what it lies on. On something dark, where nothing is seen through it, glass shines. */
export function blendOf(data: NodeData) {
  if (!isGlass(data)) return undefined
  return data.grounds?.dark ? 'screen' : 'multiply'
}

export const textFields = [
  'color',
  'fill',
  'fontName',
  'fontFamily',
  'fontSize',
  'fontWeight',
  'fontStyle',
  'textDecoration',
  'textAlign',
  'textDirection',
] as const
const patchedFields = [...textFields, 'width', 'height', 'textVerticalAlign', 'opacity'] as const
const patchedBorder = ['style', 'size', 'color', 'radiusValue', 'radiusType'] as const

/** Without these a node or its text would be gone: empty they are no looks. */
export const neededLook = ['color', 'fill', 'width', 'height', 'fontSize', 'opacity'] as const

const sizingFields = [
  'fontName',
  'fontFamily',
  'fontSize',
  'fontWeight',
  'fontStyle',
  'textDirection',
] as const

/** Whether texts may need more or less room after a style command. */
export const sizesTexts = (patch: NodeStylePatch) =>
  sizingFields.some((field) => (patch[field] ?? patch.headerStyle?.[field]) !== undefined)

/** Copies those of the fields that a patch holds, 0 and the empty text included. */
export function copyHeld<T extends object>(into: T, from: Partial<T>, fields: readonly (keyof T)[]) {
  for (const field of fields) {
    const value = from[field]
    if (value || (value !== undefined && value !== null && !neededLook.some((needed) => needed === field)))
      into[field] = value as T[keyof T]
  }
}

/** Applies a style command to a saved style. */
export function patchStyle(style: NodeStyle, patch: NodeStylePatch) {
  copyHeld<NodeStyle>(style, patch, patchedFields)
  // A colour takes the place of a background picture.
  if (patch.fill && patch.fill !== 'transparent') style.bgPicture = defaultNodeStyle.bgPicture
  if (patch.border) {
    style.border ??= {}
    copyHeld(style.border, patch.border, patchedBorder)
    // Who only chooses how a border looks wants to see one.
    const { size, color, style: line } = patch.border
    if (size === undefined && (color || line) && !style.border.size) style.border.size = 1
  }
  if (patch.sketch) {
    const { enableStroke, enableFill, roughness, fillStyle } = patch.sketch
    style.sketch = { enableStroke, enableFill, roughness, fillStyle }
  }
  if (patch.shadow) style.shadow = mergeOptions(patch.shadow, { ...style.shadow })
}
