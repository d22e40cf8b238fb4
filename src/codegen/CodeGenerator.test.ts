/*
 * Builds small models in memory, has them turned into source text and compares it with what is
 * expected. The first tests hold the complete output for a sample class in TypeScript, Java and
 * C++, and parts of it for interfaces and Python. Those after them each draw a special case, such
 * as inherited constructors, overloads, generic parents or equal names, and look only at the lines
 * it touches. The last ones cover the notice for languages without templates and the paths of
 * files.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { setToast } from '@/base/toast'
import {
  AccessLevel,
  ClassModel,
  ClassModelType,
  type ClassField,
  type ClassMethod,
  CodeGenerator,
  CodeLanguage,
  FieldModel,
} from '.'

const { JS, JAVA, CCC, Python, CJING, Golang } = CodeLanguage
const { CLASS, INTERFACE } = ClassModelType
const { PUBLIC, PRIVATE, PROTECTED, PACKAGE } = AccessLevel

/**
 * Takes the place of the toast for the whole run of tests. A notice arrives as its kind and its
 * text, and clearing after each test lets one count calls from zero.
 */
const toasts = vi.fn()
setToast(toasts)
afterEach(() => toasts.mockClear())

const model = (name: string, type = CLASS, packageName = '', desc = '') =>
  new ClassModel(type, name, PUBLIC, packageName, desc)
/**
 * What is given in rest wins over the defaults. The list of parameters is made anew for each
 * method, so no two share one by accident.
 */
const method = (name: string, rest: Partial<ClassMethod> = {}): ClassMethod => ({
  accessLevel: PUBLIC,
  name,
  inParams: [],
  index: 0,
  ...rest,
})

/**
 * Made anew on each call, because the tests pop fields and methods off it. It has one field with a
 * remark and one static without, so that both forms show up in the output.
 */
function order() {
  const order = model('Order', CLASS, 'com.acme', '订单')
  order.fields = [new FieldModel(PRIVATE, 'no', 'T', '编号'), new FieldModel(PACKAGE, 'at', 'T', '', true)]
  const inParams = [
    { name: 'a', type: 'T' },
    { name: 'b', type: 'T' },
  ]
  // One method has a result and ends in a return, the other has the type "void" and must have
  // none.
  order.methods = [
    method('pay', { inParams, outParam: { type: 'T' }, desc: '付款' }),
    method('end', { outParam: { type: 'void' } }),
  ]
  // Base lies in a package and Payable in none, so the Java text has an import for Base alone.
  order.extendsParents = [model('Base', CLASS, 'com.base')]
  order.implementsParents = [model('Payable', INTERFACE)]
  return order
}

/**
 * Also checks the line ends: once all pairs of CR and LF are taken out, no single one of either
 * may be left. Only then do the pairs become plain line feeds, so that the expected text can be
 * written as it looks.
 */
const code = (language: CodeLanguage, model: ClassModel) => {
  const text = CodeGenerator.generateClassCode(language, model)
  expect(text.replaceAll('\r\n', '')).not.toMatch(/[\r\n]/)
  return text.replaceAll('\r\n', '\n')
}

// The constructor takes "no" but not "at", which is static. Package access has no word in
// TypeScript, so "at" stands there without one.
it('writes a TypeScript class', () => {
  expect(code(JS, order())).toBe(`
/**
 * 订单
 * @author ZORVA
 */
export class Order extends Base implements Payable{
    /**
     * 编号
     * @author ZORVA
     */
     private no: T;
    /**
     * 
     * @author ZORVA
     */
     static at: T;
     constructor (no: T) {
         super();
         this.no = no;
     }
     /**
      * 付款
      * @author ZORVA
      */
     public pay (a: T, b: T): T|null {
        //TODO: add your code to here
        return null;
     }
     /**
      * 
      * @author ZORVA
      */
     public end (): void {
        //TODO: add your code to here
     }
}`)
})

