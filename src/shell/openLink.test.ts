/*
 * Checks where `linkTarget` sends an address, on the desktop and in a browser.
 */
import { expect, test } from 'vitest'
import { config } from '@/base/config'
import { linkTarget } from './openLink'

// `linkTarget` reads this at each call. It compares paths with a slash appended, so `/zorvas/`
// doesn't count as below `/zorva/`.
config.serviceUrl = 'https://draw.example/zorva'

test.each([
  ['#/templates.html', 'here'],
  ['app://./index.html#/user/home.vhtml', 'here'],
  ['https://draw.example/zorva/github/authCallback.do', 'here'],
  ['https://draw.example/zorvas', 'outside'],
  ['https://evil.example/?x=https://draw.example/zorva', 'outside'],
  ['http://draw.example/zorva', 'outside'],
  ['mailto:me@a.cn', 'outside'],
  ['javascript:alert(1)', 'refused'],
  ['data:text/html,<script>alert(1)</script>', 'refused'],
  ['file:///etc/passwd', 'refused'],
  ['https://', 'refused'],
])('%s opens: %s', (address, target) => {
  // The page is an app: address here, so a web address is at home only through the service.
  expect(linkTarget(address, 'app://./index.html', true)).toBe(target)
})

test('a browser opens its own screens in new windows', () => {
  expect(linkTarget('/templates.html', 'http://localhost:5780/', false)).toBe('own window')
})
