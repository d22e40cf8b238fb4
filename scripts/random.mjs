// npm run test:random [N]: edits drawings at random, undoes and redoes all of it, and names the seeds that failed.
import { spawn } from 'node:child_process'
import { availableParallelism } from 'node:os'
import { prepare, root } from './setup.mjs'

await prepare([])
/**
 * A missing argument, a word or 0 all give 100 runs.
 */
const runs = Number(process.argv[2]) || 100
const workers = Math.min(availableParallelism(), runs)
const test = ['vitest', 'run', '--project', 'unit', '--silent=true', 'src/canvas/randomEditing.test.ts']

const outputs = await Promise.all(
  Array.from({ length: workers }, (_, i) => {
    // The remainder goes to the first workers: 100 runs among 8 give four workers 13 and four 12.
    const share = Math.floor(runs / workers) + (i < runs % workers ? 1 : 0)
    const child = spawn('npx', test, {
      cwd: root,
      env: { ...process.env, RUNS: String(share) },
      shell: process.platform === 'win32',
    })
    let output = ''
    for (const stream of [child.stdout, child.stderr]) stream.on('data', (text) => (output += text))
    // Resolves on failure too, so that one failing worker does not hide the output of the others.
    return new Promise((resolve) => child.on('close', (code) => resolve(code ? output : '')))
  }),
)
const failed = outputs.filter(Boolean)
for (const output of failed) console.log(output)
/**
 * Takes seeds only from lines where `FAIL` stands before them, and the set drops repeats of the
 * same seed.
 */
const seeds = new Set(failed.flatMap((output) => output.match(/(?<=FAIL .*)SEED=\d+/g) ?? []))
console.log(`${runs} drawings edited, ${seeds.size} failed${seeds.size ? `: ${[...seeds].join(' ')}` : ''}`)
process.exit(failed.length ? 1 : 0)
