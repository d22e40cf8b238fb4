import { AccessLevel, ClassModelType } from '@/codegen'
import { type ContainerNodeData, FunctionType } from '@/model'
import type { CompositeNode } from '../CompositeNode'
import type { FormField, FormValues, ModelForm, NodeKind } from '../NodeKind'

/** What a class or interface can do. */
interface ClassBox extends CompositeNode {
  addField(): unknown
  addMethod(): unknown
  removeField(rowId: string): unknown
  removeMethod(rowId: string): unknown
  updateClassInfo(desc: unknown, packageName: unknown, notify?: boolean): void
  updateModifiers(accessLevel: unknown, isStatic: unknown, isFinal: unknown, isTransient: unknown): void
}

const recordOf = ({ otherParams }: ContainerNodeData): FormValues => otherParams?.otherParams ?? {}
const isInterface = (data: ContainerNodeData) => recordOf(data).type === ClassModelType.INTERFACE

const form: ModelForm<ClassBox> = {
  fields(data) {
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
      { key: 'desc', label: '备注', kind: 'lines', placeholder: '备注' },
    ]
  },
  read(data) {
    const { desc, packageName, isStatic, isFinal, accessLevel, isTransient } = recordOf(data)
    return { desc, packageName, isStatic, isFinal, accessLevel, isTransient }
  },
  save(node, { desc, packageName, accessLevel, isStatic, isFinal, isTransient }) {
    node.updateClassInfo(desc, packageName, false)
    node.updateModifiers(accessLevel, isStatic, isFinal, isTransient)
  },
}

/** A class or an interface: rows of fields, then rows of methods. */
export const classBox: NodeKind<ClassBox> = {
  functionType: FunctionType.CLASS_NODE,
  view: 'CompositeContainerNode',
  items: [
    {
      label: '字段',
      item: FunctionType.CLASS_FIELD_NODE,
      ids: 'fieldNodeIds',
      add: (node) => node.addField(),
      remove: (node, id) => node.removeField(id),
    },
    {
      label: '方法',
      item: FunctionType.CLASS_METHOD_NODE,
      ids: 'methodNodeIds',
      add: (node) => node.addMethod(),
      remove: (node, id) => node.removeMethod(id),
    },
  ],
  form,
  badge: (data) => (isInterface(data) ? 'I' : 'C'),
}

export const classField: NodeKind = {
  functionType: FunctionType.CLASS_FIELD_NODE,
  view: 'ClassFieldNode',
  seeThrough: true,
}

export const classMethod: NodeKind = {
  functionType: FunctionType.CLASS_METHOD_NODE,
  view: 'ClassMethodNode',
  seeThrough: true,
}
