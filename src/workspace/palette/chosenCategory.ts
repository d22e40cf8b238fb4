import { shallowRef } from 'vue'
import type { NodeTypeGroup } from '@/model'

/** The first category that the user has just added: the palette opens it and brings it into view. */
export const chosenCategory = shallowRef<NodeTypeGroup>()
