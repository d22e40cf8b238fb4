import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { createTransport } from 'nodemailer'
import type { ServiceSettings } from './settings'

/** Completes with the file that the mail lies in, if it could only be written there. */
export type SendMail = (to: string, subject: string, text: string) => Promise<string | undefined>

/** Sends by SMTP when a server is set, else writes each mail into the outbox folder and prints its path. */
export function mailer({ smtp, mailFrom, data }: ServiceSettings): SendMail {
  if (smtp) {
    // A server that doesn't answer is told while the page still waits.
    const transport = createTransport({ url: smtp, connectionTimeout: 20_000, socketTimeout: 20_000 })
    return async (to, subject, text) => {
      await transport.sendMail({ from: mailFrom, to, subject, text })
      return undefined
    }
  }
  return async (to, subject, text) => {
    const outbox = join(data, 'outbox')
    mkdirSync(outbox, { recursive: true, mode: 0o700 })
    const file = join(outbox, `${new Date().toISOString().replace(/[:.]/g, '-')}.txt`)
    writeFileSync(file, `To: ${to}\nSubject: ${subject}\n\n${text}\n`, { mode: 0o600 })
    console.log(`No mail server is set. The mail lies in ${file}`)
    return file
  }
}
