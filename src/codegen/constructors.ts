// How the objects of a class are made: by the constructors that are drawn, else by one that sets every field.
import { typeFrom } from './ancestors'
import type { Parent, SourceClass } from './sourceClass'
import { type SourceField, type SourceMethod, signatureOf } from './sourceMembers'
import { orNothing } from './optionalTypes'
import { AccessLevel, ClassModelType, CodeLanguage } from './vocabulary'

interface Parameter {
  name: string
  type: string
  /** What it is unless another one is given. */
  value?: string
  /** It may be left out. */
  isOptional?: boolean
}

export interface Constructor {
  accessLevel?: AccessLevel
  desc?: string
  isDrawn?: boolean
  parameters: Parameter[]
  /** What it hands to those of the parents. */
  calls: { name: string; values: string[] }[]
  assigned: { name: string; value: string }[]
}

const { JS, JAVA, CCC, Python } = CodeLanguage
const noValue = { [JS]: 'null!', [JAVA]: 'null', [CCC]: '{}', [Python]: 'None' } as Record<
  CodeLanguage,
  string
>

/** These languages have one constructor for all ways of making an object. */
const hasOne = (language: CodeLanguage) => language === JS || language === Python

export function constructorsOf(source: SourceClass, language: CodeLanguage): Constructor[] {
  if (source.type !== ClassModelType.CLASS) return []
  const parents = source.extendsParents.filter((parent) => parent.source.type === ClassModelType.CLASS)
  const fields = source.fields.filter(({ isStatic }) => !isStatic)

  function make(parameters: Parameter[], drawn?: SourceMethod): Constructor {
    const given = (wanted: Parameter) => parameters.find((one) => fits(one, wanted, language))
    const valueOf = (wanted: Parameter) => given(wanted)?.name ?? noValue[language]
    return {
      accessLevel: drawn ? drawn.accessLevel : language === JS ? undefined : AccessLevel.PUBLIC,
      desc: drawn?.desc,
      isDrawn: !!drawn,
      parameters,
      // Java and C++ do by themselves what needs no values.
      calls: parents
        .map((parent) => {
          const offers = offersOf(parent)
          const taken = offers.find((offer) => offer.every(given)) ?? offers.at(-1) ?? []
          return { name: parent.name, values: taken.map(valueOf) }
        })
        .filter(({ values }) => hasOne(language) || values.length),
      assigned: fields
        .filter(
          (field) =>
            given(field) ||
            // In TypeScript it can have a value where it is declared.
            (hasOne(language) && !(language === JS && field.value)) ||
            (language === JAVA && field.isFinal),
        )
        .map((field) => ({ name: field.name, value: valueOf(field) })),
    }
  }

  if (source.drawn.length) {
    if (hasOne(language)) return [make(parametersOfAll(source.drawn), source.drawn[0])]
    const apart = new Map(source.drawn.map((one) => [signatureOf('', one.inParams, language), one]))
    return [...apart.values()].map((one) => make(one.inParams, one))
  }

  const needed = parents.filter((parent) => hasOne(language) || !isPlain(parent.source))
  // What needs no values has a constructor in C++ that nobody writes.
  if (language === CCC && !needed.length) return []
  const parameters = withoutLike([...needed.flatMap((parent) => offersOf(parent)[0] ?? []), ...fields])
  const isSetLater = language === JAVA && !needed.length && !fields.some(({ isFinal }) => isFinal)
  return [...(isSetLater && parameters.length ? [make([])] : []), make(parameters)]
}

/** What a parent's constructors take, the longest first. */
const offersOf = (parent: Parent): Parameter[][] =>
  parent.source.constructors
    .map(({ parameters }) => parameters.map(({ name, type }) => ({ name, type: typeFrom(parent, type) })))
    .sort((a, b) => b.length - a.length)

/** An object can be made without any values. */
const isPlain = ({ constructors }: SourceClass) =>
  !constructors.length || constructors.some(({ parameters }) => !parameters.length)

const fits = (given: Parameter, wanted: Parameter, language: CodeLanguage) =>
  given.name === wanted.name &&
  (language === Python || [given.type, orNothing(given.type, language)].includes(wanted.type))

/** The last of each name, in the place of the first. */
const withoutLike = (parameters: (Parameter | SourceField)[]): Parameter[] => [
  ...new Map(parameters.map((one) => [one.name, one])).values(),
]

/** What only some of them take may be left out, and all behind it. */
function parametersOfAll(drawn: SourceMethod[]): Parameter[] {
  const all = withoutLike(drawn.flatMap(({ inParams }) => inParams))
  const isInAll = ({ name }: Parameter) =>
    drawn.every(({ inParams }) => inParams.some((one) => one.name === name))
  const free = all.findIndex((one) => !isInAll(one))
  return all.map((one, i) => ({ ...one, isOptional: free >= 0 && i >= free }))
}
