import { afterEach, expect, it, vi } from 'vitest'
import { setToast } from '@/base/toast'
import {
  AccessLevel,
  ClassModel,
  ClassModelType,
  type ClassMethod,
  CodeGenerator,
  CodeLanguage,
  FieldModel,
} from '.'

const { JS, JAVA, CCC, Python, CJING, Golang } = CodeLanguage
const { CLASS, INTERFACE } = ClassModelType
const { PUBLIC, PRIVATE, PROTECTED, PACKAGE } = AccessLevel

const toasts = vi.fn()
setToast(toasts)
afterEach(() => toasts.mockClear())

const model = (name: string, type = CLASS, packageName = '', desc = '') =>
  new ClassModel(type, name, PUBLIC, packageName, desc)
const method = (name: string, rest: Partial<ClassMethod> = {}): ClassMethod => ({
  accessLevel: PUBLIC,
  name,
  inParams: [],
  index: 0,
  ...rest,
})

function order() {
  const order = model('Order', CLASS, 'com.acme', '订单')
  order.fields = [new FieldModel(PRIVATE, 'no', 'T', '编号'), new FieldModel(PACKAGE, 'at', 'T', '', true)]
  const inParams = [
    { name: 'a', type: 'T' },
    { name: 'b', type: 'T' },
  ]
  order.methods = [
    method('pay', { inParams, outParam: { type: 'T' }, desc: '付款' }),
    method('end', { outParam: { type: 'void' } }),
  ]
  order.extendsParents = [model('Base', CLASS, 'com.base')]
  order.implementsParents = [model('Payable', INTERFACE)]
  return order
}

const code = (language: CodeLanguage, model: ClassModel) => {
  const text = CodeGenerator.generateClassCode(language, model)
  expect(text.replaceAll('\r\n', '')).not.toMatch(/[\r\n]/)
  return text.replaceAll('\r\n', '\n')
}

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
     constructor (no: T, at: T) {
         this.no = no;
         this.at = at;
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

it('writes interfaces', () => {
  const payable = model('Payable', INTERFACE)
  payable.extendsParents = [model('A', INTERFACE), model('B', INTERFACE)]
  payable.methods = [method('pay', { inParams: [{ name: 'a', type: 'T' }] })]
  expect(code(JS, payable)).toContain('\nexport interface Payable extends A, B{\n')
  expect(code(JS, payable)).toContain('\n     pay (a: T): void;\n}')
  expect(code(JAVA, payable)).toContain('\npublic interface Payable extends A, B{\n')
  expect(code(JAVA, payable)).toContain('\n     public void pay (T a);\n}\n')
  expect(code(CCC, payable)).toContain('\nclass Payable : public A, public B{\n    public:\n')
  expect(code(CCC, payable)).toContain('\n         virtual void pay(T a);\n};')
  // A keyword argument before the parents would be no Python.
  expect(code(Python, payable)).toContain('\nclass Payable (A, B, metaclass=ABCMeta):\n    ')
  expect(code(Python, payable)).toContain('\n    @abstractmethod\n    def pay(a):\n        pass\n')
  expect(code(Python, model('Empty', INTERFACE))).toMatch(/\nclass Empty \(metaclass=ABCMeta\):\n {4}pass\n$/)
})

it('writes Python classes', () => {
  expect(code(Python, order())).toContain(`
class Order (Base):
    def __init__(self, no, at):
        self.no = no
        self.at = at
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

it('says once that a language is not supported', () => {
  const three = ['A', 'B', 'C'].map((name) => model(name))
  expect(CodeGenerator.generateAllCode2SingleFile(Golang, three)).toBe('')
  expect(toasts.mock.calls).toEqual([['info', '暂时不支持该编程语言!']])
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
  expect(CodeGenerator.fileNames(JAVA, models)).toEqual([
    'com/acme/model/Order.java',
    'Order.java',
    'order_2.java',
    '_/etc_/.._.._x.java',
    '_.java',
  ])
})
