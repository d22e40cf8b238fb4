/*
 * Builds a classification tree of instruments from one table, working from the leaves back to the
 * root. The leaves are stacked downwards through the shared counter `row`, and whatever they
 * belong to is centred on them. The root therefore comes last, once the heights of the four
 * families are known.
 */
import { blue, curved, green, headless, ink, rose, sand, white } from './looks'
import type { Scene, SceneLine, SceneNode } from './scene'
import type { NodeStyle } from '@/model'

const kinds: [string, Partial<NodeStyle>, Record<string, string[]>][] = [
  ['弦乐器', green, { 拉弦: ['小提琴', '大提琴', '二胡'], 弹拨: ['吉他', '琵琶', '古筝'] }],
  ['管乐器', blue, { 木管: ['长笛', '单簧管', '竹笛'], 铜管: ['小号', '长号', '圆号'] }],
  ['打击乐器', sand, { 有音高: ['木琴', '编钟'], 无音高: ['小军鼓', '铜锣'] }],
  ['键盘乐器', rose, { '': ['钢琴', '管风琴', '手风琴'] }],
]

const nodes: Record<string, SceneNode> = {}
const lines: SceneLine[] = []
const columns = [178, 418, 658, 918]
/**
 * Returns y so that the caller can centre the parent on it. The name is also the key in `nodes`,
 * so a repeated name would replace the earlier box.
 */
const box = (name: string, column: number, y: number, look: Partial<NodeStyle>) => {
  nodes[name] = { type: 'PROCESS', mid: [columns[column], y], size: [120, 32], text: name, look }
  return y
}
const middleOf = (places: number[]) => (places[0] + places[places.length - 1]) / 2
const join = (from: string, to: string[]) =>
  to.forEach((name) => lines.push([`${from}.right`, `${name}.left`]))

// Each stands in the middle of what it splits into.
let row = 40
/**
 * In the first family six leaves at 40 to 250 put the groups at 82 and 208 and the family at 145;
 * `row` then goes from 292 to 306. A group without a name draws no box: its leaves are joined to
 * the family and its height is passed on.
 */
const places = kinds.map(([kind, look, groups]) => {
  const inner = Object.entries(groups).map(([group, members]) => {
    const y = middleOf(members.map((name) => box(name, 3, (row += 42) - 42, white)))
    join(group || kind, members)
    return group ? box(group, 2, y, look) : y
  })
  join(kind, Object.keys(groups).filter(Boolean))
  row += 14
  return box(kind, 1, middleOf(inner), look)
})
box('乐器', 0, middleOf(places), { ...white, fontSize: 18, fontWeight: 'bold' })
join(
  '乐器',
  kinds.map(([kind]) => kind),
)

export default {
  title: '乐器分类图',
  desc: '一个大类逐级分成小类的分支图',
  kind: 'PLAIN_FREE_STYLE',
  size: [1096, 865],
  look: { color: ink },
  lineLook: { ...curved, ...headless },
  nodes,
  lines,
} satisfies Scene
