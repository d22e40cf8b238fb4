/*
 * Template rows for small rectangles and for larger frames, which differ in size, corners, title
 * and direction. Each row has a container object, even if it is empty: addNodeTypes, for one,
 * tests just whether it is there, so dropping an empty one would change what the type is. Rows
 * without squareCorners are the rounded ones. The split frames take fill and border width from the
 * shared styles below, while dashed or dotted comes from the border field of the row itself.
 */
import type { NodeStyle } from '../nodeStyle'
import type { NodeTypeRepo } from '../template'

/** A container that only splits the drawing: a frame without a fill. */
const split: Partial<NodeStyle> = { fill: 'rgba(255,255,255,0)', border: { size: 2 } }
/**
 * The spread is shallow, so this border replaces the one in split as a whole. The size of 2 must
 * therefore be repeated; with the radius alone the width would be lost. The fill, with its alpha
 * of 0, is carried over.
 */
const roundSplit: Partial<NodeStyle> = { ...split, border: { size: 2, radiusValue: 20 } }

/** Small rectangles and rectangular containers; all of them can hold other nodes. */
export const FreeStyleNodeTypeRepo: NodeTypeRepo = {
  SMALL_HORIZONTAL_RECT_NODE: { shape: 'RECTANGLE', size: [90, 30], container: { squareCorners: true } },
  SMALL_VERTICAL_RECT_NODE: { shape: 'RECTANGLE', size: [30, 90], container: { squareCorners: true } },
  SMALL_HORIZONTAL_ROUND_RECT_NODE: { shape: 'RECTANGLE', size: [90, 30], container: {} },
  SMALL_VERTICAL_ROUND_RECT_NODE: { shape: 'RECTANGLE', size: [30, 90], container: {} },
  SMALL_SQUARE_NODE: { shape: 'RECTANGLE', size: [60, 60], container: { squareCorners: true } },
  SMALL_ROUND_SQUARE_NODE: { shape: 'RECTANGLE', size: [60, 60], container: {} },
  DASHED_SPLIT_RECT_CONTAINER: {
    shape: 'RECTANGLE',
    size: [300, 200],
    border: { style: 'dashed' },
    style: split,
    container: { squareCorners: true },
  },
  DOT_SPLIT_RECT_CONTAINER: {
    shape: 'RECTANGLE',
    size: [300, 200],
    border: { style: 'dotted' },
    style: split,
    container: { squareCorners: true },
  },
  DASHED_SPLIT_ROUND_RECT_CONTAINER: {
    shape: 'RECTANGLE',
    size: [300, 200],
    border: { style: 'dashed' },
    style: roundSplit,
    container: {},
  },
  DOT_SPLIT_ROUND_RECT_CONTAINER: {
    shape: 'RECTANGLE',
    size: [300, 200],
    border: { style: 'dotted' },
    style: roundSplit,
    container: {},
  },
  HORIZONTAL_RECT_CONTAINER: { shape: 'RECTANGLE', size: [300, 200], container: { squareCorners: true } },
  VERTICAL_RECT_CONTAINER: {
    shape: 'RECTANGLE',
    size: [200, 300],
    container: { direction: 'row', squareCorners: true },
  },
  SQUARE_CONTAINER: { shape: 'RECTANGLE', size: [200, 200], container: { squareCorners: true } },
  VERTICAL_TITLE_RECT_CONTAINER: {
    shape: 'RECTANGLE',
    size: [140, 200],
    container: { title: '容器', squareCorners: true },
  },
  HORIZONTAL_TITLE_RECT_CONTAINER: {
    shape: 'RECTANGLE',
    size: [200, 140],
    container: { direction: 'row', title: '容器', squareCorners: true },
  },
  TITLE_SQUARE_CONTAINER: {
    shape: 'RECTANGLE',
    size: [200, 200],
    container: { title: '容器', squareCorners: true },
  },
}
