// The outline of every node shape: how it is drawn into a w × h box, and where its text goes.
import { percentInset, ShapePaths as P, type PathDataBuilder } from '@/geometry'
import { FunctionType, functionTypeOf, ShapeType as S } from '@/model'

/** x, y, width, height */
export type TextArea = [number, number, number, number]

export interface Outline {
  draw: (w: number, h: number, path: PathDataBuilder) => unknown
  /** The text's area; b is the width of the border. */
  area: (w: number, h: number, b: number) => TextArea
  /** Drawn with a line at least 1 wide: the shape is lost without its inner lines. */
  bordered?: boolean
  /** Shows the colour of its border, and none to fill it. */
  solid?: boolean
  /** The text stands beside it. */
  hollow?: boolean
  /** A ring beneath the outline. */
  ring?: (w: number, h: number, path: PathDataBuilder) => unknown
}

type Area = Outline['area']
type Draw = Outline['draw']
type BoxGenerator = (x1: number, y1: number, x2: number, y2: number, path: PathDataBuilder) => unknown
type SizedGenerator = (
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  size: number,
  path: PathDataBuilder,
) => unknown
type RoundGenerator = (x: number, y: number, r: number, path: PathDataBuilder) => unknown

const whole: Area = (w, h) => [0, 0, w, h]
const inset: Area = (w, h, b) => [b, b, w - 2 * b, h - 2 * b]
/** The square inside a circle of this radius, as wide as the node is wider. */
const inCircle =
  (radius: (w: number, h: number) => number): Area =>
  (w, h) => {
    const n = radius(w, h) * (1 - Math.SQRT1_2)
    return [n, n, w - 2 * n, h - 2 * n]
  }
const halfHeight = (_w: number, h: number) => h / 2

const box = (generator: BoxGenerator, area: Area = whole, bordered = false): Outline => ({
  draw: (w, h, path) => generator(0, 0, w, h, path),
  area,
  bordered,
})
const round = (generator: RoundGenerator, radius = halfHeight, bordered = false): Outline => ({
  draw: (w, h, path) => generator(0, 0, radius(w, h), path),
  area: inCircle(radius),
  bordered,
})
const polygon = (corners: number): Outline =>
  round((x, y, r, path) => P.squareMultiBorder(x, y, corners, r, path))
/**
 * A symbol as long as its box, its bars sized by the height as far as `ratio` (width to height) leaves room
 * for its arrows. The text goes into a square at its start or in its middle.
 */
const symbol = (generator: SizedGenerator, ratio: number, middle = false): Outline => {
  const size = (w: number, h: number) => Math.min(h, w / ratio)
  return {
    draw: (w, h, path) => generator(0, 0, w, h, size(w, h), path),
    area: (w, h, b) => {
      const side = size(w, h)
      return [b + (middle ? (w - side) / 2 : 0), b, side - 2 * b, h - 2 * b]
    },
  }
}
/** The length of a head that is as wide as the box, or the longest for which the arrow has room. */
const headLength = (across: number, along: number) => Math.min(across, along / Math.cos(Math.PI / 6))
const blockArrow = (ratio: number, notched: boolean, plain: boolean): Outline => ({
  draw: (w, h, path) => P.endBigArrowLine(0, h / 2, w, h / 2, headLength(h, w), ratio, notched, plain, path),
  area: inset,
})
const percentBox =
  (generator: SizedGenerator, percent: number): Draw =>
  (w, h, path) =>
    generator(0, 0, w, h, percent, path)
/** Below a cut of 40 percent. */
const belowCut: Area = (w, h) => [0, percentInset(h, 40), w, h - percentInset(h, 40)]

const chatBox = (generator: typeof P.calloutLeftBottom, pointsUp = false): Outline => ({
  draw: (w, h, path) => generator(0, 0, w, h, 38, 30, path),
  area: (w, h) => {
    const tip = Math.floor((38 * h) / 200)
    return [0, pointsUp ? tip : 0, w, h - tip]
  },
})

const rectangle = box(P.rect, inset)
const simpleCard: Outline = {
  draw: percentBox(P.card, 40),
  area: (w, h) => [10, percentInset(h, 40), w - 15, h - percentInset(h, 40)],
}

