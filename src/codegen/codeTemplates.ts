// The source text of a class or an interface in each language. Lines end here as they do in this file, and
// in the generated text with CR LF.
import { config } from '@/base/config'
import { CodeLanguage } from './vocabulary'

/**
 * `CLASS` is 0, so a kind must be compared and not tested for being truthy.
 */
export enum TemplateKind {
  CLASS,
  INTERFACE,
}

/**
 * Read once, when the module loads, and built into the template texts; a later change of the
 * config doesn't reach them.
 */
const author = config.generatedCodeAuthor

/** A comment block; further lines of the remark stand under the first. */
function doc(indent: number, remark: string, title = '', escaping = 'comment') {
  // The blanks are needed twice: before the lines written here, and in the argument of the filter.
  // With an indent of 4 that argument is five blanks, a star and a blank.
  const blanks = ' '.repeat(indent)
  return `${blanks}/**
${blanks} * ${title}{{${remark}|${escaping}:'${blanks} * '}}
${blanks} * @author ${author}
${blanks} */`
}

const javaDoc = (indent: number, remark: string, title = '') => doc(indent, remark, title, 'javaComment')

const docstring = (indent: number, remark: string) => {
  const blanks = ' '.repeat(indent)
  return `${blanks}'''
${blanks} {{${remark}|docstring:'${blanks} '}}
${blanks} @author ${author}
${blanks}'''`
}

/** The pieces of a list with commas between them. */
const joined = (list: string, piece: string) => `{{for one, i in ${list}}}{{if i}}, {{end}}${piece}{{end}}`

/**
 * The condition keeps a lone `extends` from standing there without a name. With the parents A and
 * B the result is `extends A, B`. The templates count on `if` taking an empty list for false.
 */
const named = (words: string, list: string) => `{{if ${list}}}${words}${joined(list, '{{one.name}}')}{{end}}`

/**
 * `PACKAGE` counts as no level, because Java has no keyword for it.
 */
const hasAccess = (member: string) => `${member}.accessLevel && ${member}.accessLevel != 'PACKAGE'`
const access = (member: string) => `{{if ${hasAccess(member)}}}{{${member}.accessLevel|lowercase}} {{end}}`
/**
 * The blank belongs inside the condition, so a flag that isn't set leaves no gap.
 */
const flag = (name: string, word: string) => `{{if ${name}}}${word} {{end}}`

/**
 * This is template text, not a value: the engine resolves it for each method when a class is
 * written.
 */
const result = "{{method.result || 'void'}}"

/** The constructors, written `of` each; those that are drawn have a remark. */
const constructors = (remark: string, of: string) => `{{for made in constructors}}
{{if made.isDrawn}}
${remark}
{{end}}
${of}
{{end}}`
/**
 * Works only inside a loop that names its variable `call`, just as `assigned` needs one named
 * `made`.
 */
const given = joined('call.values', '{{one}}')
/**
 * `start` brings the indent and the receiver along, such as `this.`, `this->` or `self.`. Python
 * passes an empty `end`, as its statements need no semicolon.
 */
const assigned = (start: string, end = ';') => `{{for field in made.assigned}}
${start}{{field.name}} = {{field.value}}${end}
{{end}}`

// TypeScript

const typeScriptMethod = `{{method.name}} (${joined('method.inParams', '{{one.name}}: {{one.type}}')}): ${result}{{if method.result && !method.isGiven}}|null{{end}}`

/**
 * Signature and body must agree: a result gets `|null` and the body returns `null`, while a method
 * with `isGiven` keeps its exact type and returns `null!`, which strict checks accept. An optional
 * parameter defaults to `null!` for the same reason.
 */
const typeScriptClass = `
${doc(0, 'desc')}
export class {{name}}{{generics}}${named(' extends ', 'extendsParents')}${named(' implements ', 'implementsParents')}{
{{for field in fields}}
${doc(4, 'field.desc')}
     ${access('field')}${flag('field.isStatic', 'static')}{{field.name}}: {{field.type}}{{if field.value}} = {{field.value}}{{end}};
{{end}}
${constructors(
  doc(5, 'made.desc'),
  `     ${access('made')}constructor (${joined('made.parameters', '{{one.name}}: {{one.type}}{{if one.isOptional}} = null!{{else}}{{if one.value}} = {{one.value}}{{end}}{{end}}')}) {
{{for call in made.calls}}
         super(${given});
{{end}}
${assigned('         this.')}
     }`,
)}
{{for method in methods}}
${doc(5, 'method.desc')}
     ${access('method')}${flag('method.isStatic', 'static')}${typeScriptMethod} {
        //TODO: add your code to here
{{if method.result}}
        return null{{if method.isGiven}}!{{end}};
{{end}}
     }
{{end}}
}`

