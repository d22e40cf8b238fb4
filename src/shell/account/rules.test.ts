import { expect, test } from 'vitest'
import { emailFault, passwordFault } from './rules'

test.each([
  ['lin@zorva.cn', true],
  ['Lin.2_x-1@mail-2.zorva.c0', true],
  ['lin@zorva.c', false],
  ['lin@zorva.online', false],
  ['lin+1@zorva.cn', false],
  ['lin@zorva.cn ', false],
  ['.lin@zorva.cn', false],
  ['lin@zorva', false],
])('e-mail address %j is accepted: %s', (email, right) => expect(emailFault(email) === '').toBe(right))

test.each([
  ['abcd123!', true],
  ['abcd123[]\\\'"`', true],
  ['abcd1234', false],
  ['abc123!', false],
  ['abcd-123!', false],
  ['abcd 123!', false],
  ['abcd=123!', false],
  ['abcd|123!', false],
  ['密码abcd123!', false],
])('password %j is accepted: %s', (password, right) => expect(passwordFault(password) === '').toBe(right))
