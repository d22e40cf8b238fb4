import { toRaw } from 'vue'
import { type Point, textSize } from '@/geometry'
import {
  dashPatterns,
  labelLayer,
  labelPlace,
  type LabelPosition,
  labelPositions,
  labelHurdles,
  type SvgConnectorLine,
  type SvgDrawShape,
} from '@/lines'
import {
  type ContainerNodeData,
  DashedLineType,
  defaultNodeBgPic,
  FunctionType,
  type NodeData,
  type NodeStyle,
  NodeType,
  type SketchOptions,
  WritingMode,
} from '@/model'
import {
  actorSize,
  blendOf,
  bodyFill,
  borderColour,
  type BoxArea,
  dashesOfBorder,
  type FlowContainerNode,
  type FlowNode,
  handFill,
  iconColour,
  kindOf,
  LifelineContainerNode,
  outlineParts,
  type RowPart,
  textColours,
  titleColour,
} from '@/nodes'
import { legible } from '@/base/legible'
import { brokenLine } from './brokenLine'
import type { DrawCanvas } from './DrawCanvas'
import { type ShapePicture, shapePictures, typePictures } from './registry'
import { bodyBox, shareOf, textRoom } from './textArea'

/** Smaller text would be dust: bars stand for it. */
const SMALLEST_TEXT = 2.5

/** Thinner lines on the picture would fade away. */
const THINNEST_LINE = 0.8

/** What a row of a class or table leaves free at its sides. */
const ROW_MARGIN = 8

/** How much of a shape the strokes of a hand-drawn pattern cover. */
const PATTERN_SHARE = 0.4

/** Stands for a picture that has not been chosen yet. */
const NO_PICTURE = '#edf1f2'

/**
 * The whole drawing as a small picture, drawn from the records: nothing has to be in the page. Answers the address of
 * the picture; with a quality it is a JPEG, else a PNG without ground.
 */
export function drawPicture(canvas: DrawCanvas, width: number, quality?: number, area?: BoxArea): string {
  const picture = paintPicture(canvas, width, quality !== undefined, area)
  return quality === undefined ? picture.toDataURL() : picture.toDataURL('image/jpeg', quality)
}

/** The same, not yet encoded. */
export function paintPicture(
  canvas: DrawCanvas,
  width: number,
  ground: boolean,
  area: BoxArea = { x: 0, y: 0, width: canvas.viewData.width, height: canvas.viewData.height },
): HTMLCanvasElement {
  const { data, lineLineInstance } = canvas
  const scale = width / area.width
  const picture = document.createElement('canvas')
  picture.width = width
  picture.height = Math.max(1, Math.round(area.height * scale))
  const context = picture.getContext('2d')!
  if (ground) {
    context.fillStyle = 'white'
    context.fillRect(0, 0, picture.width, picture.height)
  }
  context.scale(scale, scale)
  context.translate(-area.x, -area.y)

  const parts: { layer: number; draw: () => void }[] = []
  for (const node of data?.nodes ?? []) {
    if (!node.data.hide)
      parts.push({ layer: node.data.style.zIndex ?? 0, draw: () => drawNode(context, canvas, node, scale) })
  }
  const hurdles = lineLineInstance ? labelHurdles(lineLineInstance) : []
  for (const line of lineLineInstance?.lines ?? []) {
    if (!line.visible) continue
    parts.push({ layer: line.lineOptions.zIndex ?? 0, draw: () => drawLine(context, line, scale) })
    for (const position of labelPositions.filter((position) => line.labelText(position))) {
      const place = labelPlace(line, position, hurdles)
      hurdles.push(place.box)
      const draw = () => drawLabel(context, line, position, place, scale)
      parts.push({ layer: labelLayer(line, place), draw })
    }
  }
  parts.sort((a, b) => a.layer - b.layer).forEach(({ draw }) => draw())
  return picture
}

/** One path, drawn as a part of the page is. */
interface Figure {
  path: Path2D
  look: Partial<Pick<SvgDrawShape, 'color' | 'fill' | 'lineWidth' | 'dashedLineType' | 'fillOpacity'>>
}

