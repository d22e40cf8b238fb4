// What a file needs before its classes, so that a compiler knows every name in them.
import { wordPattern } from './identifiers'
import type { SourceClass } from './sourceClass'
import { CodeLanguage } from './vocabulary'

/**
 * match gives null for a text without words, so the empty list stands in and callers can flatten
 * the result.
 */
const wordsIn = (text: string) => text.match(wordPattern) ?? []

/** The words of all types in a class. */
const typeWords = ({ fields, constructors, methods, extendsParents, implementsParents }: SourceClass) =>
  new Set([
    ...[...extendsParents, ...implementsParents].flatMap(({ args }) => args.flatMap(wordsIn)),
    ...[fields, ...constructors.map(({ parameters }) => parameters)]
      .flat()
      .flatMap(({ type }) => wordsIn(type)),
    ...methods.flatMap(({ inParams, result = '' }) =>
      [result, ...inParams.map(({ type }) => type)].flatMap(wordsIn),
    ),
  ])

const parentsOf = ({ extendsParents, implementsParents }: SourceClass) =>
  [...extendsParents, ...implementsParents].map(({ source }) => source)

/** The other classes that a class speaks of. Of two with one name the nearer is meant. */
export function classesUsed(source: SourceClass, all: SourceClass[]): SourceClass[] {
  const parents = parentsOf(source)
  // typeWords leaves bounds out, so a class that is named only as the bound of a type parameter is
  // found through here.
  const bounds = source.params.flatMap(({ bound }) => wordsIn(bound))
  const named = new Set([...parents.map(({ name }) => name), ...bounds, ...typeWords(source)])
  // The order decides between classes of one name, since find takes the first: parents, then
  // dependencies, then the same package, then the rest. If packages a and b both have an Order, a
  // class in b gets its own package's, unless a parent or dependency is the one from a.
  const near = [
    ...parents,
    ...source.dependencies,
    ...all.filter((one) => one.packageName === source.packageName),
  ]
  // Words that no class bears, such as int, drop out here, and so does the class itself, which
  // must not import itself.
  return [...named].flatMap((name) => {
    const used = [...near, ...all].find((one) => one.name === name)
    return used && used !== source ? [used] : []
  })
}

/** Words and the files of the standard library that they come from. */
const library = (entries: Record<string, string>) =>
  new Map(Object.entries(entries).flatMap(([from, words]) => words.split(' ').map((word) => [word, from])))

/**
 * Each word belongs in one entry only, as a later one would replace it in the map, and single
 * spaces part the words.
 */
const javaLibrary = library({
  'java.util':
    'List ArrayList LinkedList Map HashMap TreeMap LinkedHashMap Set HashSet TreeSet Collection Iterator Optional Queue Deque UUID Locale',
  'java.time': 'LocalDate LocalDateTime LocalTime ZonedDateTime OffsetDateTime Instant Duration Period',
  'java.math': 'BigInteger',
  'java.util.function': 'Function BiFunction Supplier Consumer BiConsumer Predicate',
  'java.util.concurrent': 'CompletableFuture Future ExecutorService',
})

const cppLibrary = library({
  string: 'string',
  vector: 'vector',
  list: 'list',
  map: 'map multimap',
  set: 'set multiset',
  unordered_map: 'unordered_map',
  unordered_set: 'unordered_set',
  ctime: 'time_t',
  future: 'future',
  memory: 'shared_ptr unique_ptr weak_ptr',
  functional: 'function',
  optional: 'optional',
  queue: 'queue',
  deque: 'deque',
  utility: 'pair',
})

