// Fills texts with data:
//
//   {{user.name}}  {{price|toFixed:2}}             values, a modifier and its argument
//   {{if age > 17 && !guest}} … {{else}} … {{end}}  also == != < || ( ) - and 'texts'
//   {{for item, i in items}} … {{end}}              i counts from 0
//
// A line that holds nothing but if, else, for and end leaves no line behind. Templates are interpreted, and
// reach only what the data itself holds.
import { type Expression, isEmpty, parseExpression, type Scope, textOf } from './expression'
import { modifiers } from './modifiers'

/** Writes the text of a part of the template. */
type Part = (scope: Scope) => string

export interface Template {
  process(data: unknown): string
}

const tag = /\{\{(?=[ \t]*[^ \t}])((?:'[^'\n]*'|[^'{}\n])+)\}\}/g
const onlyBlockTags = /^[ \t]*(?:\{\{\s*(?:if|for|else|end)\b(?:'[^'\n]*'|[^'{}\n])*\}\}[ \t]*)+\r?\n?$/

/** Texts and tags in turn, beginning with a text. */
const split = (source: string) =>
  source
    .split(/(?<=\n)/)
    .map((line) => (onlyBlockTags.test(line) ? line.match(tag)!.join('') : line))
    .join('')
    .split(tag)

function parse(source: string): Template {
  const pieces = split(source)
  let at = 0

  /** Parts up to the end of their block, and the tag that ends it. */
  function block(inside: boolean): { write: Part; endedBy: string } {
    const parts: Part[] = []
    const write: Part = (scope) => parts.map((part) => part(scope)).join('')
    for (;;) {
      const text = pieces[at++]
      if (text) parts.push(() => text)
      if (at >= pieces.length) {
        if (inside) throw new SyntaxError('A block of the template has no {{end}}')
        return { write, endedBy: '' }
      }
      const tag = pieces[at++].trim()
      if (tag === 'end' || tag === 'else') {
        if (!inside) throw new SyntaxError(`{{${tag}}} stands outside of a block`)
        return { write, endedBy: tag }
      }
      parts.push(partOf(tag))
    }
  }

  function partOf(tag: string): Part {
    const [, word, rest] = /^(if|for)\s+(.*)$/.exec(tag) ?? []
    if (word === 'if') return choice(parseExpression(rest))
    if (word === 'for') return loop(rest)
    const value = parseExpression(tag)
    return (scope) => textOf(value(scope))
  }

  function choice(condition: Expression): Part {
    const { write, endedBy } = block(true)
    const otherwise = endedBy === 'else' ? lastBlock() : () => ''
    return (scope) => (isEmpty(condition(scope)) ? otherwise(scope) : write(scope))
  }

  function loop(head: string): Part {
    const [, item, position, list] = /^([\p{L}\w$]+)(?:\s*,\s*([\p{L}\w$]+))?\s+in\s+(.*)$/u.exec(head) ?? []
    if (!item) throw new SyntaxError(`{{for ${head}}} is no loop`)
    const items = parseExpression(list)
    const write = lastBlock()
    return (scope) => {
      const values = items(scope)
      if (!Array.isArray(values)) return ''
      return values
        .map((value, i) => {
          const variables = new Map(scope.variables).set(item, value)
          if (position) variables.set(position, i)
          return write({ ...scope, variables })
        })
        .join('')
    }
  }

  function lastBlock(): Part {
    const { write, endedBy } = block(true)
    if (endedBy === 'else') throw new SyntaxError('{{else}} stands where {{end}} should')
    return write
  }

  const { write } = block(false)
  return { process: (data) => write({ data, variables: new Map(), modifiers }) }
}

/** The program's one template engine; its modifiers can be added to. */
export const templateEngine = { parse, modifiers }
