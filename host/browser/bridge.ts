import type { HostBridge } from '../../src/shell/hostBridge'

/**
 * Installs `hostBridge` in a page that a browser window shows. It is sent to the page as text, so it uses
 * nothing from outside. Calls wait for their answer: what the page has stored is stored, also when the
 * window closes right afterwards.
 */
export function installBridge(shortcuts: string[]) {
  const call = (method: string, path: string, body?: string) => {
    const request = new XMLHttpRequest()
    request.open(method, `/host/${path}`, false)
    request.send(body)
    if (request.status >= 400) throw new Error(`The desktop program answered ${request.status}.`)
    return request.status === 204 ? undefined : request.responseText
  }
  const storePath = (key: string) => `store?key=${encodeURIComponent(key)}`
  // What arrives before the page listens for it waits here.
  const early: { channel: string; payload: string }[] = []
  const listeners: Record<string, ((payload: string) => void)[]> = {
    'host:focus': [() => window.focus()],
    'host:reload': [() => location.reload()],
  }
  new EventSource('/host/events').onmessage = ({ data }: MessageEvent<string>) => {
    const message: (typeof early)[number] = JSON.parse(data)
    const interested = listeners[message.channel]
    if (interested) interested.forEach((listener) => listener(message.payload))
    else early.push(message)
  }

  const nothing = () => {}
  const bridge: HostBridge = {
    store: {
      get: (key) => call('GET', storePath(key)),
      set: (key, value) => void call('PUT', storePath(key), value),
      delete: (key) => void call('DELETE', storePath(key)),
    },
    updater: { downloadUpdate: nothing, quitAndInstall: nothing, saveDownloadSuccess: nothing },
    hostEvents: {
      on(channel, listener) {
        ;(listeners[channel] ??= []).push(listener)
        const missed = early.filter((message) => message.channel === channel)
        for (const message of missed) {
          early.splice(early.indexOf(message), 1)
          listener(message.payload)
        }
      },
    },
  }
  window.hostBridge = bridge

  window.addEventListener(
    'keydown',
    (event) => {
      const modifiers = `${event.ctrlKey ? 'Ctrl+' : ''}${event.shiftKey ? 'SHIFT+' : ''}`
      const name = modifiers + (event.key.length === 1 ? event.key.toUpperCase() : event.key)
      if (!shortcuts.includes(name)) return
      event.preventDefault()
      event.stopImmediatePropagation()
      void fetch(`/host/key?name=${encodeURIComponent(name)}`, { method: 'POST' })
    },
    true,
  )
}
