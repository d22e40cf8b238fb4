/*
 * Pictures editing skills on the order's process: selecting, context menus, shortcuts, galleries
 * and tidying up. `menuOf` and `gallery` return functions that take a `studio`, so entries that
 * differ only in target or label share their steps, while the others spell theirs out. The areas
 * are tied to the window sizes, and a film's steps run inside its callback.
 */
import { order, withNodes } from '../drawings.mjs'

const paper = [198, 108, 600, 470]
const window = { width: 1280, height: 760 }
/** The drawing and the galleries that open from the right end of the toolbar. */
const withGallery = [250, 56, 1010, 530]

/** A still of the menu that a right click opens. */
const menuOf = (target, prepare) => async (studio) => {
  // `target` is either a page point or a node's text; an array is taken as a point. `prepare` may
  // be left out and runs before the right click.
  await studio.open(order, window)
  await prepare?.(studio)
  await studio.rightClick(Array.isArray(target) ? target : studio.node(target))
  // Takes the pointer to [150, 740], outside the area that spans 250 to 810 and 150 to 620, so it
  // rests on no entry in the picture.
  await studio.move([150, 740])
  return studio.still([250, 150, 560, 470])
}

const gallery = (button, card) => async (studio) => {
  await studio.open(order, { width: 1280, height: 600 })
  return studio.film(withGallery, async () => {
    // The gallery opens by hovering, so the button is pointed at and not clicked.
    await studio.move(`button[aria-label^="${button}"]`)
    await studio.rest(800)
    await studio.hold()
    await studio.click(`button[aria-label="${card}"]`)
    await studio.hold(1000)
    await studio.click(studio.page.locator('button:visible', { hasText: '应用到全部' }))
  })
}

/**
 * Shifts each node by its position in the list: the second moves by 34 and 8. There are six
 * offsets, so a seventh node would get NaN as its place.
 */
const untidy = withNodes(order, ({ at: [x, y] }, _, i) => ({
  at: [x + [0, 34, -18, 40, 30, -10][i], y + [0, 8, -6, 4, -30, 14][i]],
}))

export default {
  async 'guides/DrawingSkill/Select.gif'(studio) {
    await studio.open(order, window)
    return studio.film(paper, async () => {
      await studio.click(studio.node('校验库存'))
      // Control stays down across the second click, adding to the selection, and must be let go
      // before the drag.
      await studio.page.keyboard.down('Control')
      await studio.click(studio.node('通知采购'))
      await studio.page.keyboard.up('Control')
      await studio.drag([280, 320], [480, 505])
      await studio.click([640, 460])
    })
  },

  async 'guides/DrawingSkill/Keys.png'(studio) {
    await studio.open(order, window)
    await studio.click(studio.page.locator('.main-menu-name', { hasText: '帮助' }))
    await studio.menu('快捷键')
    await studio.rest(800)
    const { x, y, width } = await studio.box('.el-dialog:visible')
    const pages = await studio.box('.el-dialog:visible .el-pagination')
    // The height runs from the dialog's top to 16 below the page buttons. With a dialog at 100 and
    // buttons from 500 to 532, it is 532 + 16 - 100 = 448.
    return studio.still([x, y, width, pages.y + pages.height + 16 - y])
  },

  'guides/DrawingSkill/canvasMenu.png': menuOf([560, 200]),
  'guides/DrawingSkill/componentMenu.png': menuOf('校验库存'),
  'guides/DrawingSkill/lineMenu.png': menuOf([500, 278]),
  'guides/DrawingSkill/groupMenu.png': menuOf('校验库存', async (studio) => {
    await studio.drag([280, 160], [480, 320])
    // Groups what the drag has just selected, so that the right click that follows meets a group.
    await studio.key('Control+g')
  }),

  async 'guides/DrawingSkill/moveView.gif'(studio) {
    await studio.open('sampling', { width: 1000, height: 640 })
    return studio.film([186, 104, 800, 460], async () => {
      await studio.drag([890, 170], [890, 270])
      await studio.click([890, 150])
    })
  },

  async 'guides/DrawingSkill/removeBlank.gif'(studio) {
    await studio.open(order, { width: 1000, height: 640, alone: true })
    return studio.film([0, 56, 980, 500], async () => {
      await studio.click('button[aria-label^="裁剪画布多余空白区域"]')
    })
  },

  'guides/DrawingSkill/ChangeAllLine.gif': gallery('连线样式预览', '连线 24'),
  'guides/DrawingSkill/ChangeAllStyle.gif': gallery('快速修改整体风格', '快速修改整体风格 7'),

  async 'guides/DrawingSkill/BeautyDrawing.gif'(studio) {
    await studio.open(untidy, window)
    return studio.film(withGallery, async () => {
      await studio.click('button[aria-label^="一键美化绘图"]')
      await studio.rest(800)
      await studio.hold()
    })
  },
}
