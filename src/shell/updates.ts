// Newer versions of the desktop program: asks whether to load one, follows the download, asks before it is installed.
import 'element-plus/es/components/message-box/style/css'
import { ElMessageBox } from 'element-plus'
import { reactive } from 'vue'
import { type Phrase, t } from '@/plugins/locales'
import { LocaleUtil } from '@/base/locale'
import type { HostBridge } from './hostBridge'
import { router } from './router'

/** How far the download is. */
export const update = reactive({ percent: 0, downloaded: false, failed: false })

/** The notes in the page's language, where their text is a record of both. */
export function notesToRead(notes: unknown, chinese = LocaleUtil.isChinese()) {
  const text = typeof notes === 'string' ? notes : JSON.stringify(notes ?? '')
  try {
    const { zh, en } = JSON.parse(text)
    return zh && en ? String(chinese ? zh : en) : text
  } catch {
    return text
  }
}

const long = { whiteSpace: 'pre-wrap', overflow: 'auto', maxWidth: '90vw', maxHeight: '80vh' }
/** The page may still be on its way to a screen: what it says stays until it is answered. */
const stays = { closeOnHashChange: false }

function ask(title: Phrase, message = '', width = '480px') {
  return ElMessageBox.confirm(message, t(title), {
    confirmButtonText: t('是'),
    cancelButtonText: t('否'),
    closeOnClickModal: false,
    customStyle: { ...long, width },
    ...stays,
  }).then(
    () => true,
    () => false,
  )
}

export function installUpdateListeners({ hostEvents: events, updater }: HostBridge) {
  /** Errors before the user wants the update concern nobody. */
  let wanted = false

  events.on('findNewClientVersion', async (text) => {
    console.log('receive main process msg: ', text)
    const { success, releaseNotes } = JSON.parse(text)
    if (!(await ask('发现ZORVA新版本，是否需要更新？', notesToRead(releaseNotes), '800px'))) return
    if (success) return updater.quitAndInstall()
    wanted = true
    updater.downloadUpdate()
    void router.push({ name: 'Update' })
  })
  events.on('downloadProgressUpdate', (text) => {
    console.log('receive main process update progress: ', text)
    wanted = true
    update.percent = Number(Number(JSON.parse(text).percent).toFixed(4))
  })
  events.on('downloadSuccess', async () => {
    console.log('receive main process downloaded!')
    Object.assign(update, { downloaded: true, failed: false })
    if (await ask('下载ZORVA最新安装包成功，是否安装？')) updater.quitAndInstall()
    else updater.saveDownloadSuccess()
  })
  events.on('downloadCancel', () => console.log('receive main process install cancel!'))
  events.on('downloadError', (message) => {
    console.log('receive main process install error:', message)
    if (!wanted) return
    update.failed = true
    const look = {
      type: 'error' as const,
      customStyle: { ...long, width: '480px' },
      closeOnPressEscape: true,
      ...stays,
    }
    ElMessageBox.alert(message, t('软件版本更新失败'), look).catch(() => {})
  })
}
