// Pictures of the quick start, which other articles show too.
import { angled, blue, green, order, rose, sand, straight } from '../drawings.mjs'

/** The paper with the order's process. */
const paper = [198, 108, 600, 470]
/**
 * Used where an area or a point was measured for this size; entries that open without it get the
 * default size.
 */
const window = { width: 1280, height: 760 }

/**
 * One drawing with all kinds of lines. Rows are 64 apart: `from3` stands at 25 + 3 * 64 = 217.
 * Each `to` has its centre 16 lower than its `from`, at 57 against 41 in the first row, so that
 * bends and curves have a height to cross. The fourth item of a line overrides `lineLook` for that
 * line alone. Names must be unique, since `Object.fromEntries` keeps only the last of two equal
 * ones.
 */
const kindsOfLines = {
  title: '连线',
  kind: 'FREE_STYLE',
  size: [1050, 800],
  look: order.look,
  lineLook: straight,
  nodes: Object.fromEntries([
    ...['直线', '曲线', '二次贝塞尔曲线', '折线', '分段线'].flatMap((text, i) => [
      [`from${i}`, { type: 'ROUND_RECTANGLE', at: [20, 25 + i * 64], size: [116, 32], text, look: green }],
      [`to${i}`, { type: 'ROUND', at: [316, 42 + i * 64], size: [30, 30] }],
    ]),
    ['order', { type: 'ROUND_RECTANGLE', at: [400, 25], size: [70, 32], text: '订单', look: blue }],
    ['goods', { type: 'ROUND_RECTANGLE', at: [630, 25], size: [70, 32], text: '商品', look: blue }],
    ...[0, 1, 2, 3].flatMap((i) => [
      [`left${i}`, { type: 'ROUND', at: [400, 90 + i * 64], size: [30, 30] }],
      [`right${i}`, { type: 'ROUND', at: [670, 90 + i * 64], size: [30, 30] }],
    ]),
  ]),
  lines: [
    ['from0.right', 'to0.left'],
    ['from1.right', 'to1.left', '', { style: 'QB_CURVE' }],
    ['from2.right', 'to2.left', '', { style: 'CURVE' }],
    ['from3.right', 'to3.left', '', angled],
    ['from4.right', 'to4.left', '', { strategyType: 'SPLIT_BY_LENGTH' }],
    ['order.right', 'goods.left', '中间', { descInfo: { startDesc: '起点', endDesc: '终点' } }],
    ['left0.right', 'right0.left', '线宽 3px', { lineWidth: 3 }],
    ['left1.right', 'right1.left', '虚线', { dashedLineType: 'BIG_DOT', endArrow: { style: 'CIRCLE' } }],
    ['left2.right', 'right2.left', '空心箭头', { endArrow: { style: 'DIAMOND', arrowFill: false } }],
    ['left3.right', 'right3.left', '双箭头', { color: '#b4472e', startArrow: straight.endArrow }],
  ],
}

/**
 * Stills return after a single capture; films get their steps as a callback. Nodes are found by
 * their text, so a renamed node in `order` breaks the entries that name it.
 */
