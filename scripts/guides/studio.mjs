// Drives the editor and takes its picture: stills and short films with a pointer that can be seen.
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'

const gifenc = readFileSync(createRequire(import.meta.url).resolve('gifenc/dist/gifenc.esm.js'), 'base64')

/** An arrow whose tip lies at the pointer; it is ringed while a button is down. */
const pointerMarkup = `<div id="film-pointer" style="position:fixed;left:0;top:0;z-index:2147483647;pointer-events:none">
  <i style="position:absolute;left:-13px;top:-13px;width:26px;height:26px;border-radius:50%;background:#0f6b80;opacity:0"></i>
  <svg width="20" height="26" viewBox="0 0 20 26" style="position:absolute;filter:drop-shadow(0 1px 1px #0006)">
    <path d="M1 1v19l4.8-4.3 3.3 7.7 3.5-1.5-3.3-7.5H16z" fill="#111" stroke="#fff" stroke-width="1.4"/></svg></div>`

export class Studio {
  /** Frames of the film that is being made. */
  frames
  clip
  at = [0, 0]
  drawn = new Map()

  /** `url` is the program's, `drawingUrl` that of the page that draws scenes. */
  constructor(browser, url, drawingUrl) {
    this.browser = browser
    this.url = url
    this.drawingUrl = drawingUrl
  }

  static async signIn(browser, service, drawingUrl) {
    const studio = new Studio(browser, service.url, drawingUrl)
    const page = await studio.newPage(1280, 800)
    await page.goto(service.signInAddress())
    await page.waitForURL('**/user/drawing.vhtml')
    studio.session = await page.evaluate(() => localStorage.getItem('USER_SESSION'))
    await page.close()
    return studio
  }

  /**
   * Opens the workspace with drawings: scenes as src/templates/scenes/scene.ts describes them, or names of such. The
   * first one is shown, with `alone` without the navigation window, which would lie over it.
   */
  async open(scenes, { width = 1280, height = 800, alone } = {}) {
    const documents = []
    for (const scene of [scenes].flat()) documents.push(await this.draw(scene))
    await this.goTo('/drawWorkspace.vhtml', { width, height }, (page) =>
      page.evaluate((texts) => {
        const ids = texts.map((text) => JSON.parse(text).id)
        texts.forEach((text, i) => localStorage.setItem(ids[i], text))
        const now = Date.now()
        const entry = (id, i) => [
          id,
          { id, title: JSON.parse(texts[i]).data.viewData.name, crtTime: now, lastTime: now - i },
        ]
        localStorage.setItem('CanvasDataIndexList', JSON.stringify(Object.fromEntries(ids.map(entry))))
        sessionStorage.setItem('SELECTED_DRAWING_ID', ids[0])
      }, documents),
    )
    await this.page.locator('.flow-container').first().waitFor()
    await this.rest()
    if (alone) await this.click(this.page.getByText('关闭导航'))
    return this.page
  }

  /** Opens a page of the program, signed in unless as a guest. `prepare` runs on its origin first. */
  async goTo(path, { width = 1280, height = 800, guest } = {}, prepare) {
    this.frames = undefined
    await this.page?.close()
    this.page = await this.newPage(width, height)
    this.page.on('pageerror', (error) => console.error(`  ${error.message}`))
    await this.page.goto(`${this.url}/icon-licences.txt`)
    await this.page.evaluate(
      (session) => {
        localStorage.clear()
        indexedDB.deleteDatabase('SecondCopies')
        localStorage.setItem('locale', 'zh-CN')
        if (session) localStorage.setItem('USER_SESSION', session)
      },
      guest ? undefined : this.session,
    )
    await prepare?.(this.page)
    await this.page.goto(this.url + path)
    await this.page.locator('#nprogress').waitFor({ state: 'hidden' })
    return this.page
  }

  /** All pages share one session, so that the program's files are loaded once. */
  async newPage(width, height) {
    this.context ??= await this.browser.newContext({ locale: 'zh-CN' })
    const page = await this.context.newPage()
    page.setDefaultTimeout(30_000)
    await page.setViewportSize({ width, height })
    return page
  }

  /** The document of a scene, as text. */
  async draw(scene) {
    if (this.drawn.has(scene)) return this.drawn.get(scene)
    const page = await this.newPage(1600, 1000)
    const mistake = new Promise((_, reject) => page.once('pageerror', reject))
    if (typeof scene !== 'string') await page.addInitScript((given) => (window.givenScene = given), scene)
    await page.goto(`${this.drawingUrl}dev.html?scene=${typeof scene === 'string' ? scene : 'given'}#Scene`)
    await page.waitForFunction(() => 'build' in window, undefined, { timeout: 60_000 })
    const { text } = await Promise.race([page.evaluate(() => window.build()), mistake])
    await page.close()
    this.drawn.set(scene, text)
    return text
  }

  /** Waits until nothing moves any more. */
  async rest(ms = 400) {
    await this.page.waitForTimeout(ms)
  }

