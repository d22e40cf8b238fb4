/*
 * Runs small templates through the real engine and compares the whole text that comes out, or
 * expects an error. Most cases share one `user` record, so a change to its values changes what
 * several tables expect.
 */
import { expect, it } from 'vitest'
import { templateEngine } from './engine'

const fill = (template: string, data?: unknown) => templateEngine.parse(template).process(data)

const user = { name: 'Ann', age: 17, tags: ['a', 'b', 'c'], none: [], boss: { name: 'Bo' }, price: 2.5 }

it.each([
  ['{{name}} of {{ boss.name }}{{boss.boss.name}}{{missing}}', 'Ann of Bo'],
  ['{{price|toFixed:2}} {{name|lowercase|uppercaseFirstChar}} {{tags}}', '2.50 Ann a,b,c'],
  ['{{if age > 17}}adult{{else}}{{if age == 17 && !none}}nearly{{end}}{{end}}', 'nearly'],
  ["{{if name != 'Ann' || boss.name == 'Bo'}}yes{{end}}", 'yes'],
  ['{{if none|isNotEmpty}}some{{else}}none{{end}}', 'none'],
  ['{{for tag, i in tags}}{{tag}}{{i}}{{if i < tags.length - 1}}, {{end}}{{end}}', 'a0, b1, c2'],
  ['{{for tag in missing}}x{{end}}', ''],
  ["() {} { {{ }} {{} }} {{'}}'}}", '() {} { {{ }} {{} }} }}'],
])('%s', (template, text) => {
  expect(fill(template, user)).toBe(text)
})

it('leaves no line for a line of tags, and other text as it is', () => {
  const lines = [
    '{{for tag in tags}}',
    "  {{if tag != 'b'}}",
    '  {{tag}} ',
    '',
    '  {{end}} ',
    '{{end}}',
    ' end',
  ]
  for (const lineEnd of ['\n', '\r\n']) {
    // The turn for 'b' leaves nothing, not even the empty line, since that stands inside the
    // condition.
    expect(fill(lines.join(lineEnd), user)).toBe(['  a ', '', '  c ', '', ' end'].join(lineEnd))
  }
})

it('reaches nothing but the data itself', () => {
  expect(fill('{{constructor.name}}{{name.constructor}}{{__proto__}}{{tags.map}}{{toString}}', user)).toBe('')
  // `String()` would throw on this record, whose `toString` is a number; records print as nothing
  // before it comes to that.
  expect(fill('{{a}}', JSON.parse('{"a": {"toString": 1}}'))).toBe('')
})

it.each([
  '{{if name}}',
  '{{end}}',
  '{{else}}',
  '{{for a b}}{{end}}',
  '{{a b}}',
  '{{a ==}}',
  '{{a; b}}',
  '{{a|no}}',
])('refuses %s', (template) => {
  // The unknown modifier is only looked up when text is written, so parsing alone would not refuse
  // every case.
  expect(() => fill(template, user)).toThrow()
})
