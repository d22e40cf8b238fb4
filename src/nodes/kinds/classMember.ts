/*
 * Holds the rows of a class box: how a field or a method is stored, edited, shown as text, and
 * turned into code or a database column. A name may carry more than a name, such as an access
 * level, a type or parameters. Two functions split that off and lay it over the stored member, and
 * both the editor's writers and the generators go through them, so a row means the same in each.
 * Within an interface, the access level and modifiers found in a name don't count.
 */
import {
  AccessLevel,
  accessSigns,
  type ClassField,
  type ClassMethod,
  ClassModelType,
  type ClassNames,
  type CodeLanguage,
  ColumnModel,
  columnTypeIn,
  IndexModel,
  keepsLength,
  type MethodParam,
  mySqlColumnType,
  mySqlIndexTypes,
  NameConverter,
  signatureIn,
  type SqlDialect,
  typeAlone,
  TypeMappingRegistry,
  withClassNames,
} from '@/codegen'
import { clonePlain, FunctionType } from '@/model'
import { MemberNode } from '../MemberBoxNode'
import type { FormField, NodeKind, RowPart } from '../NodeKind'
import { remark, switches, text } from './memberFields'

/**
 * A value written along with the type is cut off first, then class names are put in, and only the
 * result chooses the handler that converts it. A type that is no string gives undefined.
 */
function typeIn(language: CodeLanguage, type?: string, classes?: ClassNames) {
  if (typeof type !== 'string') return undefined
  const named = withClassNames(typeAlone(type).type, classes)
  return TypeMappingRegistry.getHandler(language, named).convert(named, classes)
}

/**
 * A missing or unknown access level shows as public.
 */
const signOf = ({ accessLevel }: ClassField | ClassMethod) => accessSigns[accessLevel!] ?? '+'
const textOfParams = (params: MethodParam[]) => params.map(({ name, type }) => `${name}: ${type}`).join(', ')

/** Members of an interface are public. */
const inInterface = ({ currentContainerNode }: MemberNode) =>
  currentContainerNode?.data.otherParams?.otherParams.type === ClassModelType.INTERFACE

/** What stands in the name beside the name counts: who sees the member, a type, and what a method takes. */
function fieldAsMeant(row: ClassFieldNode, field = row.member): ClassField {
  // The stored type counts only where the name gives none. Modifiers are spread after the stored
  // field, so what the name says wins over the flags.
  const { accessLevel, name, type = field.type, modifiers } = signatureIn(field.name)
  return {
    ...field,
    ...(!inInterface(row) && modifiers),
    accessLevel: accessOf(row, accessLevel) ?? field.accessLevel,
    name,
    type,
  }
}
function methodAsMeant(row: ClassMethodNode, method = row.member): ClassMethod {
  const { accessLevel, name, inParams = method.inParams, type, modifiers } = signatureIn(method.name)
  // Only the type is replaced: a stored { name: 'r', type: 'void' } and the type int in the name
  // give { name: 'r', type: 'int' }. Parameters found in the name replace the stored list as a
  // whole.
  const outParam = type ? { ...method.outParam, type } : method.outParam
  return {
    ...method,
    ...(!inInterface(row) && modifiers),
    accessLevel: accessOf(row, accessLevel) ?? method.accessLevel,
    name,
    inParams,
    outParam,
  }
}
/**
 * Undefined makes the callers' ?? keep the stored level.
 */
const accessOf = (row: MemberNode, said?: AccessLevel) => (inInterface(row) ? undefined : said)

/** A row with a field of a class. */
export class ClassFieldNode extends MemberNode<ClassField> {
  protected newMember(): ClassField {
    return { accessLevel: AccessLevel.PUBLIC, name: 'fieldName', type: 'string', index: 0 }
  }

  get fieldData() {
    return this.member
  }

  /** Public, as the other: rows are written whole. */
  update(accessLevel: AccessLevel | undefined, name: string, type: string, desc?: string, notify = true) {
    this.change({ accessLevel, name, type, desc }, notify)
  }

  /**
   * The flags go by position, and those left out are handed on as undefined, so pass the present
   * value of each one that should stay.
   */
  updateModifiers(
    isStatic?: boolean,
    isConst?: boolean,
    isFinal?: boolean,
    isId?: boolean,
    isTransient?: boolean,
    isSearched?: boolean,
    notify = true,
  ) {
    this.change({ isStatic, isConst, isFinal, isId, isTransient, isSearched }, notify)
  }

