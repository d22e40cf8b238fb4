// The undo history outlives its canvas: who reloads, goes back, or closes a drawing's tab and opens it again can still
// undo, and redo what he has undone. It lies in the page's own store.
import type { Point } from '@/geometry'
import type { Texts } from '@/lines'
import { HISTORY } from '@/base/keys'
import { LocalStore } from '@/base/storage'
import { snapshot } from './document'
import type { StoredViewData } from './documentTypes'
import type { DrawCanvas } from './DrawCanvas'
import { moveStates, origins } from './history'
import { Snapshot } from './Snapshot'

/** The states share most of their texts: each is written once, and they name its place. */
interface KeptHistory {
  texts: string[]
  states: { origin?: Point; single: number[]; lists: number[][] }[]
  /** The place of the state that the canvas showed. */
  shown: number
  origin: Point
}

const keyOf = ({ id }: DrawCanvas) => HISTORY + id

export function keepHistory(canvas: DrawCanvas): void {
  const states = [...canvas.stateManager.states()]
  // A drawing that was not looked at keeps the one it has.
  if (!states.length || !LocalStore.has(canvas.id)) return
  const places = new Map<string, number>()
  const placeOf = (text: string) => {
    const place = places.get(text) ?? places.size
    places.set(text, place)
    return place
  }
  const listed = (texts?: Texts) => [...(texts ?? [])].flat().map(placeOf)
  const kept: KeptHistory = {
    states: states.map((state) => {
      const { settings, groups, nodes, connectors, lines } = state.parts
      return {
        origin: origins.get(state),
        single: [settings, groups, lines?.options ?? ''].map(placeOf),
        lists: [nodes, connectors, lines?.elements, lines?.lines].map(listed),
      }
    }),
    shown: states.indexOf(canvas.stateManager.currentState()!),
    origin: canvas.origin,
    // Last: by now all have a place.
    texts: [...places.keys()],
  }
  if (!LocalStore.set(keyOf(canvas), kept, true, true)) LocalStore.remove(keyOf(canvas), true)
}

/** Gives a drawing that has just been read the history it had. */
export function takeHistory(canvas: DrawCanvas): void {
  const kept: KeptHistory | null = LocalStore.get(keyOf(canvas), true)
  if (!kept) return
  const { texts, states, shown, origin } = kept
  const now = snapshot(canvas).parts
  const textAt = (place: number) => texts[place]
  const listAt = (places: number[]): Texts =>
    new Map(places.flatMap((place, i) => (i % 2 ? [] : [[texts[place], texts[places[i + 1]]]])))
  canvas.origin = origin
  canvas.stateManager.take(
    states.map(({ origin, single, lists }) => {
      const [settings, groups, options] = single.map(textAt)
      const [nodes, connectors, elements, lines] = lists.map(listAt)
      const state = new Snapshot({
        ...now,
        settings,
        groups,
        nodes,
        connectors,
        lines: { elements, lines, options },
      })
      if (origin) origins.set(state, origin)
      return state
    }),
    shown,
  )
  const { pkgName }: StoredViewData = JSON.parse(canvas.stateManager.currentState()!.parts.settings)
  moveStates(canvas, pkgName, canvas.viewData.pkgName)
}
