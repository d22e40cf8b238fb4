/*
 * Pins the exact text that gets signed, the encryption and the masking. The key is passed in, so
 * the results don't depend on the configuration, and Node's own SHA-1 confirms the signature.
 */
import { createHash } from 'node:crypto'
import { expect, test } from 'vitest'
import { CryptoUtil } from './crypto'

const key = 'abcdefgh12345678'

test('signs the parameters in order, without lists and empty values', () => {
  const params = { type: 'ARTICLE', size: 200, current: 1, keyword: '', none: null, resourceIds: [1] }
  expect(CryptoUtil.sortAndMontage(params, key)).toBe('req.current1req.size200req.typeARTICLE')
  // The collator puts b before B, where a plain sort by character codes would put B first.
  const text = `${key}1700000000000req.b1req.B2req.c31700000000000${key}`
  expect(CryptoUtil.signSHA1Hex({ c: 3, B: 2, b: 1 }, 1700000000000, key)).toBe(
    createHash('sha1').update(text).digest('hex').toUpperCase(),
  )
})

test('signs encrypted values by their content, and plain ones that look like Base64 as they are', () => {
  // 'TEMPLATE' is well-formed Base64 too, but its 6 bytes fill no AES block: decrypting throws
  // inside and the text comes back unchanged.
  const params = {
    email: CryptoUtil.encrypt('me@a.cn', key),
    isAsc: true,
    type: 'TEMPLATE',
    name: 'QUJDREVGR0hJSktMTU5PUA==',
  }
  expect(CryptoUtil.sortAndMontage(params, key)).toBe(
    'req.emailme@a.cnreq.isAsctruereq.nameQUJDREVGR0hJSktMTU5PUA==req.typeTEMPLATE',
  )
})

test('encrypts and decrypts', () => {
  expect(CryptoUtil.decrypt(CryptoUtil.encrypt('画图 drawing', key), key)).toBe('画图 drawing')
  expect(CryptoUtil.decrypt('never encrypted', key)).toBe('never encrypted')
  expect(CryptoUtil.encrypt('secret', '')).toBe('')
})

// Rounding may lengthen the text: of 5 characters one stays in front, ceil(2.5) gives three stars
// and the tail starts at index 3, six in all.
test.each([
  ['', ''],
  ['abcd', 'a**d'],
  ['abcde', 'a***de'],
  ['abcdefgh', 'ab****gh'],
  ['abcdefghi', 'ab*****ghi'],
])('masks %j as %j', (text, masked) => expect(CryptoUtil.maskData(text)).toBe(masked))
