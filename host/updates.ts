// Looks for a newer version and tells the page what the update client does. Nothing is downloaded or installed
// before the user asks for it.
import type { AppUpdater } from 'electron-updater'

export function registerUpdaterEvents(updater: AppUpdater, send: (channel: string, payload: string) => void) {
  updater.autoDownload = false
  updater.autoInstallOnAppQuit = false

  updater.on('checking-for-update', () => console.log('检查版本信息！'))
  updater.on('update-not-available', (info) => console.log('没有可更新版本:', info))
  updater.on('update-available', ({ releaseNotes }) =>
    send('findNewClientVersion', JSON.stringify({ success: false, releaseNotes })),
  )
  updater.on('download-progress', (progress) => {
    const text = JSON.stringify(progress)
    console.log('下载监听:', text)
    send('downloadProgressUpdate', text)
  })
  updater.on('update-cancelled', (info) => {
    console.log('下载取消:', info)
    send('downloadCancel', JSON.stringify(info))
  })
  updater.on('update-downloaded', () => {
    send('downloadProgressUpdate', JSON.stringify({ percent: 100 }))
    send('downloadSuccess', '')
  })
  updater.on('error', (error, message) => {
    console.error('产生了错误：', message, error)
    // The client tells where in its code it failed, too.
    send('downloadError', (message ?? String(error)).replace(/\n\s+at .*/gs, ''))
  })

  // What fails has been told by the error event.
  updater.checkForUpdates().catch(() => {})
}
