import { toRaw } from 'vue'
import { type Area, isInOutline, type Point } from '@/geometry'
import {
  type ContainerNodeData,
  defaultNodeBgPic,
  FunctionType,
  functionTypeOf,
  hasTextBelow,
  NodeType,
  type NodeStyle,
} from '@/model'
import {
  actorSize,
  bodyFill,
  CompositeNode,
  drawnOutline,
  type FlowNode,
  handFill,
  isGlass,
  outlineOf,
  shows,
  textColours,
} from '@/nodes'
import { isColour, layOver, readColor, rgbToHex } from '@/base/colour'
import { isDark, isLegible } from '@/base/legible'
import { unturned } from '@/base/turnedBox'
import type { DrawCanvas } from './DrawCanvas'
import { textArea } from './textArea'

const PAPER = 'white'

/** What a node covers the paper with at a point. */
interface Fill {
  colour: string
  opacity?: number
  /** In strokes, between which shows what lies below. */
  hatched?: boolean
  /** What lies below is seen through it as through coloured glass. */
  glass?: boolean
  /** Glass on something dark shines. */
  shines?: boolean
}

/** Of a picture nobody knows what it shows. */
const picture = 'picture'

interface Layered extends Area {
  node: FlowNode
  /** The higher one covers the lower. */
  height: number
}

/** Nodes are looked up by the squares of the paper that they lie on. */
const SQUARE = 256
/** In a row. */
const SQUARES = 64

/** What covers the paper where, at one moment. Made anew after every change. */
export class Grounds {
  /** From the lowest up. */
  readonly nodes: FlowNode[]
  private index?: ReturnType<typeof indexOf>
  private colours?: string[]
  private hasPatterns?: boolean
  private readonly safe = { text: new Map<string, boolean>(), mark: new Map<string, boolean>() }

  constructor({ data }: DrawCanvas) {
    const layerOf = (node: FlowNode) => toRaw(toRaw(node.data).style).zIndex ?? 0
    this.nodes = (data?.nodes ?? []).toSorted((a, b) => layerOf(a) - layerOf(b))
  }

  /** Whether the colour can be read wherever it lies, as nearly all can. */
  isSafe(colour: string, use: 'text' | 'mark' = 'text'): boolean {
    let safe = this.safe[use].get(colour)
    if (safe === undefined) {
      this.colours ??= coloursOf(this.nodes)
      this.hasPatterns ??= this.nodes.some((node) => patternOf(node)?.hatched)
      const strictest = use === 'text' && this.hasPatterns ? 'between' : use
      safe = this.colours.every((ground) => isLegible(colour, ground, strictest))
      this.safe[use].set(colour, safe)
    }
    return safe
  }

  /** Of the nodes in the order in which they cover each other. */
  heightOf(node: FlowNode): number {
    return (this.index ??= indexOf(this.nodes)).heights.get(node) ?? Infinity
  }

  /** The height of the uppermost node that a line of this layer lies on. */
  heightOfLine(layer = 0): number {
    const { layers } = (this.index ??= indexOf(this.nodes))
    // Most lines lie above all nodes.
    return layer >= (layers.at(-1) ?? 0) ? layers.length - 1 : layers.findLastIndex((other) => other <= layer)
  }

  /**
   * The colours that show at a point of the paper and of the nodes up to a height. They are several where one is drawn
   * in strokes, and none where a picture lies. Who is asking doesn't lie on its own text.
   */
  at(point: Point, height = Infinity, asking?: FlowNode): string[] {
    const { colours, translucent } = this.fillsAt(point, height, asking)
    return translucent.reduceRight(seenOn, colours)
  }

  /** Whether it is dark below all coloured glass. */
  isDarkAt(point: Point, height: number): boolean {
    return this.fillsAt(point, height).dark
  }

  /** The uppermost opaque fill, and what lies on it, from the top. */
  private fillsAt(point: Point, height: number, asking?: FlowNode) {
    const { squares } = (this.index ??= indexOf(this.nodes))
    const { x, y } = point
    const inSquare = squares.get(squaresOf({ left: x, right: x, top: y, bottom: y })[0]) ?? []
    const translucent: Fill[] = []
    let colours = [PAPER]
    for (let i = inSquare.length - 1; i >= 0; i--) {
      const { node, height: own } = inSquare[i]
      if (own > height || !isWithin(inSquare[i], point)) continue
      const fill = (node !== asking && textGroundAt(node, point)) || fillAt(node, point)
      if (!fill) continue
      const isKnown = fill !== picture && isColour(fill.colour)
      if (isKnown && !isOpaque(fill)) {
        translucent.push(fill)
        continue
      }
      colours = isKnown ? [fill.colour] : []
      break
    }
    const dark = translucent
      .filter(({ glass }) => !glass)
      .reduceRight(seenOn, colours)
      .some(isDark)
    return { colours, dark, translucent: translucent.map((fill) => ({ ...fill, shines: dark })) }
  }
}

