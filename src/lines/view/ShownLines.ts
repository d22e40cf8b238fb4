import type { Area } from '@/geometry'
import type { LineCanvas } from '../LineCanvas'
import { LineDrawStatus } from '../lineEnums'
import { labelHurdles } from '../othersOf'
import type { SvgConnectorLine } from '../SvgConnectorLine'
import { LineView } from './LineView'

/** Lines out of the area leave the page only when so many have gathered. */
const farLines = 60
/** Lines rest when none has changed for so many ms. */
const restTime = 100

/** Which lines have page elements: those that meet the shown area, and those the user is at. */
export class ShownLines {
  private host?: HTMLElement
  private area: Area | null = null
  private readonly views = new Map<SvgConnectorLine, LineView>()
  // What waits until the lines rest, so that they can follow the pointer.
  private readonly staleHits = new Set<SvgConnectorLine>()
  private labelsWait = false
  /** The size of a page pixel that the hit areas are made for. */
  private pixel = 1
  private isWaiting = false
  private isRestless = false

  constructor(private readonly canvas: LineCanvas) {}

  viewOf(line: SvgConnectorLine): LineView | undefined {
    return this.views.get(line)
  }

  /** The page element that the lines are drawn into; none while the canvas isn't in the page. */
  moveTo(host?: HTMLElement) {
    for (const line of [...this.views.keys()]) this.remove(line)
    this.host = host
    this.refresh()
  }

  /** Shows what has come into the area, after many lines have changed. */
  refresh() {
    this.showArea(this.area)
  }

  showArea(area: Area | null) {
    this.area = area
    if (!this.host) return
    const near = new Set<SvgConnectorLine>()
    for (const line of this.canvas.allLines()) if (this.isNear(line)) near.add(line)
    for (const line of near) if (!this.views.has(line)) this.show(line)
    const far = [...this.views.keys()].filter((line) => !near.has(line))
    if (far.length >= farLines) for (const line of far) this.remove(line)
  }

  /** A line has changed. */
  update(line: SvgConnectorLine, rebuild: boolean) {
    const view = this.views.get(line)
    if (!line.visible) this.remove(line)
    else if (view) view.draw(rebuild)
    else if (this.host && this.isNear(line)) this.show(line)
  }

  show(line: SvgConnectorLine): LineView {
    let view = this.views.get(line)
    if (!view) {
      view = new LineView(line, this.host ?? this.canvas.element)
      this.views.set(line, view)
      view.draw(true)
      if (line.inHand) view.showHandles(true)
    }
    return view
  }

  remove(line: SvgConnectorLine) {
    this.views.get(line)?.destroy()
    this.views.delete(line)
  }

  /** Once the lines rest, this line's hit areas are made to fit, and labels get the colours of what they cover. */
  awaitRest(line?: SvgConnectorLine) {
    if (line) this.staleHits.add(line)
    else this.labelsWait = true
    this.keepWaiting()
  }

  /** At another zoom hit areas are to be as wide on the screen. */
  followZoom() {
    if (this.canvas.pixel !== this.pixel) this.keepWaiting()
  }

  /** The pointer is looking for lines. */
  updateHits() {
    for (const line of this.staleHits) this.views.get(line)?.buildHits()
    this.staleHits.clear()
  }

  private keepWaiting() {
    this.isRestless = true
    if (!this.isWaiting) this.wait()
  }

  private wait() {
    this.isWaiting = true
    this.isRestless = false
    this.canvas.later(() => {
      this.isWaiting = false
      if (this.isRestless) return this.wait()
      if (this.canvas.pixel !== this.pixel) for (const line of this.views.keys()) this.staleHits.add(line)
      this.pixel = this.canvas.pixel
      this.updateHits()
      if (this.labelsWait) this.coverLabels()
    }, restTime)
  }

  /** Brings labels where they have room, in the colours of what they cover. */
  coverLabels(grounds = this.canvas.options.groundsNow?.()) {
    const hurdles = labelHurdles(this.canvas)
    for (const line of this.canvas.allLines()) this.views.get(line)?.coverLabels(hurdles, grounds)
    this.labelsWait = false
  }

  private isNear(line: SvgConnectorLine): boolean {
    const { area } = this
    if (!line.visible || line.status === LineDrawStatus.INIT) return false
    if (!area || line.selected || line.status === LineDrawStatus.DRAWING || line.movingEnd) return true
    const { left, top, right, bottom } = line.canvasBounds()
    return left <= area.right && right >= area.left && top <= area.bottom && bottom >= area.top
  }
}