  languageFieldData(language: CodeLanguage, classes?: ClassNames): ClassField {
    const field = fieldAsMeant(this)
    // The conversion drops a value written with the type, so it is read once more from the
    // unconverted text.
    return { ...field, type: typeIn(language, field.type, classes)!, value: typeAlone(field.type).value }
  }

  /**
   * Column and index both get their code here, which keeps an index pointing at a column that
   * exists.
   */
  private columnCode(dialect: SqlDialect) {
    return NameConverter.convertToDbFieldName(fieldAsMeant(this).name, dialect)
  }

  /** The column of the field in a table made from its class. */
  getLanguageSqlModel(dialect: SqlDialect): ColumnModel {
    const { name, type: whole, desc, isId = false } = fieldAsMeant(this)
    const { type } = typeAlone(whole)
    const columnType = TypeMappingRegistry.getSqlHandler(dialect, type).convert(type)
    const written = columnTypeIn(type)
    // A written length stays only if it suits the converted column type; a length of 0 counts as
    // none. Otherwise the default of the MySQL type applies, in every dialect, and it is undefined
    // for a type that isn't found there.
    const isKept = written.length && keepsLength(written.length, written.type, columnType)
    const length = isKept ? written.length : mySqlColumnType(columnType)?.defaultLen
    return new ColumnModel(this.columnCode(dialect), name, columnType, undefined, desc, length, !isId, isId)
  }

  getLanguageSqlIndexModel(dialect: SqlDialect): IndexModel {
    // For the column user_name the index is i_user_name, as name and as code.
    const fieldCode = this.columnCode(dialect)
    const name = `i_${fieldCode}`
    return new IndexModel(name, name, mySqlIndexTypes[0].typeValue, [{ fieldCode }])
  }
}

/** A row with a method of a class. */
export class ClassMethodNode extends MemberNode<ClassMethod> {
  protected newMember(): ClassMethod {
    return { accessLevel: AccessLevel.PUBLIC, name: 'methodName', inParams: [], index: 0 }
  }

  get methodData() {
    return this.member
  }

  /** Without a list of parameters the present one stays. Public, as the others: rows are written whole. */
  update(
    accessLevel: AccessLevel | undefined,
    name: string,
    outParam?: MethodParam,
    inParams = this.member.inParams,
    desc?: string,
    notify = true,
  ) {
    this.change({ accessLevel, name, outParam, inParams, desc }, notify)
  }

  updateInParams(inParams: MethodParam[], notify = true) {
    this.change({ inParams }, notify)
  }

  updateModifiers(isStatic?: boolean, isConst?: boolean, isFinal?: boolean, notify = true) {
    this.change({ isStatic, isConst, isFinal }, notify)
  }

  languageMethodData(language: CodeLanguage, classes?: ClassNames): ClassMethod {
    // The merged method still shares its parameters with the stored member. Without the deep copy,
    // the loop would write the types of the target language into the drawing.
    const method = clonePlain(methodAsMeant(this))
    for (const param of [...method.inParams, method.outParam]) {
      if (param instanceof Object) param.type = typeIn(language, param.type, classes)
    }
    return method
  }
}

// --- how they are shown and written

const { PUBLIC, PACKAGE, PROTECTED, PRIVATE } = AccessLevel
const accessMarks: Record<AccessLevel, RowPart['icon']> = {
  [PUBLIC]: { name: 'access-public', colour: 'green' },
  [PACKAGE]: { name: 'access-package', colour: 'blue' },
  [PROTECTED]: { name: 'access-protected', colour: 'yellow' },
  [PRIVATE]: { name: 'access-private', colour: 'red' },
}
/**
 * Shown in each row whatever its access level; the icon beside the name tells the real one.
 */
const plus: RowPart = { name: 'access-level', text: '+', whole: true }

const accessChoice = (row: MemberNode): FormField => ({
  key: 'accessLevel',
  label: '可见性',
  kind: 'choice',
  width: 86,
  options: [PUBLIC, PACKAGE, PROTECTED, PRIVATE].map((value) => ({
    value,
    label: value.toLowerCase(),
    disabled: value !== PUBLIC && inInterface(row),
  })),
})

