/*
 * Builds the table of commands that restack, align, move, size, space and rotate nodes. Small
 * factories fill in what a family has in common, above all the rule for when it is offered, so
 * that an entry adds little more than its words, icon and canvas call. Nothing is remembered here:
 * run receives the canvas and perhaps a node, and the canvas does the work, either on its
 * selection or on the node whose id it is given.
 */
import type { Phrase } from '@/plugins/locales'
import { type Command, type Rule, table } from './Command'
import { openDialog } from './dialogs'
import * as is from './rules'

const align = (name: Phrase, icon: string, key: string, run: Command['run']): Command => ({
  name,
  icon,
  key,
  ready: is.severalSelected,
  run,
})

/**
 * Unlike align it sets repeats, so a held arrow key keeps moving the selection, one pixel with
 * each run.
 */
const nudge = (name: Phrase, icon: string, key: string, run: Command['run']): Command => ({
  name,
  icon,
  key,
  repeats: true,
  ready: is.movable,
  run,
})

/**
 * Takes the rule first and returns a factory for commands that have no key, so that one rule
 * serves a whole family.
 */
const offeredFor =
  (ready: Rule) =>
  (name: Phrase, icon: string, run: Command['run']): Command => ({ name, icon, ready, run })

const resize = offeredFor(is.severalSizable)
const space = offeredFor(is.severalSelected)
/**
 * The runs built with this read node!.id without checking, so they need a place that has a node,
 * not just a selection.
 */
const restack = offeredFor(is.standsAlone)

/**
 * The sign gives the direction and the icon: 15 turns clockwise with rotate-right, -90 the other
 * way with rotate-left. With suits instead of ready, context menus leave the command out where it
 * doesn't apply.
 */
const rotate = (name: Phrase, degrees: number): Command => ({
  name,
  icon: degrees > 0 ? 'rotate-right' : 'rotate-left',
  suits: is.canRotate,
  run: ({ canvas, node }) => canvas.rotateNode(node!.id, degrees),
})

export const arrangeCommands = table({
  topLayer: restack('移至顶层', 'to-front', ({ canvas, node }) => canvas.topLayer(node!.id)),
  upLayer: restack('上移一层', 'arrow-up', ({ canvas, node }) => canvas.upLayer(node!.id)),
  downLayer: restack('下移一层', 'arrow-down', ({ canvas, node }) => canvas.downLayer(node!.id)),
  bottomLayer: restack('移至底层', 'to-back', ({ canvas, node }) => canvas.bottomLayer(node!.id)),

  alignHorizontalCenter: align('水平中心对齐', 'align-row', 'Ctl + Alt + X', ({ canvas }) =>
    canvas.alignHorizontalCenter(),
  ),
  alignVerticalCenter: align('垂直中心对齐', 'align-column', 'Ctl + Alt + Y', ({ canvas }) =>
    canvas.alignVerticalCenter(),
  ),
  alignLeft: align('左对齐', 'align-left', 'Ctl + ←', ({ canvas }) => canvas.alignLeft()),
  alignRight: align('右对齐', 'align-right', 'Ctl + →', ({ canvas }) => canvas.alignRight()),
  alignTop: align('顶部对齐', 'align-top', 'Ctl + ↑', ({ canvas }) => canvas.alignTop()),
  alignBottom: align('底部对齐', 'align-bottom', 'Ctl + ↓', ({ canvas }) => canvas.alignBottom()),

  moveLeft: nudge('左移', 'arrow-left', '←', ({ canvas }) => canvas.moveLeftOnePx()),
  moveRight: nudge('右移', 'arrow-right', '→', ({ canvas }) => canvas.moveRightOnePx()),
  moveUp: nudge('上移', 'arrow-up', '↑', ({ canvas }) => canvas.moveTopOnePx()),
  moveDown: nudge('下移', 'arrow-down', '↓', ({ canvas }) => canvas.moveBottomOnePx()),

  equalHeight: resize('组件等高', 'equal-height', ({ canvas }) => canvas.equalHeight()),
  equalWidth: resize('组件等宽', 'equal-width', ({ canvas }) => canvas.equalWidth()),
  equalSize: resize('组件等宽等高', 'equal-size', ({ canvas }) => canvas.equalWidthHeight()),
  editSize: {
    name: '编辑宽高',
    icon: 'resize',
    ready: is.sizable,
    run: () => openDialog('nodeSize'),
  },
  spaceHorizontally: space('间距等宽', 'space-x', ({ canvas }) => canvas.equalHorizotalMiddleDistance()),
  spaceVertically: space('间距等高', 'space-y', ({ canvas }) => canvas.equalVerticalMiddleDistance()),

  rotateRight15: rotate('旋转15度 顺时针', 15),
  rotateRight45: rotate('旋转45度 顺时针', 45),
  rotateRight90: rotate('旋转90度 顺时针', 90),
  rotateLeft15: rotate('旋转15度 逆时针', -15),
  rotateLeft45: rotate('旋转45度 逆时针', -45),
  rotateLeft90: rotate('旋转90度 逆时针', -90),
  cancelRotation: {
    name: '取消旋转角度',
    icon: 'refresh',
    suits: is.canRotate,
    // Without a node the first half is true but the second false, so the command stays
    // unavailable. A rotation of 0 counts as none.
    ready: ({ node }) => !node?.inGroup && !!node?.data.style.transform?.rotate,
    run: ({ canvas, node }) => canvas.cancelRotation(node!.id),
  },
})
