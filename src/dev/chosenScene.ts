import type { Scene } from '@/templates/scenes/scene'

const scenes = import.meta.glob<{ default: Scene }>('../templates/scenes/*.ts')
const name = new URLSearchParams(location.search).get('scene')

/** The scene that the page's address names. */
export const { default: scene } = await scenes[`../templates/scenes/${name}.ts`]()
