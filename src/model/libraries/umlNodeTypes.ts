/*
 * Template rows for UML and simple entity-relationship shapes, keyed by type name. Plain symbols
 * give just shape, size and text, whereas activations, life lines and class boxes also have a
 * container. A life line is 300 high with a header on top: 45 for the object in its box, 80 for
 * those drawn as a figure. Its text and its container title are separate fields and may differ, as
 * with the actor. Class boxes are marked composite and pass their kind and row counts through
 * classBox, which nests them two levels deep in otherParams.
 */
import type { ContainerRow, NodeTypeRepo } from '../template'

/** The numbers of rows where they are not the usual ones. */
const classBox = (
  title: string,
  type: 'CLASS' | 'INTERFACE',
  rows?: { fieldCount: number; methodCount: number },
): ContainerRow => ({ title, otherParams: { otherParams: { type, ...rows } } })

/**
 * Passed as rows to classBox, which spreads it next to the type: the field-only class gets { type:
 * 'CLASS', fieldCount: 3, methodCount: 0 }. The zero has to be written out, because a count that
 * is left out stands for the usual number, not for none. Without the argument the spread adds
 * nothing, and just the type remains.
 */
const onlyFields = { fieldCount: 3, methodCount: 0 }
/**
 * The mirror image, with no fields and three methods. Boxes with one kind of row are 120 high,
 * against 200 for those with both, so a change to these counts also concerns the sizes in the rows
 * below.
 */
const onlyMethods = { fieldCount: 0, methodCount: 3 }

/** Component, deployment, sequence and class diagrams, and the simple entity-relationship diagram. */
export const UmlNodeTypeRepo: NodeTypeRepo = {
  NODE: { shape: 'NODE', size: [160, 160], text: '组件', style: { fontSize: 18, fontWeight: 'bolder' } },
  NODE_INSTANCE: { shape: 'CUBE', size: [160, 160], text: '组件实例' },
  INTERFACE: { shape: 'ROUND', size: [60, 60], flags: 'LSTDR', anchors: 'BORDER_MIDDLE' },
  COMPONENT: {
    shape: 'COMPONENT',
    size: [120, 80],
    text: '组件',
    style: { fontSize: 18, fontWeight: 'bolder' },
  },
  COMPONENT_INSTANCE: { shape: 'COMPONENT', size: [120, 80], text: '组件实例' },
  MODULE: { shape: 'MODULE', size: [120, 80], text: '模块' },
  PACKAGE: { shape: 'PACKAGE', size: [120, 80], text: 'package' },
  // It lies under what it frames: its name starts at its edge, before the first activation.
  COMPONENT_PARTS: {
    shape: 'COMPONENT_PARTS',
    size: [120, 80],
    fill: 'transparent',
    style: { zIndex: 1, textAlign: 'left' },
  },
  ANNOTATION: { shape: 'SIMPLE_NOTE', size: [120, 80] },
  SEQUENCE_ACTIVATION: { shape: 'RECTANGLE', size: [22, 90], container: {} },
  SEQUENCE_BIG_ACTIVATION: { shape: 'RECTANGLE', size: [22, 160], container: {} },
  SEQUENCE_SMALL_ACTIVATION: { shape: 'RECTANGLE', size: [22, 50], container: {} },
  SEQUENCE_OBJECT_LIFE_LINE: {
    shape: 'ROUND_RECTANGLE',
    size: [120, 300],
    flags: 'DR',
    text: '对象',
    style: { fontWeight: 'bolder' },
    container: { title: '对象', header: 45 },
  },
  SEQUENCE_ACTOR_LIFE_LINE: {
    shape: 'SIMPLE_HEAD_BODY',
    size: [120, 300],
    flags: 'DR',
    text: '用户',
    style: { fontWeight: 'bolder' },
    container: { title: '参与者', header: 80 },
  },
  BOUNDARY_OBJECT_LIFE_LINE: {
    shape: 'BOUNDARY_OBJECT',
    size: [120, 300],
    flags: 'DR',
    text: 'Boundary',
    style: { fontWeight: 'bolder' },
    container: { title: '边界对象', header: 80 },
  },
  ENTITY_OBJECT_LIFE_LINE: {
    shape: 'ENTITY_OBJECT',
    size: [120, 300],
    flags: 'DR',
    text: 'Entity',
    style: { fontWeight: 'bolder' },
    container: { title: '实体对象', header: 80 },
  },
  CONTROL_OBJECT_LIFE_LINE: {
    shape: 'CONTROL_OBJECT',
    size: [120, 300],
    flags: 'DR',
    text: 'Control',
    style: { fontWeight: 'bolder' },
    container: { title: '控制对象', header: 80 },
  },
  BOUNDARY_OBJECT: { shape: 'BOUNDARY_OBJECT', size: [80, 60], flags: 'LSTDR', anchors: 'BORDER_MIDDLE' },
  ENTITY_OBJECT: { shape: 'ENTITY_OBJECT', size: [80, 80], flags: 'LSTDR', anchors: 'BORDER_MIDDLE' },
  CONTROL_OBJECT: { shape: 'CONTROL_OBJECT', size: [80, 80], flags: 'LSTDR', anchors: 'BORDER_MIDDLE' },
  INTERFACE_NODE: {
    shape: 'RECTANGLE',
    size: [290, 200],
    composite: true,
    container: classBox('接口', 'INTERFACE'),
  },
  CLASS_NODE: {
    shape: 'RECTANGLE',
    size: [290, 200],
    composite: true,
    container: classBox('类', 'CLASS'),
  },
  INTERFACE_NODE_ONLY_FIELD: {
    shape: 'RECTANGLE',
    size: [290, 120],
    composite: true,
    container: classBox('接口', 'INTERFACE', onlyFields),
  },
  CLASS_NODE_ONLY_FIELD: {
    shape: 'RECTANGLE',
    size: [290, 120],
    composite: true,
    container: classBox('类', 'CLASS', onlyFields),
  },
  INTERFACE_NODE_ONLY_METHOD: {
    shape: 'RECTANGLE',
    size: [290, 120],
    composite: true,
    container: classBox('接口', 'INTERFACE', onlyMethods),
  },
  CLASS_NODE_ONLY_METHOD: {
    shape: 'RECTANGLE',
    size: [290, 120],
    composite: true,
    container: classBox('类', 'CLASS', onlyMethods),
  },
  ER_ENTITY: { shape: 'RECTANGLE', size: [120, 80], text: '实体' },
  ER_RELATION: {
    shape: 'DIAMOND',
    size: [120, 80],
    flags: 'LSTDR',
    text: '联系',
    anchors: 'BORDER_MIDDLE',
    style: { transform: { rotate: 0 } },
  },
  ER_FIELD: { shape: 'ELLIPSE', size: [120, 60], flags: 'LSTDR', text: '字段' },
}
