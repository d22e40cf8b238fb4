// Class models as the templates read them: names that a compiler takes, constructors that set every field, and all
// that a class's interfaces ask of it.
import { nearest, openAsAbove, typeFrom } from './ancestors'
import { distinct } from './archive'
import type { ClassModel } from './ClassModel'
import { type Constructor, constructorsOf } from './constructors'
import { tellFromMembers } from './cppForm'
import { identifier, partsOf, type TypeParam } from './identifiers'
import { type Members, membersOf, signatureOf, type SourceField, type SourceMethod } from './sourceMembers'
import { javaImports } from './sourceFile'
import { textOf } from './template/expression'
import { AccessLevel, ClassModelType, CodeLanguage } from './vocabulary'

/** A parent, with what it gets for its type parameters. */
export interface Parent {
  source: SourceClass
  args: string[]
  /** As it is written behind the class. */
  name: string
}

export interface SourceClass extends Members {
  type: ClassModelType
  name: string
  accessLevel?: AccessLevel
  packageName: string
  desc: string
  /** Type parameters, and as they are written behind the name. */
  params: TypeParam[]
  generics: string
  extendsParents: Parent[]
  implementsParents: Parent[]
  dependencies: SourceClass[]
  constructors: Constructor[]
  /** Of a Java file, beside its related classes. */
  imports: string[]
}

const { JS, JAVA, CCC, Python } = CodeLanguage

/** The classes of one text; in an archive, those of each package by themselves. */
export function sourceClasses(
  language: CodeLanguage,
  models: ClassModel[],
  byPackage = false,
): SourceClass[] {
  const names = distinct(
    models.map(({ name }) => identifier(partsOf(textOf(name)).name, language)),
    (name, i) => `${byPackage ? models[i].packageName : ''}/${name.toLowerCase()}`,
  )
  const sources = new Map<ClassModel, SourceClass>()

  function sourceOf(model: ClassModel): SourceClass {
    const known = sources.get(model)
    if (known) return known
    const { name, ...generic } = partsOf(textOf(model.name))
    const source: SourceClass = {
      type: model.type,
      name: names[models.indexOf(model)] ?? identifier(name, language),
      accessLevel: model.accessLevel,
      packageName: textOf(model.packageName),
      desc: textOf(model.desc),
      ...generic,
      ...membersOf(model, language),
      ...{ extendsParents: [], implementsParents: [], dependencies: [] },
      ...{ constructors: [], imports: [] },
    }
    // Entered before its relations, which can lead back to it.
    sources.set(model, source)
    relate(source, model.extendsParents.map(sourceOf), model.implementsParents.map(sourceOf), language)
    source.dependencies = model.dependencyModels.map(sourceOf)
    return source
  }
  const written = models.map(sourceOf)
  if (language === JAVA) for (const source of written) source.imports = javaImports(source, written)
  if (language === CCC) tellFromMembers(written)
  return written
}

function relate(
  source: SourceClass,
  extended: SourceClass[],
  implemented: SourceClass[],
  language: CodeLanguage,
) {
  const asParent = (parent: SourceClass): Parent => {
    const args =
      argumentsWithin(source.extendsParents, parent) ??
      parent.params.map((param) => argumentFor(param, source, parent, language))
    const list = args.length && language !== Python ? `<${args.join(', ')}>` : ''
    return { source: parent, args, name: parent.name + list }
  }
  if (source.type === ClassModelType.INTERFACE) {
    source.extendsParents = nearest(extended).map(asParent)
    source.constructors = constructorsOf(source, language)
    return
  }
  // What the parent is decides, not how the line to it is dashed. Python names an interface only if it is extended.
  const isClass = ({ type }: SourceClass) => type === ClassModelType.CLASS
  const others = language === Python ? implemented.filter(isClass) : implemented
  const parents = [...new Set([...extended, ...others])]
  source.extendsParents = parents.filter(isClass).map(asParent)
  source.implementsParents = parents.filter((parent) => !isClass(parent)).map(asParent)
  addMissing(source, language)
  if (language === Python) {
    source.extendsParents = nearest(parents).map(asParent)
    source.implementsParents = []
  } else if (language !== CCC) openAsAbove(source, language)
  source.constructors = constructorsOf(source, language)
}

