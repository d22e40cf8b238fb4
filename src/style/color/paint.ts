/** Fills the whole raster from one colour to another. */
export function fillGradient(
  context: CanvasRenderingContext2D,
  towards: 'right' | 'bottom',
  from: string,
  to: string,
) {
  const { width, height } = context.canvas
  const gradient = context.createLinearGradient(
    0,
    0,
    towards === 'right' ? width : 0,
    towards === 'bottom' ? height : 0,
  )
  gradient.addColorStop(0.01, from)
  gradient.addColorStop(0.99, to)
  context.fillStyle = gradient
  context.fillRect(0, 0, width, height)
}

/** The colour of one pixel; alpha in hundredths. Places beyond the edge count as on it. */
export function pixelAt(context: CanvasRenderingContext2D, x: number, y: number) {
  const { canvas } = context
  const at = (value: number, size: number) => Math.min(Math.floor(value), size - 1)
  const [r, g, b, a] = context.getImageData(at(x, canvas.width), at(y, canvas.height), 1, 1).data
  return { r, g, b, a: Math.round((a / 255) * 100) / 100 }
}
