// The lock of the one running instance, and the local socket on which further ones hand over their data.
import { createHash } from 'node:crypto'
import { mkdirSync, rmSync } from 'node:fs'
import { connect, createServer } from 'node:net'
import { join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'
import Database from 'libsql'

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

/** Locks a database file: the system takes the lock back however the program ends. */
function lockFile(path: string): (() => void) | undefined {
  const file = new Database(path)
  try {
    file.exec('pragma busy_timeout = 0; begin exclusive')
    return () => file.close()
  } catch {
    file.close()
    return undefined
  }
}

/** Claims a data folder; gives the way to release it, or nothing when another instance has it and took the data. */
export async function claimLock(folder: string, data: unknown, onSecond: (data: unknown) => void) {
  mkdirSync(folder, { recursive: true, mode: 0o700 })
  const path = socketPath(folder)
  const unlock = lockFile(join(folder, 'instance.lock'))
  if (!unlock) {
    // The other one may only just be starting.
    for (let tries = 0; !(await handOver(path, data)); tries++) {
      if (tries === 50) throw new Error('ZORVA is running already, but does not answer.')
      await pause(100)
    }
    return undefined
  }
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
  return () => {
    server.close()
    unlock()
  }
}
