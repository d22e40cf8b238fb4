import type { Phrase } from '@/plugins/locales'

/** Diagram kinds. Their values are stored in drawings, templates and drawing files. */
export enum DiagramType {
  PLAIN_FREE_STYLE = 1,
  PROCESS_DIAGRAM = 100,
  SEQUENCE_DIAGRAM = 200,
  MIND_DIAGRAM = 300,
  CLASS_DIAGRAM = 400,
  ER_DIAGRAM = 500,
  ER_SIMPLE_DIAGRAM,
  ARCHITECTURE_DIAGRAM = 600,
  USE_CASE_DIAGRAM = 700,
  ACTIVITY_DIAGRAM = 800,
  DEPLOY_DIAGRAM = 900,
  COMPONENT_DIAGRAM = 1000,
  VENN = 1100,
  BPMN2 = 1200,
  FISH_BONE = 1300,
  TREE,
}

/** The name of every diagram kind, in the order in which filters list the kinds. */
export const diagramTypeNames: ReadonlyMap<DiagramType, Phrase> = new Map<DiagramType, Phrase>([
  [DiagramType.PLAIN_FREE_STYLE, '自由风格'],
  [DiagramType.PROCESS_DIAGRAM, '流程图'],
  [DiagramType.ARCHITECTURE_DIAGRAM, '架构图'],
  [DiagramType.USE_CASE_DIAGRAM, '用例图'],
  [DiagramType.ACTIVITY_DIAGRAM, '活动图/状态图'],
  [DiagramType.DEPLOY_DIAGRAM, '部署图'],
  [DiagramType.COMPONENT_DIAGRAM, '组件图'],
  [DiagramType.SEQUENCE_DIAGRAM, '时序图'],
  [DiagramType.CLASS_DIAGRAM, '类图'],
  [DiagramType.ER_DIAGRAM, '数据库模型图'],
  [DiagramType.ER_SIMPLE_DIAGRAM, 'ER图'],
  [DiagramType.MIND_DIAGRAM, '思维导图'],
  [DiagramType.VENN, '维恩图'],
  [DiagramType.FISH_BONE, '鱼骨图'],
  [DiagramType.TREE, '树状图'],
  [DiagramType.BPMN2, 'BPMN'],
])
