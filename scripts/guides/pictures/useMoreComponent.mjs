/*
 * Makes the pictures of the component libraries: stills of whole drawings beside their palettes,
 * stills of the dialog that offers the libraries, and films of adding, searching and using
 * components. Two factories build the plain stills from a scene or a library's name and return
 * functions that wait for the studio; the other entries are written out. The fishbone is built
 * here from small helpers, and one robot picture serves both as a ready background and as an
 * uploaded file.
 */
import { green, looks, order, rose, sand, straight } from '../drawings.mjs'

const window = { width: 1280, height: 760 }

/** A whole drawing of a kind beside the components that it comes with. */
const kind =
  (scene, steps = 3) =>
  async (studio) => {
    await studio.open(scene, { width: 1000, height: 760, alone: true })
    // Zooms out one click at a time until the drawing fits; a larger one asks for more steps.
    for (let i = 0; i < steps; i++) await studio.click('button[aria-label="缩小画布"]')
    // Parks the pointer below the still, which ends at 104 + 570 = 674, so that no hover effect
    // shows.
    await studio.move([150, 750])
    await studio.rest(1000)
    return studio.still([0, 104, 985, 570])
  }

/** A library in the dialog that offers them all. */
const library = (name) => async (studio) => {
  await studio.open(order, window)
  await studio.page.getByText('更多组件').click()
  await studio.page.getByRole('treeitem', { name, exact: true }).getByText(name, { exact: true }).click()
  await studio.move([1200, 700])
  // Gives the dialog time to load the library's pictures before the still.
  await studio.rest(1500)
  return studio.still('.el-dialog:visible')
}

const cause = (x, y, text) => ({ type: 'ROUND_RECTANGLE', at: [x, y], size: [90, 34], text, look: sand })
/**
 * At 197 with a size of 6 the middle is at 200, like that of the tail (160 + 40) and the head (150
 * + 50), which keeps the spine level.
 */
const joint = (x) => ({ type: 'ROUND', at: [x, 197], size: [6, 6], look: { fill: '#3c4a50' } })
/**
 * Without arrowheads, as the pieces of the spine and the side bones have to read as plain strokes.
 */
const bone = { ...straight, lineWidth: 2, endArrow: { enable: false, style: 'NO' } }
/**
 * The line look has to follow the spread looks, which bring one of their own that would otherwise
 * win. The joints stand right of their causes, 203 against 135 for the first pair, so the bones
 * lean towards the head.
 */
const fishbone = {
  title: '交付为什么延期',
  kind: 'FISH_BONE',
  size: [1050, 800],
  ...looks,
  lineLook: bone,
  nodes: {
    tail: { type: 'FISH_TAIL', at: [20, 160], size: [60, 80], look: rose },
    head: { type: 'FISH_BODY', at: [470, 150], size: [110, 100], text: '延期', look: rose },
    people: cause(90, 50, '人手不足'),
    tools: cause(250, 50, '环境不稳'),
    needs: cause(90, 310, '需求变更'),
    tests: cause(250, 310, '测试太晚'),
    first: joint(200),
    second: joint(370),
  },
  lines: [
    ['tail.top', 'first.left'],
    ['first.right', 'second.left'],
    ['second.right', 'head.left'],
    ['people.bottom', 'first.top'],
    ['needs.top', 'first.bottom'],
    ['tools.bottom', 'second.top'],
    ['tests.top', 'second.bottom'],
  ],
}

const robot = `<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200" viewBox="0 0 200 200">
  <rect width="200" height="200" fill="#e9ebfe"/><path d="M100 20v30" stroke="#4a568f" stroke-width="8"/>
  <circle cx="100" cy="20" r="10" fill="#b4472e"/><rect x="40" y="50" width="120" height="110" rx="20" fill="#4a568f"/>
  <circle cx="75" cy="95" r="13" fill="#fff"/><circle cx="125" cy="95" r="13" fill="#fff"/>
  <path d="M70 132h60" stroke="#fff" stroke-width="8" stroke-linecap="round"/></svg>`
