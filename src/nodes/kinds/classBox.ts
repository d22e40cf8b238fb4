/*
 * Keeps a class or an interface as a box with two groups of rows, and turns it into a model for
 * code or for a database table. The box holds a small record of the class itself, while each row
 * holds its own member and converts it; the generators here only collect what the rows answer. The
 * property form reads that record from the node's data and writes it back through the node's
 * update methods. The last object ties node, form and row actions together for the registry of
 * kinds.
 */
import {
  AccessLevel,
  bareName,
  type ClassMethod,
  ClassModel,
  ClassModelType,
  type ClassNames,
  type CodeLanguage,
  mySqlCharsets,
  mySqlEngines,
  type SqlDialect,
  TableModel,
  TableNameConverter,
} from '@/codegen'
import {
  CompositeType,
  type ContainerNodeData,
  DefaultClassFieldNodeData,
  DefaultClassMethodNodeData,
  FunctionType,
} from '@/model'
import { MemberBoxNode, type MemberGroup } from '../MemberBoxNode'
import type { NodeCanvas } from '../nodeCanvas'
import type { FormField, ModelForm, NodeKind } from '../NodeKind'
import { ClassFieldNode, ClassMethodNode } from './classMember'
import { moves } from './memberFields'

/** What the drawing keeps of a class, beside its name, which is the title of the box. */
export interface ClassData {
  type: ClassModelType
  accessLevel?: AccessLevel
  /**
   * The counts and the lists of row ids are reached by key: the member groups below name these
   * four properties as strings.
   */
  fieldCount: number
  methodCount: number
  fieldNodeIds: string[]
  methodNodeIds: string[]
  packageName?: string
  desc?: string
  isStatic?: boolean
  isFinal?: boolean
  /** It has no table in a database made from the diagram. */
  isTransient?: boolean
}

const fields: MemberGroup<ClassData, ClassFieldNode> = {
  count: 'fieldCount',
  ids: 'fieldNodeIds',
  template: DefaultClassFieldNodeData,
  make: (canvas) => new ClassFieldNode(canvas),
  sample: (number) => ({ name: `field${number}` }),
  texts: {
    none: '没有字段可删除了！',
    unknown: '未找到该字段',
    bottom: '已经处于最底部，无法继续下移了!',
  },
}

const methods: MemberGroup<ClassData, ClassMethodNode> = {
  count: 'methodCount',
  ids: 'methodNodeIds',
  template: DefaultClassMethodNodeData,
  make: (canvas) => new ClassMethodNode(canvas),
  // Number 1 gives method1(name1: string, name2: string). The parameters are built anew at each
  // call, so no two samples share them.
  sample: (number) => ({
    name: `method${number}`,
    inParams: ['name1', 'name2'].map((name) => ({ name, type: 'string' })),
  }),
  texts: {
    none: '没有方法可删除了！',
    unknown: '未找到该方法',
    bottom: '已经处于最低部，无法继续下移了!',
  },
}

/** A class or an interface: rows of fields, then rows of methods. */
export class ClassNode extends MemberBoxNode<ClassData, ClassFieldNode> {
  /**
   * The position is the number by which the methods below address a group: 0 for fields, 1 for
   * methods. Another order would send method calls to the rows of fields.
   */
  protected readonly groups = [fields, methods] as const

  /**
   * A given record replaces the standard one as a whole and is not merged with it, so it must
   * bring its own counts and id lists. The standard record is made for each node, since its arrays
   * must not be shared.
   */
  constructor(canvas?: NodeCanvas, id?: string, name?: string, isPreview?: boolean, classData?: ClassData) {
    const standard: ClassData = {
      type: ClassModelType.CLASS,
      accessLevel: AccessLevel.PUBLIC,
      fieldCount: 2,
      methodCount: 3,
      fieldNodeIds: [],
      methodNodeIds: [],
    }
    super(canvas, CompositeType.CLASS, isPreview, id, name, classData ?? standard)
  }

  get classData() {
    return this.kept
  }
  /** A relation means the class, whatever row it ends beside. */
  protected override get linesFollowItems() {
    return false
  }
  /**
   * The base class is typed by the rows of fields, so rows of the second group need a cast. It
   * holds only as long as methods stay at position 1.
   */
  get methodNodes() {
    return this.rows[1] as ClassMethodNode[]
  }

  addMethod(method?: Partial<ClassMethod>) {
    return this.addRow(1, method) as ClassMethodNode
  }
  removeMethod(rowId: string) {
    return this.removeRow(1, rowId)
  }
  /**
   * The last argument is the direction: -1 goes towards the top, 1 towards the bottom.
   */
  upMethod(rowId: string) {
    this.moveRow(1, rowId, -1)
  }
  downMethod(rowId: string) {
    this.moveRow(1, rowId, 1)
  }

  updateClassInfo(desc?: string, packageName?: string, notify = true) {
    this.change({ desc, packageName }, notify)
  }

