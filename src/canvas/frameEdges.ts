import { toRaw } from 'vue'
import type { Area } from '@/geometry'
import { edgesOf, type TitleArea } from '@/lines'
import { FunctionType, functionTypeOf } from '@/model'
import { boundingBox } from '@/base/turnedBox'
import type { DrawCanvas } from './DrawCanvas'
import { bodyBox } from './textArea'

const { CONTAINER, SIMPLE_CONTAINER, SWIM_POOL, COMPOSITE_CONTAINER_ITEM } = FunctionType
const frames = [CONTAINER, SIMPLE_CONTAINER, SWIM_POOL, COMPOSITE_CONTAINER_ITEM]

const framesIn = ({ data }: DrawCanvas) =>
  (data?.nodes ?? [])
    .map((node) => toRaw(node.data))
    .filter(({ type, hide }) => !hide && frames.includes(functionTypeOf(type)))

/** Where the borders of containers and lanes are seen. Lines cross them, their labels stand beside. */
export function frameEdges(canvas: DrawCanvas): Area[] {
  return framesIn(canvas).flatMap((data) => {
    const style = toRaw(data.style)
    if (style.border?.size === 0) return []
    return edgesOf(boundingBox(style))
  })
}

/** The titles of containers and lanes, each with its frame. */
export function frameTitles(canvas: DrawCanvas): TitleArea[] {
  return framesIn(canvas).flatMap((data) => {
    const { x, y } = bodyBox(data)
    if ((!x && !y) || data.style.transform?.rotate) return []
    const frame = boundingBox(toRaw(data.style))
    const { left, top, right, bottom } = frame
    return { left, top, right: x ? left + x : right, bottom: y ? top + y : bottom, frame }
  })
}
