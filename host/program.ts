// The desktop program: one window with the page, the store behind it, and drawing files opened into it.
import { join, resolve } from 'node:path'
import { HOST_KEYS, RETURN_KEY, USER_SESSION } from '../src/base/keys'
import { DrawingFiles } from './drawingFiles'
import type { AppWindow, InstanceData, PageStore, Platform, WindowEvents } from './platform'
import { HostStore, type Vault } from './store'

export const protocol = 'zorvaCustom'

interface Options {
  data: string
  /** The command line without the program itself. */
  args: string[]
  vault?: Vault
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

  function openFile(path: string) {
    if (!window) return
    if (path.endsWith('.zorva')) {
      window.show()
      window.send('redirect:DrawWorkspace', files.open(path))
    } else if (path.endsWith('.bzorva')) {
      window.show()
      window.send('redirect:UserDrawing', path)
    }
  }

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
  const unwritten = () => window?.send('host:unwritten', '')
  const store = new HostStore(join(data, 'store'), [USER_SESSION, RETURN_KEY], vault, unwritten)
  const files = new DrawingFiles(store, unwritten)
  const pageStore: PageStore = {
    get: (key) => store.get(key),
    set(key, value) {
      if (HOST_KEYS.includes(key)) return
      const before = store.get(key)
      store.set(key, value)
      files.stored(key, value, before)
    },
    delete(key) {
      if (HOST_KEYS.includes(key)) return
      store.delete(key)
      files.forget(key)
    },
  }

  const tray = platform.createTray?.({
    toggle: () => (window?.visible ? window.hide() : window?.show()),
    open: () => window?.show(),
    quit: () => void quit(),
  })

  async function quit() {
    if (quitting) return
    quitting = true
    tray?.destroy()
    window?.destroy()
    await files.settled()
    await files.removeBackups()
    await store.settled()
    platform.quit()
  }

  async function openWindow() {
    window = await platform.createWindow({
      store: pageStore,
      shortcuts,
      mayClose(closing) {
        if (quitting || !platform.hasTray) return true
        closing.hide()
        return false
      },
      closed() {
        window = undefined
        if (!platform.hasTray) void quit()
      },
    })
    window.show()
  }

  platform.onQuitting?.(() => void quit())
  platform.onOpenFile?.((path) => setTimeout(openFile, greetingDelay, path))
  platform.onActivate?.(() => setTimeout(() => window ?? openWindow(), 2000))
  await openWindow()
  setTimeout(() => {
    window?.send('commonMsg', 'show window')
    if (named && !platform.isMac) openFile(named)
  }, greetingDelay)
  return { quit }
}
