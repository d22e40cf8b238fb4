/*
 * Checks that icons and shapes match one to one, and renders one icon on the server to see which
 * colours and line settings reach its markup.
 */
import { expect, it } from 'vitest'
import { createSSRApp, h } from 'vue'
import { renderToString } from 'vue/server-renderer'
import { NodeType, NodeTypeRegistry } from '@/model'
import { iconViewByGraphType } from '@/views'
import { builtInIcons } from './builtInIcons'
import { registerIconViews } from './registration'

it('has a picture for every shape of the built-in icons', () => {
  // Sorted lists must be equal, so a shape without an icon, an icon without a shape and a name
  // used twice all fail.
  expect(Object.keys(builtInIcons).sort()).toEqual([...iconViewByGraphType.values()].sort())
})

it.each([
  { preview: false, width: 2, dash: '8 8' },
  { preview: true, width: 4, dash: 'none' },
])('paints in text and border colour (preview: $preview)', async ({ preview, width, dash }) => {
  // A clone, so that the registry's template keeps its style.
  const data = NodeTypeRegistry.get(NodeType.USER)!.deepClone()
  data.currentStyle = {
    ...data.style,
    color: 'red',
    fill: 'blue',
    border: { color: 'green', size: 2, style: 'dashed' },
  }
  // The name is looked up only on rendering, after the views are registered.
  const app = createSSRApp(() => h(app.component('User')!, { nodeData: data, preview, class: 'mine' }))
  registerIconViews(app)
  const html = await renderToString(app)
  expect(html).toMatch(/^<div class="mine"/)
  expect(html).toContain(`fill:red;stroke:green;stroke-width:${width}px;stroke-dasharray:${dash}`)
  expect(html).not.toContain('blue')
})
