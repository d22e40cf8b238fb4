// The desktop program in its shell: window, page scheme, single instance, tray, keys and messages.
import { readFile } from 'node:fs/promises'
import { join, normalize, sep } from 'node:path'
import {
  app,
  BrowserWindow,
  ipcMain,
  Menu,
  nativeImage,
  net,
  protocol,
  shell,
  Tray,
  type Input,
  type IpcMainEvent,
} from 'electron'
import type { startService } from '../../service/main'
import type { AppWindow, Platform, WindowEvents } from '../platform'

interface Options {
  /** The program's folder: the built page lies in dist/page. */
  folder: string
  startService: () => ReturnType<typeof startService>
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

const isOurs = (event: IpcMainEvent) => event.senderFrame?.url.startsWith(`${scheme}://`) ?? false

function answerPage({ store }: WindowEvents) {
  ipcMain.on(
    'host-store-get',
    (event, key: string) => (event.returnValue = isOurs(event) ? store.get(key) : undefined),
  )
  ipcMain.on('host-store-set', (event, key: string, value: string) => isOurs(event) && store.set(key, value))
  ipcMain.on('host-store-delete', (event, key: string) => isOurs(event) && store.delete(key))
}

const keyName = ({ control, shift, key }: Input) =>
  `${control ? 'Ctrl+' : ''}${shift ? 'SHIFT+' : ''}${key.length === 1 ? key.toUpperCase() : key}`

/** Addresses of the page stay in the window, web addresses get a window or program of their own, others are refused. */
function guardLinks(window: BrowserWindow) {
  const isPage = (url: string) => url.startsWith(`${scheme}://`)
  window.webContents.on('will-navigate', (event, url) => {
    if (isPage(url)) return
    event.preventDefault()
    if (/^(https?|mailto):/.test(url)) void shell.openExternal(url)
  })
  window.webContents.setWindowOpenHandler(({ url }) => {
    if (isPage(url)) return { action: 'allow' }
    if (/^(https?|mailto):/.test(url)) void shell.openExternal(url)
    return { action: 'deny' }
  })
}

export function electronPlatform({ folder, startService }: Options): Platform {
  const page = join(folder, 'dist', 'page')
  const picture = (name: string) => nativeImage.createFromPath(join(page, name))
  let service: Awaited<ReturnType<typeof startService>> | undefined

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
      destroy: () => window.isDestroyed() || window.destroy(),
      reload: () => window.webContents.reload(),
      toggleDevTools: () => window.webContents.toggleDevTools(),
      send: (channel, payload) => window.isDestroyed() || window.webContents.send(channel, payload),
    }
  }

  return {
    isMac: process.platform === 'darwin',
    hasTray: true,
    async claimInstance(data, onSecond) {
      app.on('second-instance', (_event, _args, _folder, second) => onSecond(second))
      return app.requestSingleInstanceLock({ ...data })
    },
    async createWindow(events) {
      if (!service) {
        service = await startService()
        servePage(page, service.url)
        answerPage(events)
      }
      Menu.setApplicationMenu(null)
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
      guardLinks(window)
      window.webContents.on('before-input-event', (event, input) => {
        const action = input.type === 'keyDown' && events.shortcuts[keyName(input)]
        if (!action) return
        event.preventDefault()
        action(wrapped)
      })
      window.on('close', (event) => events.mayClose(wrapped) || event.preventDefault())
      window.on('closed', events.closed)
      const ready = new Promise<void>((resolve) => window.once('ready-to-show', () => resolve()))
      await window.loadURL(`${start}#/${new URL(service.signInAddress()).search}`)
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
    onOpenFile: (listener) => app.on('open-file', (_event, path) => listener(path)),
    onActivate: (listener) => app.on('activate', listener),
    onQuitting: (listener) =>
      app.on('before-quit', (event) => {
        // The listener writes what is still to write, then ends the program itself.
        event.preventDefault()
        listener()
      }),
    quit: () => app.exit(),
  }
}
