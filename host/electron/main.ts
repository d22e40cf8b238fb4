// The desktop program in its shell. `ready` comes only after this module has run: nothing may wait for it at the top
// level, and what has to precede it stands in plain statements.
import { app, dialog, safeStorage } from 'electron'
import { protocol, startProgram } from '../program'
import type { Vault } from '../store'
import { electronPlatform, registerScheme } from './platform'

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

const data = app.getPath('userData')
startProgram(electronPlatform({ folder: app.getAppPath(), data }), {
  data,
  args: process.argv.slice(1),
  vault,
}).catch((error: Error) => {
  console.error(error)
  dialog.showErrorBox('ZORVA', error.message)
  app.exit(1)
})