const isOpaque = ({ colour, opacity = 1, hatched, glass }: Fill) =>
  !hatched && !glass && readColor(colour).a * opacity === 1

function seenOn(below: string[], { colour, opacity, hatched, glass, shines }: Fill): string[] {
  const over = !glass ? seenOver : shines ? seenShining : seenThrough
  // Strokes over a picture can't be read through, whatever it shows.
  const grounds = hatched && !below.length ? [PAPER] : below
  const seen = grounds.map((ground) => over(colour, ground, opacity))
  return [...new Set(hatched ? [...seen, ...grounds] : seen)]
}

function indexOf(all: FlowNode[]) {
  const shown = all.filter(({ data }) => !toRaw(data).hide)
  const layered = shown.map((node) => ({ node, style: toRaw(toRaw(node.data).style) }))
  const squares = new Map<number, Layered[]>()
  layered.forEach(({ node, style }, height) => {
    const entry = { node, height, ...boxOf(style) }
    for (const square of squaresOf(entry)) {
      const inSquare = squares.get(square)
      if (inSquare) inSquare.push(entry)
      else squares.set(square, [entry])
    }
  })
  return {
    squares,
    heights: new Map(layered.map(({ node }, height) => [node, height])),
    layers: layered.map(({ style }) => style.zIndex ?? 0),
  }
}

/** How a node is filled by hand, if it is. */
function patternOf({ data, canvasInstance }: FlowNode) {
  const { style, currentStyle } = toRaw(data)
  const fill = currentStyle?.fill ?? style.fill
  return fill ? handFill(style, fill, canvasInstance?.viewExtData.sketch) : undefined
}

/** All colours that may lie below something. */
function coloursOf(nodes: FlowNode[]): string[] {
  const found = new Set<string | undefined>([PAPER])
  for (const node of nodes) {
    const { style, currentStyle, headerData } = toRaw(node.data) as ContainerNodeData
    // Over others it is darker or lighter than each of them.
    if (isGlass(node.data)) found.add('black').add('white')
    found.add(currentStyle?.fill ?? style.fill).add(headerData?.fill)
    if (outlineOf(style.shape).solid) found.add(style.border?.color)
    found.add(patternOf(node)?.colour)
  }
  return [...found].flatMap((colour) => {
    if (!colour) return []
    // What nobody knows may be any colour.
    if (!isColour(colour)) return ['black', 'white']
    return readColor(colour).a ? rgbToHex(readColor(colour)) : []
  })
}

function boxOf({ x, y, width, height, transform }: NodeStyle): Area {
  if (!transform?.rotate) return { left: x, top: y, right: x + width, bottom: y + height }
  const [centreX, centreY, reach] = [x + width / 2, y + height / 2, Math.hypot(width, height) / 2]
  return { left: centreX - reach, top: centreY - reach, right: centreX + reach, bottom: centreY + reach }
}

/** What lies beyond the last square belongs to that. */
function squaresOf({ left, top, right, bottom }: Area): number[] {
  const squares: number[] = []
  const index = (place: number) => Math.min(Math.max(Math.floor(place / SQUARE), 0), SQUARES - 1)
  for (let x = index(left); x <= index(right); x++)
    for (let y = index(top); y <= index(bottom); y++) squares.push(x * SQUARES + y)
  return squares
}

/** A colour, however translucent, as it is seen on another. */
export function seenOver(colour: string, below: string, opacity = 1) {
  const read = readColor(colour)
  return rgbToHex(layOver({ ...read, a: read.a * opacity }, readColor(below)))
}

const seenThrough = (colour: string, below: string) =>
  mixed(seenOver(colour, PAPER), below, (glass, light) => (glass * light) / 255)

const seenShining = (colour: string, below: string) =>
  mixed(seenOver(colour, '#000000'), below, (glass, light) => glass + light - (glass * light) / 255)

