import { reactive } from '@vue/reactivity'
import type { NodeTypeGroup } from './nodeTypeGroup'

/** The palette's categories, shared by all open drawings of the page. */
export const paletteState = reactive({
  /** categories of the kind's own that the user took out */
  removedInitGroupTypes: new Set<NodeTypeGroup>(),
  /** what the palette last had on offer, before removals */
  nodeGroupTypes: new Set<NodeTypeGroup>(),
})

/** Categories the user added to the kind's own. */
export const addedGroupTypes = reactive(new Set<NodeTypeGroup>())
