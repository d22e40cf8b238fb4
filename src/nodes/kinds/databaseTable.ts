import {
  AccessLevel,
  ClassModel,
  ClassModelType,
  type CodeLanguage,
  type IndexModel,
  mySqlCharsets,
  mySqlEngines,
  type SqlDialect,
  TableModel,
  TableNameConverter,
} from '@/codegen'
import {
  CompositeType,
  type ContainerNodeData,
  DefaultDbFieldNodeData,
  DefaultDbIndexNodeData,
  FunctionType,
} from '@/model'
import { MemberBoxNode, type MemberGroup } from '../MemberBoxNode'
import type { NodeCanvas } from '../nodeCanvas'
import type { ModelForm, NodeKind } from '../NodeKind'
import { DbFieldNode, DbIndexNode } from './databaseMember'
import { moves } from './memberFields'

/** What the drawing keeps of a table. Its name is also the title of the box. */
export interface TableRecord {
  name: string
  code: string
  desc: string
  engine?: string
  charset?: string
  fieldCount: number
  indexCount: number
  /** Kept for earlier versions: the columns say themselves whether they are keys. */
  primaryFields: string[]
  fieldNodeIds: string[]
  indexNodeIds: string[]
}

const columns: MemberGroup<TableRecord, DbFieldNode> = {
  count: 'fieldCount',
  ids: 'fieldNodeIds',
  template: DefaultDbFieldNodeData,
  make: (canvas) => new DbFieldNode(canvas),
  sample: (number) => ({ code: `code${number}`, name: `name${number}` }),
  texts: {
    none: '没有字段可删除了！',
    unknown: '未找到该字段',
    bottom: '已经处于最底部，无法继续下移了!',
  },
}

const indexes: MemberGroup<TableRecord, DbIndexNode> = {
  count: 'indexCount',
  ids: 'indexNodeIds',
  template: DefaultDbIndexNodeData,
  make: (canvas) => new DbIndexNode(canvas),
  sample: (number) => ({
    code: `i_code${number}`,
    name: `i_name${number}`,
    fields: [{ fieldCode: 'code1' }],
  }),
  texts: {
    none: '没有索引可删除了！',
    unknown: '未找到该索引',
    bottom: '已经处于最低部，无法继续下移了!',
  },
}

/** The code of a new table. */
const NEW_CODE = 'table'

/** The code that a title gives; none where it has no letter. */
function codeFrom(title?: string): string | undefined {
  // In a file it may be missing, or no text.
  const words = String(title ?? '')
    .split(/[^\p{L}\p{N}_]+/u)
    .filter(Boolean)
  const lowered = (word: string) =>
    word === word.toUpperCase() ? word.toLowerCase() : TableNameConverter.convertToDbName(word)
  const code = words.map(lowered).join('_')
  return /\p{L}/u.test(code) ? code : undefined
}

const isOwn = ({ name, code }: TableRecord) => code !== NEW_CODE && code !== codeFrom(name)

/** Until a table is given a code of its own, its title gives it. */
function codeOf({ headerData, otherParams }: ContainerNodeData): string {
  const record: TableRecord = { code: NEW_CODE, ...otherParams?.otherParams }
  return (!isOwn(record) && codeFrom(headerData?.title)) || record.code
}

/** A table of a database model: rows of columns, then rows of indexes. */
export class DbTableNode extends MemberBoxNode<TableRecord, DbFieldNode> {
  protected readonly groups = [columns, indexes] as const

  constructor(canvas?: NodeCanvas, id?: string, name?: string, isPreview?: boolean, tableData?: TableRecord) {
    const standard: TableRecord = {
      ...{ name: 'Table', code: NEW_CODE, desc: '' },
      ...{ fieldCount: 4, indexCount: 0, primaryFields: [], fieldNodeIds: [], indexNodeIds: [] },
    }
    super(canvas, CompositeType.DB_TABLE, isPreview, id, name, tableData ?? standard)
  }

  get tableData() {
    return this.kept
  }
  /** An added row that was never written is no column yet. */
  private get columns() {
    return this.fieldNodes.filter(({ member: { code, name } }) => code || name)
  }
  get indexNodes() {
    return this.rows[1] as DbIndexNode[]
  }

  addIndex(index?: Partial<IndexModel>) {
    return this.addRow(1, index) as DbIndexNode
  }
  removeIndex(rowId: string) {
    return this.removeRow(1, rowId)
  }
  upIndex(rowId: string) {
    this.moveRow(1, rowId, -1)
  }
  downIndex(rowId: string) {
    this.moveRow(1, rowId, 1)
  }

