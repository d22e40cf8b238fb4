// Starts the local service and prints the address that signs the user of this machine in.
import { randomBytes } from 'node:crypto'
import { userInfo } from 'node:os'
import { configDefaults, environmentName } from '../src/base/config'
import { openDatabase, type Db } from './database'
import { mailer } from './mail'
import { buildServer, type Extension } from './server'
import { startSession } from './sessions'
import { readSettings, type ServiceSettings } from './settings'
import { localUser } from './users'

/** The signing key: the one that is set, else one made at the first start of this installation. */
function signingKey(db: Db, set: string) {
  if (set) return set
  db.prepare('insert or ignore into setting (name, value) values (?, ?)').run(
    'secret',
    randomBytes(8).toString('hex'),
  )
  return (db.prepare('select value from setting where name = ?').get('secret') as { value: string }).value
}

/** Settings of the page that the environment sets: ZORVA_ and the name in capitals (ZORVA_SERVICE_URL). */
function pageSettings() {
  const set = Object.keys(configDefaults).map((name) => [name, process.env[`ZORVA_${environmentName(name)}`]])
  return Object.fromEntries(set.filter(([, value]) => value))
}

function nickname() {
  try {
    return userInfo().username
  } catch {
    return 'ZORVA'
  }
}

const startAddress = (url: string, db: Db) =>
  `${url}/?sessionId=${startSession(db, localUser(db, nickname()).id, 'startAddress')}`

/** A fresh address for the program that runs on the port already, if it is this installation's own. */
export async function addressOfRunning() {
  const { port, data, secret } = readSettings()
  const url = `http://localhost:${port}`
  // Whatever holds the port may take the call and never answer.
  const answer = await fetch(`${url}/config.js`, { signal: AbortSignal.timeout(3000) }).catch(() => undefined)
  const db = openDatabase(data)
  try {
    const isOwn = answer?.ok && (await answer.text().catch(() => '')).includes(signingKey(db, secret))
    return isOwn ? startAddress(url, db) : undefined
  } finally {
    db.close()
  }
}

/** Runs the service; `signInAddress` gives a fresh address that works once. */
export async function startService(changes: Partial<ServiceSettings> = {}, extend?: Extension) {
  const settings = { ...readSettings(), ...changes }
  const db = openDatabase(settings.data)
  settings.secret = signingKey(db, settings.secret)
  const pageConfig = { ...pageSettings(), appId: settings.appId, signKey: settings.secret }
  const server = buildServer({ settings, db, sendMail: mailer(settings), pageConfig, extend })
  try {
    await server.listen({ host: '127.0.0.1', port: settings.port })
  } catch (error) {
    db.close()
    const reasons: Record<string, string> = {
      EADDRINUSE: 'is in use. Is ZORVA running already? Otherwise set another ZORVA_PORT.',
      EACCES: 'may not be used. Set another ZORVA_PORT.',
    }
    const reason = reasons[(error as NodeJS.ErrnoException).code ?? '']
    throw reason ? new Error(`Port ${settings.port} ${reason}`, { cause: error }) : error
  }
  const { port } = server.server.address() as { port: number }
  const url = `http://localhost:${port}`
  return {
    url,
    signInAddress: () => startAddress(url, db),
    async close() {
      await server.close()
      db.close()
    },
  }
}