  /** A still of a part of the page: [x, y, width, height], a selector, or everything. */
  async still(part) {
    return this.page.screenshot({ clip: await this.box(part), animations: 'disabled' })
  }

  async box(part) {
    if (!part) return undefined
    if (Array.isArray(part)) return { x: part[0], y: part[1], width: part[2], height: part[3] }
    const { x, y, width, height } = await this.page.locator(part).first().boundingBox()
    return { x, y, width, height }
  }

  /** A film of a part of the page, while `act` moves the pointer and types. Answers a GIF; `pace` makes it quicker. */
  async film(part, act, pace = 1) {
    this.clip = await this.box(part)
    await this.showPointer()
    this.frames = []
    const { x, y, width, height } = this.clip
    await this.place(x + width * 0.6, y + height * 0.7)
    await this.hold(500)
    await act(this)
    await this.hold(1500 * pace)
    return this.develop(pace)
  }

  /** From here on the pointer is in the picture. */
  async showPointer() {
    await this.page.evaluate((markup) => document.body.insertAdjacentHTML('beforeend', markup), pointerMarkup)
  }

  /** Keeps what is seen now for so long. */
  async hold(ms = 800) {
    if (!this.frames) return this.rest(Math.min(ms, 300))
    await this.rest(120)
    await this.take(ms)
  }

  async take(ms) {
    const picture = await this.page.screenshot({ clip: this.clip, caret: 'initial' })
    this.frames.push([picture.toString('base64'), ms])
  }

  async place(x, y, down) {
    this.at = [x, y]
    await this.page.mouse.move(x, y)
    await this.page.evaluate(
      ([x, y, down]) => {
        const pointer = document.getElementById('film-pointer')
        if (!pointer) return
        pointer.style.transform = `translate(${x}px, ${y}px)`
        if (down !== undefined) pointer.querySelector('i').style.opacity = down ? 0.3 : 0
        if (down === false) pointer.querySelector('.taken')?.remove()
      },
      [x, y, down],
    )
  }

  /** The node with a text. */
  node(text) {
    return this.page.locator('.component', { hasText: text }).first()
  }

  /** The middle of one of its sides, where lines start. */
  async side(text, side) {
    const { x, y, width, height } = await this.node(text).boundingBox()
    const places = { left: [0, 0.5], right: [1, 0.5], top: [0.5, 0], bottom: [0.5, 1] }
    const [across, down] = places[side]
    return [x + 1 + (width - 2) * across, y + 1 + (height - 2) * down]
  }

  /** A component of the palette, or of the one that floats over the drawing. */
  offered(name, where = 'aside') {
    return this.page.locator(`${where} [aria-label="${name}"]`).first()
  }

  /** The middle of an element, or a point as it is. */
  async pointOf(target) {
    if (Array.isArray(target)) return target
    const locator = typeof target === 'string' ? this.page.locator(target).first() : target.first()
    const { x, y, width, height } = await locator.boundingBox()
    return [x + width / 2, y + height / 2]
  }

  /** Moves the pointer to a point [x, y], a selector or a locator. */
  async move(target, steps = 6) {
    const [x, y] = await this.pointOf(target)
    const [x0, y0] = this.at
    for (let i = 1; i <= steps; i++) {
      const share = (1 - Math.cos((Math.PI * i) / steps)) / 2
      await this.place(x0 + (x - x0) * share, y0 + (y - y0) * share)
      if (this.frames) await this.take(60)
    }
  }

  async press(button = 'left') {
    await this.place(...this.at, true)
    await this.page.mouse.down({ button })
    if (this.frames) await this.page.evaluate(takeAlong, this.at)
    if (this.frames) await this.take(120)
  }

  async release(button = 'left') {
    await this.page.mouse.up({ button })
    await this.place(...this.at, false)
  }

  async click(target, { button, count = 1 } = {}) {
    if (target) await this.move(target)
    await this.place(...this.at, true)
    if (this.frames) await this.take(120)
    await this.page.mouse.click(...this.at, { button, clickCount: count })
    await this.place(...this.at, false)
    await this.hold(500)
  }

  doubleClick = (target) => this.click(target, { count: 2 })
  rightClick = (target) => this.click(target, { button: 'right' })

  async drag(from, to, steps = 10) {
    if (from) await this.move(from)
    await this.press()
    await this.move(to, steps)
    await this.hold(300)
    await this.release()
    await this.hold(500)
  }

  /** Types a text letter by letter, into the selected node when no text is being edited. */
  async type(text) {
    const editing = () => document.activeElement.matches('input, textarea, [contenteditable]')
    if (!(await this.page.evaluate(editing))) await this.page.keyboard.press('F2')
    for (const letter of text) {
      await this.page.keyboard.insertText(letter)
      if (this.frames) await this.take(110)
    }
    await this.hold(400)
  }