/** What an interface already has for its type parameters from one of these parents, who implements it as well. */
function argumentsWithin(
  parents: Parent[],
  wanted: SourceClass,
  seen = new Set<SourceClass>(),
): string[] | undefined {
  for (const parent of parents) {
    const { source } = parent
    if (source === wanted) return parent.args
    if (seen.has(source)) continue
    seen.add(source)
    const args = argumentsWithin([...source.extendsParents, ...source.implementsParents], wanted, seen)
    if (args) return args.map((type) => typeFrom(parent, type))
  }
  return undefined
}

/** What stands for a parent's type parameter: the same of the class, or what its own methods take in that place. */
function argumentFor(
  param: TypeParam,
  source: SourceClass,
  parent: SourceClass,
  language: CodeLanguage,
): string {
  if (source.params.some(({ name }) => name === param.name)) return param.name
  const typesOf = ({ inParams, result }: SourceMethod) => [...inParams.map(({ type }) => type), result]
  // What the parent has from its own parents counts too.
  const asDrawn = { source: parent, args: parent.params.map(({ name }) => name), name: parent.name }
  for (const method of membersFrom(asDrawn).methods) {
    const own = source.methods.find(
      ({ name, inParams }) => name === method.name && inParams.length === method.inParams.length,
    )
    const type = own && typesOf(own)[typesOf(method).indexOf(param.name)]
    if (type) return type
  }
  if (language === JAVA) return param.bound || 'Object'
  return language === CCC ? 'void*' : 'any'
}

/** All that a parent and its own parents hold, with the types that they have in the class. */
function membersFrom(parent: Parent, seen = new Set<SourceClass>()): Pick<Members, 'fields' | 'methods'> {
  const { source } = parent
  if (seen.has(source)) return { fields: [], methods: [] }
  seen.add(source)
  const typed = (type: string) => typeFrom(parent, type)
  const all = [source, ...source.extendsParents.map((next) => membersFrom(next, seen))]
  return {
    fields: all.flatMap(({ fields }) => fields).map((field) => ({ ...field, type: typed(field.type) })),
    methods: all
      .flatMap(({ methods }) => methods)
      .map((method) => ({
        ...method,
        inParams: method.inParams.map((param) => ({ ...param, type: typed(param.type) })),
        result: method.result && typed(method.result),
      })),
  }
}

/** A class has what its interfaces ask of it, also where the drawing doesn't say it again. */
function addMissing(source: SourceClass, language: CodeLanguage) {
  // C++ doesn't count what comes from another parent.
  const inherited = language === CCC ? [] : source.extendsParents.map((parent) => membersFrom(parent))
  const present = new Set(
    [source, ...inherited].flatMap(({ fields, methods }) => [
      ...(language === JAVA ? fields.flatMap(accessorsOf) : fields.map(({ name }) => name)),
      ...methods.map(({ name, inParams }) => signatureOf(name, inParams, language)),
    ]),
  )
  const isMissing = ({ name, inParams }: { name: string; inParams?: SourceMethod['inParams'] }) => {
    const signature = inParams ? signatureOf(name, inParams, language) : name
    return !present.has(name) && !present.has(signature) && present.add(signature)
  }
  for (const { fields, methods } of source.implementsParents.map((parent) => membersFrom(parent))) {
    const own = { accessLevel: AccessLevel.PUBLIC, isStatic: false, isFinal: false }
    if (language === JS)
      source.fields.push(...fields.filter(isMissing).map((field) => ({ ...field, ...own })))
    source.methods.push(...methods.filter(isMissing).map((method) => ({ ...method, ...own })))
  }
}

const accessorsOf = (field: SourceField) => [
  signatureOf(field.getter ?? '', [], JAVA),
  signatureOf(field.setter ?? '', [field], JAVA),
]
