// What people do with each other and with their accounts, against the real service.
import { readFileSync } from 'node:fs'
import type { Page, Route } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { openPage, told } from './support/page'

/**
 * Finds a field by the label of its row. The exact match tells 邮箱 from 邮箱号, and the search spans
 * the whole page, so the label must stand in one row at a time.
 */
const formRow = (page: Page, label: string) =>
  page.locator('.el-form-item', { has: page.getByText(label, { exact: true }) }).locator('input, textarea')

test('a guest sends feedback and signs up; a manager answers; the answer is read, with the bell in step', async () => {
  // The service is real and may still hold what earlier runs left. The time in the name makes the
  // address and title new in each run, and the name is also what the banner shows after signing
  // up.
  const name = `ann${Date.now()}`
  const title = `连线跳动 ${name}`
  const guest = await openPage('/feedback.html')
  await guest.getByText('请选择问题类型').click()
  await guest.getByRole('option', { name: '软件缺陷' }).click()
  await formRow(guest, '标题').fill(title)
  await formRow(guest, '描述').fill('拖动节点时，连线会跳一下。')
  await guest.getByRole('button', { name: '提交' }).click()
  await told(guest, '反馈成功，感谢您宝贵的建议!')

  await guest.getByRole('button', { name: '注册' }).click()
  const dialog = guest.getByRole('dialog', { name: '用户注册' })
  await formRow(guest, '邮箱').fill(`${name}@example.com`)
  await dialog.getByRole('button', { name: '发送验证码' }).click()
  // The dialog shows the path of a file in which the mail was put, so the test reads the code from
  // there instead of from a mailbox.
  const mail = readFileSync((await dialog.locator('code').textContent())!, 'utf8')
  await formRow(guest, '验证码').fill(/code: (\d+)/.exec(mail)![1]!)
  await formRow(guest, '密码').fill('abcd123!')
  await dialog.getByRole('button', { name: '提交' }).click()
  await guest.getByRole('banner').getByRole('button', { name }).waitFor()

  const manager = await openPage('/mnt/user/userFeedbackList.html', { signedIn: true })
  const row = manager.getByRole('row', { name: title })
  await row.getByRole('button', { name: '回复', exact: true }).click()
  await manager.getByRole('textbox', { name: '回复' }).fill('已经修复。')
  await manager.getByRole('tooltip').getByRole('button', { name: '回复' }).click()
  await row.getByRole('button', { name: '查看(1)' }).waitFor()

  await guest.goto(new URL('/user/messageCenter.html', guest.url()).href)
  const bell = guest.getByRole('banner').getByRole('link', { name: '未读消息' })
  await expect.poll(() => bell.textContent()).toBe('1')
  await guest.getByRole('heading', { name: '您的反馈有新的回复' }).click()
  await expect.poll(() => bell.textContent()).toBe('')

  // A reply typed after the session has ended is there again once its writer has signed in, and is sent once.
  await guest.goto(new URL('/user/feedback.html', guest.url()).href)
  await guest.getByRole('button', { name: '回复', exact: true }).click()
  await guest.getByRole('textbox', { name: '回复' }).fill('还会跳。')
  // The session ends at the service, behind the page's back: USER_SESSION stays in localStorage.
  // So the page learns of it with the next call it makes.
  await guest.evaluate(() => {
    const { sessionId } = JSON.parse(localStorage.getItem('USER_SESSION')!)
    const headers = { 'content-type': 'application/json' }
    return fetch('/zorva/user/logout.do', { method: 'post', headers, body: JSON.stringify({ sessionId }) })
  })
  // The button that opened the answer bears the same name, and the one that sends comes last. A
  // locator is looked up anew at each use, so it serves again after the page has been left.
  const send = guest.getByRole('main').getByRole('button', { name: '回复', exact: true }).last()
  await send.click()
  const login = guest.getByRole('dialog', { name: '用户登录' })
  await formRow(guest, '邮箱号').fill(`${name}@example.com`)
  await formRow(guest, '密码').fill('abcd123!')
  await login.getByRole('button', { name: '登录' }).click()
  await guest.waitForURL('**/user/drawing.vhtml')
  await guest.goto(new URL('/user/feedback.html', guest.url()).href)
  await guest.getByRole('button', { name: '回复', exact: true }).click()
  await send.dblclick()
  await guest.getByText('还会跳。').waitFor()
  await guest.getByRole('button', { name: '折叠' }).click()
  // Two answers are counted, the manager's and this one. Had both clicks been sent, there would be
  // three.
  await guest.getByRole('button', { name: '展开(2)' }).waitFor()
  await guest.getByRole('button', { name: '回复', exact: true }).click()
  expect(await guest.getByRole('textbox', { name: '回复' }).inputValue()).toBe('')

  // What one person leaves half written is there again, but not for the next one.
  const { origin } = new URL(guest.url())
  await guest.goto(`${origin}/feedback.html`)
  await formRow(guest, '描述').fill('还有')
  await guest.reload()
  await expect.poll(() => formRow(guest, '描述').inputValue()).toBe('还有')
  await guest.evaluate(() => localStorage.removeItem('USER_SESSION'))
  // The person changes without signing out, so the emptiness checked below can't come from a
  // tidy-up at sign-out.
  await guest.goto(`${origin}/?sessionId=${inject('sessionId')}`)
  await guest.waitForURL('**/user/drawing.vhtml')
  await guest.goto(`${origin}/feedback.html`)
  await formRow(guest, '描述').waitFor()
  expect(await formRow(guest, '描述').inputValue()).toBe('')
})