/**
 * Members have no access words, since TypeScript allows none in an interface. The signature is the
 * same piece as in the class, so that the two can't drift apart.
 */
const typeScriptInterface = `
${doc(0, 'desc')}
export interface {{name}}{{generics}} ${named('extends ', 'extendsParents')}{
{{for field in fields}}
${doc(4, 'field.desc')}
     {{field.name}}: {{field.type}};
{{end}}
{{for method in methods}}
${doc(5, 'method.desc')}
     ${typeScriptMethod};
{{end}}
}`

// Java

const importsOf = (list: string, model: string) => `{{for one in ${list}}}
{{if ${model}.packageName}}
import {{${model}.packageName}}.{{${model}.name}};
{{end}}
{{end}}`
/**
 * The lists differ in shape: a parent holds its class in `source`, a dependency is the class
 * itself, and `imports` has finished names. Classes without a package are skipped, as Java can't
 * import them.
 */
const imports = (...parents: string[]) =>
  [
    ...parents.map((list) => importsOf(list, 'one.source')),
    importsOf('dependencies', 'one'),
    '{{for one in imports}}\nimport {{one}};\n{{end}}',
  ].join('\n')
const javaPackage = `{{if packageName}}
package {{packageName}};
{{end}}`
/**
 * C++ uses this too, because type and name stand in the same order there.
 */
const javaParams = (list: string) => joined(list, '{{one.type}} {{one.name}}')

const javaInterface = `
${javaPackage}
${imports('extendsParents')}
${javaDoc(0, 'desc')}
{{if accessLevel && accessLevel != 'PACKAGE'}}{{accessLevel|lowercase}} {{end}}interface {{name}}{{generics}} ${named('extends ', 'extendsParents')}{
{{for method in methods}}
${javaDoc(5, 'method.desc')}
     public ${result} {{method.name}} (${javaParams('method.inParams')});
{{end}}
}
`

/**
 * A `static final` field gets ` = null` because Java demands a value at once. `method.nothing`
 * comes before `null`, which no primitive type accepts. If there are several constructors, one
 * that is neither drawn nor has parameters shrinks to a single line. Setters and getters appear
 * only where the field has a name for them.
 */
const javaClass = `
${javaPackage}
${imports('extendsParents', 'implementsParents')}

${javaDoc(0, 'desc')}
{{if accessLevel == 'PUBLIC' || accessLevel == 'PRIVATE'}}{{accessLevel|lowercase}} {{end}}class {{name}}{{generics}} ${named('extends ', 'extendsParents')}${named(' implements ', 'implementsParents')}{
{{for field in fields}}
${javaDoc(4, 'field.desc')}
     ${access('field')}${flag('field.isFinal', 'final')}${flag('field.isStatic', 'static')}{{field.type}} {{field.name}}{{if field.isFinal && field.isStatic}} = null{{end}};
{{end}}
${constructors(
  javaDoc(5, 'made.desc'),
  `{{if !made.isDrawn && !made.parameters && constructors.length > 1}}
     public {{name}} () {}
{{else}}
     ${access('made')}{{name}} (${javaParams('made.parameters')}) {
{{for call in made.calls}}
         super(${given});
{{end}}
${assigned('         this.')}
     }
{{end}}`,
)}
{{for method in methods}}
${javaDoc(5, 'method.desc')}
     ${access('method')}${flag('method.isFinal', 'final')}${flag('method.isStatic', 'static')}${result} {{method.name}} (${javaParams('method.inParams')}) {
        //TODO: add your code to here
{{if method.result}}
        return {{method.nothing || 'null'}};
{{else}}

{{end}}
     }
{{end}}
    //////////////////////////////Getter/Setter////////////////////////////////
{{for field in fields}}
{{if field.setter}}
${javaDoc(4, 'field.desc', 'Setter: ')}
     public void {{field.setter}} ({{field.type}} {{field.name}}) {
       this.{{field.name}} = {{field.name}};
     }

{{end}}
{{if field.getter}}
${javaDoc(5, 'field.desc', 'Getter: ')}
     public {{field.type}} {{field.getter}} () {
       return this.{{field.name}};
     }
{{end}}
{{end}}
}
`

// C++

const cppAccess = (member: string) => `{{if ${hasAccess(member)}}}
    {{${member}.accessLevel|lowercase}}:
{{end}}`
/**
 * Without the word `public` a C++ class would inherit privately.
 */
const cppParents = (list: string) => joined(list, 'public {{one.name}}')
/**
 * In C++ the level is a label on its own line and not a word before the member, hence `cppAccess`
 * in place of `access`.
 */
const cppFields = `{{for field in fields}}
${cppAccess('field')}
${doc(8, 'field.desc')}
         ${flag('field.isStatic', 'static')}{{field.type}} {{field.name}};
{{end}}`

