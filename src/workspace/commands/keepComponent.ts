import type { DrawCanvas } from '@/canvas'
import type { FlowNode } from '@/nodes'
import { t } from '@/plugins/locales'
import { toast } from '@/base/toast'

/** Adds a node to the user's own components, looking as it does in this drawing. */
export function keepComponent(canvas: DrawCanvas, node: FlowNode) {
  const data = node.data.deepClone()
  if (data.style.canvasSketch) {
    data.style.canvasSketch = false
    data.style.sketch = { ...canvas.viewExtData.sketch }
  }
  if (canvas.factory.userComponentManager.addComponent(data)) toast.success(t('添加成功!'))
}