export const classField: NodeKind<ClassFieldNode> = {
  functionType: FunctionType.CLASS_FIELD_NODE,
  view: 'ClassFieldNode',
  shows: () => ['fill', 'opacity'],
  isGround: true,
  make: (canvas, id) => new ClassFieldNode(canvas, id),
  seeThrough: true,
  member: {
    // The no-break space keeps the colon and the type on one line.
    parts({ otherParams }) {
      const { accessLevel, name, type, desc } = otherParams as ClassField
      return [
        plus,
        { name: 'field-name', icon: accessMarks[accessLevel!], text: name, tip: desc },
        { name: 'field-type', text: ` :\u00a0${type}`, writtenIn: 'type' },
      ]
    },
    // A field count of type int without an access level reads "+ count: int".
    text({ otherParams }) {
      const field = otherParams as ClassField
      return `${signOf(field)} ${field.name}: ${field.type}`
    },
    line: (row) => [accessChoice(row), text('name', '字段名'), text('type', '类型', 60)],
    rest: {
      title: '编辑',
      width: 200,
      fields: (row) => [
        ...switches(
          {
            isConst: '常量',
            isStatic: '静态',
            isFinal: '不可变',
            isId: '标识字段',
            isTransient: '临时变量',
            isSearched: '可搜索',
          },
          inInterface(row),
        ),
        remark,
      ],
    },
    read: ({ otherParams }) => ({ ...otherParams }),
    typed: ['accessLevel', 'name', 'type'],
    // Parameters in the name mean that the text is no field, so it is then stored unsplit. An
    // empty list counts as none, and the name is split as usual.
    writer: (row) => (values) => {
      const field = values as ClassField
      // A field has no place for what a method takes.
      row.write(signatureIn(field.name).inParams?.length ? field : fieldAsMeant(row, field))
    },
  },
}

export const classMethod: NodeKind<ClassMethodNode> = {
  functionType: FunctionType.CLASS_METHOD_NODE,
  view: 'ClassMethodNode',
  shows: () => ['fill', 'opacity'],
  isGround: true,
  make: (canvas, id) => new ClassMethodNode(canvas, id),
  seeThrough: true,
  member: {
    parts({ otherParams }) {
      const { accessLevel, name, inParams, outParam, desc } = otherParams as ClassMethod
      const params = textOfParams(inParams)
      return [
        plus,
        { name: 'method-name', icon: accessMarks[accessLevel!], text: name, tip: desc },
        { name: 'method-in-params', text: params, around: [' ( ', ' ) '], tip: params },
        {
          name: 'method-out-params',
          text: ` :\u00a0${outParam ? outParam.type : 'void'}`,
          writtenIn: 'returnType',
        },
      ]
    },
    // Without a return value, or with an empty type, this reads "+ run(a: int): void" for a public
    // run. The list of parameters may be empty but must exist.
    text({ otherParams }) {
      const method = otherParams as ClassMethod
      const { name, inParams, outParam } = method
      return `${signOf(method)} ${name}(${textOfParams(inParams)}): ${outParam?.type || 'void'}`
    },
    line: (row) => [accessChoice(row), text('name', '方法名'), text('returnType', '返回值类型', 60)],
    restBefore: 'returnType',
    rest: {
      title: '编辑参数',
      width: 200,
      fields: (row) => [
        ...switches({ isConst: '常量', isStatic: '静态', isFinal: '不可变' }, inInterface(row)),
        {
          key: 'inParams',
          label: '',
          kind: 'list',
          fields: [text('name', '参数名'), text('type', '参数类型')],
          newEntry: { name: 'name', type: 'string' },
        },
        remark,
      ],
    },
    // The list is copied deeply, so that edits don't reach the row before they are written. The
    // member has no returnType of its own: it is made here from outParam and folded back by the
    // writer.
    read: ({ otherParams }) => ({
      ...otherParams,
      inParams: clonePlain(otherParams!.inParams),
      returnType: otherParams!.outParam?.type ?? '',
    }),
    typed: ['accessLevel', 'name', 'returnType'],
    writer:
      (row) =>
      ({ returnType, ...method }) => {
        // The name of the stored return value survives, and an empty type becomes void. The split
        // comes last, so a type written in the name wins over the one in the return type input.
        const outParam = { name: '', ...row.member.outParam, type: returnType || 'void' }
        row.write(methodAsMeant(row, { ...(method as ClassMethod), outParam }))
      },
  },
}
