import { toRaw } from 'vue'
import { PathDataBuilder, type Point, textSize } from '@/geometry'
import {
  labelLayer,
  labelPlace,
  type LabelPosition,
  labelPositions,
  solidAreas,
  type SvgConnectorLine,
} from '@/lines'
import {
  type ContainerNodeData,
  FunctionType,
  hasTextBelow,
  type NodeData,
  type NodeStyle,
  type ShapeType,
  WritingMode,
} from '@/model'
import {
  actorSize,
  blendOf,
  borderColour,
  type BoxArea,
  FlowContainerNode,
  type FlowNode,
  handFill,
  iconColour,
  kindOf,
  LifelineContainerNode,
  outlineOf,
  type RowPart,
  textColours,
  titleColour,
} from '@/nodes'
import { legible } from '@/base/legible'
import { brokenLine } from './brokenLine'
import type { DrawCanvas } from './DrawCanvas'
import { type ShapePicture, shapePictures, typePictures } from './registry'
import { shareOf } from './textArea'

/** Smaller text would be dust: bars stand for it. */
const SMALLEST_TEXT = 2.5

/** Thinner lines on the picture would fade away. */
const THINNEST_LINE = 0.8

/** What a row of a class or table leaves free at its sides. */
const ROW_MARGIN = 8

/** How much of a shape the strokes of a hand-drawn pattern cover. */
const PATTERN_SHARE = 0.4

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
  const solids = lineLineInstance ? solidAreas(lineLineInstance) : []
  for (const line of lineLineInstance?.lines ?? []) {
    if (!line.visible) continue
    parts.push({ layer: line.lineOptions.zIndex ?? 0, draw: () => drawLine(context, line, scale) })
    for (const position of labelPositions.filter((position) => line.labelText(position))) {
      const place = labelPlace(line, position, solids)
      const draw = () => drawLabel(context, line, position, place, scale)
      parts.push({ layer: labelLayer(line, position, place), draw })
    }
  }
  parts.sort((a, b) => a.layer - b.layer).forEach(({ draw }) => draw())
  return picture
}

type Look = Omit<NodeStyle, 'shape' | 'x' | 'y'>

