// Gives the page tests an address and a session: a running program that ZORVA_URL names (its data folder in
// ZORVA_DATA), else a fresh build with a service and data of its own.
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'vite'
import type { TestProject } from 'vitest/node'
import { openDatabase } from '../../service/database'
import { startService } from '../../service/main'
import { startSession } from '../../service/sessions'
import { readSettings } from '../../service/settings'
import { localUser } from '../../service/users'

declare module 'vitest' {
  interface ProvidedContext {
    url: string
    sessionId: string
  }
}

function newSession(folder: string) {
  const db = openDatabase(folder)
  const sessionId = startSession(db, localUser(db, 'tester').id)
  db.close()
  return sessionId
}

export default async function setup(project: TestProject) {
  if (process.env.ZORVA_URL) {
    project.provide('url', process.env.ZORVA_URL.replace(/\/$/, ''))
    project.provide('sessionId', newSession(readSettings().data))
    return
  }
  await build({ mode: 'test', logLevel: 'warn' })
  const data = mkdtempSync(join(tmpdir(), 'zorva-test-'))
  const service = await startService({ port: 0, data, page: 'dist/page-test' })
  project.provide('url', service.url)
  project.provide('sessionId', newSession(data))
  return async () => {
    await service.close()
    rmSync(data, { recursive: true, force: true })
  }
}
