interface Point {
  x: number
  y: number
}

/** Rotation in page coordinates: y points down, a positive angle turns clockwise. */
export class RotationMath {
  static rotatePos(point: Point, centre: Point, degrees: number): Point {
    return RotationMath.rotatePosByArc(point.x, point.y, centre.x, centre.y, (degrees * Math.PI) / 180)
  }

  static rotatePosByArc(x: number, y: number, centreX: number, centreY: number, radians: number): Point {
    const dx = x - centreX
    const dy = y - centreY
    const cos = Math.cos(radians)
    const sin = Math.sin(radians)
    return { x: centreX + dx * cos - dy * sin, y: centreY + dy * cos + dx * sin }
  }

  /** The angle, between -180 and 180 degrees, that turns `q` about the centre onto the ray through `p`. */
  static xPosPosOffsetAngle(centre: Point, p: Point, q: Point): number {
    let turn = Math.atan2(p.x - centre.x, p.y - centre.y) - Math.atan2(q.x - centre.x, q.y - centre.y)
    if (turn > Math.PI) turn -= 2 * Math.PI
    if (turn < -Math.PI) turn += 2 * Math.PI
    return (-turn * 180) / Math.PI
  }
}
