// Gives the page tests an address: a running server that ZORVA_URL names, else a fresh build served here.
import { build, preview } from 'vite'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  interface ProvidedContext {
    url: string
  }
}

export default async function setup(project: TestProject) {
  if (process.env.ZORVA_URL) {
    project.provide('url', process.env.ZORVA_URL.replace(/\/$/, ''))
    return
  }
  await build({ mode: 'test', logLevel: 'warn' })
  const server = await preview({ mode: 'test', preview: { host: '127.0.0.1', port: 0 }, logLevel: 'warn' })
  project.provide('url', server.resolvedUrls!.local[0]!.replace(/\/$/, ''))
  return () => server.close()
}