  /** Goes through an open menu: its submenus by name, then a command. */
  async menu(...names) {
    for (const name of names) {
      const entry = this.page.locator('.menu-item', { hasText: new RegExp(`^\\s*${name}`) }).last()
      await entry.waitFor()
      // It unfolds.
      await this.rest()
      await this.click(entry)
    }
  }

  /** Chooses an entry of one of the toolbar's lists by its place. */
  async choose(list, place) {
    await this.click(this.page.getByRole('combobox', { name: list, exact: true }))
    await this.click(this.page.locator('.choices:visible .el-select-dropdown__item').nth(place))
  }

  async key(key) {
    await this.page.keyboard.press(key)
    await this.hold(500)
  }

  /** Turns the wheel by steps of a hundred, downwards unless `by` is negative. */
  async wheel(by, { key, steps = 6 } = {}) {
    if (key) await this.page.keyboard.down(key)
    for (let i = 0; i < steps; i++) {
      await this.page.mouse.wheel(0, by)
      await this.hold(120)
    }
    if (key) await this.page.keyboard.up(key)
    await this.hold(600)
  }

  /** Turns the frames into a GIF, in the page, which can read pictures. */
  async develop(pace) {
    const frames = this.frames.map(([picture, ms]) => [picture, ms / pace])
    this.frames = undefined
    const page = await this.browser.newPage()
    await page.evaluate(async (code) => {
      window.gifenc = await import(`data:text/javascript;base64,${code}`)
    }, gifenc)
    const text = await page.evaluate(encodeGif, frames)
    await page.close()
    return Buffer.from(text, 'base64')
  }
}

/** Runs in the page. The browser shows what is dragged beside the pointer, but not in pictures. */
function takeAlong([x, y]) {
  const source = document.elementFromPoint(x, y)?.closest('[draggable=true]')
  if (!source) return
  const box = source.getBoundingClientRect()
  const copy = source.cloneNode(true)
  copy.classList.add('taken')
  copy.style.cssText += `position: absolute; left: ${box.x - x}px; top: ${box.y - y}px; opacity: 0.6`
  document.getElementById('film-pointer').prepend(copy)
}

/** Runs in the page. What has not changed since the frame before is transparent, which packs well. */
async function encodeGif(frames) {
  const { GIFEncoder, quantize } = window.gifenc
  const pictures = []
  for (const [text, delay] of frames) {
    const blob = await (await fetch(`data:image/png;base64,${text}`)).blob()
    const bitmap = await createImageBitmap(blob)
    const { width, height } = bitmap
    const context = new OffscreenCanvas(width, height).getContext('2d')
    context.drawImage(bitmap, 0, 0)
    pictures.push({ width, height, delay, data: context.getImageData(0, 0, width, height).data })
  }
  // One palette for all, from frames spread over the film: its most frequent colours as they are, the others rounded.
  const { width, height } = pictures[0]
  const chosen = [0, 0.25, 0.5, 0.75, 1].map((share) => pictures[Math.round(share * (pictures.length - 1))])
  const sample = new Uint8ClampedArray(chosen.length * width * height * 4)
  chosen.forEach(({ data }, i) => sample.set(data, i * data.length))
  const counts = new Map()
  for (const colour of new Uint32Array(sample.buffer)) counts.set(colour, (counts.get(colour) ?? 0) + 1)
  const parts = (colour) => [colour & 255, (colour >> 8) & 255, (colour >> 16) & 255]
  const frequent = [...counts].sort(([, a], [, b]) => b - a).slice(0, 64)
  const palette = [...frequent.map(([colour]) => parts(colour)), ...quantize(sample, 63)]

  const places = new Map()
  function nearest(colour) {
    const [r, g, b] = parts(colour)
    const distances = palette.map((one) => (one[0] - r) ** 2 + (one[1] - g) ** 2 + (one[2] - b) ** 2)
    return distances.indexOf(Math.min(...distances))
  }
  function placeOf(colour) {
    if (!places.has(colour)) places.set(colour, nearest(colour))
    return places.get(colour)
  }
  const shown = pictures.map(({ data, delay }) => ({
    delay,
    index: Uint8Array.from(new Uint32Array(data.buffer), placeOf),
  }))
  const clear = palette.length
  palette.push([0, 0, 0])

  const gif = GIFEncoder()
  let before
  let waiting = 0
  shown.forEach(({ index, delay }, i) => {
    const next = shown[i + 1]
    waiting += delay
    if (next && next.index.every((colour, at) => colour === index[at])) return
    const changed = before ? index.map((colour, at) => (colour === before[at] ? clear : colour)) : index
    gif.writeFrame(changed, width, height, {
      palette: before ? undefined : palette,
      delay: waiting,
      transparent: !!before,
      transparentIndex: clear,
      dispose: 1,
    })
    before = index
    waiting = 0
  })
  gif.finish()
  const bytes = gif.bytes()
  let text = ''
  for (let i = 0; i < bytes.length; i += 8192) text += String.fromCharCode(...bytes.subarray(i, i + 8192))
  return btoa(text)
}
