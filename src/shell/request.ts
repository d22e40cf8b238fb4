import { NodeEvent } from '@/base/events'
import { i18n, type Phrase, t } from '@/plugins/locales'
import { ApiEndpoints, HttpMethod, type ApiEntry } from './api'
import { EventBus } from '@/base/bus'
import { config } from '@/base/config'
import { CryptoUtil } from './crypto'
import { toast } from '@/base/toast'

/* eslint-disable @typescript-eslint/no-explicit-any -- each endpoint has its own payload */
export interface Answer {
  /** 0 for success */
  code: number
  msg: string
  data: any
}
/* eslint-enable */
interface Response {
  data: Answer
}

/** A call that failed. The user has been told why; it carries nothing that a log must not show. */
export class RequestError extends Error {
  override name = 'RequestError'

  constructor(
    readonly url: string,
    message: string,
    /** The answer's code or, without one, its HTTP status. */
    readonly code?: number,
  ) {
    super(`${url}: ${message}`)
  }
}

interface Session {
  getUser(): { online: boolean; sessionId?: string; userId?: string; deviceId?: string }
  logout(): void
}

let session: Session = { getUser: () => ({ online: false }), logout: () => {} }

/** The user session calls through here and is asked here: it makes itself known when it loads. */
export function setSession(current: Session) {
  session = current
}

const TIMEOUT = 60_000

/** A call that got no answer, or one whose HTTP status says that it failed. */
class HttpError extends Error {
  constructor(
    message: string,
    readonly status?: number,
  ) {
    super(message)
  }
}

const SESSION_EXPIRED = 130002
const LOGIN_REQUIRED = 120003

const statusTexts: Record<number, Phrase> = {
  401: '请先登录后再执行此操作!',
  403: '登录过期，请重新登录!',
  404: '请求的资源不存在',
}

/** Calls the web service. Every failure is shown here; callers need only end what they began. */
export async function request(entry: ApiEntry, params: object = {}): Promise<Response> {
  const { url } = entry
  const fail = (text: string, code?: number) => {
    toast.warning(text)
    return new RequestError(url, text, code)
  }
  if (entry.needSign && !config.signKey) throw fail(t('服务没有运行或尚未设置，暂时无法执行此操作!'))

  const { sessionId } = session.getUser()
  let response: Response
  try {
    response = await send(entry, withSession(entry.needSign ? signed(params) : params))
  } catch (error) {
    throw fail(failureText(error), error instanceof HttpError ? error.status : undefined)
  }

  const { code, msg } = response.data ?? {}
  if (code === 0) return response
  if (code === SESSION_EXPIRED) {
    const text = t('登录过期，请重新登录!')
    // Who has signed in anew since this was asked is not meant.
    if (session.getUser().sessionId !== sessionId) throw new RequestError(url, text, code)
    session.logout()
    openLoginDialog(3000)
    throw fail(text, code)
  }
  if (code === LOGIN_REQUIRED) {
    // A slow answer finds its user elsewhere.
    if (!isTyping()) openLoginDialog()
    throw fail(t('请先登录后再执行此操作!'), code)
  }
  throw fail(typeof code === 'number' ? `[${code}]${msg}` : t('服务没有正确回答，请稍后再试!'), code)
}

async function send({ url, type }: ApiEntry, params: object): Promise<Response> {
  const inAddress = [HttpMethod.get, HttpMethod.delete, HttpMethod.head].includes(type)
  const given = Object.entries(params).filter(([, value]) => value !== undefined && value !== null)
  const query = inAddress ? `?${new URLSearchParams(given)}` : ''
  let response
  let text
  try {
    response = await fetch(config.serviceUrl + url + query, {
      method: type.toUpperCase(),
      headers: { 'Content-Type': 'application/json' },
      body: inAddress ? undefined : JSON.stringify(params),
      signal: AbortSignal.timeout(TIMEOUT),
    })
    text = await response.text()
  } catch (error) {
    throw new HttpError((error as Error).name === 'TimeoutError' ? 'Timeout' : 'Network Error')
  }
  const data = parsed(text)
  if (response.ok) return { data }
  const { status } = response
  const known = statusTexts[status]
  throw new HttpError(
    known ? t(known) : (data?.message ?? `Request failed with status code ${status}`),
    status,
  )
}

function parsed(text: string) {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** Whether the service says that the session is over; asks without a word to the user. */
export async function isSessionOver() {
  const answer = await send(ApiEndpoints.getLoginInfoBySession, withSession({})).catch(() => undefined)
  return answer?.data?.code === SESSION_EXPIRED
}

const isTyping = () => document.activeElement?.matches('input, textarea')

/**
 * Asks whatever page is shown to open its login dialog; after a wait only if nobody has signed in meanwhile, and not
 * over a field in which something is being typed.
 */
export function openLoginDialog(wait = 0) {
  const open = () => EventBus.emit(NodeEvent.OPEN_LOGIN_DLG)
  if (wait) setTimeout(() => session.getUser().online || isTyping() || open(), wait)
  else open()
}

function signed(params: object) {
  const timestamp = Date.now()
  return { ...params, sign: CryptoUtil.signSHA1Hex(params, timestamp), timestamp }
}

function withSession(params: object) {
  const { online, sessionId, userId, deviceId } = session.getUser()
  return {
    ...params,
    appId: config.appId,
    locale: i18n.locale.replace('-', '_'),
    ...(online && { sessionId, userId }),
    clientId: deviceId,
  }
}

function failureText(error: unknown): string {
  if (!(error instanceof HttpError)) return String(error)
  if (error.status) return error.message
  if (!navigator.onLine) return t('网络异常，请检查网络连接!')
  return t('服务没有响应：') + error.message
}
