// npm run desktop [FILE]: the desktop program, in its shell when that is there, else in a browser window.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { dirname, join } from 'node:path'
import { fail, prepare, root } from './setup.mjs'

const args = process.argv.slice(2)
await prepare()

const folder = dirname(createRequire(import.meta.url).resolve('electron/package.json'))

/** The shell's own program, once its package has fetched it. */
function fetchedShell() {
  try {
    const program = join(folder, 'dist', readFileSync(join(folder, 'path.txt'), 'utf8'))
    return existsSync(program) && program
  } catch {
    return false
  }
}

/** Runs the program in its shell; answers whether it ran. */
function runInShell() {
  // On Linux the shell has no sandbox for root, and refuses to start.
  if (process.platform === 'linux' && process.getuid() === 0) return false
  if (!fetchedShell()) {
    console.log('Fetching the desktop window, about 120 MB …')
    spawnSync(process.execPath, [join(folder, 'install.js')], { stdio: 'ignore' })
  }
  const shell = fetchedShell()
  if (!shell) return false
  const { status, signal } = spawnSync(shell, [root, ...args], { stdio: 'inherit' })
  // Where a Linux system forbids its sandbox, the shell breaks off.
  if (['SIGTRAP', 'SIGILL', 'SIGABRT'].includes(signal)) return false
  process.exitCode = status ?? 1
  return true
}

if (process.env.ZORVA_WINDOW !== 'browser') {
  if (runInShell()) process.exit()
  console.log("The desktop window can't be used here: ZORVA opens in a browser window.")
}
try {
  const { startDesktop } = await import('../dist/node/desktop.js')
  const program = await startDesktop(args)
  if (!program) process.exit(0)
  for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, () => program.quit())
} catch (error) {
  fail(error.message)
}
