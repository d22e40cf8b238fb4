// npm test: every check, unit test and page test, also on a machine with nothing but Node.
import { exec, spawnSync } from 'node:child_process'
import { readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { findChromium } from './chromium.mjs'
import { fail, prepare, root } from './setup.mjs'

const run = (command, args, env) =>
  spawnSync(command, args, {
    cwd: root,
    stdio: 'inherit',
    env: { ...process.env, ...env },
    shell: process.platform === 'win32',
  }).status === 0

/** The page tests need a Chromium; on a Debian machine of its own the system's package is installed. */
function ensureChromium() {
  if (findChromium()) return
  if (process.getuid?.() === 0 && run('sh', ['-c', 'command -v apt-get >/dev/null'])) {
    console.log('Installing Chromium …')
    const quiet = { DEBIAN_FRONTEND: 'noninteractive' }
    run('sh', ['-c', '(apt-get update && apt-get install -y chromium fonts-noto-cjk) >/dev/null 2>&1'], quiet)
  }
  if (!findChromium()) fail('The page tests need Chromium. Install it, or name its path in CHROMIUM.')
}

await prepare([])
ensureChromium()

let passed = 0
let failed = 0
const count = (ok) => (ok ? passed++ : failed++)

/** What a check says comes in one piece, since they run side by side: each keeps one core busy. */
const check = (name) =>
  new Promise((done) => {
    exec(`npm run --silent ${name}`, { cwd: root, maxBuffer: Infinity }, (error, output, errors) => {
      process.stdout.write(output + errors)
      done(!error)
    })
  })
const checks = await Promise.all(['check:types', 'check:lint', 'check:format', 'check:imports'].map(check))
checks.forEach(count)
const report = join(root, 'test-results', 'vitest.json')
rmSync(report, { force: true })
const ok = run('npx', [
  'vitest',
  'run',
  '--reporter=default',
  '--reporter=json',
  `--outputFile.json=${report}`,
])
try {
  const result = JSON.parse(readFileSync(report, 'utf8'))
  passed += result.numPassedTests
  failed += result.numFailedTests
  if (!ok && !result.numFailedTests) failed++
} catch {
  failed++
}
console.log(`\n${passed} passed, ${failed} failed`)
process.exit(failed ? 1 : 0)
