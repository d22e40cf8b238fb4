/*
 * Runs small scripts through evaluate and compares the text and the failed flag that come back.
 * The checks on console.log compare the function itself, to see that the page's own one is back
 * afterwards, even when the script threw.
 */
import { expect, it } from 'vitest'
import { evaluate } from './evaluate'

it('gives back what the code prints, the first value of each call', () => {
  const { log } = console
  const code =
    "console.log('a', 'b'); console.info(null); console.warn(Symbol('c')); console.error({ d: [1] })"
  expect(evaluate(code)).toEqual({
    output: '[LOG]:  a\n[INFO]:  null\n[WARN]:  Symbol(c)\n[ERROR]:  {"d":[1]}\n',
    failed: false,
  })
  expect(console.log).toBe(log)
})

it('prints what the code throws, and gives the console back', () => {
  const { log } = console
  // The error is still printed, because evaluate took hold of its log function before the script
  // could overwrite it.
  const code = "console.log(1); console.log = undefined; throw new TypeError('no')"
  expect(evaluate(code)).toEqual({ output: '[LOG]:  1\n[LOG]:  TypeError: no\n', failed: true })
  // A syntax error is thrown by eval itself and counts as failed, too.
  expect(evaluate('const')).toMatchObject({ failed: true })
  expect(console.log).toBe(log)
})

it('runs each code by itself, without names of this module', () => {
  // signs is a constant of evaluate.ts, out of reach for an indirect eval.
  expect(evaluate('const x = 1; console.log(typeof signs)').output).toBe('[LOG]:  undefined\n')
  expect(evaluate('const x = 2; console.log(x)').output).toBe('[LOG]:  2\n')
})

it('keeps the end of a long output', () => {
  // Lines are cut to 5000 at the 10001st and 15002nd, dropping 5001 each time; the final cut drops
  // 4998 more, 15000 in all.
  const { output } = evaluate('for (let i = 1; i <= 20000; i++) console.log(i)')
  expect(output).toMatch(/^… 15000 .+\n\[LOG\]: {2}15001\n[^]*\n\[LOG\]: {2}20000\n$/)
})

it.each([
  ['[1, [2, 3], "a"]', '[1,[2,3],"a"]'],
  [
    'new Map([["a", { b: [1] }], [2, new Set([null, undefined])]])',
    'Map {"a" => {"b":[1]},2 => Set {null,undefined}}',
  ],
  ['new class { no = 1; next = [this] }', '{"no":1,"next":[…]}'],
  ['[new Date(NaN), new Error("no"), Symbol("c"), 5n]', '[Invalid Date,Error: no,Symbol(c),5]'],
  ['Object.create(null)', '{}'],
])('shows %s as %s', (code, text) => {
  // Each case is placed inside a call, so it has to be an expression.
  expect(evaluate(`console.log(${code})`).output).toBe(`[LOG]:  ${text}\n`)
})
