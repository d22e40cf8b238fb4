// Values and conditions in the tags of a template.

export type Modifier = (value: unknown, ...args: unknown[]) => unknown

export interface Scope {
  data: unknown
  /** Of the loops around. */
  variables: Map<string, unknown>
  /**
   * Looked up by name at each evaluation, so a modifier added after a template was parsed still
   * counts.
   */
  modifiers: Map<string, Modifier>
}

export type Expression = (scope: Scope) => unknown

/** Also holds for empty lists. */
export const isEmpty = (value: unknown) => !value || (Array.isArray(value) && value.length === 0)

/** What is missing and records without a text of their own print nothing. */
export function textOf(value: unknown): string {
  // Lists in lists run together, and a missing item keeps its comma: [1, [null, 2]] prints as
  // "1,,2".
  if (Array.isArray(value)) return value.map(textOf).join(',')
  return value === null || value === undefined || typeof value === 'object' ? '' : String(value)
}

/**
 * Inherited names such as `constructor` give undefined. `length` is an own property of lists and
 * texts, so `tags.length` works.
 */
const own = (value: unknown, name: string): unknown =>
  value !== null && value !== undefined && Object.hasOwn(Object(value), name)
    ? (value as Record<string, unknown>)[name]
    : undefined

/**
 * Both sides are evaluated beforehand, so `||` and `&&` pick one of two values and don't skip the
 * right side: an unknown modifier there throws even when the left side decides.
 */
type Operation = (left: unknown, right: unknown) => unknown

/** Operations, the ones that bind least first. */
const levels: Record<string, Operation>[] = [
  { '||': (left, right) => (isEmpty(left) ? right : left) },
  { '&&': (left, right) => (isEmpty(left) ? left : right) },
  {
    '==': (left, right) => left === right,
    '!=': (left, right) => left !== right,
    '<': (left, right) => Number(left) < Number(right),
    '>': (left, right) => Number(left) > Number(right),
  },
  { '-': (left, right) => Number(left) - Number(right) },
]

/**
 * Sticky, so a match must begin exactly at `lastIndex` and nothing unreadable is passed over. `||`
 * stands before the single signs, else it would be read as two modifier bars.
 */
const token = /\s*(?:'([^']*)'|(\d+(?:\.\d+)?)|([\p{L}_$][\p{L}\p{N}_$]*)|(\|\||&&|==|!=|[!<>|:.()-]))/uy

export function parseExpression(source: string): Expression {
  const tokens: { text?: string; number?: string; name?: string; sign?: string }[] = []
  // The pattern is shared by all calls, so its position has to go back to 0 first.
  for (token.lastIndex = 0; source.slice(token.lastIndex).trim();) {
    // Kept for the message, because a failed match sets `lastIndex` back to 0.
    const at = token.lastIndex
    const found = token.exec(source)
    if (!found) throw new SyntaxError(`"${source}" can't be read from "${source.slice(at)}"`)
    const [, text, number, name, sign] = found
    tokens.push({ text, number, name, sign })
  }

  const fail = (): never => {
    throw new SyntaxError(`"${source}" is no value or condition`)
  }
  const take = (sign: string) => tokens[0]?.sign === sign && !!tokens.shift()
  const takeName = () => tokens.shift()?.name ?? fail()

  // Reads its operands from the next level, which binds tighter: `a - b < c` compares the
  // difference with c. Equal levels group from the left, so `5 - 2 - 1` gives 2.
  function operation(level: number): Expression {
    if (level === levels.length) return modified()
    let left = operation(level + 1)
    for (;;) {
      const operate = levels[level][tokens[0]?.sign ?? '']
      if (!operate) return left
      tokens.shift()
      // Held in constants, because `left` is reassigned and the new function would otherwise call
      // itself without end.
      const [first, second] = [left, operation(level + 1)]
      left = (scope) => operate(first(scope), second(scope))
    }
  }

  function modified(): Expression {
    // Negates the value after its modifiers: `!none|isNotEmpty` is true for an empty list.
    if (take('!')) {
      const value = modified()
      return (scope) => isEmpty(value(scope))
    }
    let value = operand()
    while (take('|')) {
      const [before, name, args] = [value, takeName(), [] as Expression[]]
      while (take(':')) args.push(operand())
      value = (scope) => {
        const modifier = scope.modifiers.get(name)
        if (!modifier) throw new ReferenceError(`There is no modifier "${name}"`)
        return modifier(before(scope), ...args.map((arg) => arg(scope)))
      }
    }
    return value
  }

  function operand(): Expression {
    if (take('(')) {
      const value = operation(0)
      return take(')') ? value : fail()
    }
    const { text, number, name } = tokens.shift() ?? {}
    if (text !== undefined) return () => text
    if (number !== undefined) return () => Number(number)
    if (name === undefined) return fail()
    const path: string[] = []
    while (take('.')) path.push(takeName())
    // A loop variable hides a field of the same name, even if its value is undefined. A gap in the
    // path carries undefined on to the end instead of throwing.
    return ({ data, variables }) =>
      path.reduce(own, variables.has(name) ? variables.get(name) : own(data, name))
  }

  const expression = operation(0)
  // Tokens left over mean two values without an operation between them, as in `a b`.
  return tokens.length ? fail() : expression
}
