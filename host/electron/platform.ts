// The desktop program in its shell: window, page scheme, single instance, tray, keys and messages.
import { existsSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { join, normalize, sep } from 'node:path'
import {
  app,
  BrowserWindow,
  dialog,
  ipcMain,
  Menu,
  nativeImage,
  net,
  protocol,
  shell,
  Tray,
  type Input,
  type IpcMainEvent,
  type WebContents,
} from 'electron'
import electronUpdater from 'electron-updater'
import { startService } from '../../service/main'
import { claimLock } from '../instance'
import type { AppWindow, Platform, WindowEvents } from '../platform'

interface Options {
  /** The program's folder: the built page lies in dist/page. */
  folder: string
  /** The folder of the user's data. */
  data: string
}

const scheme = 'app'
const start = `${scheme}://./index.html`

/** Must run before the shell is ready. */
export function registerScheme() {
  protocol.registerSchemesAsPrivileged([
    { scheme, privileges: { standard: true, secure: true, supportFetchAPI: true, stream: true } },
  ])
}

const mimeTypes: Record<string, string> = {
  js: 'text/javascript',
  html: 'text/html',
  css: 'text/css',
  svg: 'image/svg+xml',
  svgz: 'image/svg+xml',
  json: 'application/json',
  wasm: 'application/wasm',
}

/** Serves the page's files; its settings and calls come from the local service. */
function servePage(folder: string, service: string) {
  protocol.handle(scheme, async (request) => {
    const { pathname, search } = new URL(request.url)
    if (pathname.startsWith('/zorva/') || pathname === '/config.js') {
      const body = ['GET', 'HEAD'].includes(request.method) ? undefined : await request.arrayBuffer()
      const type = request.headers.get('content-type')
      const headers = type ? { 'content-type': type } : undefined
      const answer = await net.fetch(service + pathname + search, { method: request.method, headers, body })
      if (pathname !== '/config.js') return answer
      return new Response(`${await answer.text()}\nzorvaConfig.desktop = true`, {
        headers: { 'content-type': 'text/javascript' },
      })
    }
    const type = mimeTypes[pathname.split('.').at(-1)!.toLowerCase()]
    try {
      const file = normalize(join(folder, decodeURIComponent(pathname)))
      if (!file.startsWith(folder + sep)) throw new Error('outside the application folder')
      return new Response(await readFile(file), { headers: type ? { 'content-type': type } : {} })
    } catch (error) {
      console.error(`Failed to read ${pathname} on app protocol`, error)
      return new Response(null, { status: 404 })
    }
  })
}

const isPage = (url: string) => url.startsWith(`${scheme}://`)
const isOutside = (url: string) => /^(https?|mailto):/.test(url)
/** A page that goes away may have lost its frame when its last words arrive. */
const isOurs = ({ sender, senderFrame }: IpcMainEvent) => isPage(senderFrame?.url || sender.getURL())

function answerPage({ store, updater }: WindowEvents) {
  ipcMain.on('host-store-get', (event, key: string) => {
    // The page stands still until it has an answer.
    let value
    try {
      if (isOurs(event)) value = store.get(key)
    } finally {
      event.returnValue = value
    }
  })
  ipcMain.on('host-store-set', (event, key: string, value: string) => isOurs(event) && store.set(key, value))
  ipcMain.on('host-store-delete', (event, key: string) => isOurs(event) && store.delete(key))
  ipcMain.on('host-update-download', (event) => isOurs(event) && updater.download())
  ipcMain.on('host-update-install', (event) => isOurs(event) && updater.install())
  ipcMain.on('host-update-postpone', (event) => isOurs(event) && updater.postpone())
}

const keyName = ({ control, shift, key }: Input) =>
  `${control ? 'Ctrl+' : ''}${shift ? 'SHIFT+' : ''}${key.length === 1 ? key.toUpperCase() : key}`

/**
 * The page has one window: links to its own screens open there, web addresses in the program that the system has for
 * them, and others nowhere.
 */
function guardLinks(contents: WebContents) {
  contents.on('will-navigate', (event) => {
    if (isPage(event.url)) return
    event.preventDefault()
    if (isOutside(event.url)) shell.openExternal(event.url).catch(console.error)
  })
  contents.setWindowOpenHandler(({ url }) => {
    if (isPage(url)) contents.loadURL(url).catch(console.error)
    else if (isOutside(url)) shell.openExternal(url).catch(console.error)
    return { action: 'deny' }
  })
}

interface Question {
  message: string
  /** The first is the usual answer. */
  buttons: [string, string]
}

/** Asks in the system's language; answers whether the second button was chosen. */
function ask(window: BrowserWindow, chinese: Question, english: Question) {
  window.show()
  const question = app.getLocale().startsWith('zh') ? chinese : english
  const looks = { type: 'warning', defaultId: 0, cancelId: 0, noLink: true } as const
  return dialog.showMessageBoxSync(window, { ...question, ...looks }) === 1
}

/** The page has something that could not be saved and is about to go: asks whether it may. */
const mayLeave = (window: BrowserWindow) =>
  ask(
    window,
    { message: '最近的更改无法写入磁盘，现在离开将会丢失。', buttons: ['留下', '离开'] },
    {
      message: 'The latest changes could not be written to disk and will be lost if you leave now.',
      buttons: ['Stay', 'Leave'],
    },
  )

/** The page has broken down, and with it whatever it showed. What was saved is safe. */
const givesUp = (window: BrowserWindow) =>
  ask(
    window,
    { message: '页面意外停止。已保存的内容没有丢失。', buttons: ['重新打开', '退出'] },
    {
      message: 'The page has stopped unexpectedly. What was saved is safe.',
      buttons: ['Open again', 'Quit'],
    },
  )

/** Must be made before the shell is ready: a double-clicked file may arrive earlier. */
export function electronPlatform({ folder, data }: Options): Platform {
  const page = join(folder, 'dist', 'page')
  const picture = (name: string) => nativeImage.createFromPath(join(page, name))
  let service: Awaited<ReturnType<typeof startService>> | undefined
  let release = () => {}
  /** The window is closed and everything written: the shell may end as it likes. */
  let finished = false

  const early: string[] = []
  let openFile = (path: string): void => void early.push(path)
  app.on('open-file', (event, path) => {
    event.preventDefault()
    openFile(path)
  })
  // Without a listener the shell would end with its last window, before everything is written.
  app.on('window-all-closed', () => {})

  function wrap(window: BrowserWindow): AppWindow {
    return {
      get visible() {
        return !window.isDestroyed() && window.isVisible()
      },
      show() {
        if (window.isMinimized()) window.restore()
        window.show()
        window.setSkipTaskbar(false)
        window.focus()
      },
      hide() {
        if (window.isDestroyed()) return
        window.hide()
        window.setSkipTaskbar(true)
      },
      close: () => window.isDestroyed() || window.close(),
      reload: () => window.webContents.reload(),
      toggleDevTools: () => window.webContents.toggleDevTools(),
      send(channel, payload) {
        if (window.isDestroyed()) return
        const { webContents } = window
        const send = () => window.isDestroyed() || webContents.send(channel, payload)
        // A page that is still loading would miss it.
        if (webContents.isLoading()) webContents.once('did-stop-loading', send)
        else send()
      },
    }
  }

  return {
    hasTray: true,
    async claimInstance(instance, onSecond) {
      app.on('second-instance', (_event, _args, _folder, second) => onSecond(second))
      // The shell's own lock brings the other window to the front; the program may also run in a browser window.
      const lock =
        app.requestSingleInstanceLock({ ...instance }) && (await claimLock(data, instance, onSecond))
      if (!lock) return false
      release = lock
      await app.whenReady()
      return true
    },
    async createWindow(events) {
      if (!service) {
        service = await startService({ data, port: 0, page })
        servePage(page, service.url)
        answerPage(events)
      }
      // On macOS copying and pasting in text fields are commands of the menu.
      const menu = [{ role: 'appMenu' as const }, { role: 'editMenu' as const }]
      Menu.setApplicationMenu(process.platform === 'darwin' ? Menu.buildFromTemplate(menu) : null)
      const window = new BrowserWindow({
        width: 1260,
        height: 680,
        center: true,
        show: false,
        backgroundColor: '#bcdbf8',
        icon: picture('logo.png'),
        webPreferences: { preload: join(folder, 'host/electron/preload.cjs'), defaultEncoding: 'UTF-8' },
      })
      const wrapped = wrap(window)
      guardLinks(window.webContents)
      window.webContents.on('will-prevent-unload', (event) => {
        // Prevented, the event lets the page go.
        if (mayLeave(window)) event.preventDefault()
        else events.stays()
      })
      window.webContents.on('render-process-gone', (_event, { reason }) => {
        if (reason === 'clean-exit' || window.isDestroyed()) return
        if (givesUp(window)) app.quit()
        else window.webContents.reload()
      })
      window.webContents.on('before-input-event', (event, input) => {
        const action = input.type === 'keyDown' && events.shortcuts[keyName(input)]
        if (!action) return
        event.preventDefault()
        action(wrapped)
      })
      window.on('close', (event) => events.mayClose(wrapped) || event.preventDefault())
      window.on('closed', events.closed)
      const ready = new Promise<void>((resolve) => window.once('ready-to-show', () => resolve()))
      window.loadURL(`${start}#/${new URL(service.signInAddress()).search}`).catch(console.error)
      await ready
      return wrapped
    },
    createTray({ toggle, open, quit }) {
      const tray = new Tray(picture('logo.png').resize({ width: 16 }))
      tray.setToolTip('ZORVA useful drawing tool')
      tray.setContextMenu(
        Menu.buildFromTemplate([
          { label: '打开(open)', click: open },
          { label: '退出(quit)', click: quit },
        ]),
      )
      tray.on('click', toggle)
      return { destroy: () => tray.isDestroyed() || tray.destroy() }
    },
    onOpenFile(listener) {
      openFile = listener
      early.splice(0).forEach(listener)
    },
    onActivate: (listener) => app.on('activate', listener),
    onQuitting: (listener) =>
      app.on('before-quit', (event) => {
        if (finished) return
        // The listener closes the window and writes what is still to write, then quits again.
        event.preventDefault()
        listener()
      }),
    // Packaging writes the file when it is told where versions are published.
    updater: () =>
      existsSync(join(process.resourcesPath, 'app-update.yml')) ? electronUpdater.autoUpdater : undefined,
    quitAndInstall() {
      finished = true
      // The new version may start before this one has ended.
      app.releaseSingleInstanceLock()
      release()
      // What can't be installed leaves the program as it was: it starts again.
      electronUpdater.autoUpdater.once('error', () => {
        app.relaunch({ execPath: process.env.APPIMAGE ?? process.execPath })
        app.quit()
      })
      electronUpdater.autoUpdater.quitAndInstall()
    },
    quit() {
      finished = true
      app.quit()
    },
  }
}