const pictured = (x, text, look) => ({
  type: 'RECTANGLE_PICTURE',
  at: [x, 70],
  size: [120, 120],
  text,
  look,
})

export default {
  'guides/UseMoreComponent/Process.png': kind('returns'),
  'guides/UseMoreComponent/Architecture.png': kind('layersAndDomains'),
  'guides/UseMoreComponent/DatabaseModel.png': kind('shopTables'),
  'guides/UseMoreComponent/ThinkMind.png': kind('launch'),
  'guides/UseMoreComponent/BPMN.png': kind('leave'),
  'guides/UseMoreComponent/UML.png': kind('payments', 4),
  'guides/UseMoreComponent/Venn.png': kind('agile'),
  'guides/UseMoreComponent/Fishbone.png': kind(fishbone),

  'guides/UseMoreComponent/Shape.png': library('基本图形'),
  'guides/UseMoreComponent/Function.png': library('功能组件'),
  'guides/UseMoreComponent/Container.png': library('容器组件'),
  'guides/UseMoreComponent/Arrow.png': library('箭头组件'),
  'guides/UseMoreComponent/otherImageComponents.png': library('AWS/Compute'),

  async 'guides/UseMoreComponent/ImageComponents.png'(studio) {
    // Base64 is needed because the markup holds colours with a #, which would end the data in a
    // plain data URL.
    const data = `data:image/svg+xml;base64,${Buffer.from(robot).toString('base64')}`
    const nodes = { empty: pictured(90, ''), robot: pictured(300, '', { bgPicture: data }) }
    await studio.open({ ...order, nodes, lines: [] }, window)
    return studio.still([198, 108, 600, 260])
  },

  async 'guides/UseMoreComponent/Custom.gif'(studio) {
    const nodes = { start: { type: 'START', at: [100, 60], text: '顾客提问', look: green } }
    await studio.open({ ...order, nodes, lines: [] }, window)
    return studio.film([0, 104, 740, 580], async () => {
      await studio.drag(studio.offered('图片'), [370, 310])
      await studio.rightClick([370, 310])
      // Starts waiting before the menu opens the file chooser and is awaited only afterwards:
      // later it would miss the event, and awaited here it would block the click that causes it.
      const chooser = studio.page.waitForEvent('filechooser')
      await studio.menu('其他操作', '上传背景图')
      const file = { name: 'robot.svg', mimeType: 'image/svg+xml', buffer: Buffer.from(robot) }
      await (await chooser).setFiles(file)
      await studio.hold(900)
    })
  },

  async 'guides/UseMoreComponent/InitComponents.png'(studio) {
    // Taller than the other windows, since the still reaches down to 104 + 680 = 784.
    await studio.open(order, { width: 1280, height: 800 })
    return studio.still([0, 104, 620, 680])
  },

  async 'guides/UseMoreComponent/SelectCustomComponents.gif'(studio) {
    await studio.open(order, window)
    const item = (name) => studio.page.getByRole('treeitem', { name, exact: true })
    return studio.film([0, 70, 1010, 670], async () => {
      await studio.click(studio.page.getByText('更多组件'))
      // A rest lets the dialog change without adding a frame; a hold adds one.
      await studio.rest(600)
      await studio.click(item('容器组件').locator('.el-checkbox'))
      await studio.click(studio.page.getByRole('button', { name: '使用', exact: true }))
      await studio.rest(600)
      await studio.hold()
    })
  },

  async 'guides/UseMoreComponent/SearchComponent.gif'(studio) {
    await studio.open(order, window)
    return studio.film([0, 104, 500, 440], async () => {
      // Puts the focus into the field, so that typing goes there and F2 is not pressed first.
      await studio.click('form[role=search] input')
      await studio.type('数据')
      await studio.key('Enter')
      await studio.hold(1000)
    })
  },
}