/** What a Java file imports beside the classes that are related to its own. */
export function javaImports(source: SourceClass, all: SourceClass[]): string[] {
  const used = classesUsed(source, all)
  const related = [...parentsOf(source), ...source.dependencies]
  const others = used.filter((one) => one.packageName && !related.includes(one))
  // A drawn class goes before the library: with a drawn class List in use, java.util.List is not
  // imported. The class itself is added because classesUsed leaves it out.
  const drawn = new Set([source, ...used].map(({ name }) => name))
  const standard = [...typeWords(source)].filter((word) => javaLibrary.has(word) && !drawn.has(word))
  // Only the library's lines are sorted. Classes of the same package need no import in Java.
  return [
    ...standard.map((word) => `${javaLibrary.get(word)}.${word}`).sort(),
    ...others
      .filter(({ packageName }) => packageName !== source.packageName)
      .map(({ packageName, name }) => `${packageName}.${name}`),
  ]
}

/** Types of table columns that TypeScript code keeps by their names. */
const columnTypes = { json: 'unknown', bit: 'boolean' }

/** The head of a text with some of the classes. */
export function headOf(language: CodeLanguage, written: SourceClass[], all: SourceClass[]): string {
  const words = new Set(written.flatMap((source) => [...typeWords(source)]))
  if (language === CodeLanguage.JS) {
    const drawn = new Set(all.map(({ name }) => name))
    // A field of type json gives "type json = unknown;", unless a class of that name is drawn.
    const unknown = Object.entries(columnTypes).filter(([name]) => words.has(name) && !drawn.has(name))
    return lines(unknown.map(([name, type]) => `type ${name} = ${type};`))
  }
  if (language !== CodeLanguage.CCC) return ''
  const files = new Set([...words].flatMap((word) => cppLibrary.get(word) ?? []))
  // Searched among all classes, not just the written ones, because C++ must know a name before its
  // first use.
  const declared = all.filter(({ name }) => words.has(name))
  return lines([
    ...[...files].sort().map((file) => `#include <${file}>`),
    ...(files.size ? ['using namespace std;'] : []),
    ...declared.map(({ name, params }) => {
      const list = params.map((param) => `typename ${param.name}`).join(', ')
      // With parameters K and V this gives "template <typename K, typename V> class Cache;".
      // Without any, the empty list leaves just "class Cache;".
      return `${list && `template <${list}> `}class ${name};`
    }),
  ])
}

/** The head of a file of its own; `pathOf` gives the paths of files without their endings. */
export function linksOf(
  language: CodeLanguage,
  source: SourceClass,
  all: SourceClass[],
  pathOf: (source: SourceClass) => string,
): string {
  const from = (one: SourceClass) => relative(pathOf(source), pathOf(one))
  if (language === CodeLanguage.JS) {
    return lines(classesUsed(source, all).map((one) => `import { ${one.name} } from '${from(one)}';`))
  }
  if (language === CodeLanguage.Python) {
    const parents = source.extendsParents.map((parent) => parent.source)
    // Counted from the root, not from this file: shop/Order becomes "from shop.Order import
    // Order".
    return lines(parents.map((one) => `from ${pathOf(one).replaceAll('/', '.')} import ${one.name}`))
  }
  if (language === CodeLanguage.CCC) {
    // C++ needs the whole definition of a base class, so parents are included and not just
    // declared.
    return lines(['#pragma once', ...parentsOf(source).map((one) => `#include "${from(one)}.cpp"`)])
  }
  return ''
}

function relative(from: string, to: string): string {
  const [here, there] = [from.split('/'), to.split('/')]
  // The file's own name is no folder and would add one "../" too many.
  here.pop()
  while (here.length && here[0] === there[0]) {
    here.shift()
    there.shift()
  }
  // From a/b/Loan to a/c/Book the shared a is gone, which leaves ../c/Book. In the same folder
  // nothing is left to climb, and "./" keeps TypeScript from looking for a package.
  return `${'../'.repeat(here.length) || './'}${there.join('/')}`
}

/**
 * The last line is ended too, so that code can follow directly, and an empty list gives an empty
 * text.
 */
const lines = (texts: string[]) => texts.map((text) => `${text}\r\n`).join('')
