/*
 * Template rows for the roots and children of trees, which share the small style pieces below.
 * Each row has a container, since these nodes can hold others.
 */
import type { NodeBorder } from '../nodeStyle'
import type { NodeTypeRepo } from '../template'

/**
 * Builds a new border on each call: rounded(10) serves the box roots and rounded(5) the children.
 */
const rounded = (radiusValue: number): { border: NodeBorder } => ({
  border: { radiusType: 'PX', radiusValue },
})
/**
 * Half of each side makes a 60 by 60 box a circle and an 80 by 60 box an ellipse. The round roots
 * use it for both style and current.
 */
const circle: { border: NodeBorder } = { border: { radiusType: 'PERCENT', radiusValue: 50 } }
/**
 * Both downward roots share this object; the other roots state no direction.
 */
const growDown = { otherParams: { direction: 'BOTTOM' } }

/** Roots and children of trees and mind maps; a root grows to the right unless it says otherwise. */
export const TreeNodeTypeRepo: NodeTypeRepo = {
  TREE_ROOT: {
    shape: 'ROUND_RECTANGLE',
    size: [120, 80],
    flags: 'SDR',
    text: '向右生长',
    style: rounded(10),
    container: {},
  },
  TREE_ROOT_BOTTOM: {
    shape: 'ROUND_RECTANGLE',
    size: [160, 80],
    flags: 'SDR',
    text: '向下生长',
    style: rounded(10),
    container: growDown,
  },
  TREE_CHILD: { shape: 'ROUND_RECTANGLE', size: [100, 40], style: rounded(5), container: {} },
  TREE_ROOT_CIRCLE: {
    shape: 'ROUND',
    size: [60, 60],
    flags: 'SDR',
    text: '向右生长',
    style: circle,
    current: circle,
    container: {},
  },
  TREE_ROOT_CIRCLE_BOTTOM: {
    shape: 'ROUND',
    size: [80, 60],
    flags: 'SDR',
    text: '向下生长',
    style: circle,
    current: circle,
    container: growDown,
  },
  TREE_CHILD_NO_BORDER: {
    shape: 'TEXT',
    size: [100, 40],
    text: '内容',
    fill: 'transparent',
    style: { textAlign: 'left', border: { size: 0 } },
    current: { border: { size: 0 } },
    container: { squareCorners: true },
  },
}
