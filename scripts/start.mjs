// npm start: from a fresh checkout to the running program.
import { spawn } from 'node:child_process'
import { fail, prepare } from './setup.mjs'

function openBrowser(address) {
  // On Windows, start reads its first quoted argument as a window title, so a quoted pair stands
  // before the address.
  const commands = { darwin: ['open'], win32: ['cmd', '/c', 'start', '""'] }
  const command =
    commands[process.platform] ?? (process.env.DISPLAY || process.env.WAYLAND_DISPLAY ? ['xdg-open'] : [])
  if (!command.length || process.env.CI) return
  // A missing opener is reported as an error event, which would end the program without a
  // listener; unref lets the program end while the opener still runs.
  spawn(command[0], [...command.slice(1), address], { stdio: 'ignore', detached: true })
    .on('error', () => {})
    .unref()
}

// prepare builds dist/node/service.js, so the import below has to be dynamic: a static one would
// be resolved before the build.
await prepare()
const { addressOfRunning, startService } = await import('../dist/node/service.js')
const running = await addressOfRunning().catch(() => undefined)
if (running) {
  console.log(`ZORVA is running already. Open this address; it signs you in once:\n\n  ${running}\n`)
  openBrowser(running)
  process.exit(0)
}
try {
  const service = await startService()
  const address = service.signInAddress()
  console.log(`ZORVA is running. Open this address; it signs you in once:\n\n  ${address}\n\nCtrl+C ends it.`)
  openBrowser(address)
  for (const signal of ['SIGINT', 'SIGTERM']) {
    process.once(signal, async () => {
      await service.close()
      process.exit(0)
    })
  }
} catch (error) {
  fail(error.message)
}