function drawNode(context: CanvasRenderingContext2D, canvas: DrawCanvas, node: FlowNode, scale: number) {
  // All nodes are drawn at once: read past the reactive records.
  const data = toRaw(node.data) as ContainerNodeData
  const { content, type } = data
  const style = toRaw(data.style)
  const { x, y, width, height, transform, opacity = 1 } = style
  context.save()
  context.translate(x + width / 2, y + height / 2)
  context.rotate(((transform?.rotate ?? 0) * Math.PI) / 180)
  context.translate(-width / 2, -height / 2)
  if (data.isCompositeItem && node.holder) putInFrame(context, data, node.holder)
  context.globalCompositeOperation = blendOf(data) ?? 'source-over'
  const { member } = kindOf(type)
  const icon = shapePictures.get(style.shape)
  const typePicture = typePictures.find?.(type, () => canvas.picturesCame())
  const look = { ...style, ...textColours(data) }
  if (icon) drawIcon(context, icon, { ...style, color: iconColour(data) })
  else if (typePicture) drawWhole(context, typePicture, style)
  else {
    const figures = figuresOf(node, canvas.viewExtData.sketch)
    for (const figure of figures) fillFigure(context, figure)
    const picture = pictureOf(canvas, node)
    if (picture) {
      const body = bodyBox(data)
      context.save()
      context.clip(roundBox(data, body))
      context.globalAlpha = opacity
      context.drawImage(picture, body.x, body.y, body.width, body.height)
      context.restore()
    }
    if (data.hasHeader && !(node instanceof LifelineContainerNode)) drawHeader(context, data, scale)
    for (const figure of figures) strokeFigure(context, figure, scale)
  }
  if (member) {
    const room = { x: ROW_MARGIN, y: 0, width: width - 2 * ROW_MARGIN, height }
    drawText(context, lineOf(member.parts(data)), { ...look, textAlign: 'left' }, room, scale, true)
  } else if (!data.collapse || node instanceof LifelineContainerNode) {
    drawText(context, content, look, textRoom(data), scale)
  }
  context.restore()
}

/** What a row of a class or table says. */
const lineOf = (parts: RowPart[]) =>
  parts
    .map(({ text = '', around: [before, after] = ['', ''] }) => before + text + after)
    .join(' ')
    .replace(/\s+/g, ' ')

/** A picture as large as it fits into the box. */
function drawWhole(context: CanvasRenderingContext2D, picture: ImageBitmap, { width, height }: NodeStyle) {
  const scale = Math.min(width / picture.width, height / picture.height)
  const [w, h] = [picture.width * scale, picture.height * scale]
  // Otherwise thin lines get lost on the way down.
  context.imageSmoothingQuality = 'medium'
  context.drawImage(picture, (width - w) / 2, (height - h) / 2, w, h)
}

const pictures = new WeakMap<FlowNode, HTMLImageElement>()

/** The picture that a node carries in its record, once it is loaded; then the small pictures are drawn again. */
function pictureOf(canvas: DrawCanvas, node: FlowNode): HTMLImageElement | undefined {
  const address = node.data.style.bgPicture
  if (!address || !/^(data:image\/|blob:|https?:|\/)/i.test(address)) return undefined
  let image = pictures.get(node)
  if (image?.getAttribute('src') !== address) {
    image = new Image()
    // What another site doesn't give away would keep the whole picture from being read.
    image.crossOrigin = 'anonymous'
    image.onload = () => canvas.picturesCame()
    image.src = address
    pictures.set(node, image)
  }
  return image.complete && image.naturalWidth ? image : undefined
}

/** The others are drawn straight, also in a hand-drawn drawing. */
const isShape = (node: FlowNode) => [FunctionType.GRAPH, FunctionType.PROCESS].includes(node.functionType())

