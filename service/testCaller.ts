// A service on a port and in a folder of its own, called as the page calls it.
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, vi } from 'vitest'
import { ApiEndpoints } from '../src/shell/api'
import { CryptoUtil } from '../src/shell/crypto'
import { startService } from './main'

// Hashing passwords takes its time on a busy machine.
vi.setConfig({ testTimeout: 30_000 })

const secret = 'abcdefgh12345678'
let folder: string
export let service: Awaited<ReturnType<typeof startService>>

beforeEach(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {})
  folder = mkdtempSync(join(tmpdir(), 'zorva-'))
  service = await startService({ port: 0, data: folder, secret })
})

afterEach(async () => {
  await service.close()
  rmSync(folder, { recursive: true, force: true })
})

export type Answer = { code: number; msg: string; data: Record<string, unknown> }

/** Signs the parameters first and completes the call afterwards, with `extra` in place of what it would hold. */
export async function call(
  name: keyof typeof ApiEndpoints,
  params: object = {},
  extra: object = {},
): Promise<Answer> {
  const { url, type, needSign } = ApiEndpoints[name]
  const timestamp = Date.now()
  const signature = needSign
    ? { sign: CryptoUtil.signSHA1Hex({ ...params }, timestamp, secret), timestamp }
    : {}
  const all: Record<string, unknown> = {
    ...params,
    ...signature,
    appId: 'webApp',
    locale: 'zh_CN',
    clientId: 'Browser1',
    ...extra,
  }
  const address = `${service.url}/zorva${url}`
  const answer = await (type === 'get'
    ? fetch(`${address}?${new URLSearchParams(all as Record<string, string>)}`)
    : fetch(address, {
        method: type,
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify(all),
      }))
  return answer.json() as Promise<Answer>
}

/** An address or another text as it travels; a password is hashed first. */
export const secretText = (text: string) => CryptoUtil.encrypt(text, secret)
export const secretPassword = (text: string) => secretText(CryptoUtil.signMD5Hex(text))
export const plainText = (text: unknown) => CryptoUtil.decrypt(String(text), secret)

/** The code of the newest mail in the outbox. */
export function mailedCode() {
  const outbox = join(folder, 'outbox')
  const newest = readdirSync(outbox).sort().at(-1)!
  return /code: (\d{6})/.exec(readFileSync(join(outbox, newest), 'utf8'))![1]!
}

export async function signUp(email = 'ann@example.com', password = 'first', extra = {}) {
  await call('sendEmailAuthCode', { email: secretText(email), templateType: 'REGISTER' })
  return call(
    'logon',
    {
      email: secretText(email),
      authCode: mailedCode(),
      password: secretPassword(password),
      country: 'CN',
      countryName: '中国',
    },
    extra,
  )
}

/** Signs the user of this machine in, who is a manager. */
export async function signInLocally() {
  const sessionId = new URL(service.signInAddress()).searchParams.get('sessionId')
  return call('getLoginInfoBySession', { sessionId })
}
