/*
 * Checks a connector against a stub line and a stub canvas: what it takes over when a line is
 * bound, how loops are routed and how its layer changes. Each case gets a connector from connect,
 * which runs init first, as the expectations rest on it.
 */
import { describe, expect, test } from 'vitest'
import type { DrawCanvas } from '@/canvas'
import type { SvgConnectorLine } from '@/lines'
import { mergeOptions } from '@/base/merge'
import { FlowConnectorFactory, type LineOptions, LineStyle, SplitStrategyType } from '.'

/** A line that keeps the options it is given, as the line layer does. */
function fakeLine() {
  const line = {
    id: 'SvgConnectorLine-1',
    xStart: 10,
    yStart: 20,
    xEnd: 30,
    yEnd: 40,
    lineOptions: {} as LineOptions,
    updateConfig: () => {},
    showLook: () => {},
    // Merges into lineOptions, so styles given one after another add up.
    updateStyle: (style: LineOptions) => mergeOptions(style, line.lineOptions, true),
  }
  return line as unknown as SvgConnectorLine
}

/**
 * Without a lineLineInstance no line counts as being drawn, so updateStyle uses the style it is
 * given.
 */
const canvas = {
  viewExtData: { lineOptions: { lineWidth: 2, zIndex: 3 }, sketch: {} },
} as unknown as DrawCanvas

function connect(sourceId: string, targetId: string, style?: LineOptions) {
  const connector = FlowConnectorFactory.createCommonFlowConnector(canvas, sourceId, targetId, style)
  connector.init(fakeLine())
  return connector
}

describe('FlowConnector', () => {
  test('takes the id and the ends of its line, and the look of the drawing', () => {
    const connector = connect('a', 'b')
    expect(JSON.parse(JSON.stringify(connector))).toEqual({
      id: 'SvgConnectorLine-1',
      data: { preNodeId: 'a', nextNodeId: 'b', style: { lineWidth: 2, zIndex: 3 } },
    })
    // Checked apart from the JSON, since toJSON leaves the positions out.
    expect(connector.data.endPos).toEqual({ x: 30, y: 40 })
  })

  // The last row has equal ends, but empty ids mean free ends and make no loop.
  test.each([
    ['a', 'a', LineStyle.STRAIT, SplitStrategyType.BROKEN_STRAIT_LINE],
    ['a', 'a', LineStyle.CURVE, SplitStrategyType.NO_SPLIT],
    ['a', 'b', LineStyle.STRAIT, SplitStrategyType.NO_SPLIT],
    ['', '', LineStyle.STRAIT, SplitStrategyType.NO_SPLIT],
  ])('from "%s" to "%s", %s: routed %s', (source, target, style, routed) => {
    const connector = connect(source, target, { style, strategyType: SplitStrategyType.NO_SPLIT })
    // Asks for NO_SPLIT again after init: the loop rule runs after the merge and must win.
    connector.updateStyle({ strategyType: SplitStrategyType.NO_SPLIT })
    expect(connector.data.style.strategyType).toBe(routed)
  })

  test('its layer only rises', () => {
    const connector = connect('a', 'b')
    // 3 is above 2, so the call returns early; 5 passes and is merged.
    connector.updateZIndex(2)
    expect(connector.data.style.zIndex).toBe(3)
    connector.updateZIndex(5)
    expect(connector.data.style.zIndex).toBe(5)
  })
})
