/*
 * Derives source code and SQL from class nodes and the lines between them. A line's arrows and
 * dashes give a relation, the relation picks a list in a class model, and the model at the other
 * end goes into that list. A walk over all classes shares one map from node id to model, so what
 * either end of a line adds lands in the same object. SQL is asked of each class node alone, and
 * no lines are read for it here.
 */
import {
  type ClassModel,
  ClassModelType,
  classNamesOf,
  ClassRelationType,
  CodeGenerator,
  type CodeLanguage,
  orderByDependence,
  type SqlDialect,
  SqlGenerator,
  tablesOfOneScript,
} from '@/codegen'
import { ArrowStyle, DashedLineType, type LineOptions, NodeType } from '@/model'
import { ClassNode, DbTableNode } from '@/nodes'
import { getNodeRelativeLines } from '../lookup'
import { ModelDrawCanvas } from './ModelDrawCanvas'

/** Where a model keeps what the lines that start at it mean; an association says nothing. */
const relations = {
  [ClassRelationType.GENERALIZATION]: 'extendsParents',
  [ClassRelationType.REALIZATION]: 'implementsParents',
  [ClassRelationType.DEPENDENCY]: 'dependencyModels',
  [ClassRelationType.AGGREGATION]: 'dependencyModels',
  [ClassRelationType.COMPOSITION]: 'dependencyModels',
  [ClassRelationType.ASSOCIATION]: undefined,
} as const

/** Class diagrams. Lines between classes mean what their ends and dashes say. */
export class ObjectModelCanvas extends ModelDrawCanvas {
  protected readonly boxType = NodeType.CLASS_NODE

  private get classNodes(): ClassNode[] {
    // Without its lines a drawing says nothing yet.
    const nodes = this.lineLineInstance ? this.data!.nodes : []
    return nodes.filter((node) => node instanceof ClassNode)
  }

  /** What a line means between two classes. */
  parseLineType(lineId: string): ClassRelationType {
    const line = this.getLineById(lineId)
    // An id without a line counts as an association, which enters nothing into a model.
    return line ? relationOf(line.data.style) : ClassRelationType.ASSOCIATION
  }

  /** The class with its relations. Models of other classes are taken from `models`, or made and entered there. */
  generateNodeModel(
    node: ClassNode,
    language: CodeLanguage,
    models = new Map<string, ClassModel>(),
  ): ClassModel | undefined {
    if (!this.lineLineInstance) return undefined
    const names = classNamesOf(this.classNodes.map(({ title = '' }) => title))
    const modelOf = (box: ClassNode | DbTableNode) => {
      // One model for each id: a second one would hold only part of the relations. The lines of
      // the other class are not followed here, so classes that point at each other cause no
      // endless descent.
      const model = models.get(box.id) ?? box.generateCodeModel(language, names)
      models.set(box.id, model)
      return model
    }

    const own = modelOf(node)
    for (const { id, data } of getNodeRelativeLines(this, node.id)) {
      const starts = data.preNodeId === node.id
      const other = this.findNodeById(starts ? data.nextNodeId : data.preNodeId)
      const relation = relations[this.parseLineType(id)]
      if (!relation || !(other instanceof ClassNode || other instanceof DbTableNode)) continue
      if (relation === 'dependencyModels') {
        // Only the model where the line starts gets the entry; seen from its other end, the line
        // is passed over.
        if (starts) enter(own[relation], modelOf(other))
        continue
      }
      // Inheritance is entered from whichever end is met, since a table may be parent or child but
      // only classes are walked. Where both ends are walked, the second time adds nothing.
      const [child, parent] = starts ? [node, other] : [other, node]
      enter(modelOf(child)[relation], modelOf(parent))
      modelOf(parent).children.set(child.id, modelOf(child))
    }
    return own
  }

  /** All models by the ids of their nodes. */
  private modelsOfNodes(language: CodeLanguage) {
    const models = new Map<string, ClassModel>()
    for (const node of this.classNodes) this.generateNodeModel(node, language, models)
    return models
  }

  generateCodeModels(language: CodeLanguage): ClassModel[] {
    return orderByDependence([...this.modelsOfNodes(language).values()])
  }

  /** Tables for the classes whose objects are kept. */
  generateSqlModels(dialect: SqlDialect) {
    const kept = this.classNodes.filter(
      ({ classData: { type, isTransient } }) => type === ClassModelType.CLASS && !isTransient,
    )
    return tablesOfOneScript(kept.map((node) => node.generateSqlModel(dialect)))
  }

  generateNodeCode(nodeId: string, language: CodeLanguage, notify = true): string {
    const models = this.modelsOfNodes(language)
    // The map also holds tables that lines lead to, so the id itself has to be that of a class.
    const model = this.findNodeById(nodeId) instanceof ClassNode && models.get(nodeId)
    return model ? CodeGenerator.generateOneOf(language, [...models.values()], model, notify) : ''
  }

  generateNodeSqlCode(nodeId: string, dialect: SqlDialect): string {
    const node = this.findNodeById(nodeId)
    if (!(node instanceof ClassNode)) return ''
    return SqlGenerator.generateModelSql(dialect, node.generateSqlModel(dialect), false).trim()
  }
}

/** Adds a model to a list that has none of its name. */
function enter(list: ClassModel[], model: ClassModel) {
  // Names are compared, not ids: of two models both named Order, the first stays and the second is
  // left out.
  if (!list.some(({ name }) => name === model.name)) list.push(model)
}

const { DIAMOND, TOW_LINE, NORMAL, ANGLE } = ArrowStyle

function relationOf({ startArrow, endArrow, dashedLineType }: LineOptions): ClassRelationType {
  // A start arrow counts only if enabled and is looked at first, so with diamonds at both ends its
  // fill decides. A diamond outweighs the dashes.
  const diamond = [startArrow?.enable ? startArrow : undefined, endArrow].find(
    (arrow) => arrow?.style === DIAMOND,
  )
  if (diamond) return diamond.arrowFill ? ClassRelationType.COMPOSITION : ClassRelationType.AGGREGATION
  const solid = dashedLineType === DashedLineType.SOLID
  if (endArrow?.style === ANGLE) {
    return solid ? ClassRelationType.GENERALIZATION : ClassRelationType.REALIZATION
  }
  const points = endArrow?.style === TOW_LINE || endArrow?.style === NORMAL
  // A dashed line ending in NORMAL is a DEPENDENCY; drawn solid, it is an ASSOCIATION.
  return points && !solid ? ClassRelationType.DEPENDENCY : ClassRelationType.ASSOCIATION
}
