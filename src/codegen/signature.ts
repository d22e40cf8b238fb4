// Members are also written as a class diagram on paper has them: renew(days: int, force: boolean): Loan
import type { MethodParam } from './ClassModel'

export interface Signature {
  name: string
  /** Of a method, where brackets are written. */
  inParams?: MethodParam[]
  type?: string
}

const signature = /^([^():]*[^():\s])\s*(?:\((.*)\))?\s*(?::\s*([^\s:][^:]*))?$/s

/** Signs as they come from a Chinese keyboard stand for the others. */
const halfWidth = (text: string) =>
  text.replace(/[（），：？]/g, (sign) => String.fromCharCode(sign.charCodeAt(0) - 0xfee0))

/** What a name says beside the name. */
export function signatureIn(text: string): Signature {
  const [, name, params, type] = signature.exec(halfWidth(text).trim()) ?? [undefined, text]
  return { name, inParams: params === undefined ? undefined : paramsIn(params), type }
}

/** Either "days: int" or "int days". */
function paramsIn(list: string): MethodParam[] {
  const params = list.split(/,(?![^<(]*[>)])/).filter((param) => param.trim())
  return params.map((param) => {
    const { name, type } = signatureIn(param.replace(/=.*$/s, ''))
    const [, before, after] = /^(.*[^\s,])\s+([\p{L}_$][\p{L}\p{N}_$]*)$/su.exec(name) ?? []
    if (type || !after) return { name, type: type ?? 'string' }
    return { name: after, type: before }
  })
}
