import type { DrawCanvas } from './DrawCanvas'
import { complete, paint, svgDocument } from './svgPicture'
import { SurfaceSvg } from './surfaceSvg'

/**
 * What the view shows of the drawing just now, pixel for pixel of the page, without the grid. Pictures of other
 * addresses that don't give them away are left out.
 */
export async function viewPicture(canvas: DrawCanvas): Promise<HTMLCanvasElement | undefined> {
  const surface = canvas.canvasElement()
  const view = canvas.getPageOffsetArea()
  if (!surface || !view) return undefined
  const paper = surface.getBoundingClientRect()
  const { scale } = canvas.viewData
  const [x, y] = [paper.left - view.left, paper.top - view.top]
  const area = { x: -x / scale, y: -y / scale, width: view.width / scale, height: view.height / scale }
  const svg = new SurfaceSvg(surface)
  for (const part of surface.children) if (part.id) svg.add(part as HTMLElement)
  const parts = svg.parts()
  await complete(parts, svg)

  const picture = document.createElement('canvas')
  Object.assign(picture, { width: Math.round(view.width), height: Math.round(view.height) })
  const context = picture.getContext('2d', { willReadFrequently: true })!
  context.fillStyle = getComputedStyle(surface).getPropertyValue('--z-desk')
  context.fillRect(0, 0, picture.width, picture.height)
  context.fillStyle = 'white'
  context.fillRect(x, y, paper.width, paper.height)
  await paint(context, svgDocument(area, parts))
  return picture
}
