// npm run package: installers of the desktop program in dist/packages.
import { prepare } from './setup.mjs'

await prepare()
const { build } = await import('electron-builder')
const url = process.env.ZORVA_UPDATES
// The installed program looks for newer versions where these files are published.
await build({ publish: 'never', config: { publish: url ? { provider: 'generic', url } : null } })