it('writes a Java class', () => {
  const java = order()
  java.fields.pop()
  java.methods.pop()
  // Java knows no protected class at the top level, so the header is expected without a word for
  // access.
  java.accessLevel = PROTECTED
  expect(code(JAVA, java)).toBe(`
package com.acme;
import com.base.Base;

/**
 * 订单
 * @author ZORVA
 */
class Order extends Base implements Payable{
    /**
     * 编号
     * @author ZORVA
     */
     private T no;
     public Order () {}
     public Order (T no) {
         this.no = no;
     }
     /**
      * 付款
      * @author ZORVA
      */
     public T pay (T a, T b) {
        //TODO: add your code to here
        return null;
     }
    //////////////////////////////Getter/Setter////////////////////////////////
    /**
     * Setter: 编号
     * @author ZORVA
     */
     public void setNo (T no) {
       this.no = no;
     }

     /**
      * Getter: 编号
      * @author ZORVA
      */
     public T getNo () {
       return this.no;
     }
}
`)
})

// Members are grouped under their access. C++ has no package access, and "at" goes into the
// private group with "no".
it('writes a C++ class', () => {
  const cpp = order()
  cpp.methods.pop()
  expect(code(CCC, cpp)).toBe(`
/**
 * 订单
 * @author ZORVA
 */
class Order : public Base, public Payable{
    private:
        /**
         * 编号
         * @author ZORVA
         */
         T no;
        /**
         * 
         * @author ZORVA
         */
         static T at;
    public:
         /**
          * 付款
          * @author ZORVA
          */
         T pay(T a, T b){

         }
};`)
})

// A method without outParam is written as void. Each language has its own way to leave the body
// open: nothing in TypeScript and Java, "= 0" in C++, a decorator in Python.
it('writes interfaces', () => {
  const payable = model('Payable', INTERFACE)
  payable.extendsParents = [model('A', INTERFACE), model('B', INTERFACE)]
  payable.methods = [method('pay', { inParams: [{ name: 'a', type: 'T' }] })]
  expect(code(JS, payable)).toContain('\nexport interface Payable extends A, B{\n')
  expect(code(JS, payable)).toContain('\n     pay (a: T): void;\n}')
  expect(code(JAVA, payable)).toContain('\npublic interface Payable extends A, B{\n')
  expect(code(JAVA, payable)).toContain('\n     public void pay (T a);\n}\n')
  expect(code(CCC, payable)).toContain('\nclass Payable : public A, public B{\n    public:\n')
  expect(code(CCC, payable)).toContain('\n         virtual void pay(T a) = 0;\n};')
  // A keyword argument before the parents would be no Python.
  expect(code(Python, payable)).toContain('\nclass Payable (A, B, metaclass=ABCMeta):\n    ')
  expect(code(Python, payable)).toContain('\n    @abstractmethod\n    def pay(a):\n        pass\n')
  // A Python class needs something in its body, so an interface without methods gets a bare pass;
  // the end of the pattern makes sure that nothing follows.
  expect(code(Python, model('Empty', INTERFACE))).toMatch(/\nclass Empty \(metaclass=ABCMeta\):\n {4}pass\n$/)
})

// A static field becomes an attribute of the class with None, and only the other one is set in
// __init__. The header names Base alone, though the model implements Payable too.
it('writes Python classes', () => {
  expect(code(Python, order())).toContain(`
class Order (Base):
    at = None
    def __init__(self, no):
        super().__init__()
        self.no = no
    '''
     付款
     @author ZORVA
    '''
    def pay(a, b):
        pass
`)
  expect(code(Python, model('Empty'))).toMatch(/\nclass Empty :\n {4}def __init__\(self\):\n {8}pass\n$/)
})

it('keeps remarks inside their comments', () => {
  const remark = "*/ x\n'''; y \\u002a/ C:\\users"
  const hostile = model('A', CLASS, '', remark)
  expect(code(JS, hostile)).toContain("/**\n * * / x\n * '''; y \\u002a/ C:\\users\n * @author")
  expect(code(JAVA, hostile)).toContain('\\ u002a/ C:\\ users')
  expect(code(Python, hostile)).toContain("'''\n */ x\n ''\\'; y \\\\u002a/ C:\\\\users\n @author")
})

