import { mySqlCharsets, mySqlEngines } from '@/codegen'
import { type ContainerNodeData, FunctionType } from '@/model'
import type { CompositeNode } from '../CompositeNode'
import type { FormValues, ModelForm, NodeKind } from '../NodeKind'

/** What a database table can do. */
interface DatabaseTable extends CompositeNode {
  addField(): unknown
  addIndex(): unknown
  removeField(rowId: string): unknown
  removeIndex(rowId: string): unknown
  updateTableInfo(
    name: unknown,
    code: unknown,
    desc: unknown,
    charset: unknown,
    primaryFields: undefined,
    engine: unknown,
  ): void
}

const recordOf = ({ otherParams }: ContainerNodeData): FormValues => otherParams?.otherParams ?? {}
const plain = (values: string[]) => values.map((value) => ({ value, label: value }))

const form: ModelForm<DatabaseTable> = {
  fields: () => [
    { key: 'name', label: '表名', kind: 'text' },
    { key: 'code', label: '表编码', kind: 'text' },
    { key: 'charset', label: '字符编码', kind: 'choice', options: plain(mySqlCharsets) },
    { key: 'engine', label: '存储引擎', kind: 'choice', options: plain(mySqlEngines) },
    { key: 'desc', label: '备注', kind: 'lines', placeholder: '备注' },
  ],
  read(data) {
    const { code, desc, engine, charset } = recordOf(data)
    return { name: data.headerData?.title, code, desc, engine, charset }
  },
  save(node, { name, code, desc, charset, engine }) {
    node.updateTableInfo(name, code, desc ?? '', charset, undefined, engine)
  },
}

/** A table of a database model: rows of columns, then rows of indexes. */
export const databaseTable: NodeKind<DatabaseTable> = {
  functionType: FunctionType.DB_TABLE_NODE,
  view: 'CompositeContainerNode',
  items: [
    {
      label: '字段',
      item: FunctionType.DB_FIELD_NODE,
      ids: 'fieldNodeIds',
      add: (node) => node.addField(),
      remove: (node, id) => node.removeField(id),
    },
    {
      label: '索引',
      item: FunctionType.DB_INDEX_NODE,
      ids: 'indexNodeIds',
      add: (node) => node.addIndex(),
      remove: (node, id) => node.removeIndex(id),
    },
  ],
  form,
}

export const databaseColumn: NodeKind = {
  functionType: FunctionType.DB_FIELD_NODE,
  view: 'DbFieldNode',
  seeThrough: true,
}

export const databaseIndex: NodeKind = {
  functionType: FunctionType.DB_INDEX_NODE,
  view: 'DbIndexNode',
  seeThrough: true,
}
