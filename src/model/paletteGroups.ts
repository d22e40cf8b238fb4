import { NodeTypeGroup } from './nodeTypeGroup'

const group = NodeTypeGroup

/** Groups of palette categories; the diagram kinds stand in them, too. */
export enum PaletteGroup {
  BASIC,
  UML,
  ALI_CLOUD,
  AWS,
  CISCO,
  BPMN,
  OTHER,
}

export interface PaletteGroupInfo {
  name: string
  group: PaletteGroup
  /** the group offers no diagram kind */
  noType?: true
  nodeTypeGroups: NodeTypeGroup[]
}

const inOrder = (first: NodeTypeGroup, last: NodeTypeGroup): NodeTypeGroup[] =>
  Array.from({ length: last - first + 1 }, (_, i) => first + i)

/** The groups in the order in which the component chooser shows them. */
export const paletteGroups: ReadonlyMap<PaletteGroup, PaletteGroupInfo> = new Map(
  (
    [
      {
        group: PaletteGroup.BASIC,
        name: '基本类型',
        nodeTypeGroups: [
          group.ARCHITECTURE,
          group.SHAPE,
          group.ARROW,
          group.COMMON_GRAPH,
          group.CONTAINER,
          group.BASE_PROCESS,
          group.ER_DIAGRAM,
          group.MIND_DIAGRAM,
        ],
      },
      {
        group: PaletteGroup.UML,
        name: 'UML建模',
        nodeTypeGroups: [
          group.USE_CASE,
          group.DEPLOY_DIAGRAM,
          group.ACTIVITY_DIAGRAM,
          group.SEQUENCE_DIAGRAM,
          group.COMPONENT_DIAGRAM,
          group.CLASS_DIAGRAM,
        ],
      },
      {
        group: PaletteGroup.BPMN,
        name: 'BPMN',
        noType: true,
        nodeTypeGroups: [
          group.BPMN_COMMON,
          group.BPMN_ACTIVITY,
          group.BPMN_DATA,
          group.BPMN_EVENT,
          group.BPMN_GATEWAY,
        ],
      },
      {
        group: PaletteGroup.OTHER,
        name: '其他',
        nodeTypeGroups: [group.VENN, group.FISH_BONE, group.TREE],
      },
      {
        group: PaletteGroup.ALI_CLOUD,
        name: '阿里云',
        noType: true,
        nodeTypeGroups: [
          group.ALI_CLOUD_PRODUCT,
          group.ALI_CLOUD_APPLICATION,
          group.ALI_CLOUD_BIG_DATA,
          group.ALI_CLOUD_COMPUTE,
          group.ALI_CLOUD_ROBOT,
          group.ALI_CLOUD_SECURITY,
          group.ALI_CLOUD_DEVELOP,
          group.ALI_CLOUD_IOT,
        ],
      },
      {
        group: PaletteGroup.AWS,
        name: 'AWS2022',
        noType: true,
        nodeTypeGroups: inOrder(group.AWS_CLOUD_ANALYTICS, group.AWS_VR_AR).filter(
          (category) => category !== group.AWS_INTERNET_0F_THINGS,
        ),
      },
      {
        group: PaletteGroup.CISCO,
        name: 'Cisco',
        noType: true,
        nodeTypeGroups: inOrder(group.CISCO_BUILDING, group.CISCO_OTHER),
      },
    ] satisfies PaletteGroupInfo[]
  ).map((info) => [info.group, info]),
)
