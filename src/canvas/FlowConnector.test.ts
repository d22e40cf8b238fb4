/*
 * Checks that a connector's record and its line in the layer stay in step when ends, style,
 * visibility or layer change. Each test opens a canvas of its own, so no state or order is shared
 * between them.
 */
import { describe, expect, test } from 'vitest'
import { LineStyle, NodeType, SplitStrategyType } from '@/model'
import type { FlowContainerNode } from '@/nodes'
import { addBox, openCanvas } from './testCanvas'

/**
 * Two boxes 150 apart, joined by index; equal indexes give a line from a node to itself.
 */
function connect(from = 0, to = 1) {
  const canvas = openCanvas()
  const nodes = [0, 200].map((x) => addBox(canvas, [x, 10, 50, 50]))
  return { nodes, line: canvas.addConnectLine(nodes[from].id, nodes[to].id)! }
}

describe('FlowConnector', () => {
  test('says what its line says, also after the line was led elsewhere', () => {
    const { nodes, line } = connect()
    const layerLine = line.connectorLine!
    // The change goes to the layer's line, not the connector: the record must pick it up through
    // the binding made in `bind`.
    layerLine.updateConfig({ targetId: nodes[0].id })
    layerLine.updateStyle({ color: 'red' })
    expect(JSON.parse(JSON.stringify(line))).toMatchObject({
      id: layerLine.id,
      data: { preNodeId: nodes[0].id, nextNodeId: nodes[0].id, style: { color: 'red' } },
    })
  })

  test.each([
    [0, 0, LineStyle.STRAIT, SplitStrategyType.BROKEN_STRAIT_LINE],
    [0, 0, LineStyle.CURVE, SplitStrategyType.NO_SPLIT],
    [0, 1, LineStyle.STRAIT, SplitStrategyType.NO_SPLIT],
  ])('from node %s to node %s, %s: routed %s', (from, to, style, routed) => {
    const { line } = connect(from, to)
    // NO_SPLIT is asked for each time; only the straight loop, 0 to 0, has it overridden by
    // `routed`.
    line.updateStyle({ style, strategyType: SplitStrategyType.NO_SPLIT })
    expect(line.data.style.strategyType).toBe(routed)
  })

  test('keeps a look of its own while its container is collapsed', () => {
    const canvas = openCanvas()
    const box = addBox(
      canvas,
      [0, 0, 400, 300],
      NodeType.HORIZONTAL_TITLE_RECT_CONTAINER,
    ) as FlowContainerNode
    const inner = addBox(canvas, [100, 100, 90, 30])
    const line = canvas.addConnectLine(inner.id, inner.id)!
    canvas.updateSketch({ enableStroke: true })
    // The `false` sets `canvasSketch`, so the line follows its own sketch settings instead of the
    // canvas's; unfolding must not reset that.
    line.updateStyle({ sketch: { enableStroke: false } }, false)
    box.toggleCollapse()
    expect(line.data.style.visible).toBe(false)
    box.toggleCollapse()
    expect(line.data.style).toMatchObject({ visible: true, canvasSketch: false })
  })

  test('its layer only rises', () => {
    const { line } = connect()
    line.updateStyle({ zIndex: 3 })
    // 3 is above 2, so `updateZIndex` returns early; 5 passes.
    line.updateZIndex(2)
    expect(line.data.style.zIndex).toBe(3)
    line.updateZIndex(5)
    expect(line.data.style.zIndex).toBe(5)
  })
})
