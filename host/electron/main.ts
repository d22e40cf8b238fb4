// The desktop program in its shell. `ready` comes only after this module has run: nothing may wait for it at the top
// level, and what has to precede it stands in plain statements.
import { cpSync, existsSync, mkdirSync } from 'node:fs'
import { join } from 'node:path'
import { app, dialog, safeStorage } from 'electron'
import { desktopFolder, protocol, startProgram } from '../program'
import type { Vault } from '../store'
import { electronPlatform, registerScheme } from './platform'

const data = desktopFolder()
// What the shell keeps for itself lies there, too.
const own = join(data, 'shell')
mkdirSync(own, { recursive: true, mode: 0o700 })
// Earlier builds kept the drawings in the shell's usual folder.
const [before, store] = [join(app.getPath('userData'), 'store'), join(data, 'store')]
if (existsSync(before) && !existsSync(store)) cpSync(before, store, { recursive: true })
app.setPath('userData', own)
registerScheme()
app.disableHardwareAcceleration()
const program = process.defaultApp
  ? ([process.execPath, [app.getAppPath(), '--']] as const)
  : ([process.execPath, []] as const)
app.setAsDefaultProtocolClient(protocol, program[0], [...program[1]])

/** The system's key facility; without a key ring Linux has a fixed password, which hides nothing. */
function vault(): Vault | undefined {
  if (!safeStorage.isEncryptionAvailable()) return undefined
  if (process.platform === 'linux' && safeStorage.getSelectedStorageBackend() === 'basic_text')
    return undefined
  return {
    seal: (text) => safeStorage.encryptString(text).toString('base64'),
    open: (sealed) => safeStorage.decryptString(Buffer.from(sealed, 'base64')),
  }
}

startProgram(electronPlatform({ folder: app.getAppPath(), data }), {
  data,
  args: process.argv.slice(1),
  vault,
}).catch((error: Error) => {
  console.error(error)
  dialog.showErrorBox('ZORVA', error.message)
  app.exit(1)
})
