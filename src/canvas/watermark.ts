import { reactive } from 'vue'

export enum WatermarkPosition {
  LEFT_TOP,
  LEFT_BOTTOM,
  RIGHT_TOP,
  RIGHT_BOTTOM,
  TOP_CENTER,
  BOTTOM_CENTER,
  LEFT_CENTER,
  RIGHT_CENTER,
  CENTER,
}

/** Where the top left corner of each text lies, in percent of the canvas. */
const places: Record<WatermarkPosition, [x: number, y: number]> = {
  [WatermarkPosition.LEFT_TOP]: [10, 10],
  [WatermarkPosition.LEFT_BOTTOM]: [10, 90],
  [WatermarkPosition.RIGHT_TOP]: [90, 20],
  [WatermarkPosition.RIGHT_BOTTOM]: [55, 65],
  [WatermarkPosition.TOP_CENTER]: [30, 20],
  [WatermarkPosition.BOTTOM_CENTER]: [30, 90],
  [WatermarkPosition.LEFT_CENTER]: [10, 45],
  [WatermarkPosition.RIGHT_CENTER]: [90, 45],
  [WatermarkPosition.CENTER]: [45, 45],
}

/** One text of a watermark; it is drawn while visible. */
export class WatermarkItem {
  visible = false
  color = '#d7d7d7'
  opacity = 0.3
  fontSize = 66
  /** Degrees, counter-clockwise. */
  rotateAngle = 15
  zIndex = 99999

  constructor(
    public text: string,
    public x: string,
    public y: string,
  ) {}
}

/** The watermark of one canvas. */
export class WatermarkManager {
  readonly items = reactive<WatermarkItem[]>([])
  readonly positions: WatermarkPosition[]

  constructor(
    readonly parentId: string,
    ...positions: WatermarkPosition[]
  ) {
    this.positions = positions.length
      ? positions
      : [WatermarkPosition.LEFT_TOP, WatermarkPosition.RIGHT_BOTTOM]
  }

  init(text: string) {
    for (const position of this.positions) {
      const [x, y] = places[position]
      this.items.push(new WatermarkItem(text, `${x}%`, `${y}%`))
    }
  }

  destroy() {
    this.items.length = 0
  }

  /** Public; nothing here calls it. */
  updateText(text: string) {
    for (const item of this.items) item.text = text
  }

  show() {
    for (const item of this.items) item.visible = true
  }

  hide() {
    for (const item of this.items) item.visible = false
  }
}