test('the profile is edited in place: Enter saves, Escape gives up', async () => {
  // Opened before anything is changed, this page keeps the old profile until the last part of the
  // test.
  const phone = await openPage('/user/home.vhtml', { signedIn: true })
  const page = await openPage('/user/home.vhtml', { signedIn: true })
  const job = page.locator('dl > div', { has: page.getByText('职业', { exact: true }) })
  // Types right after the click, without going to the field: opening must focus it and select what
  // is there, or 厨师 would be joined to 画家.
  const edit = async (text: string, key: string) => {
    await job.getByRole('button').click()
    await page.keyboard.type(text)
    await page.keyboard.press(key)
  }
  const answer = () => page.waitForResponse('**/updateUserInfo.do')
  // The wait is set up before the key that causes the call. Set up after it, it could miss a quick
  // answer.
  const first = answer()
  await edit('画家', 'Enter')
  // Who types on writes over nothing.
  await page.keyboard.type(' x')
  await job.getByText('画家').waitFor()
  await first
  await edit('厨师', 'Escape')
  await job.getByText('画家').waitFor()
  // Both ways, what was there can be had again.
  await page.getByRole('button', { name: '撤销' }).last().click()
  await page.waitForFunction(() => (document.activeElement as HTMLInputElement).value === '厨师')
  const second = answer()
  await page.keyboard.press('Enter')
  await job.getByText('厨师').waitFor()
  await second
  const putBack = answer()
  await page.getByRole('button', { name: '撤销' }).last().click()
  await job.getByText('画家').waitFor()
  await putBack
  // What the service doesn't take stays in its field.
  const refuse = { json: { code: 1, msg: 'full' } }
  // Refuses one call and then steps aside, so the second Enter reaches the real service with the
  // text still in the field.
  await page.route('**/updateUserInfo.do', (route) => route.fulfill(refuse), { times: 1 })
  await edit('木匠', 'Enter')
  await told(page, 'full')
  await page.getByRole('textbox', { name: '职业' }).press('Enter')
  await job.getByText('木匠').waitFor()
  await expect.poll(() => page.evaluate(() => localStorage.getItem('USER_SESSION'))).toContain('木匠')
  await page.reload()
  await job.getByText('木匠').waitFor()
  // What is still being typed when the page goes stands in its field again.
  await job.getByRole('button').click()
  await page.keyboard.type('裁缝')
  await page.reload()
  await page.getByRole('textbox', { name: '职业' }).press('Enter')
  await job.getByText('裁缝').waitFor()

  // Another device knows nothing of this yet, and leaves it alone.
  const saved = phone.waitForResponse('**/updateUserInfo.do')
  // The phone still holds the job from before. Sending its whole profile would put that back over
  // 裁缝, so the save must leave the job out or unchanged.
  await phone.getByRole('button', { name: '计算机软件' }).click()
  await phone.keyboard.type('服装')
  await phone.keyboard.press('Enter')
  await saved
  await phone.reload()
  await phone.getByText('服装').waitFor()
  await phone.getByText('裁缝').waitFor()
})

