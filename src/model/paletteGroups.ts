/*
 * Builds the ordered table behind the component chooser, one entry per palette group. The basic,
 * UML and other groups are written out, while vendor groups are derived from their records by
 * `vendorGroup`. BPMN is placed by hand between UML and the other group, so it is filtered out of
 * the remaining vendors by object identity. A `Map` iterates in insertion order, so moving an
 * array element moves the group on screen.
 */
import { NodeTypeGroup, PaletteGroup } from './nodeTypeGroup'
import { vendors } from './vendorIcons'
import { bpmn } from './vendorIcons/bpmn'
import type { Vendor } from './vendorIcons/Vendor'

/**
 * Shortens the table below. Inside `vendorGroup` the destructured `group` hides it and is a
 * `PaletteGroup`, so the filter there spells out `NodeTypeGroup`.
 */
const group = NodeTypeGroup

export interface PaletteGroupInfo {
  name: string
  group: PaletteGroup
  /** the group offers no diagram kind */
  noType?: true
  nodeTypeGroups: NodeTypeGroup[]
}

/**
 * Keeps the vendor's category order and drops the captions: `bpmn` gives five categories,
 * `BPMN_COMMON` first.
 */
const vendorGroup = ({ group, name, categories }: Vendor): PaletteGroupInfo => ({
  group,
  name,
  noType: true,
  nodeTypeGroups: categories
    .map(([category]) => category)
    // Its icons are also in AWS_IOT.
    .filter((category) => category !== NodeTypeGroup.AWS_INTERNET_0F_THINGS),
})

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
      vendorGroup(bpmn),
      {
        group: PaletteGroup.OTHER,
        name: '其他',
        nodeTypeGroups: [group.VENN, group.FISH_BONE, group.TREE],
      },
      ...vendors.filter((vendor) => vendor !== bpmn).map(vendorGroup),
    ] satisfies PaletteGroupInfo[]
  ).map((info) => [info.group, info]),
)
