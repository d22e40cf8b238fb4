import { LineCanvas } from './LineCanvas'

/** A layer over shapes 100 wide, for tests; they may be moved. */
export function layerOver(places: Record<string, [x: number, y: number]>, height = 40) {
  const boxOf = (id: string) => {
    const [x, y] = places[id]
    return { x, y, width: 100, height, isClosed: true }
  }
  const layer = new LineCanvas('canvas', { boxOf })
  for (const id in places) layer.enableSource(id)
  return layer
}