export default {
  async 'guides/QuickStart/Components.png'(studio) {
    await studio.open(order)
    return studio.still([0, 104, 700, 480])
  },

  async 'guides/QuickStart/Connection.png'(studio) {
    await studio.open(kindsOfLines)
    // Where two parts of a line meet, it can be bent.
    await studio.click([400, 430])
    await studio.drag([446, 434], [436, 462])
    // Ends outside the captured area, which reaches to 930 and 478.
    await studio.click([1000, 700])
    return studio.still([210, 128, 720, 350])
  },

  async 'guides/QuickStart/Anchor.png'(studio) {
    await studio.open(order)
    // Has to come before the capture, as the pointer belongs in this picture.
    await studio.showPointer()
    await studio.move(await studio.side('校验库存', 'right'))
    await studio.rest()
    return studio.still([250, 150, 440, 260])
  },

  async 'guides/QuickStart/Resize.png'(studio) {
    await studio.open(order)
    await studio.click(studio.node('校验库存'))
    // Leaves the area, which ends at 410, so that the selected node is shown without a pointer
    // over it.
    await studio.move([600, 500])
    return studio.still([250, 150, 440, 260])
  },

  async 'guides/QuickStart/DrawMode.png'(studio) {
    await studio.open(order)
    return studio.still([0, 56, 510, 46])
  },

  async 'guides/QuickStart/Selected.png'(studio) {
    await studio.open(order, window)
    await studio.showPointer()
    await studio.move([270, 235])
    // The button is pressed and not released before the still, so the picture catches the
    // selection while it is being drawn.
    await studio.press()
    await studio.move([500, 500])
    return studio.still(paper)
  },

  async 'guides/QuickStart/Edit.png'(studio) {
    await studio.open(order, window)
    await studio.showPointer()
    await studio.doubleClick(studio.node('校验库存'))
    return studio.still([250, 150, 440, 260])
  },

  async 'guides/QuickStart/Move.gif'(studio) {
    await studio.open(order, window)
    return studio.film(paper, async () => {
      const [x, y] = await studio.pointOf(studio.node('通知采购'))
      await studio.drag([x, y], [x + 40, y + 75], 18)
      // Starts where the first drag ended and goes back, so the film ends as it began.
      await studio.drag([x + 40, y + 75], [x, y], 18)
    })
  },

  async 'guides/QuickStart/MoveGroup.gif'(studio) {
    await studio.open(order, window)
    return studio.film(paper, async () => {
      // Drawn over an empty start point to select several nodes; dragging one of them afterwards
      // moves the group.
      await studio.drag([280, 340], [470, 570], 12)
      const [x, y] = await studio.pointOf(studio.node('打包发货'))
      await studio.drag([x, y], [x + 180, y + 20], 14)
    })
  },

  async 'guides/QuickStart/ResizeComponent.gif'(studio) {
    await studio.open(order, window)
    return studio.film([250, 150, 480, 300], async () => {
      const node = studio.node('通知采购')
      await studio.click(node)
      // Read after the click and used for the lower right corner: a node at [400, 300] of 120 by
      // 50 is dragged from [520, 350] to [570, 380].
      const { x, y, width, height } = await node.boundingBox()
      await studio.drag([x + width, y + height], [x + width + 50, y + height + 30])
    })
  },

  async 'guides/QuickStart/ConnectLine.gif'(studio) {
    // Starts with two lines at most, leaving the connections for the film to draw. A drag may end
    // on a node as a whole or on a given side of it.
    await studio.open({ ...order, lines: order.lines.slice(0, 2) }, window)
    return studio.film(paper, async () => {
      await studio.drag(await studio.side('库存充足？', 'bottom'), studio.node('打包发货'))
      await studio.drag(await studio.side('库存充足？', 'right'), await studio.side('通知采购', 'left'))
      await studio.drag(await studio.side('打包发货', 'bottom'), studio.node('完成'))
    })
  },

  async 'guides/QuickStart/Operates.gif'(studio) {
    await studio.open(order, window)
    return studio.film(paper, async () => {
      await studio.rightClick(studio.node('校验库存'))
      await studio.menu('复制')
      await studio.rightClick([620, 170])
      await studio.menu('粘贴')
      // Nothing is clicked between pasting and this key, so it acts on what the paste left
      // selected; the undo then takes the deletion back.
      await studio.key('Delete')
      await studio.key('Control+z')
    })
  },

  async 'guides/QuickStart/Rotate.gif'(studio) {
    await studio.open(order, window)
    return studio.film(paper, async () => {
      const node = studio.node('校验库存')
      await studio.click(node)
      const { x, y, width } = await node.boundingBox()
      // The handle for turning sits 17 to the right of the node's upper right corner and 13 above
      // it. For a node at [300, 200] that is 120 wide, the drag goes from [437, 187] to [460,
      // 245].
      await studio.drag([x + width + 17, y - 13], [x + width + 40, y + 45])
      await studio.rightClick(node)
      await studio.menu('旋转', '取消旋转角度')
    })
  },

  async 'guides/QuickStart/Layer.gif'(studio) {
    // The three circles overlap. `blue` spans 90 to 220, while `rose` starts at 130 and `sand` at
    // 170, so only its strip from 90 to 130 is free of both; the right click needs such a free
    // spot.
    const overlapping = {
      ...order,
      nodes: {
        blue: { type: 'ROUND', at: [90, 60], size: [130, 130], text: '设计', look: blue },
        sand: { type: 'ROUND', at: [170, 60], size: [130, 130], text: '开发', look: sand },
        rose: { type: 'ROUND', at: [130, 130], size: [130, 130], text: '测试', look: rose },
      },
      lines: [],
    }
    await studio.open(overlapping, window)
    return studio.film([250, 150, 560, 420], async () => {
      await studio.rightClick([330, 240])
      await studio.menu('调整层叠顺序', '移至顶层')
    })
  },

  async 'guides/QuickStart/ResizeCanvas.gif'(studio) {
    // The paper is only 600 wide here, so the node is dropped beyond its right edge.
    await studio.open({ ...order, size: [600, 800] }, { width: 1000, height: 760, alone: true })
    return studio.film([186, 104, 780, 480], async () => {
      await studio.drag(studio.node('通知采购'), [900, 400])
      await studio.rest(1200)
      await studio.hold()
    })
  },

  async 'guides/QuickStart/ScaleCanvas.gif'(studio) {
    await studio.open(order, window)
    return studio.film([198, 108, 520, 360], async () => {
      await studio.move([460, 320])
      await studio.wheel(-100, { key: 'Control', steps: 4 })
      // Seven steps against the four before, so the view ends three steps past where it started,
      // in the other direction.
      await studio.wheel(100, { key: 'Control', steps: 7 })
    })
  },

  async 'guides/QuickStart/QuickStartDemo.gif'(studio) {
    await studio.goTo('/drawWorkspace.vhtml', { width: 1280, height: 800 })
    await studio.rest(4000)
    // Must stay free of nodes and lines, because a click here ends the typing.
    const blank = [500, 470]
    const write = async (text) => {
      await studio.type(text)
      await studio.click(blank)
    }
    /** Draws a line to where nothing is yet, and chooses what comes there. */
    const goOn = async (from, side, to, type, text) => {
      // `from` is the text of a node already drawn, so each call depends on the ones before: the
      // node written as "主管审批" is where the next line starts.
      await studio.drag(await studio.side(from, side), to)
      await studio.click(studio.offered(type, '.floating-box'))
      await write(text)
    }
    // Handed to `film` without being called, so the building happens while it is filmed.
    const build = async () => {
      await studio.drag(studio.offered('开始'), [340, 165])
      await write('提交申请')
      await goOn('提交申请', 'bottom', [340, 225], '流程', '主管审批')
      await goOn('主管审批', 'bottom', [340, 305], '条件', '同意？')
      await goOn('同意？', 'bottom', [340, 430], '结束', '归档')
      await goOn('同意？', 'right', [500, 345], '流程', '退回修改')
      // Joins two nodes that exist, so no choice from the floating box follows.
      await studio.drag(await studio.side('退回修改', 'top'), await studio.side('主管审批', 'right'))
      // Aims at the line between the condition dropped at 305 and the end at 430, to write its
      // label; the next double click does the same on the line to the right.
      await studio.doubleClick([340, 405])
      await write('是')
      await studio.doubleClick([460, 345])
      await write('否')
    }
    return studio.film([0, 104, 700, 500], build, 1.4)
  },
}
