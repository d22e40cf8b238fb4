import { DiagramType, NodeType } from '@/model'
import { type DrawCanvas, FlowConnectorFactory, FlowFactory } from '@/canvas'

export interface SampleDrawing {
  nodes: { id: string; x: number; y: number; width: number; height: number }[]
  lines: { from: string; to: string }[]
}

/** Nodes in rows of 20. Every fourth has four lines, to nodes diagonally beside it, so that each line has a bend. */
export function manyNodes(count: number): SampleDrawing {
  const nodes = Array.from({ length: count }, (_, i) => ({
    id: `n${i}`,
    x: 40 + (i % 20) * 160,
    y: 40 + Math.floor(i / 20) * 80,
    width: 120,
    height: 40,
  }))
  const lines = nodes.flatMap((_, i) => {
    if (i % 2 === 0 || Math.floor(i / 20) % 2 === 0) return []
    const right = i % 20 < 19 ? 1 : -3
    const below = i + 20 < count ? 20 : -60
    return [-21, -20 + right, below - 1, below + right].map((step) => ({ from: `n${i}`, to: `n${i + step}` }))
  })
  return { nodes, lines }
}

/** The drawing document of a sample, as text. */
export function documentOf({ nodes, lines }: SampleDrawing): string {
  const canvas = FlowFactory.factory.createNewCanvas(DiagramType.PROCESS_DIAGRAM, 'sample')
  canvas.initLineCanvas()
  fill(canvas, { nodes, lines })
  canvas.setSize(3300, Math.max(1500, 40 + 80 * Math.ceil(nodes.length / 20)))
  const text = canvas.generateExportData()
  canvas.destroy()
  return text
}

function fill(canvas: DrawCanvas, { nodes, lines }: SampleDrawing) {
  const ids = new Map<string, string>()
  // In one step, without an undo snapshot for each line; the lines' records are made here then.
  canvas.build(() => {
    for (const { id, ...box } of nodes) {
      const node = canvas.factory.createCommonFlowNode(canvas, NodeType.PROCESS)
      Object.assign(node.data.style, box)
      node.data.content = id
      canvas.addNode(node, false)
      ids.set(id, node.id)
    }
    for (const { from, to } of lines) {
      const [source, target] = [ids.get(from)!, ids.get(to)!]
      const line = canvas.lineLineInstance!.connect(source, target)
      if (!line) continue
      const record = FlowConnectorFactory.createCommonFlowConnector(canvas, source, target)
      record.init(line)
      canvas.data!.connectors.push(record)
    }
  })
}
