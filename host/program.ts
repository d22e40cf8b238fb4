// The desktop program: one window with the page, the store behind it, and drawing files opened into it.
import { join, resolve } from 'node:path'
import { dataFolder } from '../service/settings'
import { DOWNLOADED_SUCCESS, HOST_KEYS, RETURN_KEY, USER_SESSION } from '../src/base/keys'
import { DrawingFiles } from './drawingFiles'
import { restoreIndex } from './drawingIndex'
import type { AppWindow, InstanceData, PageStore, Platform, UpdateRequests, WindowEvents } from './platform'
import { HostStore, type Vault } from './store'
import { registerUpdaterEvents } from './updates'
import { Writes } from './writes'

export const protocol = 'zorvaCustom'

/** Where the program keeps its data, whichever window it has. */
export const desktopFolder = () => join(dataFolder(), 'desktop')

interface Options {
  data: string
  /** The command line without the program itself. */
  args: string[]
  /** Asked for once the program may run. */
  vault?: () => Vault | undefined
  /** How long the page is given to listen before it gets messages, in ms. */
  greetingDelay?: number
}

/** The file that a command line names last. A link of the program's protocol, which any web site can make, is none. */
export function fileArgument(args: string[]) {
  const last = args.at(-1) ?? ''
  const named = /\.b?zorva$/.test(last) && !last.toLowerCase().startsWith(`${protocol.toLowerCase()}:`)
  // npm runs scripts in the project's folder; a file is named from where the person is.
  return named ? resolve(process.env.INIT_CWD ?? '', last) : ''
}

const greet = (text: string) => (window: AppWindow) => window.send('commonMsg', text)

const shortcuts: WindowEvents['shortcuts'] = {
  F11: greet('F11'),
  'Ctrl+SHIFT+R': greet('Ctrl+SHIFT+R'),
  'SHIFT+F10': greet('SHIFT+F10'),
  'Ctrl+R': greet('Ctrl+R'),
  'Ctrl+SHIFT+I': greet('Ctrl+SHIFT+I'),
  'Ctrl+F12': (window) => {
    window.toggleDevTools()
    window.send('commonMsg', 'press Ctrl+F12 success')
  },
  F5: (window) => {
    window.reload()
    window.send('commonMsg', 'press F5 success')
  },
}

/** Runs the program; completes when its window is shown, or with nothing when another instance took over. */
export async function startProgram(platform: Platform, { data, args, vault, greetingDelay = 3000 }: Options) {
  const named = fileArgument(args)
  const instance: InstanceData = { myKey: 'zorvaClientInstance', filePath: named }
  let window: AppWindow | undefined
  let quitting = false
  /** Files named before the page listens. */
  let early: string[] | undefined = named ? [named] : []
  /** How the program ends once its window is closed and everything is written. */
  let end = () => platform.quit()

  const alone = await platform.claimInstance(instance, (second) => {
    const { myKey, filePath } = (second ?? {}) as Partial<InstanceData>
    if (myKey !== 'zorvaClientInstance') return
    window?.show()
    if (typeof filePath === 'string') openFile(fileArgument([filePath]))
  })
  if (!alone) {
    platform.quit()
    return undefined
  }

  // Only the one running instance may touch the store and the files.
  const writes = new Writes((complete) => window?.send(complete ? 'host:written' : 'host:unwritten', ''))
  const store = new HostStore(join(data, 'store'), writes, [USER_SESSION, RETURN_KEY], vault?.())
  restoreIndex(store)
  const files = new DrawingFiles(store, writes, {
    locked: (path) => window?.send('host:locked', path),
    late: (drawings) => window?.send('host:late', JSON.stringify(drawings)),
    aside: (path) => window?.send('host:aside', path),
    left: (path) => window?.send('host:left', path),
  })
  const pageStore: PageStore = {
    get: (key) => store.get(key),
    set(key, value) {
      if (HOST_KEYS.includes(key)) return
      store.set(key, value)
      files.stored(key, value)
    },
    delete(key) {
      if (HOST_KEYS.includes(key)) return
      const before = store.get(key)
      store.delete(key)
      files.forget(key, before)
    },
  }

  function openFile(path: string) {
    if (!window || early) return void early?.push(path)
    if (path.endsWith('.zorva')) {
      window.show()
      const file = files.open(path)
      if (!file) return window.send('host:unreadable', path)
      if (file.id) window.send('host:changed', JSON.stringify([file.id, file.changed]))
      window.send('redirect:DrawWorkspace', file.text)
    } else if (path.endsWith('.bzorva')) {
      window.show()
      window.send('redirect:UserDrawing', path)
    }
  }

  const updater = platform.updater?.()
  const updateRequests: UpdateRequests = {
    // What fails is told by the error event.
    download: () => void updater?.downloadUpdate().catch(() => {}),
    install() {
      if (updater) quit(() => platform.quitAndInstall?.())
    },
    postpone: () => store.set(DOWNLOADED_SUCCESS, 'true'),
  }

  const tray = platform.createTray?.({
    toggle: () => (window?.visible ? window.hide() : window?.show()),
    open: () => window?.show(),
    quit: () => quit(),
  })

  /** Ends the program by way of its window, whose page still says what it has to say, or that its user stays. */
  function quit(how = () => platform.quit()) {
    end = how
    quitting = true
    if (window) window.close()
    else void finish()
  }

  async function finish() {
    tray?.destroy()
    if (!(await writes.settled())) console.error('Not everything could be written to disk.')
    await files.removeBackups()
    await writes.settled()
    end()
  }

  async function openWindow() {
    window = await platform.createWindow({
      store: pageStore,
      updater: updateRequests,
      shortcuts,
      mayClose(closing) {
        if (quitting || !platform.hasTray) return true
        closing.hide()
        return false
      },
      stays: () => (quitting = false),
      closed() {
        window = undefined
        if (quitting || !platform.hasTray) void finish()
      },
    })
    window.show()
  }

  platform.onQuitting?.(() => quit())
  await openWindow()
  platform.onActivate?.(() => window?.show())
  setTimeout(async () => {
    window?.send('commonMsg', 'show window')
    files.catchUp()
    if (files.forgotten.length) window?.send('host:forgotten', files.forgotten.join(', '))
    await writes.settled()
    const waiting = early ?? []
    early = undefined
    waiting.forEach(openFile)
    platform.onOpenFile?.(openFile)
    if (updater) registerUpdaterEvents(updater, (channel, payload) => window?.send(channel, payload))
  }, greetingDelay)
  return { quit: () => quit() }
}
