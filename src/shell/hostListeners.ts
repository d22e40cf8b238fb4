import { watch } from 'vue'
import type { DrawingDocument } from '@/canvas'
import { type Phrase, t } from '@/plugins/locales'
import { ConfirmHelper } from '@/base/confirm'
import { loadFlowFactory } from './drawing'
import { SELECTED_DRAWING_ID } from '@/base/keys'
import { router } from './router'
import { UserSession } from './session'
import { diskRefuses, lateFiles, LocalStore } from '@/base/storage'
import { offerUndo } from '@/base/offerUndo'
import { toast } from '@/base/toast'

type OpenInTab = (document: DrawingDocument) => void

/** Answers what the desktop program sends. The workspace opens a drawing in a tab when it is the screen in front. */
export function installHostListeners(loadOpening: () => Promise<OpenInTab>) {
  const bridge = globalThis.hostBridge
  if (!bridge) return
  const events = bridge.hostEvents
  void import('./updates').then(({ installUpdateListeners }) => installUpdateListeners(bridge))
  const log = (message: string) => console.log('receive main process msg: ', message)
  events.on('commonMsg', log)
  events.on('host:unwritten', () => {
    if (!diskRefuses.value) toast.warning(t('写入磁盘失败，最近的更改尚未保存!'))
    diskRefuses.value = true
  })
  events.on('host:written', () => (diskRefuses.value = false))
  addEventListener('beforeunload', (event) => diskRefuses.value && event.preventDefault())
  // Before the first screen there are no texts in the page's language.
  const ready = router.isReady().catch(console.warn)
  const warn = (event: string, text: Phrase, lasting?: 'stays') =>
    events.on(event, async (paths) => {
      await ready
      toast.warning(`${t(text)}${paths}`, lasting)
    })
  warn('host:unreadable', '无法读取文件，可能已被移动或删除：')
  warn('host:locked', '文件是只读的，更改只保存在ZORVA里：')
  warn('host:aside', '其他程序更改过绘图文件，那个版本保存在：', 'stays')
  warn('host:forgotten', '找不到绘图文件，更改只保存在ZORVA里：', 'stays')
  events.on('host:left', () => toast.info(t('文件保持不变，更改只保存在ZORVA里!')))
  events.on('host:late', (drawings) => (lateFiles.value = JSON.parse(drawings)))
  events.on('host:changed', (text) => {
    const [id, time]: [string, number] = JSON.parse(text)
    fileTimes.set(id, time)
  })
  // One after the other: the first may lead to the workspace, where the next gets a tab. Before the first screen there
  // is nobody who could be asked.
  let opened: Promise<unknown> = ready
  events.on('redirect:DrawWorkspace', (text) => {
    opened = opened.then(() => openDrawingFile(text, loadOpening)).catch(console.warn)
  })
  events.on('redirect:UserDrawing', (path) => {
    log(path)
    if (router.currentRoute.value.name !== 'UserDrawing') void router.push({ name: 'UserDrawing' })
  })
}

/** By drawing, when the file that is opened next was changed. */
const fileTimes = new Map<string, number>()

async function openDrawingFile(text: string, loadOpening: () => Promise<OpenInTab>): Promise<void> {
  const [{ CanvasDataCacheManager, checkDocument }, factory] = await Promise.all([
    import('@/canvas'),
    loadFlowFactory(),
  ])
  let document
  try {
    document = JSON.parse(text)
    checkDocument(document)
  } catch {
    return toast.warning(t('文件格式错误，无法打开绘图!'))
  }
  const { id } = document
  const stored = LocalStore.get(id)
  const differs = stored && JSON.stringify(stored) !== JSON.stringify(document)
  const fileIsNewer = (fileTimes.get(id) ?? 0) > (CanvasDataCacheManager.instances.get(id)?.lastTime ?? 0)
  const newer = fileIsNewer ? '文件中的绘图较新。' : 'ZORVA中的绘图较新。'
  // The answer in focus keeps the newer one.
  const takeFile =
    !differs ||
    (await ConfirmHelper.operationConfirm(
      () => `${t(newer)}\n${t('相同的绘图已存在，是否导入新绘图进行替换？')}`,
      undefined,
      undefined,
      '是',
      'NO',
      !fileIsNewer,
    ))
  const name = String(document.data.viewData?.name ?? '')
  // What is stored now tells the desktop program which of the two goes on: the very text of the file, or the other.
  const putBack = CanvasDataCacheManager.keep(id)
  if (!takeFile) LocalStore.set(id, LocalStore.get(id))
  else if (!CanvasDataCacheManager.take(id, name, text)) return
  else if (differs) {
    const name = stored.data?.viewData?.name || t('未命名设计图')
    offerUndo(`${t('已替换的绘图：')}${name}`, putBack)
  }

  if (router.currentRoute.value.name === 'DrawWorkspace') {
    const open = factory.isCurrentOpened(id) && factory.getCanvasById(id)
    if (open && differs && takeFile) void open.recoverDataFromJsonObj(document)
    const openInTab = await loadOpening()
    return openInTab(LocalStore.get(id))
  }
  LocalStore.set(SELECTED_DRAWING_ID, id, true)
  const user = UserSession.getUser()
  if (!user.online) {
    // A guest is asked to sign in, and then gets the drawing.
    void router.push({ name: 'DrawWorkspace' })
    await new Promise((online) => watch(() => user.online, online, { once: true }))
  }
  await router.push({ name: 'DrawWorkspace' })
}
