import { join } from 'node:path'
import { app, safeStorage } from 'electron'
import { startService } from '../../service/main'
import { protocol, startProgram } from '../program'
import { electronPlatform, registerScheme } from './platform'

registerScheme()
app.disableHardwareAcceleration()
const program = process.defaultApp
  ? ([process.execPath, [app.getAppPath(), '--']] as const)
  : ([process.execPath, []] as const)
app.setAsDefaultProtocolClient(protocol, program[0], [...program[1]])

const data = app.getPath('userData')
const vault = {
  seal: (text: string) => safeStorage.encryptString(text).toString('base64'),
  open: (sealed: string) => safeStorage.decryptString(Buffer.from(sealed, 'base64')),
}
await app.whenReady()
const platform = electronPlatform({
  folder: app.getAppPath(),
  startService: () => startService({ data: join(data, 'service'), port: 0 }),
})
await startProgram(platform, {
  data,
  args: process.argv.slice(1),
  vault: safeStorage.isEncryptionAvailable() ? vault : undefined,
})
