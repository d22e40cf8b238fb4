/*
 * Films how lines are drawn, joined to nodes, labelled and styled. The films of new lines start
 * from a drawing with a single line, those of editing from the whole order process. Nodes are
 * found by their text, lines and palette entries by window pixels, so a change of layout means
 * measuring those points again.
 */
import { order } from '../drawings.mjs'

const paper = [198, 108, 600, 470]
const withPalette = [0, 104, 740, 400]
const window = { width: 1280, height: 760 }
const { start, check, buy, enough } = order.nodes

/** Nodes that wait for their lines. */
const apart = {
  ...order,
  nodes: { start, check, enough, buy: { ...buy, at: [340, 130] } },
  lines: [['start.bottom', 'check.top']],
}

export default {
  async 'guides/UseLine/connectComponentLine.gif'(studio) {
    await studio.open(apart, window)
    return studio.film(paper, async () => {
      await studio.drag(await studio.side('校验库存', 'bottom'), studio.node('库存充足？'))
      await studio.drag(await studio.side('库存充足？', 'right'), await studio.side('通知采购', 'bottom'))
    })
  },

  async 'guides/UseLine/addSingleLine.gif'(studio) {
    await studio.open(apart, window)
    return studio.film([0, 56, 740, 440], async () => {
      await studio.click('button[aria-label^="画线模式"]')
      await studio.drag([500, 200], [680, 240])
      await studio.key('Escape')
    })
  },

  async 'guides/UseLine/dragNewLine.gif'(studio) {
    await studio.open(apart, window)
    return studio.film(withPalette, async () => {
      await studio.drag([72, 192], [520, 330])
      // Grips the new line's ends: with the drop at (520, 330), they lie 60 below it and 60 to its
      // right. All three points have to move together.
      await studio.drag([520, 390], await studio.side('库存充足？', 'right'))
      await studio.drag([580, 330], studio.node('通知采购'))
    })
  },

  async 'guides/UseLine/chooseStyleAddLine.gif'(studio) {
    await studio.open(apart, window)
    return studio.film(withPalette, async () => {
      await studio.click([156, 192])
      await studio.drag(studio.node('校验库存'), studio.node('通知采购'))
    })
  },

  async 'guides/UseLine/editLine.gif'(studio) {
    await studio.open(order, window)
    return studio.film(paper, async () => {
      await studio.doubleClick([590, 310])
      await studio.type('补货后')
      await studio.click([660, 480])
    })
  },

  async 'guides/UseLine/updateLineStyle.gif'(studio) {
    await studio.open(order, window)
    return studio.film([198, 56, 760, 440], async () => {
      // Selects the line before the toolbar's lists are used; their entries count from 0, so 4 is
      // the fifth.
      await studio.click([480, 278])
      await studio.choose('线条风格', 4)
      await studio.choose('连线路径', 1)
      await studio.click([700, 420])
    })
  },
}
