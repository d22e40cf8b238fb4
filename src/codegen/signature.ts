// Members are also written as a class diagram on paper has them: renew(days: int, force: boolean): Loan
import { partsOfList } from './brackets'
import type { MethodParam } from './ClassModel'
import { AccessLevel } from './vocabulary'

export interface Signature {
  /** By the sign before the name, if there is one. */
  accessLevel?: AccessLevel
  name: string
  /** Of a method, where brackets are written. */
  inParams?: MethodParam[]
  type?: string
}

const signature = /^([^():]*[^():\s])\s*(?:\((.*)\))?\s*(?::\s*([^\s:](?:[^:=]|::)*(?:=.*)?))?$/s

/** Signs as they come from a Chinese keyboard stand for the others. */
export const halfWidth = (text: string) =>
  text.replace(/[（），：？＝]/g, (sign) => String.fromCharCode(sign.charCodeAt(0) - 0xfee0))

export const accessSigns: Record<AccessLevel, string> = {
  [AccessLevel.PUBLIC]: '+',
  [AccessLevel.PRIVATE]: '-',
  [AccessLevel.PROTECTED]: '#',
  [AccessLevel.PACKAGE]: '~',
}
const levels = Object.values(AccessLevel)

/** What a name says beside the name. */
export function signatureIn(text: string): Signature {
  const [, sign = '', whole = ''] = /^([-+#]|~(?=\s))?\s*(.*)$/s.exec(halfWidth(text).trim())!
  const accessLevel = levels.find((level) => accessSigns[level] === sign)
  const [, name, params, type] = signature.exec(whole) ?? [undefined, accessLevel ? whole : text]
  return { accessLevel, name, inParams: params === undefined ? undefined : paramsIn(params), type }
}

/** Either "days: int" or "int days", and a value behind it. */
function paramsIn(list: string): MethodParam[] {
  const params = partsOfList(list).filter((param) => param.trim())
  return params.map((param) => {
    const { type: written, value } = withoutValue(param)
    const { name, type } = signatureIn(written)
    const [, before, after] = /^(.*[^\s,])\s+([\p{L}_$][\p{L}\p{N}_$]*)$/su.exec(name) ?? []
    const [own, of] = type || !after ? [name, type ?? 'string'] : [after, before]
    return { name: own, type: value ? `${of} = ${value}` : of }
  })
}

function withoutValue(text: string): { type: string; value?: string } {
  const [, type, value] = /^(.*?\S)\s*=(?!>)\s*(.*)$/s.exec(text) ?? [undefined, text]
  return { type, value }
}

/** A type without what may stand behind it on paper: int = 0, String[0..*], Date {readOnly}. */
export function typeAlone(text = ''): { type: string; value?: string } {
  const { type, value } = withoutValue(text)
  const alone = type
    .replace(/(?<=\S)\s*\{[\w\s,]*\}\s*$/, '')
    .replace(/\s*\[\s*(?:\d+\s*\.\.\s*(\d+|\*)|\*)\s*\]/g, (_, most) => (most === '1' ? '?' : '[]'))
  return { type: alone, value }
}
