// What a class or a database table says of itself beside its rows, as forms in the header of its node.
import { AccessLevel, ClassModelType, type ContainerNodeData, mySqlCharsets, mySqlEngines } from '@/model'
import type { CompositeNode } from '@/nodes'

/**
 * One input of a form. Its key is also the name under which read returns the value and save takes
 * it back, so the three must agree.
 */
export interface FormField {
  key: string
  label: string
  kind: 'text' | 'choice' | 'switch' | 'lines'
  options?: { value: string; label: string; disabled?: boolean }[]
  placeholder?: string
}
export type FormValues = Record<string, string | boolean | undefined>

/**
 * A form keeps no state: fields and read work from the record of a node, and save hands the values
 * to the node itself.
 */
export interface ModelForm {
  fields(data: ContainerNodeData): FormField[]
  read(data: ContainerNodeData): FormValues
  save(node: CompositeNode, values: FormValues): void
}

/** What the nodes of the class and table models can do. */
interface ClassModel {
  updateClassInfo(desc: unknown, packageName: unknown, notify?: boolean): void
  updateModifiers(accessLevel: unknown, isStatic: unknown, isFinal: unknown, isTransient: unknown): void
}
/**
 * The type of primaryFields admits nothing but undefined, so a form cannot pass keys here.
 */
interface TableModel {
  updateTableInfo(
    name: unknown,
    code: unknown,
    desc: unknown,
    charset: unknown,
    primaryFields: undefined,
    engine: unknown,
  ): void
}

/**
 * The model lies two levels deep under otherParams. When either level is missing the result is an
 * empty object, so each value destructured from it is undefined.
 */
const modelOf = ({ otherParams }: ContainerNodeData): FormValues => otherParams?.otherParams ?? {}
const plain = (values: string[]) => values.map((value) => ({ value, label: value }))
const remark: FormField = { key: 'desc', label: '备注', kind: 'lines', placeholder: '备注' }

export const isInterface = (data: ContainerNodeData) => modelOf(data).type === ClassModelType.INTERFACE

export const classForm: ModelForm = {
  fields(data) {
    // An interface still lists package, but it cannot be chosen.
    const levels = [
      { value: AccessLevel.PUBLIC, label: 'public' },
      { value: AccessLevel.PACKAGE, label: 'package', disabled: isInterface(data) },
    ]
    const modifiers: FormField[] = [
      { key: 'isStatic', label: '静态', kind: 'switch' },
      { key: 'isFinal', label: '不可变', kind: 'switch' },
      { key: 'isTransient', label: '非持久化', kind: 'switch' },
    ]
    return [
      { key: 'accessLevel', label: '可见性', kind: 'choice', options: levels },
      { key: 'packageName', label: '包名/作用域', kind: 'text', placeholder: 'package name' },
      ...(isInterface(data) ? [] : modifiers),
      remark,
    ]
  },
  // The three modifiers are returned for an interface too, although fields leaves out their
  // switches.
  read(data) {
    const { desc, packageName, isStatic, isFinal, accessLevel, isTransient } = modelOf(data)
    return { desc, packageName, isStatic, isFinal, accessLevel, isTransient }
  },
  save(node, { desc, packageName, accessLevel, isStatic, isFinal, isTransient }) {
    // The cast through unknown switches off type checking: the caller must pass a node that has
    // both methods.
    const model = node as unknown as ClassModel
    model.updateClassInfo(desc, packageName, false)
    model.updateModifiers(accessLevel, isStatic, isFinal, isTransient)
  },
}

export const tableForm: ModelForm = {
  fields: () => [
    { key: 'name', label: '表名', kind: 'text' },
    { key: 'code', label: '表编码', kind: 'text' },
    { key: 'charset', label: '字符编码', kind: 'choice', options: plain(mySqlCharsets) },
    { key: 'engine', label: '存储引擎', kind: 'choice', options: plain(mySqlEngines) },
    remark,
  ],
  read(data) {
    const { code, desc, engine, charset } = modelOf(data)
    // The name is the title in the header, not a value of the model.
    return { name: data.headerData?.title, code, desc, engine, charset }
  },
  save(node, { name, code, desc, charset, engine }) {
    const model = node as unknown as TableModel
    // Only a missing desc is replaced, by empty text; other values pass as they are.
    model.updateTableInfo(name, code, desc ?? '', charset, undefined, engine)
  },
}
