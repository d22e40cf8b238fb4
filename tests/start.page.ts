/*
 * Opens the workspace with a signed-in session and reloads it; the drawing surface and the address
 * must both survive that.
 */
import { expect, test } from 'vitest'
import { openPage } from './support/page'

test('a signed-in user reaches the workspace and stays signed in', async () => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  await page.waitForSelector('.flow-container')
  await page.reload()
  await page.waitForSelector('.flow-container')
  expect(page.url()).toContain('/drawWorkspace.vhtml')
})
