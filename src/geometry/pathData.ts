import type { Point } from './angles'

/** The commands of a path. Arcs are the only relative one: their end is an offset. */
export enum PathCommand {
  MOVE_TO = 'M',
  LINE_TO = 'L',
  H_LINE_TO = 'H',
  V_LINE_TO = 'V',
  CLOSE_PATH = ' Z',
  CURVE_TO = 'C',
  SIMPLE_CURVE_TO = 'S',
  QB_CURVE_TO = 'Q',
  SIMPLE_QB_CURVE_TO = 'T',
  ARC_TO = 'a',
}

export interface PathItem {
  type: PathCommand
  datas: number[]
}

const curves: ReadonlySet<PathCommand> = new Set([
  PathCommand.CURVE_TO,
  PathCommand.SIMPLE_CURVE_TO,
  PathCommand.QB_CURVE_TO,
])

/** Collects drawing commands and writes them as the text of a path's `d` attribute. */
export class PathDataBuilder {
  /** The text of the last build. */
  value = ''
  items: PathItem[] = []

  moveTo(x: number, y: number) {
    return this.add(PathCommand.MOVE_TO, [x, y])
  }
  lineTo(x: number, y: number) {
    return this.add(PathCommand.LINE_TO, [x, y])
  }
  horizontalLineTo(x: number) {
    return this.add(PathCommand.H_LINE_TO, [x])
  }
  verticalLineTo(y: number) {
    return this.add(PathCommand.V_LINE_TO, [y])
  }
  closePath() {
    return this.add(PathCommand.CLOSE_PATH, [])
  }
  curveTo(x1: number, y1: number, x2: number, y2: number, x: number, y: number) {
    return this.add(PathCommand.CURVE_TO, [x1, y1, x2, y2, x, y])
  }
  simpleCurveTo(x2: number, y2: number, x: number, y: number) {
    return this.add(PathCommand.SIMPLE_CURVE_TO, [x2, y2, x, y])
  }
  qbCurveTo(x1: number, y1: number, x: number, y: number) {
    return this.add(PathCommand.QB_CURVE_TO, [x1, y1, x, y])
  }
  simpleQbCurveTo(x: number, y: number) {
    return this.add(PathCommand.SIMPLE_QB_CURVE_TO, [x, y])
  }
  /** The flags are 0 or 1; the end lies (dx, dy) from the current point. */
  arcTo(rx: number, ry: number, rotation: number, largeArc: number, sweep: number, dx: number, dy: number) {
    return this.add(PathCommand.ARC_TO, [rx, ry, rotation, largeArc, sweep, dx, dy])
  }

  /** Moves to the first point and draws lines through the others. */
  polyline(points: Point[]) {
    points.forEach(({ x, y }, i) => (i ? this.lineTo(x, y) : this.moveTo(x, y)))
    return this
  }

  /** Continues this path with another one: its commands without the moves. */
  addBuilder(other: PathDataBuilder, reverse = false) {
    const items = other.items.filter((item) => item.type !== PathCommand.MOVE_TO)
    this.items.push(...(reverse ? items.reverse() : items))
  }

  clear() {
    this.value = ''
    this.items = []
  }

  build(): string {
    let text = ''
    for (const { type, datas } of this.items) {
      text += type + ' '
      const last = datas.length - 1
      const commas = curves.has(type)
      for (let i = 0; i <= last; i++) text += datas[i] + (commas && i % 2 && i < last ? ', ' : ' ')
    }
    return (this.value = text)
  }

  /** The points at which the commands end; of an arc, its end offset. */
  get posArr(): Point[] {
    const points: Point[] = []
    for (const { type, datas } of this.items) {
      const last = points.at(-1)
      if (type === PathCommand.H_LINE_TO) points.push({ x: datas[0], y: last?.y ?? 0 })
      else if (type === PathCommand.V_LINE_TO) points.push({ x: last?.x ?? 0, y: datas[0] })
      else if (datas.length) points.push({ x: datas.at(-2)!, y: datas.at(-1)! })
    }
    return points
  }

  /** The distinct points: the corners of an outline. */
  get anglePosArr(): Point[] {
    return this.posArr.filter((p, i, all) => all.findIndex((q) => q.x === p.x && q.y === p.y) === i)
  }

  private add(type: PathCommand, datas: number[]) {
    this.items.push({ type, datas })
    return this
  }
}
