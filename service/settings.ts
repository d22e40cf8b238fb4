// What the local service reads from the environment, with its defaults.
import { existsSync } from 'node:fs'
import { homedir } from 'node:os'
import { join } from 'node:path'

const env = (name: string, fallback = '') => process.env[name]?.trim() || fallback

function usualDataFolder() {
  const home = homedir()
  if (process.platform === 'win32') return join(env('APPDATA', join(home, 'AppData', 'Roaming')), 'ZORVA')
  if (process.platform === 'darwin') return join(home, 'Library', 'Application Support', 'ZORVA')
  return join(env('XDG_DATA_HOME', join(home, '.local', 'share')), 'zorva')
}

/** The folder of the user's data: the database, the signing key, mails that were not sent. */
export const dataFolder = () => env('ZORVA_DATA', usualDataFolder())

export interface ServiceSettings {
  /** Loopback port of the page and the service. Drawings belong to the address, so it stays the same. */
  port: number
  data: string
  /** Folder of the built page. */
  page: string
  appId: string
  /** 16 letters and digits that page and service sign with; made once per installation when empty. */
  secret: string
  /** smtp(s)://user:password@host:port; without it mails are written into the outbox folder. */
  smtp: string
  mailFrom: string
}

export function readSettings(): ServiceSettings {
  const port = Number(env('ZORVA_PORT', '5780'))
  if (!Number.isInteger(port) || port < 0 || port > 65535) {
    throw new Error(`ZORVA_PORT must be a port number, not "${env('ZORVA_PORT')}"`)
  }
  const secret = env('ZORVA_SECRET')
  if (secret && !/^[A-Za-z0-9]{16}$/.test(secret))
    throw new Error('ZORVA_SECRET must be 16 letters and digits')
  const smtp = env('ZORVA_SMTP')
  if (smtp && !/^smtps?:\/\//.test(smtp)) throw new Error('ZORVA_SMTP must begin with smtp:// or smtps://')
  const page = env('ZORVA_PAGE')
  if (page && !existsSync(join(page, 'index.html')))
    throw new Error(`ZORVA_PAGE must be a folder with the built page; ${page} has none`)
  return {
    port,
    data: dataFolder(),
    page: page || 'dist/page',
    appId: env('ZORVA_APP_ID', 'webApp'),
    secret,
    smtp,
    mailFrom: env('ZORVA_MAIL_FROM', 'zorva@localhost'),
  }
}
