// npm run dev: the quick loop. The page comes from the development server, its calls go to the local service.
import { fail, prepare } from './setup.mjs'

await prepare(['node'])
const { createServer } = await import('vite')
const { startService } = await import('../dist/node/service.js')
try {
  const service = await startService()
  const server = await (await createServer()).listen()
  const address = server.resolvedUrls.local[0].replace(/\/$/, '')
  console.log(`\n  ${service.signInAddress().replace(service.url, address)}\n`)
} catch (error) {
  fail(error.message)
}
