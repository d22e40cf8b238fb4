import type { App, Component } from 'vue'
import { FlowFactory } from '@/canvas'
import CommonContainerNode from './CommonContainerNode.vue'
import CommonGraphNode from './CommonGraphNode.vue'
import CommonStaticGraphNode from './CommonStaticGraphNode.vue'
import CompositeContainerNode from './CompositeContainerNode.vue'
import CompositeItemNode from './CompositeItemNode.vue'
import LineImage from './LineImage.vue'
import MemberRow from './MemberRow.vue'
import NodeWrapper from './NodeWrapper.vue'
import PresetStaticGraphNode from './PresetStaticGraphNode.vue'
import SequenceActorNode from './SequenceActorNode.vue'
import SimpleContainerNode from './SimpleContainerNode.vue'
import './nodeViews.css'

/** The node views by the names that `nodeViewByFunctionType` gives. */
const components: Record<string, Component> = {
  CommonFlowNodeComponent: NodeWrapper,
  LineImage,
  CommonStaticGraphNode,
  PresetStaticGraphNode,
  CommonGraphNode,
  CommonContainerNode,
  SequenceActorNodeComponent: SequenceActorNode,
  // Flowchart nodes are drawn like any other shape.
  CommonProcessNode: CommonGraphNode,
  SimpleContainerNode,
  CompositeContainerNode,
  CompositeItemNode,
  ClassFieldNode: MemberRow,
  ClassMethodNode: MemberRow,
  DbFieldNode: MemberRow,
  DbIndexNode: MemberRow,
}

/** Makes every node view usable by name. Components of the same name that an upper module has registered stay. */
export function registerDrawComponents(app: App) {
  for (const [name, component] of Object.entries(components))
    if (!app.component(name)) app.component(name, component)
}

/** What a screen that shows drawings calls before it draws; later calls do nothing. */
export function initDrawComponents(app: App) {
  if (FlowFactory.componentsInited) return
  registerDrawComponents(app)
  FlowFactory.componentsInited = true
}
