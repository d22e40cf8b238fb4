/*
 * Holds the node type vocabulary to fixed totals and checks that its separate tables for names,
 * categories, templates and diagram kinds agree. The totals are written out, so adding a type, or
 * listing one in a further category, fails here until the number is raised too.
 */
import { expect, test } from 'vitest'
import {
  allNodeTypeGroups,
  DiagramTypeCatalog,
  diagramTypeNames,
  getNodeTypeGroups,
  groupNodeTypes,
  nodeTypeByName,
  nodeTypeInfos,
  nodeTypeName,
  NodeTypeRegistry,
  NodeType,
} from '.'

test('every node type has its own value and name, and reads both ways', () => {
  expect(nodeTypeInfos).toHaveLength(1779)
  for (const { type, name } of nodeTypeInfos) {
    expect(name).toBeTruthy()
    // Two types sharing a name would fail here, since the name can lead back to only one of them.
    expect(nodeTypeByName(nodeTypeName(type)!)).toBe(type)
  }
  expect([nodeTypeName(20), nodeTypeByName('UNKNOWN')]).toEqual([undefined, undefined])
  // the ends of the vendor runs, which would move if a line were lost
  expect([61032, 62777, 63351, 70330, 70828, 72141, 73509].map(nodeTypeName)).toEqual([
    'REDSHIFT_RA3',
    'AWS_IOT_SITEWISE_DATA_STREAMS',
    'AWS_GROUND_STATION',
    'ZHINENGJIERUWANGGUANSMARTAG',
    'P_YUNDUN',
    'CISCO_WISM',
    'TERMINATE_END_EVENT',
  ])
})

test('every category lists known types once, and whatever can be placed has a template', () => {
  const known = new Set(nodeTypeInfos.map(({ type }) => type))
  const offered = allNodeTypeGroups.flatMap((group) => {
    const types = groupNodeTypes[group]
    expect(new Set(types).size, `group ${group}`).toBe(types.length)
    return types
  })
  // A type counts once for each category that lists it, hence more than the 1779 types.
  expect(offered).toHaveLength(1991)
  // Comparing the filtered list with an empty one makes a failure print the offending types.
  expect(offered.filter((type) => !known.has(type) || !NodeTypeRegistry.has(type))).toEqual([])
  expect(getNodeTypeGroups(NodeType.DISPLAY)).toEqual([1, 0])

  const placeable = nodeTypeInfos.filter(({ type }) => NodeTypeRegistry.has(type))
  // The other five of the 1779 have no template, so by the check above no category may list them.
  expect(placeable).toHaveLength(1774)
  for (const { type } of placeable) expect(NodeTypeRegistry.get(type)).toMatchObject({ type })
})

test('the catalogue offers every diagram kind under its name', () => {
  expect(DiagramTypeCatalog.size).toBe(16)
  for (const { type, name, groups } of DiagramTypeCatalog.values()) {
    expect(name).toBe(diagramTypeNames.get(type))
    // Each kind must offer at least four groups.
    expect(groups.length).toBeGreaterThan(3)
  }
})