function drawNode(context: CanvasRenderingContext2D, canvas: DrawCanvas, node: FlowNode, scale: number) {
  // All nodes are drawn at once: read past the reactive records.
  const data = toRaw(node.data)
  const { content } = data
  const style = toRaw(data.style)
  const { x, y, width, height, transform, opacity = 1 } = style
  context.save()
  context.translate(x + width / 2, y + height / 2)
  context.rotate(((transform?.rotate ?? 0) * Math.PI) / 180)
  context.translate(-width / 2, -height / 2)
  context.globalCompositeOperation = blendOf(data) ?? 'source-over'
  const look = { ...style, ...textColours(data) }
  const { member } = kindOf(data.type)
  const icon = shapePictures.get(style.shape)
  const typePicture = typePictures.find?.(data.type, () => canvas.picturesCame())
  if (member) {
    const row = lineOf(member.parts(node.data as ContainerNodeData))
    drawText(context, row, { ...look, textAlign: 'left' }, scale, ROW_MARGIN)
  } else if (icon) drawIcon(context, icon, { ...style, color: iconColour(data) })
  else if (typePicture) drawWhole(context, typePicture, style)
  else {
    const { fill } = style
    const byHand = isShape(node) && fill ? handFill(style, fill, canvas.viewExtData.sketch) : undefined
    const shape = {
      ...style,
      fill: byHand?.colour ?? fill,
      border: { ...style.border, color: borderColour(data, style) },
    }
    drawShape(context, outlineIn(node), shape, scale, (byHand?.hatched ? PATTERN_SHARE : 1) * opacity)
  }
  const picture = pictureOf(canvas, node)
  if (picture) {
    const depth = node instanceof LifelineContainerNode ? node.headerSize() : height
    context.globalAlpha = opacity
    context.drawImage(picture, 0, 0, width, depth)
    context.globalAlpha = 1
  }
  if (node instanceof FlowContainerNode && node.data.hasHeader) drawHeader(context, node, scale)
  else {
    if (hasTextBelow(data.type)) drawTextBelow(context, content, look, scale, 4)
    else drawText(context, content, look, scale)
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

/** The outline that the node's view draws: a shape, a box with its corners, or a lifeline below its head. */
function outlineIn(node: FlowNode): Path2D {
  const { shape, width, height } = node.data.style
  if (isShape(node)) return shapePath(shape, width, height)
  const outline = new Path2D()
  if (!(node instanceof LifelineContainerNode)) {
    outline.roundRect(0, 0, width, height, cornerOf(node.data))
    return outline
  }
  const head = node.headerSize()
  const actor = actorSize(node.data)
  if (actor) {
    const place = new DOMMatrix().translate((width - actor.width) / 2, 0)
    outline.addPath(shapePath(shape, actor.width, actor.height), place)
  } else outline.roundRect(0, 0, width, head, cornerOf(node.data))
  outline.moveTo(width / 2, head)
  outline.lineTo(width / 2, height)
  return outline
}

function shapePath(shape: ShapeType, width: number, height: number): Path2D {
  const path = new PathDataBuilder()
  outlineOf(shape).draw(width, height, path)
  return new Path2D(path.build())
}

function cornerOf(data: NodeData): DOMPointInit {
  const { style, enableBorderRadius, isCompositeItem } = data as ContainerNodeData
  const { radiusType, radiusValue = 5 } = style.border ?? {}
  if (!enableBorderRadius || isCompositeItem) return { x: 0, y: 0 }
  if (radiusType !== 'PERCENT') return { x: radiusValue, y: radiusValue }
  return { x: (style.width * radiusValue) / 100, y: (style.height * radiusValue) / 100 }
}

function drawShape(
  context: CanvasRenderingContext2D,
  outline: Path2D,
  { fill, border, color }: Look,
  scale: number,
  share = 1,
) {
  if (fill && fill !== 'transparent') {
    const { globalAlpha } = context
    context.globalAlpha = globalAlpha * share
    context.fillStyle = fill
    context.fill(outline)
    context.globalAlpha = globalAlpha
  }
  if (!border?.size) return
  context.strokeStyle = border.color ?? color ?? 'black'
  context.lineWidth = Math.max(border.size, THINNEST_LINE / scale)
  context.stroke(outline)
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
  for (const { pathBuilder, color, fill, lineWidth } of line.pictureParts()) {
    const path = new Path2D(pathBuilder.build())
    if (fill !== 'none') {
      context.fillStyle = fill
      context.fill(path)
    }
    if (color === 'none') continue
    context.strokeStyle = color
    context.lineWidth = Math.max(lineWidth, THINNEST_LINE / scale)
    context.stroke(path)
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
  context.save()
  context.translate(x - width / 2, y - height / 2)
  context.fillStyle = ground
  context.fillRect(0, 0, width, height)
  drawText(
    context,
    text,
    { width, height, fontSize, color: legible(fontColor || color || 'black', [ground]) },
    scale,
  )
  context.restore()
}

/** The header lies on top of a container or, turned, at its left. */
function drawHeader(context: CanvasRenderingContext2D, node: FlowContainerNode, scale: number) {
  const { headerData, direction, style } = node.data
  const height = node.headerSize()
  if (!headerData || !height) return
  const width = direction === 'row' ? style.height : style.width
  if (direction === 'row') {
    context.translate(height, 0)
    context.rotate(Math.PI / 2)
  }
  const { fill, fontSize } = headerData
  const isLifeline = node instanceof LifelineContainerNode
  const color = isLifeline ? textColours(node.data).color : titleColour(node.data)
  const header = { width, height, fill, color, fontSize, border: style.border }
  // The outline of a lifeline has its head already.
  if (!isLifeline) drawShape(context, new Path2D(`M0 0H${width}V${height}H0Z`), header, scale)
  const actor = actorSize(node.data)
  if (isLifeline && actor) drawTextBelow(context, node.data.content, header, scale, actor.height - height)
  else drawText(context, isLifeline ? node.data.content : headerData.title, header, scale)
}

/** A name so far below a picture is as wide as it is long. */
function drawTextBelow(
  context: CanvasRenderingContext2D,
  text: string,
  look: Look,
  scale: number,
  distance: number,
) {
  const { width, height } = textSize(text, look.fontSize ?? 14)
  context.translate((look.width - 2 * width) / 2, look.height + distance)
  const { color, fontSize } = look
  drawText(context, text, { color, fontSize, width: 2 * width, height }, scale)
}

function drawText(context: CanvasRenderingContext2D, text: string, look: Look, scale: number, margin = 0) {
  if (!text) return
  const { width, height, color = 'black', fontSize = 14, textAlign, textVerticalAlign, textDirection } = look
  let [room, depth] = [width - 2 * margin, height]
  let [along, across] = [shareOf(textAlign), shareOf(textVerticalAlign)]
  if (textDirection === WritingMode.VERTICAL) {
    context.translate(width, 0)
    context.rotate(Math.PI / 2)
    ;[room, depth] = [depth, room]
    ;[along, across] = [across, 1 - along]
  }
  context.font = `${fontSize}px sans-serif`
  context.fillStyle = color
  context.textBaseline = 'middle'
  const lines = text.split('\n').flatMap((line) => (margin ? line : brokenLine(context, line, room)))
  const fitting = Math.max(text.split('\n').length, Math.floor(depth / (fontSize * 1.2)))
  lines.length = Math.min(lines.length, fitting)
  const top = (depth - lines.length * fontSize * 1.2) * across
  lines.forEach((line, i) => {
    const middle = top + (i + 0.5) * fontSize * 1.2
    const length = Math.min(context.measureText(line).width, room)
    const start = margin + (room - length) * along
    if (fontSize * scale >= SMALLEST_TEXT) context.fillText(line, start, middle, room)
    else context.fillRect(start, middle - fontSize / 4, length, fontSize / 2)
  })
}
