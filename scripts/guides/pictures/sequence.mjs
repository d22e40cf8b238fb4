// Pictures of the article on sequence diagrams.
import { looks } from '../drawings.mjs'

const window = { width: 1280, height: 800 }
/**
 * Clips are x, y, width and height in pixels of the browser window, while node places are in the
 * drawing's own coordinates.
 */
const paper = [0, 104, 900, 600]
const folder = 'articles/SequenceDiagramDemo/'

/** The heads of all end at one height. */
const life = (type, x, text) => {
  // The bottoms meet at 490: an actor starts at 30 and is 460 high, an object starts at 65 and is
  // 425 high.
  const y = type === 'SEQUENCE_ACTOR_LIFE_LINE' ? 30 : 65
  return { type, at: [x, y], size: [110, 490 - y], text }
}
/**
 * Takes the x of the lifeline it sits on: half of the lifeline's 110 less half of the bar's 12 is
 * 49, which centres the bar.
 */
const active = (x, y, height) => ({ type: 'SEQUENCE_ACTIVATION', at: [x + 49, y], size: [12, height] })
const back = { dashedLineType: 'BIG_DOT' }

const lives = {
  user: life('SEQUENCE_ACTOR_LIFE_LINE', 40, '顾客'),
  shop: life('SEQUENCE_OBJECT_LIFE_LINE', 260, '商城'),
  stock: life('SEQUENCE_OBJECT_LIFE_LINE', 480, '库存服务'),
}
const boxes = {
  asking: active(40, 150, 290),
  ordering: active(260, 170, 250),
  checking: active(480, 220, 90),
}
/**
 * The number after @ is a height in the drawing and has to lie within both bars: 240 fits ordering
 * (170 to 420) and checking (220 to 310).
 */
const messages = [
  ['asking.right@190', 'ordering.left@190', '提交订单'],
  ['ordering.right@240', 'checking.left@240', '查询库存'],
  ['checking.left@290', 'ordering.right@290', '库存充足', back],
  ['ordering.left@390', 'asking.right@390', '下单成功', back],
]
const drawing = {
  title: '下单时序图',
  kind: 'SEQUENCE_DIAGRAM',
  size: [1050, 700],
  look: looks.look,
  lineLook: { ...looks.lineLook, strategyType: 'NO_SPLIT' },
  nodes: { ...lives, ...boxes },
  lines: messages,
}
/**
 * The messages go too, since they name bars that are no longer there.
 */
const onlyLives = { ...drawing, nodes: lives, lines: [] }

/**
 * Opens the scene before filming starts, so that loading is not in the film.
 */
const film =
  (scene, act, part = paper) =>
  async (studio) => {
    await studio.open(scene, window)
    return studio.film(part, () => act(studio))
  }

export default {
  async [`${folder}component.png`](studio) {
    await studio.open(drawing, window)
    return studio.still([0, 340, 186, 330])
  },
  async [`${folder}message.png`](studio) {
    await studio.open(drawing, window)
    return studio.still([0, 142, 186, 76])
  },
  async [`${folder}sequence.png`](studio) {
    await studio.open(drawing, window)
    return studio.still([220, 134, 600, 500])
  },

  [`${folder}newActorLife.gif`]: film({ ...drawing, nodes: {}, lines: [] }, async (studio) => {
    await studio.drag(studio.offered('参与者生命线'), [330, 380])
    await studio.type('顾客')
    await studio.click([800, 600])
    await studio.drag(studio.offered('对象生命线'), [560, 380])
    await studio.type('商城')
    await studio.click([800, 600])
  }),

  [`${folder}newActivation.gif`]: film(onlyLives, async (studio) => {
    await studio.drag(studio.offered('激活'), [780, 400])
  }),

  [`${folder}addToLine.gif`]: film(onlyLives, async (studio) => {
    await studio.drag(studio.offered('激活'), [530, 400])
    await studio.drag(studio.offered('激活'), [748, 400])
  }),

  [`${folder}addToActivation.gif`]: film(
    { ...drawing, nodes: { ...lives, ordering: boxes.ordering }, lines: [] },
    async (studio) => {
      await studio.drag(studio.offered('激活(短)'), [527, 420])
    },
  ),

  // The button is pressed and not released, so the still catches the message half drawn. Outside a
  // film the pointer has to be added by hand.
  async [`${folder}sendMessage.png`](studio) {
    await studio.open({ ...drawing, lines: messages.slice(0, 1) }, window)
    await studio.showPointer()
    await studio.move([532, 370])
    await studio.press()
    await studio.move([738, 370])
    return studio.still([220, 134, 600, 500])
  },

  async [`${folder}beauty.gif`](studio) {
    await studio.open(drawing, window)
    // Lifelines line up as a drawing opens: only a hand brings them out of order.
    for (const [name, right, down] of [
      ['商城', -25, 40],
      ['库存服务', 45, 20],
    ]) {
      // Grips the head 15 pixels below its top edge. These drags come before the film, so no
      // frames are taken of them.
      const [x, y] = await studio.side(name, 'top')
      await studio.drag([x, y + 15], [x + right, y + 15 + down])
    }
    await studio.click([850, 680])
    return studio.film([186, 56, 1090, 600], async () => {
      await studio.click('[aria-label="一键美化绘图"]')
      // Here 1200 is how long the frame lasts in the GIF; the real wait before it is taken is 120
      // ms.
      await studio.hold(1200)
    })
  },

  async [`${folder}cover.png`](studio) {
    await studio.open(drawing, window)
    return studio.still([220, 134, 600, 375])
  },
}
