import { toRaw } from 'vue'
import type { Area } from '@/geometry'
import { edgesOf, type TitleArea } from '@/lines'
import { FunctionType, functionTypeOf, type NodeData } from '@/model'
import { boundingBox } from '@/base/turnedBox'
import type { DrawCanvas } from './DrawCanvas'
import { bodyBox } from './textArea'

const { CONTAINER, SIMPLE_CONTAINER, SWIM_POOL, COMPOSITE_CONTAINER_ITEM } = FunctionType
const frames = [CONTAINER, SIMPLE_CONTAINER, SWIM_POOL, COMPOSITE_CONTAINER_ITEM]

const framesIn = ({ data }: DrawCanvas) =>
  (data?.nodes ?? [])
    .map((node) => ({ data: toRaw(node.data), holder: node.holder }))
    .filter(({ data: { type, hide } }) => !hide && frames.includes(functionTypeOf(type)))

const boxOf = ({ style }: NodeData) => boundingBox(toRaw(style))

/** Where the borders of containers and lanes are seen. Lines cross them, their labels stand beside. */
export function frameEdges(canvas: DrawCanvas): Area[] {
  return framesIn(canvas).flatMap(({ data }) => (data.style.border?.size === 0 ? [] : edgesOf(boxOf(data))))
}

/** The titles of containers and lanes, each with its frame: for lanes, the one that holds them all. */
export function frameTitles(canvas: DrawCanvas): TitleArea[] {
  return framesIn(canvas).flatMap(({ data, holder }) => {
    const { x, y } = bodyBox(data)
    if ((!x && !y) || data.style.transform?.rotate) return []
    const { left, top, right, bottom } = boxOf(data)
    const frame = boxOf(data.isCompositeItem && holder ? holder.data : data)
    return { left, top, right: x ? left + x : right, bottom: y ? top + y : bottom, frame }
  })
}
