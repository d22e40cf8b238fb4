// Pictures of the quick start, which other articles show too.
const order = {
  title: '订单流程',
  kind: 'PROCESS_DIAGRAM',
  size: [700, 560],
  nodes: {
    start: { type: 'START', at: [120, 40], text: '提交订单' },
    check: { type: 'PROCESS', at: [120, 150], text: '校验库存' },
    enough: { type: 'CONDITION', at: [110, 260], text: '库存充足？' },
  },
  lines: [
    ['start.bottom', 'check.top'],
    ['check.bottom', 'enough.top'],
  ],
}

export default {
  'guides/QuickStart/Move.gif': async (studio) => {
    await studio.open(order, { width: 1280, height: 760 })
    return studio.film([190, 110, 640, 480], async () => {
      const node = studio.page.locator('.component', { hasText: '校验库存' })
      const [x, y] = await studio.pointOf(node)
      await studio.drag([x, y], [x + 150, y + 40])
    })
  },
}
