/** A value as a console shows it: with what is in it. */
export function textOfValue(value: unknown): string {
  try {
    return typeof value === 'string' ? value : inside(value, [])
  } catch {
    return Object.prototype.toString.call(value)
  }
}

function inside(value: unknown, around: unknown[]): string {
  if (typeof value === 'string') return JSON.stringify(value)
  if (typeof value !== 'object' || value === null) return String(value)
  if (around.includes(value)) return '…'
  const text = (one: unknown) => inside(one, [...around, value])

  if (Array.isArray(value)) return `[${value.map(text).join(',')}]`
  if (value instanceof Set) return `Set {${[...value].map(text).join(',')}}`
  if (value instanceof Map) {
    return `Map {${[...value].map(([key, one]) => `${text(key)} => ${text(one)}`).join(',')}}`
  }
  // Errors and dates, for example, have a text of their own.
  const own = Object.getPrototypeOf(value) && String(value)
  if (own && own !== '[object Object]') return own
  const entries = Object.entries(value).map(([key, one]) => `${JSON.stringify(key)}:${text(one)}`)
  return `{${entries.join(',')}}`
}
