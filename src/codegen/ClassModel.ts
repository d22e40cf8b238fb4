import type { AccessLevel, ClassModelType } from './vocabulary'

/** Names of classes in a drawing: as types they are no words of any language. */
export type ClassNames = ReadonlySet<string>

/** A field as generators read it; the record of a class's field row has the same form. */
export interface ClassField {
  accessLevel?: AccessLevel
  name: string
  type: string
  /** Only for generators: rows have it behind the type. */
  value?: string
  desc?: string
  isStatic?: boolean
  isConst?: boolean
  isFinal?: boolean
  /** Part of the primary key in a table made from the class. */
  isId?: boolean
  /** Has no column in a table made from the class. */
  isTransient?: boolean
  /** Has an index in a table made from the class. */
  isSearched?: boolean
  index: number
}

export class FieldModel implements ClassField {
  isId = false
  isTransient = false
  isSearched = false
  index = 0

  constructor(
    public accessLevel: AccessLevel,
    public name: string,
    public type: string,
    public desc?: string,
    public isStatic?: boolean,
    public isConst?: boolean,
    public isFinal?: boolean,
  ) {}
}

export interface MethodParam {
  name?: string
  type?: string
}

/** A method as generators read it; the record of a class's method row has the same form. */
export interface ClassMethod {
  accessLevel?: AccessLevel
  name: string
  inParams: MethodParam[]
  /** Without one, or with the type "void" or none, the method returns nothing. */
  outParam?: MethodParam
  desc?: string
  isStatic?: boolean
  isConst?: boolean
  isFinal?: boolean
  index: number
}

/**
 * One class or interface as code templates see it. Its relations are other models of the same run, so the
 * graph can hold circles: never write it as JSON.
 */
export class ClassModel {
  fields: ClassField[] = []
  methods: ClassMethod[] = []
  extendsParents: ClassModel[] = []
  implementsParents: ClassModel[] = []
  dependencyModels: ClassModel[] = []
  /** Models that extend or implement this one, by the ids of their nodes. */
  children = new Map<string, ClassModel>()
  x = 0
  y = 0
  width = 0
  height = 0

  constructor(
    public type: ClassModelType,
    public name: string,
    public accessLevel: AccessLevel,
    public packageName = '',
    public desc = '',
    public isStatic?: boolean,
    public isFinal?: boolean,
  ) {}

  /** Whether a model of the target's name is in the list or reached from it over relations. */
  static containsModel(models: ClassModel[], target: ClassModel): boolean {
    const seen = new Set<ClassModel>()
    const leadsThere = (model: ClassModel): boolean => {
      if (model.name === target.name) return true
      if (seen.has(model)) return false
      seen.add(model)
      return relatedModels(model).some(leadsThere)
    }
    return models.some(leadsThere)
  }

  /** Public; nothing here calls it. */
  isDependentOn(other: ClassModel): boolean {
    return ClassModel.containsModel(relatedModels(this), other)
  }
}

const parentModels = ({ extendsParents, implementsParents }: ClassModel) => [
  ...extendsParents,
  ...implementsParents,
]
const relatedModels = (model: ClassModel) => [...parentModels(model), ...model.dependencyModels]

/**
 * The same models, each after those it depends on; in a circle the first of the list stays last, unless another one
 * is its child.
 */
export const orderByDependence = (models: ClassModel[]): ClassModel[] =>
  orderBy(parentModels, orderBy(relatedModels, models))

function orderBy(relatedTo: (model: ClassModel) => ClassModel[], models: ClassModel[]): ClassModel[] {
  const seen = new Set<ClassModel>()
  const ordered: ClassModel[] = []
  const visit = (model: ClassModel) => {
    if (seen.has(model)) return
    seen.add(model)
    for (const related of relatedTo(model)) {
      // Classes are one by their name.
      models.filter(({ name }) => name === related.name).forEach(visit)
      visit(related)
    }
    ordered.push(model)
  }
  models.forEach(visit)
  return ordered.filter((model) => models.includes(model))
}
