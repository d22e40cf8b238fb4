/*
 * Checks which addresses and passwords the form rules let through; an empty fault text counts as
 * accepted.
 */
import { expect, test } from 'vitest'
import { emailFault, passwordFault } from './rules'

test.each([
  ['lin@zorva.cn', true],
  ['Lin.2_x-1@mail-2.zorva.c0', true],
  ['lin@studio.online', true],
  ['lin+1@zorva.cn', true],
  ['lin@zorva.c', false],
  ['lin,ann@zorva.cn', false],
  ['lin@zorva.cn\nbcc: a@b.cn', false],
  ['lin@zorva.cn ', false],
  ['.lin@zorva.cn', false],
  ['lin@zorva', false],
])('e-mail address %j is accepted: %s', (email, right) => expect(emailFault(email) === '').toBe(right))

// A space or '=' serves as the third kind of character, being neither ASCII letter nor digit;
// 'abc123!' fails with seven characters.
test.each([
  ['abcd123!', true],
  ['abcd1234', false],
  ['abc123!', false],
  ['hokjyp-7Sydto-byxdix', true],
  ['abcd 123', true],
  ['abcd=123', true],
])('password %j is accepted: %s', (password, right) => expect(passwordFault(password) === '').toBe(right))
