export interface Point {
  x: number
  y: number
}

export const angleToArc = (degrees: number) => (degrees * Math.PI) / 180

/**
 * The control point of a quadratic curve whose tangents leave and reach the chord at `angle` degrees.
 * Clockwise puts it on the right-hand side when travelling from the first point to the second.
 */
export function getQbCurveLineControlPosition(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  angle: number,
  clockwise = true,
): Point {
  const bulge = angleToArc(angle)
  const side = Math.hypot(x2 - x1, y2 - y1) / 2 / Math.cos(bulge)
  const direction = Math.atan2(y2 - y1, x2 - x1) + (clockwise ? bulge : -bulge)
  return {
    x: x1 + Math.round(side * Math.cos(direction)),
    y: y1 + Math.round(side * Math.sin(direction)),
  }
}
