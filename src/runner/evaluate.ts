import { t } from '@/plugins/locales'
import { guardStorage } from './guardStorage'
import { textOfValue } from './textOfValue'

const signs = { log: '[LOG]:  ', info: '[INFO]:  ', error: '[ERROR]:  ', warn: '[WARN]:  ' }

/** More than these stop the page, and nobody reads them. */
const mostLines = 5000

/** Runs a script in the page. What it writes to the console while it runs comes back as text: the end of it, if it is long. */
export function evaluate(code: string): { output: string; failed: boolean } {
  let lines: string[] = []
  let left = 0
  const keepLast = () => {
    left += Math.max(0, lines.length - mostLines)
    lines = lines.slice(-mostLines)
  }
  let failed = false
  const own = { ...console }
  for (const [name, sign] of Object.entries(signs)) {
    console[name as keyof typeof signs] = (value?: unknown) => {
      lines.push(`${sign}${textOfValue(value)}\n`)
      if (lines.length > 2 * mostLines) keepLast()
    }
  }
  const { log } = console
  const release = guardStorage()
  try {
    // Called by another name, it sees what every script of the page sees, and nothing of this module.
    const run = eval
    run(code)
  } catch (error) {
    failed = true
    log(error)
  } finally {
    release()
    for (const name of Object.keys(signs) as (keyof typeof signs)[]) console[name] = own[name]
  }
  keepLast()
  const head = left ? `… ${left} ${t('行较早的输出已省略')}\n` : ''
  return { output: head + lines.join(''), failed }
}
