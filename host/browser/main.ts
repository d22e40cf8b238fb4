import { join } from 'node:path'
import { readSettings } from '../../service/settings'
import { startProgram } from '../program'
import { browserPlatform } from './platform'

/** Starts the desktop program in a browser window, with the file that the arguments name last. */
export function startDesktop(args: string[]) {
  const { data, port, page } = readSettings()
  const desktop = join(data, 'desktop')
  return startProgram(browserPlatform({ data: desktop, port: port && port + 1, page }), {
    data: desktop,
    args,
    // The page's bridge keeps what arrives before the page listens.
    greetingDelay: 0,
  })
}
