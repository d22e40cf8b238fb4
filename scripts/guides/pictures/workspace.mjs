// Pictures of the articles on the workspace and on formulae.
import { order } from '../drawings.mjs'

/** Frames parts of the page and names them, at a place where the name covers nothing. */
const frame = (studio, parts) =>
  studio.page.evaluate((parts) => {
    // Runs in the page, so the parts have to be passed in as plain data. The place is CSS for the
    // name, measured from the frame: the default is the lower right corner inside, and left:100%
    // puts the name outside on the right.
    for (const [name, x, y, width, height, place = 'right:6px;bottom:6px'] of parts) {
      const box = document.createElement('div')
      // With border-box the border lies within the given width and height, so neighbouring frames
      // do not grow into each other.
      box.style.cssText = `position:fixed;left:${x}px;top:${y}px;width:${width}px;height:${height}px;z-index:99999;box-sizing:border-box;border:2px solid #d2542e;border-radius:6px`
      const label = document.createElement('b')
      label.textContent = name
      label.style.cssText = `position:absolute;${place};padding:2px 8px;border-radius:4px;background:#d2542e;color:#fff;font-size:13px;white-space:nowrap`
      box.append(label)
      document.body.append(box)
    }
  }, parts)

const formula = {
  title: '公式',
  kind: 'PLAIN_FREE_STYLE',
  size: [1050, 700],
  nodes: { box: { type: 'ROUND_RECTANGLE', at: [80, 60], size: [300, 130], text: '求根公式' } },
}

/**
 * Expects the formula scene to be open, as it finds the box by that text. Used within a film it
 * records each step; used for the cover it takes no frames and its pauses shrink to 300 ms at
 * most.
 */
async function writeFormula(studio) {
  await studio.rightClick(studio.node('求根公式'))
  await studio.menu('其他操作', '启用LaTeX')
  await studio.doubleClick([440, 250])
  // Selects the old text so that the formula replaces it. The doubled backslashes below are typed
  // as single ones.
  await studio.key('Control+a')
  await studio.type('x=\\frac{-b\\pm\\sqrt{b^2-4ac}}{2a}')
  await studio.click([800, 520])
}

export default {
  async 'articles/DrawingWorkspaceDemo/drawWorkspace.jpg'(studio) {
    await studio.open(order, { width: 1440, height: 860 })
    await studio.click('[aria-label="属性面板"]')
    await studio.click(studio.node('校验库存'))
    await studio.move([900, 700])
    await frame(studio, [
      ['标题栏', 60, 2, 530, 28, 'right:6px;bottom:0'],
      ['菜单栏', 60, 32, 530, 26, 'right:6px;bottom:-2px'],
      ['工具栏', 2, 60, 1434, 42, 'left:950px;bottom:6px'],
      ['组件面板', 2, 106, 184, 722, 'left:100%;bottom:60px'],
      ['导航窗口', 1022, 118, 166, 272, 'right:100%;bottom:6px'],
      ['属性面板', 1190, 106, 248, 722],
      ['标签栏', 190, 812, 300, 24, 'left:100%;bottom:-2px'],
      ['功能按钮', 884, 30, 552, 28, 'left:6px;bottom:0'],
    ])
    // Goes to the page directly, because the studio's stills do not ask for a type and come out as
    // PNG.
    return studio.page.screenshot({ type: 'jpeg', quality: 88 })
  },

  async 'articles/DrawingWorkspaceDemo/collapsed.png'(studio) {
    await studio.open(order)
    await studio.click('[aria-label="折叠标题栏"]')
    await studio.click([192, 420])
    // Lets the panes finish folding before the still, which without a part shows the whole window.
    await studio.rest(600)
    return studio.still()
  },

  async 'articles/LaTeXDemo/demo.gif'(studio) {
    await studio.open(formula, { width: 1280, height: 760 })
    return studio.film([210, 128, 720, 560], () => writeFormula(studio))
  },

  async 'articles/LaTeXDemo/cover.png'(studio) {
    await studio.open(formula, { width: 1280, height: 760 })
    await writeFormula(studio)
    // Less than half as high as the film's part, as the cover shows just the finished formula.
    return studio.still([210, 128, 460, 270])
  },

  async 'articles/DrawingElementDemo/cover.jpeg'(studio) {
    await studio.open(order)
    await studio.click(studio.node('校验库存'))
    return studio.page.screenshot({
      type: 'jpeg',
      quality: 88,
      clip: { x: 0, y: 104, width: 800, height: 500 },
    })
  },
}
