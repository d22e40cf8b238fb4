/*
 * Plain template rows keyed by type name, with size as width and height. The start, end, abort,
 * branch and history symbols carry the flags LSTDR, while the boxes and bars leave the flags out.
 * The two sync bars are one shape turned: 120 by 20 with anchors at top and bottom, and 20 by 120
 * with anchors at left and right, so shape, size and anchors have to be changed together. The two
 * history rows differ only in their text, which is not editable.
 */
import type { NodeTypeRepo } from '../template'

/**
 * Start, end and both sync bars refer to this one object, so a change made in place would reach
 * all four.
 */
const black = { fill: '#000000', color: '#FFFFFF' }

/** Activity and state diagram shapes. */
export const ActivityNodeTypeRepo: NodeTypeRepo = {
  ACTIVITY_START: {
    shape: 'ACTIVITY_START',
    size: [30, 30],
    flags: 'LSTDR',
    anchors: 'BORDER_MIDDLE',
    style: black,
  },
  ACTIVITY_ABORT: { shape: 'ACTIVITY_ABORT', size: [30, 30], flags: 'LSTDR', anchors: 'BORDER_MIDDLE' },
  ACTIVITY_END: {
    shape: 'ACTIVITY_END',
    size: [30, 30],
    flags: 'LSTDR',
    anchors: 'BORDER_MIDDLE',
    style: black,
  },
  ACTIVITY_OPERATE: { shape: 'LEFT_RIGHT_FULL_ROUND_RECTANGLE', size: [120, 40], anchors: 'BORDER_MIDDLE' },
  ACTIVITY_STATE: { shape: 'ROUND_RECTANGLE', size: [120, 60], anchors: 'BORDER_MIDDLE' },
  ACTIVITY_OBJECT: { shape: 'RECTANGLE', size: [120, 60], anchors: 'BORDER_MIDDLE' },
  ACTIVITY_BRANCH: {
    shape: 'DIAMOND',
    size: [40, 40],
    flags: 'LSTDR',
    anchors: 'BORDER_MIDDLE',
    style: { transform: { rotate: 0 } },
  },
  ACTIVITY_SYNC_HORIZONTAL: {
    shape: 'ACTIVITY_SYNC',
    size: [120, 20],
    anchors: 'SINGLE_TOP_BOTTOM_MIDDLE',
    style: black,
  },
  ACTIVITY_SYNC_VERTICAL: {
    shape: 'ACTIVITY_SYNC',
    size: [20, 120],
    anchors: 'SINGLE_LEFT_RIGHT_MIDDLE',
    style: black,
  },
  ACTIVITY_SEND_SIGNAL: { shape: 'TAG', size: [120, 40], anchors: 'BORDER_MIDDLE' },
  ACTIVITY_RECEIVE_SIGNAL: { shape: 'SIGNAL_RECEIVE', size: [120, 40], anchors: 'BORDER_MIDDLE' },
  ACTIVITY_HISTORY: {
    shape: 'ROUND',
    size: [60, 60],
    flags: 'LSTDR',
    text: 'H',
    anchors: 'BORDER_MIDDLE',
    style: { fontSize: 22, fontWeight: 'bolder' },
    editable: false,
  },
  ACTIVITY_HISTORY_DETAIL: {
    shape: 'ROUND',
    size: [60, 60],
    flags: 'LSTDR',
    text: 'H*',
    anchors: 'BORDER_MIDDLE',
    style: { fontSize: 22, fontWeight: 'bolder' },
    editable: false,
  },
}