const outlines: Partial<Record<S, Outline>> = {
  [S.RECTANGLE]: rectangle,
  [S.TEXT]: rectangle,
  [S.ROUND_RECTANGLE]: { draw: (w, h, path) => P.roundRect(0, 0, w, h, 10, 50, path), area: inset },
  [S.ACTIVITY_SYNC]: { draw: (w, h, path) => P.roundRect(0, 0, w, h, 2, 50, path), area: inset, solid: true },
  // Below the sign in its corner.
  [S.COMPONENT]: box(P.component, (w, h, b) => [b, h / 4 + 5, w - 2 * b, (3 * h) / 4 - 5 - b], true),

  [S.PLAIN_NO_ANGLE_ARROW]: {
    draw: (w, h, path) => P.noAngleArrowLine(0, 0, w, h, h, false, path),
    area: inset,
  },
  [S.PLAIN_INDENT_NO_ANGLE_ARROW]: {
    draw: (w, h, path) => P.noAngleArrowLine(0, 0, w, h, h, true, path),
    area: inset,
  },
  [S.SMALL_HEAD_BIG_PLAIN_ARROW]: blockArrow(0.25, false, true),
  [S.BIG_HEAD_BIG_PLAIN_ARROW]: blockArrow(3, false, true),
  [S.BIG_PLAIN_ARROW]: blockArrow(1, false, true),
  [S.BIG_PLAIN_INDENT_ARROW]: blockArrow(1, true, true),
  [S.BIG_HEAD_BIG_PLAIN_INDENT_ARROW]: blockArrow(3, true, true),
  [S.SMALL_HEAD_BIG_ITALIC_ARROW]: blockArrow(0.4, false, false),
  [S.BIG_HEAD_BIG_ITALIC_ARROW]: blockArrow(3, false, false),
  [S.BIG_HEAD_BIG_ITALIC_INDENT_ARROW]: blockArrow(3, true, false),
  [S.ANGLE_HEAD_BIG_PLAIN_ARROW]: blockArrow(0, false, true),
  [S.ANGLE_HEAD_BIG_ITALIC_ARROW]: blockArrow(0, false, false),

  [S.CALL_OUT_ARROW]: symbol(P.callOutArrowLine, 1.6),
  [S.CALL_OUT_TWO_ARROW]: symbol(P.callOutTwoArrowLine, 2.2, true),
  [S.QUAD_ARROW]: symbol(P.quadArrowLine, 1, true),
  [S.TEN]: symbol(P.ten, 1, true),
  [S.T]: symbol(P.t, 1, true),
  [S.BEND_ARROW]: { ...symbol(P.bendArrowLine, 1), hollow: true },
  [S.BEND_TWO_ARROW]: { ...symbol(P.bendTwoArrowLine, 1), hollow: true },
  [S.BEND_LINE]: { ...symbol(P.bendLine, 1), hollow: true },

  // Arrows that fill their box; the text leaves out the heads and keeps the middle third.
  [S.LEFT_BIG_ARROW]: {
    draw: (w, h, path) => P.endBigArrowLine(w, h / 2, 0, h / 2, headLength(h, w), 1, false, true, path),
    area: (w, h) => [h, h / 3, w - h, h / 3],
  },
  [S.RIGHT_BIG_ARROW]: {
    draw: (w, h, path) => P.endBigArrowLine(0, h / 2, w, h / 2, headLength(h, w), 1, false, true, path),
    area: (w, h) => [0, h / 3, w - h, h / 3],
  },
  [S.TOP_BIG_ARROW]: {
    draw: (w, h, path) => P.endBigArrowLine(w / 2, h, w / 2, 0, headLength(w, h), 1, false, true, path),
    area: (w, h) => [w / 3, w, w / 3, h - w],
  },
  [S.BOTTOM_BIG_ARROW]: {
    draw: (w, h, path) => P.endBigArrowLine(w / 2, 0, w / 2, h, headLength(w, h), 1, false, true, path),
    area: (w, h) => [w / 3, 0, w / 3, h - w],
  },
  [S.TOP_BOTTOM_BIG_ARROW]: {
    draw: (w, h, path) => P.twoEndsBigArrowLine(w / 2, 0, w / 2, h, headLength(w, h / 2), path),
    area: (w, h) => [w / 3, w, w / 3, h - 2 * w],
  },
  [S.LEFT_RIGHT_BIG_ARROW]: {
    draw: (w, h, path) => P.twoEndsBigArrowLine(0, h / 2, w, h / 2, headLength(h, w / 2), path),
    area: (w, h) => [h, h / 3, w - 2 * h, h / 3],
  },
  [S.LINE]: { draw: (w, h, path) => path.moveTo(0, h / 2).lineTo(w, h / 2), area: whole, solid: true },
  [S.LINE_VERTICAL]: {
    draw: (w, h, path) => path.moveTo(w / 2, 0).lineTo(w / 2, h),
    area: whole,
    solid: true,
  },

  [S.ROUND]: round(P.circle),
  [S.HALF_HALF_ROUND]: round(P.halfHalfCircle),
  [S.SECTOR]: round(P.sector),
  [S.ENTITY_OBJECT]: round(P.entityObject, halfHeight, true),
  // Below the arrow at its top.
  [S.CONTROL_OBJECT]: {
    ...round(P.controlObject, halfHeight, true),
    area: (w, h) => [0.12 * w, 0.33 * h, 0.76 * w, 0.5 * h],
  },
  [S.ACTIVITY_START]: { ...round(P.circle), solid: true },
  [S.ACTIVITY_ABORT]: round(P.activityAbort),
  [S.SIMPLE_FIVE_BORDER]: polygon(5),
  [S.SIMPLE_SIX_BORDER]: polygon(6),
  [S.SIMPLE_EIGHT_BORDER]: polygon(8),
  [S.TRIANGLE_SQUARE]: { ...polygon(3), area: (w, h) => [0.26 * w, 0.45 * h, 0.48 * w, 0.42 * h] },
  [S.SIMPLE_QUEUE]: round(P.queue, (_w, h) => h / 2 - 1, true),
  [S.BOUNDARY_OBJECT]: {
    draw: (w, _h, path) => P.boundaryObject(0, 0, w / 2, path),
    area: (w, h) => {
      const [x, y, width, height] = inCircle(() => w / 2)(w, h, 0)
      return [x + w / 4, y, width - w / 4, height]
    },
    bordered: true,
  },
  [S.ACTIVITY_END]: {
    draw: (_w, h, path) => P.activityEnd(2, 2, h / 2 - 2, path),
    ring: (_w, h, path) => P.circle(2, 2, h / 2 - 2, path),
    area: inCircle((_w, h) => h / 2 - 2),
  },
  [S.TOP_SUB_ROUND]: {
    draw: (_w, h, path) => P.halfCircle(0, 0, h - 1, path),
    area: (w, h) => {
      const n = (h - 1) * (1 - Math.SQRT1_2)
      return [n, n + h / 3, w - 2 * n, h / 3 - n]
    },
  },
  [S.HEART]: {
    draw: (w, _h, path) => P.heart(0, 0, w / 40, 0, true, path),
    area: (w, h) => {
      const n = (w / 2) * (1 - Math.SQRT1_2)
      return [2 * n, n, w - 4 * n, h - 2 * n]
    },
  },
  [S.ELLIPSE]: {
    draw: (w, h, path) => P.elliptical(0, 0, w / 2, h / 2, path),
    // What the height takes away at both ends would leave an upright one no room.
    area: (w, h) => (w > 0.75 * h ? [h / 4, h / 3, w - h / 2, h / 3] : [w / 6, h / 4, (2 * w) / 3, h / 2]),
  },
  [S.TOP_SUB_ELLIPSE]: {
    draw: (w, h, path) => P.halfElliptical(0, 0, w / 2, h / 2 - 1, path),
    area: (w, h) => [h / 3, h / 3, w - (2 * h) / 3, (2 * h) / 3],
  },
  [S.LEFT_SUB_ELLIPSE]: {
    draw: (w, h, path) => P.leftHalfElliptical(0, 0, w / 2, h / 2 - 1, path),
    area: (w, h) => [h / 5, h / 3, w - h / 3, (3 * h) / 5],
  },

  [S.PACKAGE]: box(P.package, (w, h, b) => [b, b + 15, w - 2 * b, h - 2 * b - 15], true),
  // The text names the parts: it goes into the tab.
  [S.COMPONENT_PARTS]: box(
    P.componentParts,
    (w, _h, b) => [b + 5, b, P.partsTab(w) - 2 * b - 5, 20 - b],
    true,
  ),
  [S.MODULE]: box(P.module, (w, h, b) => [b + 0.4 * h, b, w - 2 * b - 0.4 * h, h - 2 * b], true),
  [S.COLLECT]: {
    draw: (w, h, path) => P.collect(0, 1, w, h - 1, path),
    area: (w, h, b) => [w / 3, (2 * h) / 3, w / 3, h / 3 - b],
  },
  [S.CUBE]: {
    draw: percentBox(P.cube, 20),
    area: (w, h, b) => {
      const [dx, dy] = [percentInset(w, 20), percentInset(h, 20)]
      return [dx + b, dy + b, w - dx - 2 * b, h - dy - 2 * b]
    },
    bordered: true,
  },
  [S.NODE]: {
    draw: percentBox(P.node, 20),
    area: (w, h, b) => {
      const [dx, dy] = [percentInset(w, 20), percentInset(h, 20)]
      return [b, dy + b, w - dx - 2 * b, h - dy - 2 * b]
    },
    bordered: true,
  },
  [S.SQUARE_CUBE]: box(
    P.squareCube,
    (w, h, b) => {
      const [dx, dy] = [Math.floor(w / 4), Math.floor(h / 4)]
      return [dx + b, dy + b, w - dx - 2 * b, h - dy - 2 * b]
    },
    true,
  ),
  [S.DIAMOND]: box(P.diamond, (w, h) => [w / 5, h / 5, (3 * w) / 5, (3 * h) / 5]),
  [S.SIMPLE_FIVE_ANGLE]: box(P.pentagram, (w, h) => [w / 5, 0.34 * h, (3 * w) / 5, 0.42 * h]),
  [S.SIMPLE_CLOUD]: box(P.cloud, (w, h) => [0.22 * w, 0.45 * h, 0.56 * w, 0.5 * h]),
  [S.SIMPLE_DATABASE]: box(P.databaseHorizontal, (w, h) => [0, 0, w - h / 2, h], true),
  [S.SIMPLE_VERTICAL_DATABASE]: box(P.databaseVertical, (w, h) => [0, w / 4, w, h - w / 4], true),
  [S.DATA_STORE]: {
    draw: (w, h, path) => P.dataStore(0, 1, w, h - 1, path),
    area: (w, h) => [0, w / 4, w, h - w / 4],
    bordered: true,
  },
  [S.SIMPLE_OUTER_DATA]: box(P.outData, (w, h) => [0, 0, w - h / 4, h]),
  [S.SIMPLE_MESSAGE_BOX]: box(P.email, (w, h) => [0, h / 3, w, (2 * h) / 3], true),
  [S.SIMPLE_DOCUMENT]: box(P.document, (w, h) => [0, 0, w, h - w / 16]),
  [S.BOTTOM_LEFT_CHAT_BOX]: chatBox(P.calloutLeftBottom),
  [S.TOP_LEFT_CHAT_BOX]: chatBox(P.calloutLeftTop, true),
  [S.BOTTOM_RIGHT_CHAT_BOX]: chatBox(P.calloutRightBottom),
  [S.TOP_RIGHT_CHAT_BOX]: chatBox(P.calloutRightTop, true),
  [S.SIMPLE_CARD]: simpleCard,
  [S.COMMENT]: simpleCard,
  [S.PAGE_OUT]: { draw: percentBox(P.pageOut, 40), area: belowCut },
  [S.LOOP_LIMIT]: { draw: percentBox(P.loopLimit, 40), area: belowCut },
  [S.SIMPLE_NOTE]: { draw: percentBox(P.note, 40), area: belowCut, bordered: true },
  [S.SIMPLE_FOUR_BORDER]: {
    draw: percentBox(P.manualInput, 33),
    area: (w, h) => [0, Math.floor(0.33 * h), w, h - Math.floor(0.33 * h)],
  },
  [S.SKEWX_RECTANGLE]: {
    draw: percentBox(P.biasRect, 30),
    area: (w, h) => [percentInset(w, 30), 0, w - 2 * percentInset(w, 30), h],
  },
  [S.SIMPLE_PREPARE]: {
    draw: percentBox(P.prepare, 45),
    area: (w, h) => [percentInset(w, 45) / 2, 0, w - percentInset(w, 45), h],
  },
  [S.STEP]: {
    draw: percentBox(P.step, 45),
    area: (w, h) => [percentInset(w, 45), 0, w - 2 * percentInset(w, 45), h],
  },
  [S.TAG]: { draw: percentBox(P.tag, 45), area: (w, h) => [0, 0, (3 * w) / 4, h] },
  [S.SIGNAL_RECEIVE]: { draw: percentBox(P.signalReceive, 45), area: (w, h) => [0, 0, (3 * w) / 4, h] },
  [S.SIMPLE_DISPLAY]: box(P.display, (w, h) => [h / 4, 0, w - h / 4, h]),
  [S.LEFT_RIGHT_FULL_ROUND_RECTANGLE]: box(P.leftRightFullRoundRect, (w, h) => [h / 4, 0, w - h / 2, h]),
  [S.SUB_PROCESS]: box(
    P.subProcess,
    (w, h, b) => {
      const bar = (w - 4 * b) / 10
      return [bar, 0, w - 2 * bar, h]
    },
    true,
  ),
  [S.INNER_STORE]: box(
    P.innerStore,
    (w, h, b) => {
      const bar = (w - 4 * b) / 10
      return [bar, bar, w - bar, h - bar]
    },
    true,
  ),
  // The rounded ends stay one unit inside the box.
  [S.TOP_ROUND_RECTANGLE]: { draw: (w, h, path) => P.topFullRoundRect(0, 1, w, h, path), area: whole },
  [S.BOTTOM_ROUND_RECTANGLE]: {
    draw: (w, h, path) => P.bottomFullRoundRect(0, 0, w, h - 1, path),
    area: whole,
  },
  [S.RIGHT_ROUND_RECTANGLE]: {
    draw: (w, h, path) => P.rightFullRoundRect(0, 0, w - 1, h, path),
    area: whole,
  },
  [S.LEFT_ROUND_RECTANGLE]: box(P.leftFullRoundRect),
  [S.TRIANGLE_STRAIT_ANGLE]: box(P.straitAngleTriangle, (w, h) => [0.04 * w, 0.45 * h, w / 2, h / 2]),
  [S.TRIANGLE_ISOSCELES]: {
    draw: (w, h, path) => P.isoscelesTriangle(h, 0, w, 0, path),
    area: (w, h) => [w / 4, 0.45 * h, w / 2, h / 2],
  },
  [S.SIMPLE_HEAD_BODY]: {
    draw: (w, h, path) => P.man(0, 0, w / 2, h, path),
    area: whole,
    bordered: true,
  },
  [S.SIMPLE_HEAD_BODY_HAND_DOWN]: {
    draw: (w, h, path) => P.smallMan(0, 0, w / 2, h, path),
    area: (w, h) => [0, w, w, h - w],
  },
  [S.SIMPLE_GROUP_PEOPLES]: { draw: (w, h, path) => P.groupMan(0, 0, w / 2, h, path), area: whole },
}

/** Shapes without an outline of their own, icons among them, have that of a rectangle. */
export const outlineOf = (shape: S): Outline => outlines[shape] ?? rectangle

/** Enters the outline of a shape that comes with its node type. */
export const addOutline = (shape: number, outline: Outline) => (outlines[shape as S] = outline)

/** Their records have a shape, which is not what they show. */
const pictures = [
  FunctionType.STATIC_PRESET_GRAPH,
  FunctionType.STATIC_GRAPH,
  FunctionType.SEQUENCE_LIFE_LINE,
]

/** What draws a node that does not fill its box. A stick figure has no inside: lines end beside it. */
export function drawnOutline(type: number, shape: S): Outline['draw'] | undefined {
  // Round topics are stretched by their text.
  const isStretched = shape === S.ROUND && functionTypeOf(type) === FunctionType.TREE_ROOT_NODE
  const { draw, ring = draw } = outlineOf(isStretched ? S.ELLIPSE : shape)
  const fillsBox = draw === rectangle.draw || shape === S.SIMPLE_HEAD_BODY
  return fillsBox || pictures.includes(functionTypeOf(type)) ? undefined : ring
}
