/*
 * Exercises the event bus through its static methods, with listeners that append to an array, so
 * the assertions check order as well as delivery. The listeners stay registered in module state
 * from one test to the next, and the tests keep apart by using different event names.
 */
import { expect, test } from 'vitest'
import { EventGroup, NodeEvent } from './events'
import { EventBus } from './bus'

const canvas = { group: EventGroup.FLOW_CANVAS, id: 'canvas' }
const node = { group: EventGroup.FLOW_NODE, id: 'node' }

test('a node is heard by its canvas first, until the relation ends', () => {
  const heard: string[] = []
  EventBus.on(NodeEvent.MOVED, () => heard.push('node'), {
    ...node,
    parentGroup: canvas.group,
    parentId: canvas.id,
  })
  EventBus.on(NodeEvent.MOVED, ({ source }) => void heard.push(`canvas heard ${source}`), canvas)

  // The node's listener returns the new length from push, here 2, which is truthy and so counts as
  // handled; the canvas listener returns nothing.
  expect(EventBus.emit(NodeEvent.MOVED, undefined, { ...node, source: 'me' })).toBe(true)
  expect(heard.splice(0)).toEqual(['canvas heard me', 'node'])
  EventBus.emit(NodeEvent.MOVED, undefined, canvas)
  expect(heard.splice(0)).toEqual(['canvas heard undefined'])
  EventBus.removeGroupRelation(node.id)
  EventBus.emit(NodeEvent.MOVED, undefined, node)
  expect(heard).toEqual(['node'])
})

test('every listener runs, and one true answer is enough', () => {
  const calls: unknown[] = []
  const no = EventBus.on('A', ({ data }) => void calls.push(data))
  const yes = EventBus.on('A', ({ data }) => calls.push(data) > 0)
  // A second registration under the same key is ignored, so event 1 is recorded twice, not three
  // times.
  EventBus.on('A', no)
  expect(EventBus.emit('A', 1)).toBe(true)
  expect(calls).toEqual([1, 1])
  EventBus.off('A', yes)
  expect(EventBus.emit('A', 2)).toBe(false)
  EventBus.off('A', no)
  expect(EventBus.emit('A', 3)).toBe(false)
  expect(calls).toEqual([1, 1, 2])
})

test('a listener that leaves while an event is delivered does not disturb the others', () => {
  const calls: string[] = []
  const once = EventBus.on('B', () => {
    calls.push('once')
    EventBus.off('B', once)
  })
  EventBus.on('B', () => void calls.push('always'))
  EventBus.emit('B')
  EventBus.emit('B')
  expect(calls).toEqual(['once', 'always', 'always'])
})
