// The desktop program without a desktop shell: the page comes from a loopback address, shown by an installed
// Chromium in a window of its own. Only that window, which alone gets the cookie of this run, has the bridge.
import { spawn } from 'node:child_process'
import { randomBytes } from 'node:crypto'
import type { ServerResponse } from 'node:http'
import { join } from 'node:path'
import type { FastifyInstance, FastifyRequest } from 'fastify'
import { findChromium } from '../../scripts/chromium.mjs'
import { startService } from '../../service/main'
import { claimLock } from '../instance'
import type { AppWindow, Platform, WindowEvents } from '../platform'
import { installBridge } from './bridge'

/** Shows an address; `closed` completes when its window has been closed, and fails when it can't be shown. */
export type ShowPage = (address: string) => { closed: Promise<unknown>; close(): void }

interface Options {
  data: string
  port: number
  page?: string
  showPage?: ShowPage
}

const chromiumWindow =
  (data: string): ShowPage =>
  (address) => {
    const chromium = findChromium()
    if (!chromium)
      throw new Error('The desktop window needs Chromium. Install it, or name its path in CHROMIUM.')
    const flags = [
      `--app=${address}`,
      `--user-data-dir=${join(data, 'window')}`,
      '--window-size=1260,680',
      '--no-first-run',
      '--no-default-browser-check',
      // The browser ends with this pipe: no window outlives a program that was killed.
      '--remote-debugging-pipe',
    ]
    // Chromium has no sandbox for root, and refuses to start with it.
    if (process.getuid?.() === 0) flags.push('--no-sandbox')
    const child = spawn(chromium, flags, { stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'] })
    const closed = new Promise<void>((resolve, reject) => {
      const failed = (reason: string) =>
        reject(new Error(`The window could not be shown (${reason}). Is there a desktop to show it on?`))
      child.once('error', (error) => failed(error.message))
      child.once('exit', (code) => (code ? failed(`${chromium} ended with code ${code}`) : resolve()))
    })
    return { closed, close: () => child.kill() }
  }

/** A text of the store without its equal beginning and end. */
interface Change {
  key: string
  /** That of the text before, which the page need not know: then `text` is all. */
  length?: number
  start: number
  end: number
  text: string
}

/** The page's side of the program: its store, the keys it takes, and what it is sent. */
function bridgeRoutes(events: WindowEvents) {
  // Every program on the machine can read the address that the window is started with: it opens once.
  let key: string | undefined = randomBytes(16).toString('hex')
  const openPath = `/host/open?key=${key}`
  const listeners = new Set<ServerResponse>()
  let left = () => {}
  const waiting: string[] = []
  const cookie = `zorva-host=${randomBytes(16).toString('hex')}`
  const isOurs = (request: FastifyRequest) => (request.headers.cookie ?? '').split('; ').includes(cookie)

  const send = (channel: string, payload: string) => {
    const message = `data: ${JSON.stringify({ channel, payload })}\n\n`
    if (!listeners.size) waiting.push(message)
    listeners.forEach((listener) => listener.write(message))
  }

  const routes = (server: FastifyInstance, window: () => AppWindow, signIn: () => string) => {
    server.get<{ Querystring: { key?: string } }>('/host/open', (request, reply) => {
      if (!key || request.query.key !== key) return reply.code(403).send()
      key = undefined
      return reply
        .header('set-cookie', `${cookie}; Path=/; HttpOnly; SameSite=Strict`)
        .redirect(`/#/${signIn()}`)
    })
    server.register((host, _, done) => {
      host.addHook('onRequest', async (request, reply) => {
        if (!isOurs(request)) return reply.code(403).send()
      })
      host.removeAllContentTypeParsers()
      host.addContentTypeParser('*', { parseAs: 'string', bodyLimit: 512 << 20 }, (_, body, next) =>
        next(null, body),
      )
      type Key = { Querystring: { key: string } }
      host.get<Key>('/host/store', (request, reply) => {
        const value = events.store.get(request.query.key)
        return value === undefined
          ? reply.code(204).send()
          : reply.type('text/plain; charset=utf-8').send(value)
      })
      host.put<Key>('/host/store', (request, reply) => {
        events.store.set(request.query.key, (request.body as string | undefined) ?? '')
        return reply.code(204).send()
      })
      host.delete<Key>('/host/store', (request, reply) => {
        events.store.delete(request.query.key)
        return reply.code(204).send()
      })
      host.post('/host/change', (request, reply) => {
        const { key, length, start, end, text } = JSON.parse(request.body as string) as Change
        const before = events.store.get(key) ?? ''
        if (before.length !== (length ?? before.length)) return reply.code(409).send()
        events.store.set(key, before.slice(0, start) + text + (end ? before.slice(-end) : ''))
        return reply.code(204).send()
      })
      host.post<{ Params: { request: string } }>('/host/update/:request', (request, reply) => {
        const ask = new Map(Object.entries(events.updater)).get(request.params.request)
        ask?.()
        return reply.code(ask ? 204 : 404).send()
      })
      host.post('/host/stay', (_request, reply) => {
        left = () => {}
        events.stays()
        return reply.code(204).send()
      })
      host.post<{ Querystring: { name: string } }>('/host/key', (request, reply) => {
        events.shortcuts[request.query.name]?.(window())
        return reply.code(204).send()
      })
      host.get('/host/events', (request, reply) => {
        reply.hijack()
        reply.raw.writeHead(200, { 'content-type': 'text/event-stream', 'cache-control': 'no-store' })
        reply.raw.write(': \n\n')
        listeners.add(reply.raw)
        request.raw.once('close', () => {
          listeners.delete(reply.raw)
          if (!listeners.size) left()
        })
        waiting.splice(0).forEach((message) => reply.raw.write(message))
      })
      done()
    })
  }
  const pageScript = (request: FastifyRequest) =>
    isOurs(request)
      ? `zorvaConfig.desktop = true;(${installBridge})(${JSON.stringify(Object.keys(events.shortcuts))})`
      : ''
  /** Lets the page go; `then` runs when it has. */
  const close = (then: () => void) => {
    left = then
    if (listeners.size) send('host:close', '')
    else then()
  }
  const end = () => listeners.forEach((listener) => listener.end())
  return { openPath, routes, pageScript, send, close, end }
}

export function browserPlatform({ data, port, page, showPage = chromiumWindow(data) }: Options): Platform {
  let release = () => {}
  return {
    hasTray: false,
    async claimInstance(instance, onSecond) {
      const lock = await claimLock(data, instance, onSecond)
      release = lock ?? release
      return !!lock
    },
    async createWindow(events) {
      const bridge = bridgeRoutes(events)
      const signIn = () => new URL(service.signInAddress()).search
      const service = await startService(
        { port, data, ...(page && { page }) },
        { routes: (server) => bridge.routes(server, () => window, signIn), pageScript: bridge.pageScript },
      )
      const shown = showPage(service.url + bridge.openPath)
      void shown.closed
        .catch((error: Error) => {
          console.error(error.message)
          process.exitCode = 1
        })
        .then(async () => {
          // What the page has said last is taken before the program ends.
          bridge.end()
          await service.close()
          events.closed()
        })
      const window: AppWindow = {
        visible: true,
        show: () => bridge.send('host:focus', ''),
        hide: () => {},
        close: () => bridge.close(shown.close),
        reload: () => bridge.send('host:reload', ''),
        toggleDevTools: () => {},
        send: bridge.send,
      }
      return window
    },
    quit: () => release(),
  }
}
