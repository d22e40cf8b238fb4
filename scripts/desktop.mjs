// npm run desktop [FILE]: the desktop program, in its shell when that is there, else in a browser window.
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { createRequire } from 'node:module'
import { dirname, join } from 'node:path'
import { fail, prepare, root } from './setup.mjs'

const args = process.argv.slice(2)
await prepare()

/** The shell's own program; its package fetches it at the first start, which needs the network. */
function electron() {
  const folder = dirname(createRequire(import.meta.url).resolve('electron/package.json'))
  if (!existsSync(join(folder, 'dist')))
    spawnSync(process.execPath, [join(folder, 'install.js')], { stdio: 'ignore' })
  return existsSync(join(folder, 'dist')) && join(folder, 'cli.js')
}

const shell = process.env.ZORVA_WINDOW !== 'browser' && electron()
if (shell) process.exit(spawnSync(process.execPath, [shell, root, ...args], { stdio: 'inherit' }).status ?? 1)
try {
  const { startDesktop } = await import('../dist/node/desktop.js')
  const program = await startDesktop(args)
  if (!program) process.exit(0)
  for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, () => program.quit())
} catch (error) {
  fail(error.message)
}
