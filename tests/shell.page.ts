// The page without a drawing: start, guard, session and the failures of calls. The web service is played here.
import type { Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { ApiEndpoints } from '../src/shell/api'
import { CryptoUtil } from '../src/shell/crypto'
import { openPage, told } from './support/page'

/**
 * The page gets this key through config.js and the tests use the same one, so either side can read
 * what the other has encrypted.
 */
const signKey = '0123456789abcdef'
const user = { userId: 'u1', sessionId: 's1', nickname: 'Lin', unReadMsgCount: 3 }
const signedIn = { USER_SESSION: JSON.stringify({ ...user, online: true }) }

type Answers = Partial<Record<keyof typeof ApiEndpoints, unknown>>

/** Answers the page's calls: an endpoint's data, or a function that does something else with the call. */
const service = (answers: Answers = {}) =>
  async function (page: Page) {
    await page.route('**/config.js', (route) =>
      route.fulfill({
        contentType: 'text/javascript',
        body: `window.zorvaConfig = { signKey: '${signKey}' }`,
      }),
    )
    for (const [name, { url }] of Object.entries(ApiEndpoints)) {
      // Read when the routes are set up. A test that wants to change an answer later must pass a
      // function that looks it up at each call.
      const answer = answers[name as keyof Answers]
      // Without an answer of its own an endpoint gives an empty result with both records and list
      // in it, so a screen can start whichever of the two it reads.
      await page.route(`**/zorva${url}*`, (route) =>
        answer instanceof Function
          ? answer(route)
          : route.fulfill({
              json: { code: 0, msg: '', data: answer ?? { records: [], list: [], total: 0 } },
            }),
      )
    }
  }

const shows = (page: Page, text: string) => page.getByText(text, { exact: true }).first().waitFor()
const isAt = (page: Page, path: string) => page.waitForURL((url) => url.pathname === path)

test('starts for a guest in both languages, and changes between them', async () => {
  const page = await openPage('/', { lang: 'en-US', prepare: service() })
  await page.getByRole('navigation').getByText('Community').waitFor()
  await page.locator('#loadingInfo').waitFor({ state: 'detached' })
  expect(await page.locator('html').getAttribute('lang')).toBe('en-US')
  await page.getByRole('button', { name: 'Click to Switch Language' }).click()
  await page.getByRole('menuitem', { name: '中文' }).click()
  await page.getByRole('navigation').getByText('社区').waitFor()
  expect(await page.title()).toContain('流程图')
})

test('a screen starts as soon as its code can be fetched', async () => {
  let asked = 0
  // asked++ gives the count before adding: 0 on the first call, which is cut off, and 1 or more
  // after it, which lets the call through. So the screen appears only if its code is asked for
  // again.
  const late = (route: Route) => (asked++ ? route.continue() : route.abort())
  const prepare = (page: Page) => page.route('**/CommunityPage-*.js', late)
  const page = await openPage('/community.html', { expectErrors: true, prepare })
  await shows(page, '精选用户留言')
})

test('a guest is kept out of what needs an account, and asked to sign in', async () => {
  const page = await openPage('/user/drawing.vhtml', { prepare: service() })
  await isAt(page, '/')
  await told(page, '请先登录后再执行此操作!')
  await shows(page, '用户登录')
})

test('only managers administrate', async () => {
  const page = await openPage('/mnt/user/userList.html', { stored: signedIn, prepare: service() })
  await isAt(page, '/')
  // The right of a manager isn't a plain field of the stored session. It lies in mntData,
  // encrypted with the sign key, and the session above without it is sent back to the start.
  const mntData = CryptoUtil.encrypt('{"isManager":true}', signKey)
  const stored = { USER_SESSION: JSON.stringify({ ...user, online: true, mntData }) }
  const managers = await openPage('/mnt/user/userList.html', { stored, prepare: service() })
  await managers.getByRole('heading', { name: '管理用户' }).waitFor()
})

test('signs in with address and password, which travel and rest hidden', async () => {
  let sent: Record<string, string | number> = {}
  const login = (route: Route) => {
    sent = route.request().postDataJSON()
    return route.fulfill({
      json: { code: 0, data: { ...user, email: CryptoUtil.encrypt('lin@zorva.cn', signKey) } },
    })
  }
  const page = await openPage('/', { prepare: service({ login }) })
  await page.getByRole('button', { name: '登录' }).click()
  await page.locator('input[name=email]').fill('lin@zorva.cn')
  await page.locator('input[name=password]').fill('abcd123!')
  await page.keyboard.press('Enter')
  await isAt(page, '/user/drawing.vhtml')

  const { email, password, deviceId, sign, timestamp, ...common } = sent
  expect(CryptoUtil.decrypt(String(email), signKey)).toBe('lin@zorva.cn')
  // The password is hashed first and the hash is then encrypted, so decrypting gives the MD5 and
  // not the password.
  expect(CryptoUtil.decrypt(String(password), signKey)).toBe(CryptoUtil.signMD5Hex('abcd123!'))
  expect(common).toEqual({ appId: 'webApp', locale: 'zh_CN', clientId: deviceId })
  expect(deviceId).toMatch(/^Browser[0-9a-f]{12}$/)
  // The signature covers the address and password as they were sent, already encrypted, together
  // with the device id, time and key. appId, locale and clientId aren't part of it.
  expect(sign).toBe(CryptoUtil.signSHA1Hex({ email, password, deviceId }, Number(timestamp), signKey))
  const stored = await page.evaluate(() => localStorage.getItem('USER_SESSION'))
  // The first three and last three of the 12 characters are kept, and the 6 between them become
  // stars.
  expect(JSON.parse(stored!)).toMatchObject({ online: true, email: 'lin******.cn' })
})

test('signs in by a session in the address, which then leaves it', async () => {
  const page = await openPage('/?sessionId=once&keyword=a', {
    prepare: service({ getLoginInfoBySession: user }),
  })
  await isAt(page, '/user/drawing.vhtml')
  await shows(page, 'Lin')
  expect(await page.evaluate(() => history.length)).toBeLessThanOrEqual(3)
  // The address with the session must have been replaced in the history, or going back would bring
  // it up again.
  await page.goBack()
  expect(page.url()).not.toContain('sessionId')
})

test('a session in the address signs in late without taking away the screen that somebody has gone on to', async () => {
  let answer = () => {}
  // The call is held by a promise whose resolve is taken out into answer, so the test decides when
  // the session comes.
  const asked = new Promise<void>((resolve) => (answer = resolve))
  const getLoginInfoBySession = async (route: Route) => {
    await asked
    await route.fulfill({ json: { code: 0, msg: '', data: user } })
  }
  const page = await openPage('/?sessionId=once', { prepare: service({ getLoginInfoBySession }) })
  await page.getByRole('navigation').getByText('社区').click()
  await isAt(page, '/community.html')
  // Marks this document. A full load would bring its own title and so wipe the mark.
  await page.evaluate(() => (document.title = 'not loaded anew'))
  answer()
  // Shows that the late answer has been taken in before the title is looked at. Otherwise the
  // check could pass too early.
  await expect
    .poll(() => page.evaluate(() => localStorage.getItem('USER_SESSION')))
    .toContain('"online":true')
  // This would wait for a page that is being loaded.
  await page.getByRole('navigation').getByText('社区').click()
  expect(await page.title()).toBe('not loaded anew')
})

test('an expired session signs out and asks to sign in again', async () => {
  // The sign-out itself is what fails here: its answer carries a code on which the page treats the
  // session as expired.
  const logout = (route: Route) => route.fulfill({ json: { code: 130002, msg: '' } })
  const prepare = service({ logout, getLoginInfoBySession: user })
  const page = await openPage('/user/home.vhtml', { stored: signedIn, prepare })
  await page.getByRole('banner').getByRole('button', { name: 'Lin' }).click()
  await page.getByRole('menuitem', { name: '退出登录' }).click()
  await told(page, '登录过期，请重新登录!')
  await isAt(page, '/')
  await shows(page, '用户登录')
  expect(await page.evaluate(() => localStorage.getItem('USER_SESSION'))).toBeNull()
})

test('every kind of failed call says what is wrong', async () => {
  // Filled in by the loop below before each click. The route calls it through a wrapper, because
  // service takes its answers once and this has no value yet at that time.
  let answer: (route: Route) => Promise<void>
  const page = await openPage('/', {
    expectErrors: true,
    prepare: service({ login: (route: Route) => answer(route) }),
  })
  await page.getByRole('button', { name: '登录' }).click()
  await page.locator('input[name=email]').fill('lin@zorva.cn')
  await page.locator('input[name=password]').fill('wrong')

  // A code in the answer is put in brackets before its message. A status that brings a message
  // shows that message, 401, 403 and 404 come without a body and get fixed texts, and a bare 500
  // falls back to a general text with its number.
  const failures: [text: string, answer: typeof answer][] = [
    [
      '[120001]邮箱号或密码错误',
      (route) => route.fulfill({ json: { code: 120001, msg: '邮箱号或密码错误' } }),
    ],
    ['请先登录后再执行此操作!', (route) => route.fulfill({ status: 401 })],
    ['登录过期，请重新登录!', (route) => route.fulfill({ status: 403 })],
    ['请求的资源不存在', (route) => route.fulfill({ status: 404 })],
    ['维护中', (route) => route.fulfill({ status: 503, json: { message: '维护中' } })],
    ['Request failed with status code 500', (route) => route.fulfill({ status: 500 })],
    ['服务没有正确回答，请稍后再试!', (route) => route.fulfill({ body: '<html>' })],
    ['服务没有响应：Network Error', (route) => route.abort()],
  ]
  for (const [text, failure] of failures) {
    answer = failure
    await page.getByRole('dialog').getByRole('button', { name: '登录' }).click()
    await told(page, text)
  }
  // Comes last because it cuts off the whole context. The page must tell this from the aborted
  // call before it, which happened online and has another text.
  await page.context().setOffline(true)
  await page.getByRole('dialog').getByRole('button', { name: '登录' }).click()
  await told(page, '网络异常，请检查网络连接!')
})

test('without the web service the page starts and says so', async () => {
  const page = await openPage('/', { prepare: (page) => page.route('**/zorva/**', (route) => route.abort()) })
  await page.route('**/config.js', (route) => route.fulfill({ contentType: 'text/javascript', body: '' }))
  // The first load came before the empty config.js was in place, so the page gets it with this
  // reload.
  await page.reload()
  await page.getByRole('button', { name: '登录' }).click()
  await page.locator('input[name=email]').fill('lin@zorva.cn')
  await page.locator('input[name=password]').fill('abcd123!')
  await page.keyboard.press('Enter')
  await told(page, '服务没有运行或尚未设置，暂时无法执行此操作!')
})

test('a drawing file opened by the desktop program goes to the workspace, never unasked over a stored one', async () => {
  const drawing = (name: string, id = 'DrawCanvas_1') =>
    JSON.stringify({
      id,
      data: { viewData: { name }, canvasData: { nodes: [], connectors: [], groups: [] } },
    })
  const config = `window.zorvaConfig = { signKey: '${signKey}', desktop: true }`
  const page = await openPage('/', {
    prepare: async (page) => {
      // This sets a config.js of its own, and the route added after it wins, as Playwright asks
      // the newest first.
      await service()(page)
      await page.route('**/config.js', (route) =>
        route.fulfill({ contentType: 'text/javascript', body: config }),
      )
      // Runs before the page's own scripts at each load, so the bridge is there when they start.
      // The function is carried over as text and can't see the test's variables, hence the session
      // as an argument.
      await page.addInitScript((user) => {
        const kept = new Map([['USER_SESSION', user]])
        const listeners = new Map<string, (payload: string) => void>()
        Object.assign(window, {
          kept,
          listeners,
          hostBridge: {
            store: {
              get: (key: string) => kept.get(key),
              set: (key: string, text: string) => kept.set(key, text),
              delete: (key: string) => kept.delete(key),
            },
            hostEvents: {
              on: (name: string, listener: (payload: string) => void) => listeners.set(name, listener),
            },
          },
        })
      }, signedIn.USER_SESSION)
    },
  })
  const open = async (text: string) => {
    // Leaves the workspace first. Otherwise the wait for its address after a later file would be
    // over at once.
    await page.evaluate('location.hash = "#/templates.html"')
    await page.evaluate(
      (text) => (window as never as Host).listeners.get('redirect:DrawWorkspace')!(text),
      text,
    )
  }
  const stored = async (id: string) =>
    JSON.parse((await page.evaluate((id) => (window as never as Host).kept.get(id), id))!)
  const storedName = async () => (await stored('DrawCanvas_1')).data.viewData.name
  const inWorkspace = () => page.waitForURL('**/#/drawWorkspace.vhtml')
  await page.waitForURL('**/#/user/drawing.vhtml')

  await open(drawing('first'))
  await inWorkspace()
  expect(await storedName()).toBe('first')

  await open(drawing('second'))
  await page.getByRole('dialog').getByRole('button', { name: '否' }).click()
  await inWorkspace()
  // With no as the answer the workspace opens all the same, but what is stored stays.
  expect(await storedName()).toBe('first')

  // The answer in focus keeps the newer one.
  await page.evaluate(
    (changed) => (window as never as Host).listeners.get('host:changed')!(changed),
    JSON.stringify(['DrawCanvas_1', Date.now() + 60_000]),
  )
  await open(drawing('second'))
  // The report above gives the drawing's id a time one minute ahead, so the file counts as newer
  // than what is stored. The focus is then on yes, and Enter takes the file.
  await page.getByRole('dialog').locator('button:focus').getByText('是').waitFor()
  await page.keyboard.press('Enter')
  await inWorkspace()
  expect(await storedName()).toBe('second')
})

interface Host {
  kept: Map<string, string>
  listeners: Map<string, (payload: string) => void>
}
