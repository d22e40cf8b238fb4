// What a class has from above itself.
import { wordPattern } from './identifiers'
import type { Parent, SourceClass } from './sourceClass'
import { type SourceField, type SourceMethod, signatureOf } from './sourceMembers'
import { AccessLevel, ClassModelType, CodeLanguage } from './vocabulary'

/** Parents, their parents and so on, each once. */
export function ancestorsOf(source: SourceClass, found = new Set<SourceClass>()): Set<SourceClass> {
  for (const parent of [...source.extendsParents, ...source.implementsParents]) {
    if (found.has(parent.source)) continue
    found.add(parent.source)
    ancestorsOf(parent.source, found)
  }
  return found
}

/** Parents without those that another of them has above itself. */
export const nearest = (parents: SourceClass[]) =>
  parents.filter((one) => !parents.some((other) => other !== one && ancestorsOf(other).has(one)))

/** A type of a parent as the class has it. */
export const typeFrom = ({ source, args }: Parent, type: string) =>
  type.replace(wordPattern, (word) => args[source.params.findIndex(({ name }) => name === word)] ?? word)

const { PRIVATE, PACKAGE, PROTECTED, PUBLIC } = AccessLevel

/** A member that a class has again is as open as above, which TypeScript asks of fields too. */
export function openAsAbove(source: SourceClass, language: CodeLanguage) {
  const isJava = language === CodeLanguage.JAVA
  const levels = isJava ? [PRIVATE, PACKAGE, PROTECTED, PUBLIC] : [PRIVATE, PROTECTED, PACKAGE, PUBLIC]
  const membersOf = ({ fields, methods }: SourceClass): (SourceField | SourceMethod)[] =>
    isJava ? methods : [...fields, ...methods]
  const keyOf = (member: SourceField | SourceMethod) =>
    `${!!member.isStatic} ${signatureOf(member.name, 'inParams' in member ? member.inParams : [], language)}`
  const own = new Map(membersOf(source).map((member) => [keyOf(member), member]))
  for (const parent of ancestorsOf(source)) {
    for (const given of membersOf(parent)) {
      const member = own.get(keyOf(given))
      if (!member || parent === source) continue
      // In Java the two are strangers then.
      if (!isJava && given.accessLevel === PRIVATE) given.accessLevel = PROTECTED
      const level = parent.type === ClassModelType.INTERFACE ? PUBLIC : (given.accessLevel ?? PACKAGE)
      if (levels.indexOf(level) > levels.indexOf(member.accessLevel ?? PACKAGE)) member.accessLevel = level
    }
  }
}
