import type { Point } from './angles'

/** Writes drawing commands as the text of a path's `d` attribute. */
export class PathDataBuilder {
  private text = ''

  /** Everything is drawn `shift` to the right and below. */
  constructor(private readonly shift = 0) {}

  moveTo(x: number, y: number) {
    return this.add(`M ${this.point(x, y)} `)
  }
  lineTo(x: number, y: number) {
    return this.add(`L ${this.point(x, y)} `)
  }
  horizontalLineTo(x: number) {
    return this.add(`H ${x + this.shift} `)
  }
  verticalLineTo(y: number) {
    return this.add(`V ${y + this.shift} `)
  }
  closePath() {
    return this.add(' Z ')
  }
  curveTo(x1: number, y1: number, x2: number, y2: number, x: number, y: number) {
    return this.add(`C ${this.point(x1, y1)}, ${this.point(x2, y2)}, ${this.point(x, y)} `)
  }
  qbCurveTo(x1: number, y1: number, x: number, y: number) {
    return this.add(`Q ${this.point(x1, y1)}, ${this.point(x, y)} `)
  }
  /** The flags are 0 or 1; the end lies (dx, dy) from the current point. */
  arcTo(rx: number, ry: number, rotation: number, largeArc: number, sweep: number, dx: number, dy: number) {
    return this.add(`a ${rx} ${ry} ${rotation} ${largeArc} ${sweep} ${dx} ${dy} `)
  }

  /** Moves to the first point and draws lines through the others. */
  polyline(points: Point[]) {
    points.forEach(({ x, y }, i) => (i ? this.lineTo(x, y) : this.moveTo(x, y)))
    return this
  }

  build(): string {
    return this.text
  }

  private point(x: number, y: number) {
    return `${x + this.shift} ${y + this.shift}`
  }

  private add(command: string) {
    this.text += command
    return this
  }
}
