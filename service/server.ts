// The local web service: serves the built page and answers its calls below /zorva, on loopback only.
import { existsSync } from 'node:fs'
import { resolve } from 'node:path'
import serveFiles from '@fastify/static'
import fastify, { type FastifyInstance, type FastifyRequest } from 'fastify'
import { ApiEndpoints } from '../src/shell/api'
import { CryptoUtil } from '../src/shell/crypto'
import { codes, Refusal, refusalAnswer } from './answers'
import type { Db } from './database'
import { endpoints, type Endpoint } from './endpoints'
import type { SendMail } from './mail'
import type { ServiceSettings } from './settings'
import type { Params } from './params'
import { resumeSession } from './sessions'

interface Options {
  settings: ServiceSettings
  db: Db
  sendMail: SendMail
  /** Settings of the page, given to it as `window.zorvaConfig`. */
  pageConfig: object
  extend?: Extension
}

/** What the desktop program adds to the service that shows its page. */
export interface Extension {
  routes(server: FastifyInstance): void
  /** Runs in the page before its own scripts, after its settings are set. */
  pageScript(request: FastifyRequest): string
}

/** How far a signed call's time may lie from now. */
const signatureLife = 600_000

function checkSignature(params: Params, secret: string) {
  const {
    sign,
    timestamp,
    appId: _a,
    locale: _l,
    sessionId: _s,
    userId: _u,
    clientId: _c,
    ...signed
  } = params
  const fresh = Math.abs(Date.now() - Number(timestamp)) < signatureLife
  if (!fresh || sign !== CryptoUtil.signSHA1Hex(signed, Number(timestamp), secret))
    throw new Refusal('badSignature')
}

/** No endpoint takes a record inside its parameters. */
const isRecord = (value: unknown) => typeof value === 'object' && value !== null && !Array.isArray(value)

/** Endpoints that only read: asking twice does no harm. */
const reads = /^(get|list|query|exists|count|user(Mnt)?List)/

/** Refuses a signed call that has been taken already. */
function refuseReplays() {
  const taken = new Map<string, number>()
  return (sign: string) => {
    for (const [earlier, time] of taken) {
      if (Date.now() - time < 2 * signatureLife) break
      taken.delete(earlier)
    }
    if (taken.has(sign)) throw new Refusal('badSignature')
    taken.set(sign, Date.now())
  }
}

/** The signed-in user of a call, who must have the right that the endpoint asks for. */
function permittedUser(db: Db, { sessionId }: Params, right: Exclude<Endpoint['by'], 'anyone'>) {
  const { user } = resumeSession(db, sessionId)
  const { isManager, superManager } = user
  const holds = { user: true, manager: isManager, superManager }
  if (!holds[right]) throw new Refusal('forbidden')
  return user
}

export function buildServer({ settings, db, sendMail, pageConfig, extend }: Options) {
  const server = fastify({ bodyLimit: 4 << 20, forceCloseConnections: true })
  const takeOnce = refuseReplays()

  // A page of another site may link here, but gets nothing, also when it points its own name at this machine.
  server.addHook('onRequest', async ({ headers }, reply) => {
    const fromOtherSite =
      headers['sec-fetch-site'] === 'cross-site' && headers['sec-fetch-mode'] !== 'navigate'
    if (fromOtherSite || !/^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/.test(headers.host ?? '')) {
      return reply.code(403).send({ message: 'Only this machine is served.' })
    }
  })

  for (const [name, endpoint] of Object.entries(endpoints)) {
    const { url, type, needSign } = ApiEndpoints[name as keyof typeof ApiEndpoints]
    server.route({
      method: type.toUpperCase(),
      url: `/zorva${url}`,
      async handler(request) {
        const params = { ...((type === 'get' ? request.query : request.body) as Params) }
        try {
          if (Object.values(params).some(isRecord)) throw new Refusal('badParameter')
          if (needSign) checkSignature(params, settings.secret)
          if (needSign && !reads.test(name)) takeOnce(String(params.sign))
          const call = { db, params, sendMail, secret: settings.secret }
          const data =
            endpoint.by === 'anyone'
              ? await endpoint.run(call)
              : await endpoint.run({ ...call, user: permittedUser(db, params, endpoint.by) })
          return { code: 0, msg: '', data: data ?? {} }
        } catch (error) {
          if (!(error instanceof Refusal)) console.error(error)
          return refusalAnswer(
            error instanceof Refusal ? (error.message as keyof typeof codes) : 'failed',
            params.locale,
          )
        }
      },
    })
  }

  extend?.routes(server)
  server.get('/config.js', (request, reply) =>
    reply
      .type('text/javascript')
      .header('cache-control', 'no-store')
      .send(`window.zorvaConfig = ${JSON.stringify(pageConfig)}\n${extend?.pageScript(request) ?? ''}`),
  )

  const root = resolve(settings.page)
  if (existsSync(root)) {
    server.register(serveFiles, {
      root,
      preCompressed: true,
      setHeaders: (reply, path) =>
        reply.header('cache-control', path.includes('/assets/') ? 'max-age=31536000, immutable' : 'no-cache'),
    })
  }
  // Addresses of the page's own routes show the page; a missing file or endpoint is missing.
  server.setNotFoundHandler((request, reply) => {
    const isRoute = request.method === 'GET' && /^\/([\w/.-]*\.v?html|[\w/-]*)(\?|$)/.test(request.url)
    if (isRoute && !request.url.startsWith('/zorva/') && existsSync(root)) return reply.sendFile('index.html')
    return reply.code(404).send({ message: 'Not found' })
  })
  return server
}
