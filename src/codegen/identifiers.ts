// Names as a compiler takes them.
import { partsOfList } from './brackets'
import type { ClassNames } from './ClassModel'
import { CodeLanguage } from './vocabulary'

/** The words of a type. */
export const wordPattern = /[\p{L}_$][\p{L}\p{N}_$]*/gu

/** Words that can't be the name of a field or a parameter; in C++ also types that stand beside them without a prefix. */
const reserved: Partial<Record<CodeLanguage, Set<string>>> = {
  [CodeLanguage.JS]: new Set(
    `break case catch class const continue debugger default delete do else enum export extends false finally for
    function if implements import in instanceof interface let new null package private protected public return
    static super switch this throw true try typeof var void while with yield`.split(/\s+/),
  ),
  [CodeLanguage.JAVA]: new Set(
    `abstract assert boolean break byte case catch char class const continue default do double else enum extends
    false final finally float for goto if implements import instanceof int interface long native new null package
    private protected public return short static strictfp super switch synchronized this throw throws transient
    true try void volatile while`.split(/\s+/),
  ),
  [CodeLanguage.CCC]: new Set(
    `alignas alignof and asm auto bool break case catch char class const constexpr continue default delete do double
    else enum explicit export extern false float for friend goto if inline int long mutable namespace new noexcept
    not nullptr operator or private protected public register return short signed sizeof static struct switch
    template this throw true try typedef typeid typename union unsigned using virtual void volatile while
    xor future map set string vector`.split(/\s+/),
  ),
  [CodeLanguage.Python]: new Set(
    `False None True and as assert async await break class continue def del elif else except finally for from global
    if import in is lambda nonlocal not or pass raise return self try while with yield`.split(/\s+/),
  ),
}

/** Without a language, a name that may also be one of its words. */
export function identifier(name: string, language?: CodeLanguage): string {
  const word = name
    .replace(/^[^\p{L}\p{N}_$]+|[^\p{L}\p{N}_$]+$/gu, '')
    .replace(/[^\p{L}\p{N}_$]+/gu, '_')
    .replace(/^(?=\p{N}|$)/u, '_')
  return language !== undefined && reserved[language]?.has(word) ? `${word}_` : word
}

/** A name like EventBus<T extends Event>, and what stands behind it. */
export function partsOf(whole: string): { name: string; generics: string; params: TypeParam[] } {
  const [, name, list] = /^([^<]*[^<\s])\s*<(.*)>\s*$/s.exec(whole) ?? []
  const params = partsOfList(list ?? '').flatMap((param) => {
    const [, own, bound = ''] =
      /^\s*([\p{L}_$][\p{L}\p{N}_$]*)(?:\s+extends\s|\s*:)?(.*)$/su.exec(param) ?? []
    return own ? { name: own, bound: bound.trim() } : []
  })
  return params.length
    ? { name, generics: `<${list}>`, params }
    : { name: name ?? whole, generics: '', params }
}

export interface TypeParam {
  name: string
  bound: string
}

/** A class's name without its type parameters. */
export const bareName = (name: string) => partsOf(name).name

/** The names by which types speak of classes: as they are drawn, and as they stand in code. Longer ones come first. */
export const classNamesOf = (titles: string[]): ClassNames =>
  new Set(
    titles
      .map(bareName)
      .sort((a, b) => b.length - a.length)
      .flatMap((name) => [name, identifier(name)]),
  )

/** A type in which a class has another name. */
export const renamedIn = (type: string, from: string, to: string) =>
  type.replace(wordPattern, (word) => (word === from ? to : word))

const inWord = /[\p{L}\p{N}_$]/u
/** A name that is no single word: Lab test, Follow-up, 3D. */
const severalWords = /[^\p{L}\p{N}_$][\p{L}\p{N}_$]|^\p{N}/u

/** A type in which classes whose names have several words stand as in code. */
export function withClassNames(type: string, classes: ClassNames = new Set()): string {
  let named = type
  for (const name of classes) {
    if (!severalWords.test(name)) continue
    named = named.replaceAll(name, (found, at: number, whole: string) => {
      const around = (whole[at - 1] ?? '') + (whole[at + name.length] ?? '')
      return inWord.test(around) ? found : identifier(name)
    })
  }
  return named
}
