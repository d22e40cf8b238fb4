import { allEventNames, EventGroup } from './events'

/* eslint-disable @typescript-eslint/no-explicit-any -- each event name has its own payload and sender */
export interface BusEvent {
  type: string
  source?: any
  data?: any
}
/* eslint-enable */

/** A true answer says that the event is handled: the emitter skips its default action. */
export type BusListener = (event: BusEvent) => unknown

export interface BusOwner {
  group?: string
  id?: string
}
interface ListenOptions extends BusOwner {
  parentGroup?: string
  parentId?: string
}
interface EmitOptions extends BusOwner {
  source?: unknown
}

const DEFAULT_ID = 'DEFAULT_ID'
const keyOf = (name: string, { group, id }: BusOwner = {}) =>
  JSON.stringify([name, group || EventGroup.GLOBAL, id || DEFAULT_ID])

const listeners = new Map<string, BusListener[]>()
const parents = new Map<string, { id: string; group: string }>()

/**
 * The page's publish and subscribe hub. Listeners belong to an event name, a group and an owner's id; an
 * owner with a parent (a node on its canvas) has its drawing events heard by the parent first.
 */
export class EventBus {
  static on(name: string, listener: BusListener, options: ListenOptions = {}): BusListener {
    const key = keyOf(name, options)
    const list = listeners.get(key) ?? []
    // Lists are replaced, never changed: an emission under way keeps the one it began with.
    if (!list.includes(listener)) listeners.set(key, [...list, listener])
    const { parentGroup, parentId, id } = options
    if (parentGroup && parentId) EventBus.initGroupRelation(id || DEFAULT_ID, parentId, parentGroup)
    return listener
  }

  static off(name: string, listener: BusListener, options?: BusOwner) {
    const key = keyOf(name, options)
    const rest = EventBus.getListeners(name, options).filter((other) => other !== listener)
    if (rest.length) listeners.set(key, rest)
    else listeners.delete(key)
  }

  /** Runs every listener; answers whether one of them answered true. */
  static emit(name: string, data?: unknown, options: EmitOptions = {}): boolean {
    const event: BusEvent = { type: name, source: options.source, data }
    let handled = false
    for (const listener of EventBus.getAllListeners(name, options)) {
      if (listener(event)) handled = true
    }
    return handled
  }

  static initGroupRelation(childId: string, parentId: string, parentGroup: string) {
    parents.set(childId, { id: parentId, group: parentGroup })
  }

  static removeGroupRelation(childId: string) {
    parents.delete(childId)
  }

  static getListeners(name: string, options?: BusOwner): readonly BusListener[] {
    return listeners.get(keyOf(name, options)) ?? []
  }

  static getParentListeners(name: string, options: BusOwner = {}): BusListener[] {
    const found: BusListener[] = []
    if (!allEventNames.has(name)) return found
    let parent = parents.get(options.id || DEFAULT_ID)
    while (parent) {
      found.push(...EventBus.getListeners(name, parent))
      parent = parents.get(parent.id)
    }
    return found
  }

  static getAllListeners(name: string, options?: BusOwner): BusListener[] {
    return [...EventBus.getParentListeners(name, options), ...EventBus.getListeners(name, options)]
  }
}
