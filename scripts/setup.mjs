// What the commands do first, with nothing but Node: install packages, build what is stale.
import { spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'
import { fileURLToPath } from 'node:url'

export const root = dirname(dirname(fileURLToPath(import.meta.url)))

/** Ends the program with one clear line. */
export function fail(message) {
  console.error(message)
  process.exit(1)
}

function checkNode() {
  const [major, minor] = process.versions.node.split('.').map(Number)
  if (major < 20 || (major === 20 && minor < 19))
    fail(`ZORVA needs Node 20.19 or newer; this is ${process.version}.`)
}

function run(command, args, options = {}) {
  const shell = process.platform === 'win32'
  return spawnSync(command, args, { cwd: root, encoding: 'utf8', shell, ...options })
}

/** Installs the packages when the lock file has changed since the last time. */
function install() {
  const lock = createHash('sha256')
    .update(readFileSync(join(root, 'package-lock.json')))
    .digest('hex')
  const mark = join(root, 'node_modules', '.installed')
  if (existsSync(mark) && readFileSync(mark, 'utf8') === lock) return
  console.log('Installing packages …')
  const { status, stderr, error } = run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'])
  // npm's first line gives a code, the next that has words says what is wrong.
  const reason = error?.message ?? /npm error (?!code )(\S.*)/.exec(stderr)?.[1] ?? stderr
  if (status !== 0) fail(`The packages could not be installed: ${reason}`)
  writeFileSync(mark, lock)
}

const sources = [
  'src',
  'public',
  'service',
  'host',
  'scripts/chromium.mjs',
  'scripts/compressed.ts',
  'scripts/icons',
  'scripts/guides',
  'index.html',
  'vite.config.ts',
  'vite.node.config.ts',
  'package-lock.json',
]

/** A print of the sources' names, sizes and times: when it changes, the build is stale. */
function sourcePrint() {
  const print = createHash('sha256')
  const add = (path) => {
    const info = statSync(path)
    if (info.isDirectory()) for (const name of readdirSync(path).sort()) add(join(path, name))
    else print.update(`${path}\n${info.size}\n${info.mtimeMs}\n`)
  }
  for (const source of sources) if (existsSync(join(root, source))) add(join(root, source))
  return print.digest('hex')
}

const parts = { page: 'vite.config.ts', node: 'vite.node.config.ts' }

/** Builds parts of the program into dist/ unless they are up to date: the page; the service and the desktop host. */
async function build(names = Object.keys(parts)) {
  const print = sourcePrint()
  const markOf = (name) => join(root, 'dist', `${name}.built`)
  const isFresh = (name) => existsSync(markOf(name)) && readFileSync(markOf(name), 'utf8') === print
  const stale = names.filter((name) => !isFresh(name))
  if (!stale.length) return
  console.log('Building ZORVA …')
  const vite = await import('vite')
  for (const name of stale) {
    rmSync(markOf(name), { force: true })
    try {
      await vite.build({ root, logLevel: 'error', configFile: join(root, parts[name]) })
    } catch (error) {
      fail(`The build failed: ${error.message}`)
    }
    writeFileSync(markOf(name), print)
  }
}

/** Holds the number of the program that installs or builds. */
const turn = join(root, 'dist', 'preparing')

function isTaken() {
  try {
    process.kill(Number(readFileSync(turn, 'utf8')), 0)
    // After a restart of the machine another program may have the number.
    return Date.now() - statSync(turn).mtimeMs < 600_000
  } catch (error) {
    return error.code === 'EPERM'
  }
}

function takeTurn() {
  try {
    writeFileSync(turn, String(process.pid), { flag: 'wx' })
    return true
  } catch (error) {
    if (error.code !== 'EEXIST') fail(`ZORVA can't be built here: ${error.message}`)
    if (!isTaken()) rmSync(turn, { force: true })
    return false
  }
}

/** Gets a fresh or changed checkout ready to run. Of several commands at once each waits for the one before. */
export async function prepare(names) {
  process.chdir(root)
  checkNode()
  mkdirSync(dirname(turn), { recursive: true })
  for (let tries = 0; !takeTurn(); tries++) {
    if (tries === 1) console.log('Waiting for another command that installs or builds …')
    await pause(300)
  }
  install()
  await build(names)
  rmSync(turn, { force: true })
}