/**
 * Parameters K and V give `template <typename K, typename V>`.
 */
const cppTemplate = `{{if params}}
template <${joined('params', 'typename {{one.name}}')}>
{{end}}`

/**
 * Parents are called in the initializer list: the first call follows a colon, each later one a
 * comma. The comma between both lists of parents needs both to have entries. `final` is valid only
 * on a virtual method and a static one can't be virtual, so the two words appear together or not
 * at all.
 */
const cppClass = `
${doc(0, 'desc')}
${cppTemplate}
class {{name}} {{if extendsParents || implementsParents}}: ${cppParents('extendsParents')}{{if extendsParents && implementsParents}}, {{end}}${cppParents('implementsParents')}{{end}}{
${cppFields}
{{for made in constructors}}
${cppAccess('made')}
{{if made.isDrawn}}
${doc(9, 'made.desc')}
{{end}}
         {{name}}(${javaParams('made.parameters')}){{for call, i in made.calls}}{{if i}}, {{else}} : {{end}}{{call.name}}(${given}){{end}}{
${assigned('            this->')}
{{if !made.assigned}}

{{end}}
         }
{{end}}
{{for method in methods}}
${cppAccess('method')}
${doc(9, 'method.desc')}
        ${flag('method.isStatic', 'static')} {{if method.isFinal && !method.isStatic}}virtual {{end}}${result} {{method.name}}(${javaParams('method.inParams')}){{if method.isFinal && !method.isStatic}} final{{end}}{

         }
{{end}}
};`

/**
 * A label holds until the next one, so `public:` is set again before the methods, whatever level
 * the last field had.
 */
const cppInterface = `
${doc(0, 'desc')}
${cppTemplate}
class {{name}} {{if extendsParents}}: ${cppParents('extendsParents')}{{end}}{
${cppFields}
{{if methods}}
    public:
{{end}}
{{for method in methods}}
${doc(9, 'method.desc')}
         virtual ${result} {{method.name}}(${javaParams('method.inParams')}) = 0;
{{end}}
};`

// Python

const pythonMethod = `    def {{method.name}}(${joined('method.inParams', '{{one.name}}')}):
        pass`

/**
 * With one parent the call goes through `super()`; with several each is called by name and needs
 * `self`, as in `A.__init__(self, x)`. Only static fields stand in the class body. A constructor
 * that neither calls nor assigns gets `pass`, since Python allows no empty body.
 */
const pythonClass = `
#!/usr/bin/python3

${docstring(0, 'desc')}
class {{name}} {{if extendsParents}}(${joined('extendsParents', '{{one.name}}')}){{end}}:
{{for field in fields}}
{{if field.isStatic}}
    {{field.name}} = None
{{end}}
{{end}}
${constructors(
  docstring(4, 'made.desc'),
  `    def __init__(self{{for one in made.parameters}}, {{one.name}}{{if one.isOptional}}=None{{end}}{{end}}):
{{for call in made.calls}}
        {{if made.calls.length > 1}}{{call.name}}.__init__(self{{if call.values}}, {{end}}{{else}}super().__init__({{end}}${given})
{{end}}
${assigned('        self.', '')}
{{if !made.calls && !made.assigned}}
        pass
{{end}}`,
)}
{{for method in methods}}
${docstring(4, 'method.desc')}
${pythonMethod}
{{end}}
`

/**
 * `metaclass=ABCMeta` is always there and comes last, so every parent can bring its own comma.
 */
const pythonInterface = `
#!/usr/bin/python3
from abc import ABCMeta
from abc import abstractmethod

${docstring(0, 'desc')}
class {{name}} ({{for parent in extendsParents}}{{parent.name}}, {{end}}metaclass=ABCMeta):
{{if !methods}}
    pass
{{end}}
{{for method in methods}}
${docstring(4, 'method.desc')}
    @abstractmethod
${pythonMethod}
{{end}}
`

/**
 * Line ends are converted once, on the finished text. A piece converted earlier would end up with
 * CR CR LF.
 */
const templates = (ofClass: string, ofInterface: string) =>
  new Map([
    [TemplateKind.CLASS, ofClass.replaceAll('\n', '\r\n')],
    [TemplateKind.INTERFACE, ofInterface.replaceAll('\n', '\r\n')],
  ])

/**
 * Looked up by language, then by kind. `templates` demands both texts, so no language can have a
 * class without an interface.
 */
export const codeTemplates = new Map([
  [CodeLanguage.JS, templates(typeScriptClass, typeScriptInterface)],
  [CodeLanguage.JAVA, templates(javaClass, javaInterface)],
  [CodeLanguage.CCC, templates(cppClass, cppInterface)],
  [CodeLanguage.Python, templates(pythonClass, pythonInterface)],
])
