// The lock of the one running instance: a local socket that further instances hand their data to.
import { createHash } from 'node:crypto'
import { mkdirSync, rmSync } from 'node:fs'
import { connect, createServer } from 'node:net'
import { join } from 'node:path'

function socketPath(folder: string) {
  if (process.platform !== 'win32') return join(folder, 'instance')
  return `\\\\.\\pipe\\zorva-${createHash('sha256').update(folder).digest('hex').slice(0, 16)}`
}

/** Hands the data to a running instance; false when none answers. */
function handOver(path: string, data: unknown) {
  return new Promise<boolean>((resolve) => {
    const socket = connect(path)
    socket.on('error', () => resolve(false))
    socket.on('connect', () => socket.end(JSON.stringify(data)))
    socket.on('close', (failed) => failed || resolve(true))
    socket.resume()
  })
}

/** Claims the lock of a data folder; undefined when another instance has it and was given the data. */
export async function claimLock(folder: string, data: unknown, onSecond: (data: unknown) => void) {
  mkdirSync(folder, { recursive: true, mode: 0o700 })
  const path = socketPath(folder)
  if (await handOver(path, data)) return undefined
  if (process.platform !== 'win32') rmSync(path, { force: true })
  const server = createServer({ allowHalfOpen: true }, (socket) => {
    let text = ''
    socket.setEncoding('utf8')
    socket.on('data', (part) => (text += part))
    socket.on('error', () => {})
    socket.on('end', () => {
      socket.end()
      try {
        onSecond(JSON.parse(text))
      } catch (error) {
        console.error(error)
      }
    })
  })
  await new Promise<void>((resolve, reject) => server.once('error', reject).listen(path, resolve))
  return server
}
