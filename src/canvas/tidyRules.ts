import { groupNodeTypes, NodeTypeGroup } from '@/model'
import { FlowContainerNode, type FlowNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'

// What tidying moves, and what of it belongs together.

/** Rows, lanes and cells, arrows and grouped nodes stay where they are. */
export const isMovable = ({ data, inGroup }: FlowNode): boolean =>
  !!data && !data.isCompositeItem && !inGroup && !groupNodeTypes[NodeTypeGroup.ARROW].includes(data.type)

export const isFilled = (node: FlowNode): boolean => node instanceof FlowContainerNode && node.hasChild()

/** How much wider than another a node of the same column may be, and how much higher in a row. */
const ratios = { width: 3.5, height: 3 }

export const isAlike = (size: keyof typeof ratios, a: number, b: number): boolean =>
  Math.max(a, b) <= ratios[size] * Math.min(a, b)

/** Answers whether a line joins two nodes. */
export function findJoined(canvas: DrawCanvas): (a: FlowNode, b: FlowNode) => boolean {
  const joined = new Set(
    canvas.data!.connectors.map(({ data: { preNodeId, nextNodeId } }) => `${preNodeId} ${nextNodeId}`),
  )
  return (a, b) => joined.has(`${a.id} ${b.id}`) || joined.has(`${b.id} ${a.id}`)
}

/** Where all nodes stand and how large they are, to tell what has moved. */
export const placesIn = ({ data }: DrawCanvas): number[] =>
  data!.nodes.flatMap(({ data: { style } }) => [style.x, style.y, style.width, style.height])
