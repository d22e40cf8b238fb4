import { onBeforeUnmount, onMounted } from 'vue'
import { onBeforeRouteLeave } from 'vue-router'
import { FlowFactory } from '@/canvas'
import { ConfirmHelper } from '@/base/confirm'

/** What is being typed into a field counts when it is left. */
export const leaveField = () => (document.activeElement as HTMLElement | null)?.blur()

/** Whether the store lacks changes of the drawings, after one more try for each of them. */
function areUnstored(ids: string[]): boolean {
  leaveField()
  const canvases = ids.flatMap((id) => FlowFactory.factory.getCanvasById(id) ?? [])
  for (const canvas of canvases) canvas.endWriting()
  return canvases.map((canvas) => canvas.storeNow()).includes(false)
}

/**
 * Asks before something is given up that only this window has: changes that a full store has refused, or a drawing that
 * another window has deleted. Answers whether the drawings may close.
 */
export async function mayClose(ids: string[]): Promise<boolean> {
  if (!areUnstored(ids)) return true
  const refused = ids.some((id) => FlowFactory.factory.getCanvasById(id)?.viewData.refused)
  return ConfirmHelper.mayLose(
    refused
      ? '存储空间不足，最近的更改尚未暂存，关闭后将会丢失，是否关闭？'
      : '该绘图已在其他窗口中删除，关闭后将会丢失，是否关闭？',
  )
}

/** The same for leaving the screen or the page. */
export function useLeaveGuard() {
  const openIds = () => FlowFactory.factory.manageData.canvasInfos.map(({ id }) => id)
  const leaving = (event: BeforeUnloadEvent) => {
    if (areUnstored(openIds())) event.preventDefault()
  }
  onBeforeRouteLeave(async () => {
    const leaves = await mayClose(openIds())
    // Until the next screen is there, this one takes the keys of who types on: they must not reach a shape.
    if (leaves) FlowFactory.factory.activeCanvasInstance()?.unselectAll()
    return leaves
  })
  onMounted(() => addEventListener('beforeunload', leaving))
  onBeforeUnmount(() => removeEventListener('beforeunload', leaving))
}
