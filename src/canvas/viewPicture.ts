import type { DrawCanvas } from './DrawCanvas'
import { surfaceToSvg } from './surfaceSvg'

/**
 * What the view shows of the drawing just now, pixel for pixel of the page. Formulas and pictures of other addresses
 * that don't give them away are left out.
 */
export async function viewPicture(canvas: DrawCanvas): Promise<HTMLCanvasElement | undefined> {
  const surface = canvas.canvasElement()
  const view = canvas.getPageOffsetArea()
  if (!surface || !view) return undefined
  const paper = surface.getBoundingClientRect()
  const { scale } = canvas.viewData
  const [x, y] = [paper.left - view.left, paper.top - view.top]
  const area = { x: -x / scale, y: -y / scale, width: view.width / scale, height: view.height / scale }
  const { root } = surfaceToSvg(surface, area)
  root.setAttribute('width', String(view.width))
  root.setAttribute('height', String(view.height))
  // Nobody means the grid.
  for (const grid of root.querySelectorAll('g:has(> pattern)')) grid.remove()
  await Promise.all([...root.querySelectorAll('image')].map(takeIn))

  const picture = document.createElement('canvas')
  Object.assign(picture, { width: Math.round(view.width), height: Math.round(view.height) })
  const context = picture.getContext('2d', { willReadFrequently: true })!
  context.fillStyle = getComputedStyle(surface).getPropertyValue('--z-desk')
  context.fillRect(0, 0, picture.width, picture.height)
  context.fillStyle = 'white'
  context.fillRect(x, y, paper.width, paper.height)
  const address = URL.createObjectURL(
    new Blob([new XMLSerializer().serializeToString(root)], { type: 'image/svg+xml' }),
  )
  try {
    const image = new Image()
    image.src = address
    await image.decode()
    context.drawImage(image, 0, 0)
  } finally {
    URL.revokeObjectURL(address)
  }
  return picture
}

/** A picture within a picture has to bring its data along. */
async function takeIn(image: SVGImageElement) {
  const address = image.getAttribute('href')
  if (!address || address.startsWith('data:')) return
  try {
    const blob = await (await fetch(address)).blob()
    const reader = new FileReader()
    await new Promise((resolve, reject) => {
      reader.onload = resolve
      reader.onerror = reject
      reader.readAsDataURL(blob)
    })
    image.setAttribute('href', reader.result as string)
  } catch {
    image.remove()
  }
}
