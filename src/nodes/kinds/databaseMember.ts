import {
  AccessLevel,
  type CodeLanguage,
  ColumnModel,
  columnIn,
  columnTypeIn,
  FieldModel,
  type IndexedColumn,
  IndexModel,
  keepsLength,
  lacksValues,
  mySqlColumnType,
  mySqlColumnTypes,
  mySqlIndexTypes,
  NameConverter,
  signatureIn,
  type SqlDialect,
  TypeMappingRegistry,
  usableTypeIn,
  withLength,
} from '@/codegen'
import { clonePlain, FunctionType } from '@/model'
import { t, translate } from '@/plugins/locales'
import { LocaleUtil } from '@/base/locale'
import { type MemberBoxNode, MemberNode } from '../MemberBoxNode'
import type { FormField, FormValues, NodeKind } from '../NodeKind'
import { nameByCode, remark, switches, text } from './memberFields'

type Length = ColumnModel['length']

/** A column that was only given a name goes by it. */
const codeOf = ({ code, name }: ColumnModel) => code || name

/** A column may be written as in a script: what its code and its type say beside themselves counts. */
function saidOf(
  { code: written, type: chosen }: ColumnModel,
  read = columnTypeIn,
): Partial<ColumnModel> & { type: string } {
  const { name, type: typed } = signatureIn(written)
  const column = typed ? { code: name, type: typed } : columnIn(written)
  const { type, length, said } = read(column?.type ?? chosen)
  return { ...said, ...(column && { code: column.code }), ...(length && { length }), type }
}
const columnAsMeant = (column: ColumnModel): ColumnModel => ({ ...column, ...saidOf(column, usableTypeIn) })

/** A row with a column of a table. */
export class DbFieldNode extends MemberNode<ColumnModel> {
  protected newMember() {
    return new ColumnModel('', '', 'varchar')
  }

  get fieldData() {
    return this.member
  }

  /** Public, as the other: rows are written whole. */
  update(
    code: string,
    name: string,
    type: string,
    defaultValue?: string,
    desc = '',
    length: Length = 0,
    notify = true,
  ) {
    this.change({ code, name, type, defaultValue, desc, length: length || 0 }, notify)
  }

  /** Where the indexes of its table name the column. */
  indexed(): IndexedColumn[] {
    const code = codeOf(this.member)
    const table = this.currentContainerNode as MemberBoxNode<object> | undefined
    const indexes = table?.getCompositeItemNodes().filter((row) => row instanceof DbIndexNode) ?? []
    return indexes
      .flatMap(({ member }) => member.fields)
      .filter(({ fieldCode }) => fieldCode && fieldCode === code)
  }

  updateFlags(
    permitNull = this.member.permitNull,
    isPrimaryKey = false,
    isForeignKey = false,
    isAutoIncrement = false,
    isZeroFill = false,
    notify = true,
  ) {
    this.change({ permitNull, isPrimaryKey, isForeignKey, isAutoIncrement, isZeroFill }, notify)
  }

  /** The column for an SQL generator: with the length that its type needs, and only with what its type can do. */
  getLanguageModel(_dialect: SqlDialect): ColumnModel {
    const column = columnAsMeant(this.member)
    const { type, defaultValue } = column
    column.code = codeOf(column)
    const info = mySqlColumnType(type)
    if (defaultValue && type.includes('char')) column.defaultValue = quoted(String(defaultValue))
    column.length ||= info?.defaultLen ?? 0
    column.isAutoIncrement &&= !!info?.enableAutoIncrement
    return column
  }

  /** The column as a field of a class. */
  languageFieldCodeData(language: CodeLanguage): FieldModel {
    const column = columnAsMeant(this.member)
    const { type, desc } = column
    const name = NameConverter.convertToObjFieldName(codeOf(column), language)
    // Its usual length tells a text from the single letter that some languages call char.
    const { typeName = type, defaultLen } = mySqlColumnType(type) ?? {}
    const sized = defaultLen ? `${typeName}(${defaultLen})` : typeName
    const fieldType = TypeMappingRegistry.getHandler(language, sized).convert(sized)
    return new FieldModel(AccessLevel.PRIVATE, name, fieldType, desc, false, false, false)
  }
}

