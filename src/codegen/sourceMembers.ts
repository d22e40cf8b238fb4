import { distinct } from './archive'
import type { ClassField, ClassMethod, ClassModel, MethodParam } from './ClassModel'
import { bareName, identifier } from './identifiers'
import { textOf } from './template/expression'
import { CodeLanguage } from './vocabulary'

export interface SourceField extends ClassField {
  /** Names of its methods in Java, unless the class has them itself. */
  getter?: string
  setter?: string
}

export interface SourceMethod extends ClassMethod {
  inParams: Required<MethodParam>[]
  /** Nothing for a method that returns nothing. */
  result?: string
  /** In TypeScript every object has it already, and it always returns something. */
  isGiven?: boolean
  /** What stands for its result until somebody writes it; otherwise null. */
  nothing?: string
}

export interface Members {
  fields: SourceField[]
  methods: SourceMethod[]
  /** The constructors that the drawing has among the methods. */
  drawn: SourceMethod[]
}

const { JS, JAVA, CCC } = CodeLanguage
const asWritten = (name: string) => name

/** Methods of every Java object, by what they are called and how much they take: a class can have them only like this. */
const javaObject = new Map([
  ['equals/1', { result: 'boolean', nothing: 'false' }],
  ['hashCode/0', { result: 'int', nothing: '0' }],
  ['toString/0', { result: 'String', nothing: 'null' }],
])
/** These it can't have at all. */
const keptByJava = new Set(['getClass/0', 'notify/0', 'notifyAll/0', 'wait/0'])

/** The members of a class with names that a compiler takes. Files can hold anything in the place of a text. */
export function membersOf(model: ClassModel, language: CodeLanguage): Members {
  const nameOf = (member: { name?: string } | undefined, otherwise: string, inLanguage?: CodeLanguage) =>
    identifier(textOf(member?.name) || otherwise, inLanguage)

  const fieldNames = distinct(
    model.fields.map((field) => nameOf(field, 'field', language)),
    asWritten,
  )
  const fields = model.fields.map((field, i) => ({ ...field, name: fieldNames[i], type: textOf(field.type) }))

  const methods = model.methods.map((method): SourceMethod => {
    const given = Array.isArray(method.inParams) ? method.inParams : []
    const names = distinct(
      given.map((param) => nameOf(param, 'value', language)),
      asWritten,
    )
    // In TypeScript every result may lack.
    const result = textOf(method.outParam?.type).replace(language === JS ? /\|null$/ : '', '')
    // TypeScript takes any word here.
    const name = nameOf(method, 'method', language === JS ? undefined : language)
    const inJava = language === JAVA ? `${name}/${given.length}` : ''
    return {
      ...method,
      name: keptByJava.has(inJava) ? `${name}_` : name,
      inParams: given.map((param, i) => ({ name: names[i], type: textOf(param?.type) })),
      result: result === 'void' ? undefined : result,
      isGiven: method.name === 'toString',
      ...javaObject.get(inJava),
    }
  })
  const constructorNames = [identifier(bareName(textOf(model.name))), 'constructor', '__init__']
  const isDrawn = (_: SourceMethod, i: number) => constructorNames.includes(nameOf(model.methods[i], ''))
  const others = methods.filter((method, i) => !isDrawn(method, i))
  if (language === JAVA) nameAccessors(fields, others)
  return {
    fields,
    methods: apart(others, language === JAVA ? [] : fieldNames, language),
    drawn: methods.filter(isDrawn),
  }
}

/** What a class can have only once: Java and C++ tell methods of one name by what they take. */
export const signatureOf = (name: string, taken: { type: string }[], language: CodeLanguage) =>
  language === JAVA || language === CCC ? `${name}(${taken.map(({ type }) => type)})` : name

/** Only Java lets a method have the name of a field. */
function apart(methods: SourceMethod[], taken: string[], language: CodeLanguage): SourceMethod[] {
  const keyOf = (name: string, i: number) => {
    const method = methods[i - taken.length]
    return method && !taken.includes(name) ? signatureOf(name, method.inParams, language) : name
  }
  const names = distinct([...taken, ...methods.map(({ name }) => name)], keyOf).slice(taken.length)
  return methods.map((method, i) => ({ ...method, name: names[i] }))
}

function nameAccessors(fields: SourceField[], methods: SourceMethod[]) {
  const taken = new Set(methods.map(({ name, inParams }) => `${name}/${inParams.length}`))
  const free = (name: string, params: number) => {
    const key = `${name}/${params}`
    return taken.has(key) ? undefined : taken.add(key) && name
  }
  for (const field of fields) {
    const name = field.name.charAt(0).toUpperCase() + field.name.slice(1)
    field.getter = free(`get${name}`, 0)
    if (!field.isFinal) field.setter = free(`set${name}`, 1)
  }
}