function mixed(colour: string, below: string, mix: (part: number, other: number) => number) {
  const [a, b] = [readColor(colour), readColor(below)]
  return rgbToHex({ r: mix(a.r, b.r), g: mix(a.g, b.g), b: mix(a.b, b.b) })
}

const isWithin = ({ left, top, right, bottom }: Area, { x, y }: Point) =>
  x >= left && x <= right && y >= top && y <= bottom

/** A point of the paper in the box of a node. */
function ownPoint(node: FlowNode, point: Point): Point {
  const style = toRaw(toRaw(node.data).style)
  const { x, y } = unturned(style, point)
  return { x: x - style.x, y: y - style.y }
}

/** A text that lies on several grounds may have one for itself. */
function textGroundAt(node: FlowNode, point: Point): Fill | undefined {
  const record = toRaw(node.data)
  if ((record.grounds?.text?.length ?? 0) < 2) return undefined
  const { backgroundColor } = textColours(record)
  if (!backgroundColor || !isWithin(textArea(record), ownPoint(node, point))) return undefined
  return { colour: backgroundColor }
}

/** What a node shows at a point of the paper behind its text. */
function fillAt(node: FlowNode, point: Point): Fill | typeof picture | undefined {
  const record = toRaw(node.data)
  const { width, height, shape, bgPicture } = toRaw(record.style)
  const own = ownPoint(node, point)
  if (!isWithin({ left: 0, top: 0, right: width, bottom: height }, own)) return undefined
  if (record.type === NodeType.RECTANGLE_PICTURE) return picture
  // That of a lifeline fills only its head.
  const isOnLine =
    functionTypeOf(record.type) === FunctionType.SEQUENCE_LIFE_LINE &&
    own.y > ((record as ContainerNodeData).headerData?.height ?? 0)
  if (bgPicture && bgPicture !== defaultNodeBgPic && !isOnLine) return picture
  // A stick figure fills little of its box.
  const outline = drawnOutline(record.type, shape) ?? (hasTextBelow(record.type) && outlineOf(shape).draw)
  return outline && !isInOutline(outline, { width, height }, own) ? undefined : fillOf(node, own)
}

/** Whether what lies below a node shows in its middle. */
export function isSeeThrough(node: FlowNode): boolean {
  if (node instanceof CompositeNode) return node.getCompositeItemNodes().some(isSeeThrough)
  const { x, y, width, height } = toRaw(toRaw(node.data).style)
  const fill = fillAt(node, { x: x + width / 2, y: y + height / 2 })
  return fill !== picture && !(fill && isOpaque(fill))
}

/** What a node is filled with at a point of its box. */
function fillOf(node: FlowNode, { x, y }: Point): Fill | undefined {
  const record = toRaw(node.data) as ContainerNodeData
  const { type, hasHeader, headerData, direction, style, currentStyle } = record
  const { opacity, border, shape } = style
  const kind = functionTypeOf(type)
  // The activities of a process are drawn on white.
  if (kind === FunctionType.STATIC_PRESET_GRAPH && !hasTextBelow(type)) return { colour: PAPER }
  const isDrawn = kind === FunctionType.GRAPH || kind === FunctionType.PROCESS
  if (isDrawn && outlineOf(shape).solid) return { colour: border?.color ?? 'black', opacity }
  if (!shows(record, 'fill')) return undefined
  // A look may be tried on.
  const colour = currentStyle?.fill ?? style.fill
  const inHeader = direction === 'row' ? x < (headerData?.width ?? 0) : y < (headerData?.height ?? 0)
  if (kind === FunctionType.SEQUENCE_LIFE_LINE) {
    // Its name or picture stands over an open line.
    return inHeader && !actorSize(record) && colour ? { colour, opacity } : undefined
  }
  const isTitle = hasHeader && inHeader
  if (isTitle) return headerData?.fill ? { colour: headerData.fill } : undefined
  if (!colour) return undefined
  if (isDrawn) return { colour, opacity, ...handFill(style, colour, node.canvasInstance?.viewExtData.sketch) }
  // The body of a composite shows only through its items.
  if (record.isComposite) return undefined
  const holder = record.isCompositeItem ? (node.holder?.data as ContainerNodeData | undefined) : undefined
  const shown = bodyFill(record, holder) ?? colour
  const ground = holder && bodyFill(holder)
  return { colour: ground ? seenOver(shown, ground) : shown, glass: isGlass(record) }
}