describe('a model as it is drawn', () => {
  // Private unless told otherwise, so a field that comes out as protected or public has been
  // changed by the generator.
  const field = (name: string, type = 'T', rest: Partial<ClassField> = {}): ClassField => ({
    accessLevel: PRIVATE,
    name,
    type,
    index: 0,
    ...rest,
  })
  const param = (type: string) => [{ name: 'a', type }]

  it('has constructors that set what a class inherits, and no static field', () => {
    const [entity, order] = [model('Entity'), model('Order')]
    // Both are final, so Java may have no setter at all for this class. The static one gets its
    // value where it is declared and stays out of the constructors.
    entity.fields = [
      field('id', 'T', { isFinal: true }),
      field('MAX', 'T', { isStatic: true, isFinal: true }),
    ]
    order.fields = [field('no')]
    order.extendsParents = [entity]
    // The inherited id comes first and is handed to super, then the class sets its own field.
    expect(code(JS, order)).toContain(
      'constructor (id: T, no: T) {\n         super(id);\n         this.no = no;\n',
    )
    expect(code(JAVA, order)).toContain(
      'public Order (T id, T no) {\n         super(id);\n         this.no = no;\n',
    )
    const java = code(JAVA, entity)
    // The constructor follows the last field directly: one without parameters would leave the
    // final id unset, which Java refuses.
    expect(java).toContain('private final static T MAX = null;\n     public Entity (T id) {')
    expect(java).toContain('public T getMAX ()')
    expect(java).not.toMatch(/ set\w+ \(/)
  })

  it('makes its objects by the constructors that are drawn, in the way of each language', () => {
    const [book, audioBook] = [model('Book'), model('AudioBook')]
    // These have the names of fields, and a constructor sets a field from the parameter of the
    // same name.
    const [isbn, title] = ['isbn', 'title'].map((name) => ({ name, type: 'T' }))
    book.fields = [field('isbn'), field('title'), field('pages', 'T', { isFinal: true })]
    // A method counts as a constructor if it is named like its class, "constructor" or "__init__",
    // whatever the language. No parameter stands for the final field pages, so each constructor
    // has to set it to null.
    book.methods = [
      method('Book'),
      method('constructor', { inParams: [isbn, title], accessLevel: PROTECTED }),
    ]
    audioBook.fields = [field('length')]
    audioBook.methods = [method('__init__', { inParams: [isbn, { name: 'length', type: 'T' }] })]
    audioBook.extendsParents = [book]
    const made = (language: CodeLanguage) =>
      [book, audioBook].map((one) => {
        // Java has getters and setters behind a line of slashes. Cutting there keeps the
        // assignments in setters out of the result.
        const lines = code(language, one)
          .split('/////')[0]
          .split('\n')
          .map((line) => line.trim())
        return lines.filter((line) =>
          /^(public |protected )?(constructor|(Audio)?Book|def __init__) ?\(|super\(|^(this|self)\b/.test(
            line,
          ),
        )
      })
    // Java can overload, so both constructors stay. AudioBook needs no call of super, since Book
    // has a constructor without parameters.
    expect(made(JAVA)).toEqual([
      [
        'public Book () {',
        'this.pages = null;',
        'protected Book (T isbn, T title) {',
        'this.isbn = isbn;',
        'this.title = title;',
        'this.pages = null;',
      ],
      ['public AudioBook (T isbn, T length) {', 'this.length = length;'],
    ])
    // TypeScript allows one constructor with a body, so the two of Book become one whose
    // parameters may be left out. AudioBook has no title to hand over and gives null in its place,
    // so that the arguments keep their order.
    expect(made(JS)).toEqual([
      [
        'public constructor (isbn: T = null!, title: T = null!) {',
        'this.isbn = isbn;',
        'this.title = title;',
        'this.pages = null!;',
      ],
      ['public constructor (isbn: T, length: T) {', 'super(isbn, null!);', 'this.length = length;'],
    ])
    expect(made(Python)).toEqual([
      [
        'def __init__(self, isbn=None, title=None):',
        'self.isbn = isbn',
        'self.title = title',
        'self.pages = None',
      ],
      ['def __init__(self, isbn, length):', 'super().__init__(isbn, None)', 'self.length = length'],
    ])

    // What the parent needs comes from the class below it, also where that has no constructor of its own.
    book.methods.shift()
    // With the empty constructor gone from Book, it can only be made from isbn and title.
    // AudioBook, now without a constructor of its own, gets one that takes those two first and
    // then its field length.
    audioBook.methods = []
    const cpp = code(CCC, audioBook)
    expect(cpp).toContain('AudioBook(T isbn, T title, T length) : Book(isbn, title){')
    expect(cpp).toContain('this->length = length;')
  })

  it('has each method once, and those that its interfaces ask for', () => {
    const [payable, order] = [model('Payable', INTERFACE), model('Order')]
    // The getter of the field "no" already answers to getNo, so in Java only pay has to be added.
    payable.methods = [method('pay', { inParams: param('T') }), method('getNo', { outParam: { type: 'T' } })]
    // The field "at" is there twice on purpose: the second becomes at_2 in the names of its getter
    // and setter.
    order.fields = [field('no'), field('at'), field('at')]
    order.methods = [
      method('getAt', { outParam: { type: 'T' } }),
      method('add'),
      method('add', { inParams: param('T') }),
    ]
    order.extendsParents = [payable]
    // The pattern wants a type between "public" and the name, which leaves constructors out.
    const names = (language: CodeLanguage) =>
      [...code(language, order).matchAll(/public \S+ (\w+) \(/g)].map(([, name]) => name)
    // Payable is drawn as a parent to extend, but a Java class can only implement an interface.
    expect(code(JAVA, order)).toContain('class Order  implements Payable{')
    expect(names(JAVA)).toEqual([
      'getAt',
      'add',
      'add',
      'pay',
      'setNo',
      'getNo',
      'setAt',
      'setAt_2',
      'getAt_2',
    ])
    // TypeScript has no overloads with bodies of their own, so the second add is renamed. No
    // getters are made here, and getNo must be written as a method.
    expect(code(JS, order).match(/\w+ \(.*\): /g)).toEqual([
      'getAt (): ',
      'add (): ',
      'add_2 (a: T): ',
      'pay (a: T): ',
      'getNo (): ',
    ])
  })

  it('has again what its parents have, as they have it', () => {
    const [shown, shape, circle] = [model('Shown', INTERFACE), model('Shape'), model('Circle')]
    shown.fields = [field('name')]
    shown.methods = [method('paint')]
    shape.fields = [field('id'), field('parts', 'List<T>', { isFinal: true })]
    // The field id is in the parent class too and name in the interface. Private would not do for
    // either: id has to be protected in both classes, and name public, while parts, which nobody
    // repeats, stays private.
    circle.fields = ['id', 'name'].map((name) => field(name))
    circle.methods = [
      method('paint', { inParams: param('T') }),
      method('toString', { outParam: { type: 'string' } }),
    ]
    circle.extendsParents = [shape]
    circle.implementsParents = [shown]
    const all = CodeGenerator.generateAllCode2SingleFile(JS, [shown, shape, circle])
    expect(all.match(/(private|protected|public) \w+:/g)).toEqual([
      'protected id:',
      'private parts:',
      'protected id:',
      'public name:',
    ])
    // Every object has a toString that returns a string, so the type may not be widened with null
    // as it is for other methods.
    expect(all).toMatch(/toString \(\): string \{[^}]*return null!;/)
    const java = code(JAVA, circle)
    // Circle names no List itself; the type comes from the field parts of its parent.
    expect(java).toContain('import java.util.List;')
    // The paint that is drawn takes a parameter and so does not fulfil the one of the interface,
    // which is added beside it.
    expect(java.match(/void paint \(.*\)/g)).toEqual(['void paint (T a)', 'void paint ()'])

    const both = model('Both', INTERFACE)
    const named = model('Named', INTERFACE)
    named.extendsParents = [shown]
    both.extendsParents = [shown, named]
    // Shown is left out because Named brings it along. Python finds no order for its bases if a
    // class stands before its own subclass.
    expect(code(Python, both)).toContain('class Both (Named, metaclass=ABCMeta)')

    // A line for interfaces may lead to a class, and the other way round.
    const square = model('Square')
    // Both lines are drawn the wrong way round. Python has only one list of parents, so both are
    // in it, and paint is still written.
    square.implementsParents = [shape]
    square.extendsParents = [shown]
    expect(code(Python, square)).toMatch(/class Square \(Shown, Shape\):[^]*def paint\(/)
  })

  it('gives the parameters of a generic parent what the class puts in their place', () => {
    const repository = model('Repository<T extends Entity>', INTERFACE)
    repository.methods = [
      method('save', { inParams: param('T') }),
      method('all', { outParam: { type: 'List<T>' } }),
    ]
    const orders = model('Orders')
    // This method tells what T is: save(T) in the parent meets save(Order) here, so T is Order and
    // List<T> becomes List<Order>.
    orders.methods = [method('save', { inParams: param('Order') })]
    orders.implementsParents = [repository]
    expect(code(JS, repository)).toContain('export interface Repository<T extends Entity> {')
    expect(code(JS, orders)).toContain('class Orders implements Repository<Order>{')
    expect(code(JS, orders)).toContain('public all (): List<Order>|null')
    // The bound "extends Entity" stays in TypeScript but has no place in the C++ template, and
    // Python drops the parameter altogether.
    expect(code(CCC, repository)).toContain('template <typename T>\nclass Repository {')
    expect(code(Python, repository)).toContain('class Repository (metaclass=ABCMeta):')

    // Also where the parent has it from its own.
    const stored = model('Stored<T>', INTERFACE)
    // Stored has no method that uses its T; what it stands for is found through Repository, one
    // step further up.
    stored.extendsParents = [repository]
    orders.implementsParents = [stored]
    expect(code(JS, orders)).toContain('class Orders implements Stored<Order>{')

    // One interface has one form in a class, also when a parent implements it already.
    const archive = model('Archive')
    archive.extendsParents = [orders]
    archive.implementsParents = [repository]
    // Archive has no save of its own, so Order comes from its parent. Java refuses a class that
    // has one interface with two different arguments.
    expect(code(JAVA, archive)).toContain('class Archive extends Orders implements Repository<Order>{')

    const box = model('Box<T>')
    box.fields = [field('item')]
    expect(code(JAVA, box)).toContain('class Box<T> {')
    // The parameter belongs to the class header only: constructors and file names go without it.
    expect(code(JAVA, box)).toContain('public Box () {}')
    expect(CodeGenerator.fileNames(JAVA, [box])).toEqual(['Box.java'])
  })

  it('has in Java the methods of every object as Java has them, and none that only Java may have', () => {
    const subject = model('Subject')
    // In Java, notify without parameters is final in Object and cannot be overridden, so it is
    // renamed; with a parameter it is an overload and keeps its name. hashCode must return int,
    // whatever is drawn, and so returns 0 and not null.
    subject.methods = [
      method('notify'),
      method('notify', { inParams: [{ name: 'who', type: 'Member' }] }),
      method('hashCode', { outParam: { type: 'Integer' } }),
    ]
    const text = code(JAVA, subject)
    expect(text).toContain('void notify_ ()')
    expect(text).toContain('void notify (Member who)')
    expect(text).toMatch(/int hashCode \(\) \{\s+.*\s+return 0;/)
  })

  it('tells classes in C++ from members with their names', () => {
    const [book, loan] = [model('图书'), model('借阅')]
    // Inside the class the member hides the class of the same name. The leading :: makes the type
    // mean the class, also within vector<>.
    loan.fields = [new FieldModel(PUBLIC, '图书', '图书*', '')]
    loan.methods = [method('others', { outParam: { type: 'vector<图书*>' } })]
    const text = CodeGenerator.generateAllCode2SingleFile(CCC, [book, loan])
    expect(text).toContain('::图书* 图书;')
    expect(text).toContain('vector<::图书*> others()')
  })

  it('names classes apart, and its files find each other', () => {
    // Two classes share name and package, so the second becomes Order_2, and its parent must still
    // be the first. Owner lies one package higher, which gives links both within a folder and down
    // into one.
    const [first, second, owner] = ['Order', 'Order', 'Owner'].map((name) => model(name, CLASS, 'com.acme'))
    owner.packageName = 'com'
    owner.fields = [field('orders', 'List<Order>'), field('class')]
    second.extendsParents = [first]
    const all = CodeGenerator.generateAllCode2SingleFile(JS, [first, second])
    expect(all.match(/class .*(?=\{)/g)).toEqual(['class Order', 'class Order_2 extends Order'])

    const table = model('Table')
    table.fields = [field('rest', 'json')]
    // TypeScript has no type json, so an alias for it has to stand at the head of the file.
    expect(CodeGenerator.generateAllCode2SingleFile(JS, [table])).toMatch(/^type json = unknown;\r\n/)

    // Collects the files in a plain object by their paths, in place of an archive.
    const files = (language: CodeLanguage) => {
      const texts: Record<string, string> = {}
      const folder = { file: (path: string, text: string) => (texts[path] = text) }
      CodeGenerator.generateAllCodeToZip(folder, '', language, [first, second, owner])
      return texts
    }
    expect(files(JS)['com/acme/Order_2.ts']).toMatch(/^import \{ Order \} from '\.\/Order';\r\n/)
    expect(files(JS)['com/Owner.ts']).toMatch(/^import \{ Order \} from '\.\/acme\/Order';\r\n/)
    expect(files(Python)['com/acme/Order_2.py']).toMatch(/^from com\.acme\.Order import Order\r\n/)
    expect(files(CCC)['com/acme/Order_2.cpp']).toMatch(/^#pragma once\r\n#include "\.\/Order\.cpp"\r\n/)
    const java = files(JAVA)['com/Owner.java']
    expect(java).toContain('package com;\r\nimport java.util.List;\r\nimport com.acme.Order;\r\n')
    // "class" is a reserved word in Java, hence the underscore.
    expect(java).toContain('private T class_;')
  })
})

it('says once that a language is not supported', () => {
  const three = ['A', 'B', 'C'].map((name) => model(name))
  expect(CodeGenerator.generateAllCode2SingleFile(Golang, three)).toBe('')
  expect(toasts.mock.calls).toEqual([['info', '暂时不支持该编程语言!']])
  // With notify off nothing more is said, so the count below stays at the one call from above.
  expect(CodeGenerator.generateClassCode(CJING, three[0], false)).toBe('')
  expect(toasts).toHaveBeenCalledTimes(1)
})

it('names files by package, inside the folder and apart from each other', () => {
  const models = [
    model('Order', CLASS, 'com.acme.model'),
    model('Order'),
    model('order'),
    model('../../x', CLASS, '../..etc/.'),
    model('..'),
  ]
  // Order and order would be one file where case does not count, so the second gets a number. The
  // package "../..etc/." is split at its dots, which leaves "/" and "etc/"; with slashes replaced
  // they are the folders _ and etc_. Of the name "../../x" only x remains, and ".." becomes _.
  expect(CodeGenerator.fileNames(JAVA, models)).toEqual([
    'com/acme/model/Order.java',
    'Order.java',
    'order_2.java',
    '_/etc_/x.java',
    '_.java',
  ])
})