test('what is typed stays while the service is slow, and comes back when it could not be sent', async () => {
  const title = `很慢 ${Date.now()}`
  const page = await openPage('/feedback.html', { signedIn: true })
  /** Keeps the next call waiting; what it returns lets it go on. */
  const hold = async (call: string, refused?: object) => {
    let goOn = () => {}
    // A Promise runs its function at once, so goOn is already the real one when it is returned.
    const waits = new Promise<void>((resolve) => (goOn = resolve))
    const answer = (route: Route) => (refused ? route.fulfill({ json: refused }) : route.continue())
    await page.route(`**${call}.do*`, (route) => waits.then(() => answer(route)), { times: 1 })
    return goOn
  }

  // Who goes on before a failure is told finds his text again.
  await page.getByText('请选择问题类型').click()
  await page.getByRole('option', { name: '软件缺陷' }).click()
  await formRow(page, '标题').fill(title)
  await formRow(page, '描述').fill('什么都要等。')
  let goOn = await hold('/help/feedback', { code: 1, msg: 'full' })
  await page.getByRole('button', { name: '提交' }).click()
  // The call has to be on its way before the screen is left, and this message shows that it is.
  await page.getByText('数据请求中').waitFor()
  await page.getByRole('navigation').getByText('社区').click()
  await page.waitForURL('**/community.html')
  goOn()
  await told(page, 'full')
  await page.goBack()
  await expect.poll(() => formRow(page, '描述').inputValue()).toBe('什么都要等。')

  // Only what was sent goes.
  goOn = await hold('/help/feedback')
  await formRow(page, '标题').press('Enter')
  await page.getByText('数据请求中').waitFor()
  await formRow(page, '描述').press('End')
  await page.keyboard.type('还有')
  goOn()
  await told(page, '反馈成功，感谢您宝贵的建议!')
  // The field was changed after the call had left, so it keeps its whole text, the part already
  // sent included.
  expect(await formRow(page, '描述').inputValue()).toBe('什么都要等。还有')

  // Replies that are listed anew leave the answer that is being written.
  await page.goto(new URL('/mnt/user/userFeedbackList.html', page.url()).href)
  // The first attempt was refused by the test and never reached the service, so there is one row
  // with this title.
  const row = page.getByRole('row', { name: title })
  const popover = page.getByRole('tooltip')
  await row.getByRole('button', { name: '回复', exact: true }).click()
  await page.getByRole('textbox', { name: '回复' }).fill('马上。')
  const listed = page.waitForResponse('**/mnt/help/listFeedback.do')
  await popover.getByRole('button', { name: '回复' }).click()
  await listed
  await popover.waitFor({ state: 'hidden' })
  goOn = await hold('/listFeedbackChildren')
  await row.getByRole('button', { name: '查看(1)' }).click()
  await popover.getByRole('button', { name: '回复' }).click()
  await page.keyboard.type('真的')
  const answered = page.waitForResponse('**/listFeedbackChildren.do*')
  goOn()
  await (await answered).finished()
  // Once this can be clicked, the list has been drawn with the answer that was held. The click
  // also takes the focus off the field, so 真的 has to survive both.
  await popover.getByText('马上。').click()
  await page.getByRole('textbox', { name: '回复' }).press('End')
  await page.keyboard.type('马上')
  expect(await page.getByRole('textbox', { name: '回复' }).inputValue()).toBe('真的马上')
})
