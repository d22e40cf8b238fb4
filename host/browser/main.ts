import { readSettings } from '../../service/settings'
import { desktopFolder, startProgram } from '../program'
import { browserPlatform } from './platform'

/** Starts the desktop program in a browser window, with the file that the arguments name last. */
export function startDesktop(args: string[]) {
  const { port, page } = readSettings()
  const data = desktopFolder()
  return startProgram(browserPlatform({ data, port: port && port + 1, page }), {
    data,
    args,
    // The page's bridge keeps what arrives before the page listens.
    greetingDelay: 0,
  })
}
