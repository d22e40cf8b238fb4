/*
 * Builds small drawings and SVG pictures in memory, then films a picture being put on a node as
 * its background. Each exported entry gives `film` a scene and an act; `film` opens the scene and
 * hands the act an `upload` function that goes through the context menu and the file chooser.
 * Pictures reach the page in two ways: `portrait` embeds one in the node's look from the start,
 * while `upload` feeds one in during the film.
 */
import { blue, green, looks, sand } from '../drawings.mjs'

/**
 * The viewBox equals the size, so the coordinates in the parts are pixels of the picture.
 */
const svg = (width, height, ...parts) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${parts.join('')}</svg>`

/** The sign of a coffee shop. */
const sign = svg(
  240,
  240,
  '<rect width="240" height="240" fill="#fff"/><circle cx="120" cy="120" r="112" fill="#107252"/>',
  '<path d="M62 92h96v44a40 40 0 0 1-40 40h-16a40 40 0 0 1-40-40z" fill="#fff"/>',
  '<path d="M158 104h10a18 18 0 0 1 0 36h-12" fill="none" stroke="#fff" stroke-width="10"/>',
  '<path d="M92 50q-10 14 0 28M118 46q-10 16 0 32" fill="none" stroke="#fff" stroke-width="7"/>',
)

/** The plan of a shop: walls, a counter, tables. */
const plan = svg(
  800,
  480,
  '<rect width="800" height="480" fill="#fff"/>',
  '<path d="M10 10h780v460H470m-120 0H10zM540 10v150m0 90v220" fill="none" stroke="#9aa5a9" stroke-width="12"/>',
  '<path d="M60 60h300v46H60z" fill="#dfe5e7"/>',
  ...[120, 280, 440].map((x) => `<circle cx="${x}" cy="300" r="42" fill="#e9eef0"/>`),
  '<path d="M600 50h140v60H600zM600 370h140v60H600z" fill="#dfe5e7"/>',
)

/** A person. */
const person = (ground, coat) =>
  svg(
    200,
    200,
    `<rect width="200" height="200" fill="${ground}"/><path d="M30 200a70 66 0 0 1 140 0z" fill="${coat}"/>`,
    '<circle cx="100" cy="84" r="38" fill="#f2cba8"/><path d="M60 82a40 42 0 0 1 80 0q-40-22-80 0z" fill="#3b2f2a"/>',
  )
/**
 * A node of 90 by 90 whose fill colours the picture's ground and whose border colours the coat.
 * Base64 is used because the SVG holds `#` and quotes, and a bare `#` would cut a data URL short.
 */
const portrait = (x, y, { fill, border }) => ({
  type: 'RECTANGLE',
  at: [x, y],
  size: [90, 90],
  look: {
    border,
    bgPicture: `data:image/svg+xml;base64,${Buffer.from(person(fill, border.color)).toString('base64')}`,
  },
})

/**
 * Leaving out `lines` gives a drawing without any.
 */
const scene = (title, nodes, lines = []) => ({
  title,
  kind: 'FREE_STYLE',
  size: [1050, 1500],
  ...looks,
  nodes,
  lines,
})

const sensor = (x, y, text) => ({ type: 'ROUND_RECTANGLE', at: [x, y], size: [76, 32], text, look: green })

/** Films a drawing; `upload` chooses a node's picture by its context menu. */
async function film(studio, drawing, act) {
  await studio.open(drawing, { width: 1080, height: 700, alone: true })
  // The area is on the page, not on the drawing.
  return studio.film([0, 104, 720, 480], () =>
    act(async (target, picture) => {
      await studio.rightClick(target)
      // Waiting starts before the menu is clicked and is awaited only afterwards. Awaited here, it
      // would block the click that opens the chooser; started after the click, it could miss the
      // event.
      const chooser = studio.page.waitForEvent('filechooser')
      await studio.menu('其他操作', '上传背景图')
      await (
        await chooser
      ).setFiles({ name: 'picture.svg', mimeType: 'image/svg+xml', buffer: Buffer.from(picture) })
      await studio.hold(900)
    }),
  )
}

/**
 * Upload points are page points, with the paper's corner at [210, 128]. The lead's node at [150,
 * 30] with a side of 90 has its centre at [195, 75], which gives [405, 203]. For the shop, [300,
 * 173] is [90, 45] on the drawing: just inside the container's top edge at 40 and above the camera
 * sensor at 110, so the container is hit and not a sensor.
 */
export default {
  'guides/CustomDrawingComponent/image.gif': (studio) =>
    film(
      studio,
      scene('开店计划', {
        title: { type: 'ROUND_RECTANGLE', at: [200, 63], size: [180, 48], text: '咖啡店开业', look: sand },
      }),
      async (upload) => {
        await studio.drag(studio.offered('图片'), [320, 215])
        // Aims at the very point of the drop, so the drag has to be finished first.
        await upload([320, 215], sign)
      },
    ),

  'guides/CustomDrawingComponent/container.gif': (studio) =>
    film(
      studio,
      scene('门店平面图', {
        shop: { type: 'HORIZONTAL_RECTANGLE_CONTAINER_NO_HEADER', at: [40, 40], size: [440, 264] },
        door: sensor(230, 250, '门磁'),
        camera: sensor(80, 110, '摄像头'),
        smoke: sensor(380, 150, '烟感'),
      }),
      (upload) => upload([300, 173], plan),
    ),

  'guides/CustomDrawingComponent/other.gif': (studio) =>
    film(
      studio,
      scene(
        '门店团队',
        {
          lead: { type: 'RECTANGLE', at: [150, 30], size: [90, 90], look: blue },
          barista: portrait(60, 200, green),
          cashier: portrait(240, 200, sand),
          leadName: { type: 'TEXT', mid: [270, 75], text: '店长' },
          baristaName: { type: 'TEXT', mid: [105, 306], text: '咖啡师' },
          cashierName: { type: 'TEXT', mid: [285, 306], text: '收银员' },
        },
        [
          ['lead.bottom', 'barista.top'],
          ['lead.bottom', 'cashier.top'],
        ],
      ),
      (upload) => upload([405, 203], person(blue.fill, blue.border.color)),
    ),
}
