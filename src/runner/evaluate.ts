const signs = { log: '[LOG]:  ', info: '[INFO]:  ', error: '[ERROR]:  ', warn: '[WARN]:  ' }

/** Runs a script in the page. What it writes to the console while it runs comes back as text. */
export function evaluate(code: string): { output: string; failed: boolean } {
  let output = ''
  let failed = false
  const own = { ...console }
  for (const [name, sign] of Object.entries(signs)) {
    console[name as keyof typeof signs] = (value?: unknown) => void (output += `${sign}${textOf(value)}\n`)
  }
  const { log } = console
  try {
    // Called by another name, it sees what every script of the page sees, and nothing of this module.
    const run = eval
    run(code)
  } catch (error) {
    failed = true
    log(error)
  } finally {
    for (const name of Object.keys(signs) as (keyof typeof signs)[]) console[name] = own[name]
  }
  return { output, failed }
}

function textOf(value: unknown): string {
  try {
    const text = String(value)
    return text.includes('[object Object]') ? (JSON.stringify(value) ?? text) : text
  } catch {
    return Object.prototype.toString.call(value)
  }
}