  /**
   * Only the access level falls back to the present one when it is missing. A flag that is left
   * out is handed on as undefined, so a caller passes the flags that should stay as well.
   */
  updateModifiers(
    accessLevel?: AccessLevel,
    isStatic?: boolean,
    isFinal?: boolean,
    isTransient?: boolean,
    notify = true,
  ) {
    this.change({ accessLevel: accessLevel || this.kept.accessLevel, isStatic, isFinal, isTransient }, notify)
  }

  /** The class for a code generator, without its relations. `classes` are the names of those in the drawing. */
  generateCodeModel(language: CodeLanguage, classes?: ClassNames): ClassModel {
    const { type, accessLevel = AccessLevel.PUBLIC, packageName, desc, isStatic, isFinal } = this.kept
    const name = this.title || 'NotFoundName'
    const model = new ClassModel(type, name, accessLevel, packageName, desc, isStatic, isFinal)
    model.fields = this.fieldNodes.map((row) => row.languageFieldData(language, classes))
    model.methods = this.methodNodes.map((row) => row.languageMethodData(language, classes))
    return this.placed(model)
  }

  /** The table that keeps objects of the class. */
  generateSqlModel(dialect: SqlDialect): TableModel {
    const name = bareName(this.title || 't_table')
    const code = TableNameConverter.convertToDbName(name, dialect)
    const model = new TableModel(name, code, this.kept.desc ?? '', mySqlEngines[0], mySqlCharsets[0])
    // Keys and indexes are both taken from this list, so a transient field can't become either of
    // them, even when it is marked as an id or as searched.
    const stored = this.fieldNodes.filter(({ member }) => !member.isTransient)
    model.fields = stored.map((row) => row.getLanguageSqlModel(dialect))
    // Taken from the finished columns, not from the fields, so that the key names the codes the
    // columns really have.
    model.primaryFields = model.fields.filter((column) => column.isPrimaryKey).map((column) => column.code)
    model.indexs = stored
      .filter(({ member }) => member.isSearched)
      .map((row) => row.getLanguageSqlIndexModel(dialect))
    return this.placed(model)
  }

  /** Becomes the box of a model; `data` is a new record of its type. Methods are not taken over. */
  initFromModel(data: ContainerNodeData, model: ClassModel) {
    const { type, accessLevel, packageName, desc, isStatic, isFinal } = model
    const kept = { type, accessLevel, packageName, desc, isStatic, isFinal }
    // One list for each group, in the order of the groups; the empty one stands for the methods.
    this.become(data, model, kept, [model.fields, []])
  }
}

/**
 * The record lies two levels deep, in the otherParams of the node's otherParams, whereas a row has
 * its member in the first. Without a record the answer is an empty object, and the node then
 * counts as a class.
 */
const recordOf = ({ otherParams }: ContainerNodeData): Partial<ClassData> => otherParams?.otherParams ?? {}
const isInterface = (data: ContainerNodeData) => recordOf(data).type === ClassModelType.INTERFACE

const form: ModelForm<ClassNode> = {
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
  // Gives the keys that save takes apart. The name is not among them, as it is the title of the
  // box.
  read(data) {
    const { desc, packageName, isStatic, isFinal, accessLevel, isTransient } = recordOf(data)
    return { desc, packageName, isStatic, isFinal, accessLevel, isTransient }
  },
  // Both calls pass false for notify, so one save doesn't announce itself twice from here.
  save(node, { desc, packageName, accessLevel, isStatic, isFinal, isTransient }) {
    node.updateClassInfo(desc, packageName, false)
    node.updateModifiers(accessLevel, isStatic, isFinal, isTransient, false)
  },
}

export const classBox: NodeKind<ClassNode> = {
  functionType: FunctionType.CLASS_NODE,
  view: 'CompositeContainerNode',
  shows: () => ['fill', 'opacity', 'border', 'corners', 'shadow'],
  isGround: true,
  // The constructor takes a name before the preview flag, so undefined fills that place.
  make: (canvas, id, preview) => new ClassNode(canvas, id, undefined, preview),
  items: [
    {
      label: '字段',
      item: FunctionType.CLASS_FIELD_NODE,
      ids: fields.ids,
      add: (node) => node.addField(),
      remove: (node, id) => node.removeField(id),
      moves: moves({
        up: (node, id) => node.upField(id),
        down: (node, id) => node.downField(id),
      }),
    },
    {
      label: '方法',
      item: FunctionType.CLASS_METHOD_NODE,
      ids: methods.ids,
      add: (node) => node.addMethod(),
      remove: (node, id) => node.removeMethod(id),
      moves: moves({
        up: (node, id) => node.upMethod(id),
        down: (node, id) => node.downMethod(id),
      }),
    },
  ],
  form,
  badge: (data) => (isInterface(data) ? 'I' : 'C'),
}
