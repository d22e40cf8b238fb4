import { createHash, randomBytes } from 'node:crypto'

/** How ids and codes that open something are kept. */
export const hash = (text: string) => createHash('sha256').update(text).digest('hex')
export const newId = () => randomBytes(16).toString('hex')
