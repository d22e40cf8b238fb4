import type { HostBridge } from '../../src/shell/hostBridge'

/**
 * Installs `hostBridge` in a page that a browser window shows. It is sent to the page as text, so it uses
 * nothing from outside. Calls wait for their answer: what the page has stored is stored.
 */
export function installBridge(shortcuts: string[]) {
  const call = (method: string, path: string, body?: string) => {
    const request = new XMLHttpRequest()
    request.open(method, `/host/${path}`, false)
    request.send(body)
    if (request.status >= 400) throw new Error(`The desktop program answered ${request.status}.`)
    return request.status === 204 ? undefined : request.responseText
  }
  const say = (path: string) => void fetch(`/host/${path}`, { method: 'POST' })
  const storePath = (key: string) => `store?key=${encodeURIComponent(key)}`

  // A page that goes away can't wait for answers.
  let leaving = false
  addEventListener('pagehide', () => (leaving = true), true)
  addEventListener(
    'beforeunload',
    () => {
      leaving = true
      // Its user may stay.
      setTimeout(() => (leaving = false))
    },
    true,
  )
  /** What the program holds under the keys used last. */
  const held = new Map<string, string>()
  const hold = (key: string, value: string) => {
    held.delete(key)
    held.set(key, value)
    if (held.size > 20) held.delete(held.keys().next().value!)
  }
  /** The last words have 64 KB: of a long text only what changed is sent. */
  const sendChange = (key: string, value: string) => {
    const before = held.get(key)
    const shorter = Math.min(before?.length ?? 0, value.length)
    let start = 0
    while (start < shorter && before![start] === value[start]) start++
    let end = 0
    while (end < shorter - start && before!.at(-1 - end) === value.at(-1 - end)) end++
    const text = value.slice(start, value.length - end)
    const change = JSON.stringify({ key, length: before?.length, start, end, text })
    if (new Blob([change]).size > 60_000) throw new Error('Too long for a page that goes away.')
    void fetch('/host/change', { method: 'POST', body: change, keepalive: true })
  }

  /** A field that is left tells what was typed, while there is time for long texts. */
  const leave = (how: () => void) => {
    ;(document.activeElement as HTMLElement | null)?.blur()
    how()
  }

  // What arrives before the page listens for it waits here.
  const early: { channel: string; payload: string }[] = []
  const listeners: Record<string, ((payload: string) => void)[]> = {
    'host:focus': [() => window.focus()],
    'host:reload': [() => leave(() => location.reload())],
    'host:close': [
      () =>
        leave(() => {
          location.replace('about:blank')
          // Who still stands here after the question whether to leave has stayed.
          setTimeout(() => say('stay'), 1000)
        }),
    ],
  }
  new EventSource('/host/events').onmessage = ({ data }: MessageEvent<string>) => {
    const message: (typeof early)[number] = JSON.parse(data)
    const interested = listeners[message.channel]
    if (interested) interested.forEach((listener) => listener(message.payload))
    else early.push(message)
  }

  const bridge: HostBridge = {
    store: {
      get(key) {
        const value = call('GET', storePath(key))
        if (value !== undefined) hold(key, value)
        return value
      },
      set(key, value) {
        if (leaving) sendChange(key, value)
        else call('PUT', storePath(key), value)
        hold(key, value)
      },
      delete: (key) => void (leaving ? sendChange(key, '') : call('DELETE', storePath(key))),
    },
    updater: {
      downloadUpdate: () => say('update/download'),
      quitAndInstall: () => say('update/install'),
      saveDownloadSuccess: () => say('update/postpone'),
    },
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
      say(`key?name=${encodeURIComponent(name)}`)
    },
    true,
  )
}
