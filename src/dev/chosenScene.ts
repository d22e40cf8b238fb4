import type { Scene } from '@/templates/scenes/scene'

declare global {
  interface Window {
    /** Set by a script before the page loads, to have a scene drawn that has no file here. */
    givenScene?: Scene
  }
}

const scenes = import.meta.glob<{ default: Scene }>('../templates/scenes/*.ts')
const name = new URLSearchParams(location.search).get('scene')

/** The scene that a script gave, else the one that the page's address names. */
export const scene = window.givenScene ?? (await scenes[`../templates/scenes/${name}.ts`]()).default
