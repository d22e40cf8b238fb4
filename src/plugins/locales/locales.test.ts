/*
 * Checks how a text is looked up: in the dictionary of the locale, then in the Chinese one, and at
 * last the text itself.
 */
import { afterEach, expect, test } from 'vitest'
import { i18n, loadTexts, translate } from '.'
import { LocaleUtil } from '@/base/locale'

// The locale is shared state and would carry over into the next case.
afterEach(() => void (i18n.locale = 'zh-CN'))

// Blanks count in a lookup, and 'constructor' finds nothing inherited, as the dictionaries are
// Maps.
test.each([
  ['en-US', '登录', 'Login'],
  ['en-US', '共', ''],
  ['en-US', ' 安装成功。', ' Install Success。'],
  ['en-US', '安装成功。', '安装成功。'],
  ['en-US', 'LINE_IN_MAX_LIMIT', 'The maximum number of component incoming connections has been reached'],
  ['zh-CN', '登录', '登录'],
  ['zh-CN', 'LINE_IN_MAX_LIMIT', '已达到组件引入连线数上限'],
  ['fr', 'LINE_IN_MAX_LIMIT', '已达到组件引入连线数上限'],
  ['en-US', 'constructor', 'constructor'],
])('in %s %j reads %j', async (locale, text, shown) => {
  i18n.locale = locale
  await loadTexts()
  expect(translate(text)).toBe(shown)
  expect(LocaleUtil.isChinese()).toBe(locale !== 'en-US')
})