  /** An empty engine or character set becomes the first of its list. */
  updateTableInfo(
    name: string,
    code: string,
    desc = '',
    charset?: string,
    primaryFields = this.kept.primaryFields,
    engine?: string,
    notify = true,
  ) {
    if (this.data.headerData) this.data.headerData.title = name
    const settings = { charset: charset || mySqlCharsets[0], engine: engine || mySqlEngines[0] }
    this.change({ name, code, desc, primaryFields, ...settings }, notify)
  }

  /** The table for an SQL generator. */
  generateSqlModel(dialect: SqlDialect): TableModel {
    const { name, desc, engine = mySqlEngines[0], charset = mySqlCharsets[0] } = this.kept
    const model = new TableModel(this.title || name, codeOf(this.data), desc, engine, charset)
    model.fields = this.columns.map((row) => row.getLanguageModel(dialect))
    model.primaryFields = model.fields.filter((column) => column.isPrimaryKey).map((column) => column.code)
    // A column that was removed may still be named by an index.
    const codes = new Set(model.fields.map(({ code }) => code.toLowerCase()))
    model.indexs = this.indexNodes.map((row) => row.getLanuageModel(dialect))
    for (const index of model.indexs) {
      index.fields = index.fields.filter(({ fieldCode = '' }) => codes.has(fieldCode.toLowerCase()))
    }
    return this.placed(model)
  }

  /** The class whose objects the table keeps. */
  generateCodeModel(language: CodeLanguage): ClassModel {
    const name = TableNameConverter.convertToObjName(String(codeOf(this.data)), language)
    const { CLASS } = ClassModelType
    const model = new ClassModel(CLASS, name, AccessLevel.PUBLIC, '', this.kept.desc, false, false)
    model.fields = this.columns.map((row) => row.languageFieldCodeData(language))
    return this.placed(model)
  }

  /** Becomes the box of a model; `data` is a new record of its type. */
  initFromModel(data: ContainerNodeData, model: TableModel) {
    const { name, code, desc, engine, charset } = model
    this.become(data, model, { name, code, desc, engine, charset, primaryFields: [] }, [
      model.fields,
      model.indexs,
    ])
  }
}

const isLatin = (text: string) => /^[\x20-\x7e]*$/.test(text)

const plain = (values: string[]) => values.map((value) => ({ value, label: value }))

const form: ModelForm<DbTableNode> = {
  fields: () => [
    { key: 'name', label: '表名', kind: 'text' },
    { key: 'code', label: '表编码', kind: 'text' },
    { key: 'charset', label: '字符编码', kind: 'choice', options: plain(mySqlCharsets) },
    { key: 'engine', label: '存储引擎', kind: 'choice', options: plain(mySqlEngines) },
    { key: 'desc', label: '备注', kind: 'lines', placeholder: '备注' },
  ],
  read(data) {
    const { desc, engine = mySqlEngines[0], charset = mySqlCharsets[0] } = data.otherParams?.otherParams ?? {}
    return { name: data.headerData?.title, code: codeOf(data), desc, engine, charset }
  },
  save(node, { name, code, desc, charset, engine }) {
    const { tableData } = node
    // Beside a name in other letters the form goes on showing a code: that is the one meant.
    const isMeant = code !== NEW_CODE && isLatin(code) && !isLatin(name)
    const untouched = !isMeant && code === codeOf(node.data)
    const kept = isOwn(tableData) || !codeFrom(name) ? tableData.code : NEW_CODE
    node.updateTableInfo(name, untouched ? kept : code, desc, charset, undefined, engine, false)
  },
}

export const databaseTable: NodeKind<DbTableNode> = {
  functionType: FunctionType.DB_TABLE_NODE,
  view: 'CompositeContainerNode',
  shows: () => ['fill', 'opacity', 'border', 'corners', 'shadow'],
  isGround: true,
  make: (canvas, id, preview) => new DbTableNode(canvas, id, undefined, preview),
  items: [
    {
      label: '字段',
      item: FunctionType.DB_FIELD_NODE,
      ids: columns.ids,
      add: (node) => node.addField(),
      remove: (node, id) => node.removeField(id),
      moves: moves({
        top: (node, id) => node.topField(id),
        up: (node, id) => node.upField(id),
        down: (node, id) => node.downField(id),
        bottom: (node, id) => node.bottomField(id),
      }),
    },
    {
      label: '索引',
      item: FunctionType.DB_INDEX_NODE,
      ids: indexes.ids,
      add: (node) => node.addIndex(),
      remove: (node, id) => node.removeIndex(id),
      moves: moves({
        up: (node, id) => node.upIndex(id),
        down: (node, id) => node.downIndex(id),
      }),
    },
  ],
  form,
}