/** What the node's view draws: a shape, a box with its corners, or a lifeline below its head. */
function figuresOf(node: FlowNode, sketch: SketchOptions): Figure[] {
  const data = toRaw(node.data) as ContainerNodeData
  const style = toRaw(data.style)
  const { fill, width, height, border = {}, opacity = 1 } = style
  if (data.type === NodeType.RECTANGLE_PICTURE)
    return [boxFigure(data, style.bgPicture === defaultNodeBgPic ? NO_PICTURE : undefined)]
  if (isShape(node)) {
    const byHand = fill ? handFill(style, fill, sketch) : undefined
    const shown = {
      ...style,
      fill: byHand?.colour ?? fill,
      opacity: opacity * (byHand?.hatched ? PATTERN_SHARE : 1),
    }
    return outlineParts(shown, data.grounds?.mark).map((part) => figureOf(part))
  }
  if (!(node instanceof LifelineContainerNode)) {
    return [boxFigure(data, bodyFill(data, data.isCompositeItem ? node.holder?.data : undefined))]
  }
  const head = node.headerSize()
  const color = borderColour(data, style)
  const line = {
    path: new Path2D(`M${width / 2} ${head}V${height}`),
    look: { color, lineWidth: border.size || 1, dashedLineType: DashedLineType.DOT },
  }
  const actor = actorSize(data)
  if (!actor) return [boxFigure(data, fill, head), line]
  const parts = outlineParts({ ...style, ...actor }, data.grounds?.mark)
  return [...parts.map((part) => figureOf(part, (width - actor.width) / 2)), line]
}

function figureOf(look: SvgDrawShape, left = 0): Figure {
  const path = new Path2D()
  path.addPath(new Path2D(look.pathBuilder.build()), { e: left })
  return { path, look }
}

/** The border of a box lies inside it, that of an item between it and the next one. */
function boxFigure(data: ContainerNodeData, fill?: string, height = data.style.height): Figure {
  const { width, border } = data.style
  const inset = data.isCompositeItem ? 0 : (border?.size ?? 0) / 2
  const path = roundBox(data, { x: inset, y: inset, width: width - 2 * inset, height: height - 2 * inset })
  return { path, look: { fill, ...borderLook(data) } }
}

/** The items of a composite lie inside its frame. */
function putInFrame(context: CanvasRenderingContext2D, { style }: NodeData, { data }: FlowContainerNode) {
  const { x, y, width, height, border } = toRaw(data.style)
  const size = border?.size ?? 0
  context.translate(size, size)
  const inside = { x: x - style.x, y: y - style.y, width: width - 2 * size, height: height - 2 * size }
  context.clip(roundBox(data, inside))
}

function roundBox({ style, enableBorderRadius, isCompositeItem }: ContainerNodeData, box: BoxArea): Path2D {
  const { radiusType, radiusValue = 5 } = style.border ?? {}
  const { x, y, width, height } = box
  const path = new Path2D()
  const [across, down] =
    radiusType === 'PERCENT'
      ? [(width * radiusValue) / 100, (height * radiusValue) / 100]
      : [radiusValue, radiusValue]
  path.roundRect(x, y, width, height, enableBorderRadius && !isCompositeItem ? { x: across, y: down } : 0)
  return path
}

const borderLook = (data: NodeData) => ({
  color: borderColour(data, data.style),
  // The rows of a class or table have none.
  lineWidth: kindOf(data.type).member ? 0 : data.style.border?.size,
  dashedLineType: dashesOfBorder[data.style.border?.style ?? ''],
})

function fillFigure(context: CanvasRenderingContext2D, { path, look }: Figure) {
  const { fill = 'none', fillOpacity = 1 } = look
  if (['none', 'transparent'].includes(fill)) return
  context.globalAlpha = fillOpacity
  context.fillStyle = fill
  context.fill(path)
  context.globalAlpha = 1
}

function strokeFigure(context: CanvasRenderingContext2D, { path, look }: Figure, scale: number) {
  const { color = 'black', lineWidth, dashedLineType = DashedLineType.SOLID } = look
  if (!lineWidth || color === 'none') return
  context.strokeStyle = color
  context.lineWidth = Math.max(lineWidth, THINNEST_LINE / scale)
  context.setLineDash(dashPatterns[dashedLineType]?.split(' ').map(Number) ?? [])
  context.stroke(path)
}

/** As the icon's view draws it: whole, in the middle of the box, in the text colour. */
function drawIcon(
  context: CanvasRenderingContext2D,
  icon: ShapePicture,
  { width, height, color }: NodeStyle,
) {
  const scale = Math.min(width / icon.width, height / icon.height)
  context.save()
  context.translate((width - icon.width * scale) / 2, (height - icon.height * scale) / 2)
  context.scale(scale, scale)
  context.fillStyle = color ?? 'black'
  for (const path of icon.paths) context.fill(new Path2D(path))
  context.restore()
}

