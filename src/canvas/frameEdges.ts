import { toRaw } from 'vue'
import type { Area } from '@/geometry'
import { FunctionType, functionTypeOf } from '@/model'
import { boundingBox } from '@/base/turnedBox'
import type { DrawCanvas } from './DrawCanvas'

const { CONTAINER, SIMPLE_CONTAINER, SWIM_POOL, COMPOSITE_CONTAINER_ITEM } = FunctionType
const frames = [CONTAINER, SIMPLE_CONTAINER, SWIM_POOL, COMPOSITE_CONTAINER_ITEM]
/** To each side of a border. */
const BESIDE = 2

/** Where the borders of containers and lanes are seen. Lines cross them, their labels stand beside. */
export function frameEdges({ data }: DrawCanvas): Area[] {
  return (data?.nodes ?? []).flatMap((node) => {
    const { type, hide, style } = toRaw(node.data)
    if (hide || !frames.includes(functionTypeOf(type)) || toRaw(style).border?.size === 0) return []
    const { left, top, right, bottom } = boundingBox(toRaw(style))
    const upright = (x: number) => ({ left: x - BESIDE, right: x + BESIDE, top, bottom })
    const level = (y: number) => ({ left, right, top: y - BESIDE, bottom: y + BESIDE })
    return [upright(left), upright(right), level(top), level(bottom)]
  })
}
