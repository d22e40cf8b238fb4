/*
 * Sketches three phone screens of a reading app and the two taps that lead from one to the next.
 * `screen` and `box` write into the shared `nodes` while the module loads, the frame of a screen
 * before its contents so that these lie on it. Ids have to be unique across the three screens.
 */
import { angled, ink, openHead, tint } from './looks'
import { text, title } from './parts'
import type { Scene, SceneNode } from './scene'

const paper = tint('#ffffff', ink)
const soft = tint('#c9d6da', '#9fb2b8')
const accent = tint('#7cc7ae', ink)
const nodes: Record<string, SceneNode> = {}

const box = (id: string, x: number, y: number, width: number, height: number, look = paper, words = '') =>
  (nodes[id] = { type: 'RECTANGLE', at: [x, y], size: [width, height], look, text: words })

/** A phone with the name of its screen above it. */
function screen(id: string, x: number, name: string) {
  nodes[`${id}Name`] = title(x + 120, 40, name)
  nodes[id] = { type: 'ROUND_RECTANGLE', at: [x, 70], size: [240, 460], look: paper }
}

// The four books on this screen fill two columns and two rows: book3 stands at 75 + 105 and 160 +
// 155. The first has the accent, and the reading progress is written below it.
screen('shelf', 50, '书架')
box('search', 70, 100, 200, 34, paper, '搜索书名')
;[0, 1, 2, 3].forEach((i) =>
  box(`book${i}`, 75 + (i % 2) * 105, 160 + Math.floor(i / 2) * 155, 85, 120, i ? soft : accent),
)
nodes.recent = text(117, 295, '在读 62%')
box('tabs', 70, 480, 200, 34, paper, '书架    发现    我的')

screen('book', 375, '详情')
box('cover', 445, 105, 100, 140, accent)
nodes.author = text(495, 270, '作者 · 12 万字')
;[0, 1, 2].forEach((i) => box(`line${i}`, 400, 300 + i * 26, i === 2 ? 120 : 190, 10, soft))
box('read', 400, 400, 190, 44, accent, '继续阅读')
box('notes', 400, 460, 190, 44, paper, '我的笔记')

screen('page', 700, '阅读')
// Nine grey bars below the chapter title stand for text. Those with i % 4 === 3, bars 3 and 7, are
// cut to 110 like the last line of a paragraph.
nodes.chapter = title(820, 115, '第三章')
;[0, 1, 2, 3, 4, 5, 6, 7, 8].forEach((i) =>
  box(`text${i}`, 725, 150 + i * 32, i % 4 === 3 ? 110 : 190, 10, soft),
)
box('progress', 725, 480, 190, 12, accent)

/**
 * The lines run level at the middle of what they concern on the detail screen: 175 is the middle
 * of the cover, 105 + 140 / 2, and 422 that of the reading button, 400 + 44 / 2.
 */
export default {
  title: '读书应用手绘草图',
  desc: '三个页面的手绘线框：书架、详情和阅读',
  kind: 'PLAIN_FREE_STYLE',
  size: [990, 580],
  look: { color: ink },
  lineLook: { ...angled, ...openHead },
  sketch: { enableStroke: true, enableFill: false, roughness: 1.5 },
  nodes,
  lines: [
    ['shelf.right@175', 'book.left@175', '点开'],
    ['book.right@422', 'page.left@422', '阅读'],
  ],
} satisfies Scene