function drawLine(context: CanvasRenderingContext2D, line: SvgConnectorLine, scale: number) {
  for (const figure of line.pictureParts().map((part) => figureOf(part))) {
    fillFigure(context, figure)
    strokeFigure(context, figure, scale)
  }
}

function drawLabel(
  context: CanvasRenderingContext2D,
  line: SvgConnectorLine,
  position: LabelPosition,
  { x, y }: Point,
  scale: number,
) {
  const text = line.labelText(position)
  const { fill, fontColor, color, fontSize = 12 } = line.lineOptions
  const ground = fill && fill !== 'transparent' ? fill : (line.grounds?.at(-1) ?? 'white')
  const { width, height } = textSize(text, fontSize)
  const room = { x: x - width / 2, y: y - height / 2, width, height }
  const shown = legible(fontColor || color || 'black', [ground])
  drawText(context, text, { fontSize, color: shown, backgroundColor: ground }, room, scale)
}

/** The header lies on top of a container or, turned, at its left. */
function drawHeader(context: CanvasRenderingContext2D, data: ContainerNodeData, scale: number) {
  const { headerData, direction, style } = data
  const height = headerData?.[direction === 'row' ? 'width' : 'height']
  if (!headerData || !height) return
  const width = direction === 'row' ? style.height : style.width
  context.save()
  context.clip(roundBox(data, { ...style, x: 0, y: 0 }))
  if (direction === 'row') {
    context.translate(height, 0)
    context.rotate(Math.PI / 2)
  }
  fillFigure(context, { path: new Path2D(`M0 0H${width}V${height}H0Z`), look: headerData })
  const end = direction === 'row' ? 0 : height
  strokeFigure(context, { path: new Path2D(`M0 ${end}H${width}`), look: borderLook(data) }, scale)
  const { title, textDirection: _upright, ...look } = headerData
  drawText(context, title, { ...look, color: titleColour(data) }, { x: 0, y: 0, width, height }, scale)
  context.restore()
}

interface Writing extends Pick<
  NodeStyle,
  'color' | 'fontSize' | 'fontWeight' | 'fontStyle' | 'textAlign' | 'textVerticalAlign' | 'textDirection'
> {
  /** A ground of its own. */
  backgroundColor?: string
}

function drawText(
  context: CanvasRenderingContext2D,
  text: string,
  look: Writing,
  room: BoxArea,
  scale: number,
  isLine = false,
) {
  if (!text) return
  const { color = 'black', backgroundColor, fontSize = 14, fontWeight, fontStyle } = look
  const { textAlign, textVerticalAlign, textDirection } = look
  let [length, depth] = [room.width, room.height]
  let [along, across] = [shareOf(textAlign), shareOf(textVerticalAlign)]
  context.save()
  context.translate(room.x, room.y)
  if (textDirection === WritingMode.VERTICAL) {
    context.translate(length, 0)
    context.rotate(Math.PI / 2)
    ;[length, depth] = [depth, length]
    ;[along, across] = [across, 1 - along]
  }
  // What a font can't be, such as "unset", would keep the one before.
  context.font = `${fontSize}px sans-serif`
  context.font = `${fontStyle || ''} ${fontWeight || ''} ${fontSize}px sans-serif`
  context.textBaseline = 'middle'
  const lines = text.split('\n').flatMap((line) => (isLine ? line : brokenLine(context, line, length)))
  const fitting = Math.max(text.split('\n').length, Math.floor(depth / (fontSize * 1.2)))
  lines.length = Math.min(lines.length, fitting)
  const top = (depth - lines.length * fontSize * 1.2) * across
  lines.forEach((line, i) => {
    const middle = top + (i + 0.5) * fontSize * 1.2
    const written = Math.min(context.measureText(line).width, length)
    const start = (length - written) * along
    if (backgroundColor) {
      context.fillStyle = backgroundColor
      context.fillRect(start - 2, middle - fontSize * 0.6, written + 4, fontSize * 1.2)
    }
    context.fillStyle = color
    if (fontSize * scale >= SMALLEST_TEXT) context.fillText(line, start, middle, length)
    else context.fillRect(start, middle - fontSize / 4, written, fontSize / 2)
  })
  context.restore()
}