/** A text as an SQL literal; one that is written as such already stays, and so does NULL. */
const quoted = (value: string) =>
  /^('([^'\\]|''|\\.)*'|\s*null\s*)$/i.test(value) ? value : `'${value.replace(/['\\]/g, '$&$&')}'`

/** A row with an index of a table. */
export class DbIndexNode extends MemberNode<IndexModel> {
  protected newMember() {
    return new IndexModel()
  }

  get indexData() {
    return this.member
  }

  /** Public, as the other: rows are written whole. */
  update(name: string, code: string, type: string, fields: IndexedColumn[], desc = '', notify = true) {
    this.change({ name, code, type, fields, desc }, notify)
  }

  updateFlags(isAsc?: boolean, isHash?: boolean, notify = true) {
    this.change({ isAsc, isHash }, notify)
  }

  getLanuageModel(_dialect: SqlDialect): IndexModel {
    return clonePlain(this.member)
  }
}

// --- how they are shown and written

/** Behind a type or a column; a 0 that was typed is shown. */
const inBrackets = (length?: Length) => (length || length === '0' ? `(${length})` : '')
/** A field is empty rather than 0. */
const typedLength = (length?: Length) => length || ''

const typeChoice: FormField = {
  key: 'type',
  label: '类型',
  kind: 'choice',
  options: mySqlColumnTypes.map(({ typeName }) => ({ value: typeName, label: typeName })),
  read(text) {
    const { type, length, isKnown, rest = '' } = columnTypeIn(text)
    return { value: withLength(type, inBrackets(length)) + rest, problem: isKnown ? undefined : noSuchType }
  },
}
const noSuchType = '没有这种类型'
const indexTypes = mySqlIndexTypes.map(({ typeName, typeValue }) => ({
  value: typeValue,
  label: translate(typeName),
}))
/** In its row, whose icon says that it is an index: the English names have no room to repeat that. */
const indexLabel = (type: string) =>
  indexTypes.find(({ value }) => value === type)?.label.replace(/ Index$/, '')
const indexChoice: FormField = { key: 'type', label: '索引类型', kind: 'choice', options: indexTypes }
const lengthField = text('length', '长度')

export const databaseColumn: NodeKind<DbFieldNode> = {
  functionType: FunctionType.DB_FIELD_NODE,
  view: 'DbFieldNode',
  shows: () => ['fill', 'opacity'],
  isGround: true,
  make: (canvas, id) => new DbFieldNode(canvas, id),
  seeThrough: true,
  member: {
    parts({ otherParams }) {
      const { code, name, type, length, desc, isPrimaryKey, isForeignKey } = otherParams as ColumnModel
      const problem = lacksValues(type, length)
        ? t('缺少可选值，请填写在“长度”中')
        : columnTypeIn(type).isKnown
          ? undefined
          : t(noSuchType)
      return [
        { name: 'field-icon', icon: { name: 'access-public', colour: 'blue' }, whole: true },
        { name: 'field-code', text: code || (name && t('缺少编码')), tip: desc, column: true },
        { name: 'field-name', text: name, tip: desc, column: true, writtenIn: 'name' },
        {
          name: 'field-type',
          text: problem ? `${type}(?)` : withLength(type, inBrackets(length)),
          tip: problem,
          column: true,
          writtenIn: 'type',
        },
        {
          name: 'field-flags',
          text: (isPrimaryKey ? '[PK]' : '') + (isForeignKey ? '[FK]' : ''),
          column: true,
          whole: true,
        },
      ]
    },
    text({ otherParams }) {
      const column = otherParams as ColumnModel
      const type = withLength(column.type, inBrackets(column.length))
      return `${codeOf(column)}: ${type}${column.permitNull ? '' : ' not null'}`
    },
    line: () => [text('code', '字段编码', 80), text('name', '字段名', 80), typeChoice],
    rest: {
      title: '编辑',
      width: 400,
      fields: () => [
        { ...text('code', '字段编码'), label: '编码' },
        text('name', '字段名'),
        { ...typeChoice, width: 86 },
        { ...lengthField, beside: true },
        text('defaultValue', '默认值'),
        ...switches({
          isPrimaryKey: '主键',
          permitNull: '允许空值',
          isForeignKey: '外键',
          isZeroFill: '填充0',
          isAutoIncrement: '自增',
        }).map((flag) => ({ ...flag, half: true as const })),
        remark,
      ],
    },
    read: ({ otherParams }) => ({ ...otherParams, length: typedLength(otherParams!.length) }),
    typed: ['code', 'name', 'type'],
    writer(row) {
      // Found before anything is typed: half a code may be that of another column.
      const indexed = row.indexed()
      const nameOf = nameByCode(row.member, /^name\d+$/)
      const { length: old } = row.member
      const { type: first } = columnTypeIn(row.member.type)
      let hasOldLength = true
      return (values) => {
        hasOldLength &&= String(values.length || '') === String(old || '')
        const said = saidOf(values as ColumnModel)
        // The length of a text says nothing of a date.
        const isUnfit = hasOldLength && !keepsLength(String(values.length), first, said.type)
        const { isUnique, ...column }: ColumnModel = {
          ...(values as ColumnModel),
          length: isUnfit ? 0 : values.length || 0,
          ...said,
        }
        const type = isUnique ? `${column.type} unique` : column.type
        row.write({ ...column, type, name: nameOf(column) })
        // The indexes of its table go on naming the column.
        for (const column of indexed) column.fieldCode = codeOf(row.member) || column.fieldCode
      }
    },
  },
}

/** The columns of the table that an index stands in, by their names. */
const columnsBeside = ({ currentContainerNode: table }: DbIndexNode) =>
  (table as MemberBoxNode<object, DbFieldNode>).fieldNodes.map(({ member }) => ({
    value: codeOf(member),
    label: member.name || member.code,
  }))

export const databaseIndex: NodeKind<DbIndexNode> = {
  functionType: FunctionType.DB_INDEX_NODE,
  view: 'DbIndexNode',
  shows: () => ['fill', 'opacity'],
  isGround: true,
  make: (canvas, id) => new DbIndexNode(canvas, id),
  seeThrough: true,
  member: {
    parts({ otherParams }) {
      const { code, name, type, fields, desc } = otherParams as IndexModel
      const columns = fields.map(({ fieldCode, length }) => fieldCode + inBrackets(length)).join(', ')
      return [
        { name: 'index-icon', icon: { name: 'index-row', colour: 'green' }, whole: true },
        { name: 'index-code', text: code, tip: desc, column: true },
        { name: 'index-name', text: name, tip: desc, column: true, writtenIn: 'name' },
        { name: 'index-type', text: indexLabel(type), column: true, writtenIn: 'type' },
        ...(fields.length
          ? [
              {
                name: 'index-fields',
                text: columns,
                around: ['[ ', ' ]'] as [string, string],
                tip: columns,
                column: true as const,
              },
            ]
          : []),
      ]
    },
    text: ({ otherParams }) => (otherParams as IndexModel).code,
    line: () => [
      text('code', '索引编码'),
      text('name', '索引名'),
      { ...indexChoice, width: LocaleUtil.isChinese() ? 86 : 110 },
    ],
    rest: {
      title: '编辑',
      width: 400,
      fields: (row) => [
        text('name', '索引名'),
        text('code', '索引编码'),
        { ...indexChoice, width: 120 },
        ...switches({ isAsc: '升序', isHash: 'Hash索引' }),
        {
          key: 'fields',
          label: '字段',
          kind: 'list',
          fields: [
            { key: 'fieldCode', label: '字段', kind: 'choice', options: columnsBeside(row), width: 80 },
            { ...lengthField, width: 60 },
          ],
          newEntry: { fieldCode: '', length: '' },
        },
        remark,
      ],
    },
    read: ({ otherParams }) => ({
      ...otherParams,
      fields: (otherParams as IndexModel).fields.map(({ fieldCode, length }) => ({
        fieldCode,
        length: typedLength(length),
      })),
    }),
    typed: ['code', 'name'],
    writer(row) {
      const nameOf = nameByCode(row.member, /^(i_name\d+|indexName)$/)
      return (values) =>
        row.write({
          ...values,
          name: nameOf(values as IndexModel),
          // One that was added and left empty names no column.
          fields: (values.fields as FormValues[])
            .filter(({ fieldCode }) => fieldCode)
            .map(({ fieldCode, length }) => ({ fieldCode, length: length || 0 })),
        })
    },
  },
}
