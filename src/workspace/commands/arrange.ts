import { type Command, table } from './Command'
import { openDialog } from './dialogs'
import * as is from './rules'

const align = (name: string, icon: string, key: string, run: Command['run']): Command => ({
  name,
  icon,
  key,
  ready: is.nodesSelected,
  run,
})

const nudge = (name: string, icon: string, key: string, run: Command['run']): Command => ({
  name,
  icon,
  key,
  repeats: true,
  ready: is.movable,
  run,
})

const resize = (name: string, icon: string, run: Command['run']): Command => ({
  name,
  icon,
  ready: is.nodesSelected,
  run,
})

const restack = (name: string, icon: string, run: Command['run']): Command => ({
  name,
  icon,
  ready: is.standsAlone,
  run,
})

const rotate = (degrees: number): Command => ({
  name: `旋转${Math.abs(degrees)}度 ${degrees > 0 ? '顺' : '逆'}时针`,
  icon: degrees > 0 ? 'rotate-right' : 'rotate-left',
  suits: is.canRotate,
  run: ({ node }) => node!.rotate(degrees),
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
    ready: is.nodeSelected,
    run: () => openDialog('nodeSize'),
  },
  spaceHorizontally: resize('间距等宽', 'space-x', ({ canvas }) => canvas.equalHorizotalMiddleDistance()),
  spaceVertically: resize('间距等高', 'space-y', ({ canvas }) => canvas.equalVerticalMiddleDistance()),

  rotateRight15: rotate(15),
  rotateRight45: rotate(45),
  rotateRight90: rotate(90),
  rotateLeft15: rotate(-15),
  rotateLeft45: rotate(-45),
  rotateLeft90: rotate(-90),
  cancelRotation: {
    name: '取消旋转角度',
    icon: 'refresh',
    suits: is.canRotate,
    ready: ({ node }) => !!node?.data.style.transform?.rotate,
    run: ({ node }) => node!.cancelRotate(),
  },
})
