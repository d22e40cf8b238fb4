// Members are also written as a class diagram on paper has them: renew(days: int, force: boolean): Loan
// and as in source code: public Loan renew(int days, boolean force);
import { partsOfList } from './brackets'
import type { ClassField, MethodParam } from './ClassModel'
import { AccessLevel } from './vocabulary'

export interface Signature {
  /** By the sign before the name, if there is one. */
  accessLevel?: AccessLevel
  name: string
  /** Of a method, where brackets are written. */
  inParams?: MethodParam[]
  type?: string
  /** By words before the name. */
  modifiers?: Modifiers
}
export type Modifiers = Pick<ClassField, 'isStatic' | 'isConst' | 'isFinal'>

/** What stands in brackets, which may hold brackets. */
const inBrackets = String.raw`\((?:[^()]|\((?:[^()]|\([^()]*\))*\))*\)`
const signature = new RegExp(
  String.raw`^([^():]*[^():\s])\s*(${inBrackets})?\s*(?::\s*([^\s:](?:[^:=]|::)*(?:=.*)?))?$`,
  's',
)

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
  const [, sign = '', written = ''] = /^([-+#]|~(?=\s))?\s*(.*)$/s.exec(halfWidth(text).trim())!
  const { access, modifiers, whole } = asOnPaper(written)
  const accessLevel = levels.find((level) => accessSigns[level] === sign || level === access)
  const [, name, params, type] = signature.exec(whole) ?? [undefined, accessLevel ? whole : text]
  const inParams = params === undefined ? undefined : paramsIn(params.slice(1, -1))
  return { accessLevel, name, inParams, type, ...(modifiers && { modifiers }) }
}

/** "final" also begins names of two words, as in "final price: double": there a type and a name have to follow. */
const codeWords =
  /^(?:(public|private|protected)\s+)?((?:(?:static|const|readonly|abstract)\s+|final\s+(?=[^\s:]+\s+[^\s:]))*)(?=\S)/
const typeFirst = new RegExp(
  String.raw`^([\p{L}_][\p{L}\p{N}_.]*(?:<.*>)?(?:\[\])*)\s+([\p{L}_$][\p{L}\p{N}_$]*)\s*(${inBrackets})?\s*(?:=\s*(.*))?$`,
  'su',
)
/** These are no beginnings of names; "long name" and "Date paid" are names. */
const surelyType = /^(string|int|integer|boolean|bool|float|bigdecimal|void)$|[>\]]$/i

/** A member as source code has it, with its type behind. */
function asOnPaper(written: string): { access?: string; modifiers?: Modifiers; whole: string } {
  const [before, access, words] = codeWords.exec(written) ?? ['']
  const whole = written.slice(before.length).replace(/\s*;$/, '')
  const modifiers = words && {
    ...(/static/.test(words) && { isStatic: true }),
    ...(/const/.test(words) && { isConst: true }),
    ...(/final|readonly/.test(words) && { isFinal: true }),
  }
  const said = { access: access?.toUpperCase(), modifiers: modifiers || undefined }
  const [, type, name, params = '', value] = typeFirst.exec(whole) ?? []
  const isCode = whole !== written || surelyType.test(type) || (params && /^\p{Lu}/u.test(type))
  if (!type || !isCode) return { ...said, whole }
  return { ...said, whole: `${name}${params}: ${type}${value ? ` = ${value}` : ''}` }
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
