/*
 * Pushes one-letter states and reads back the order in which undo and redo give them. States are
 * compared with the default Object.is, so an equal letter counts as the same state. Undo and redo
 * move the present state, so the order of the calls within a test matters.
 */
import { expect, it } from 'vitest'
import { StateManager } from './StateManager'

/**
 * The string leaves out the state shown at the start, as only the answers of next are gathered.
 */
const all = (next: () => string | null) => {
  const states = []
  for (let state = next(); state; state = next()) states.push(state)
  return states.join('')
}

it('keeps the states that a change after an undo leaves behind', () => {
  const history = new StateManager<string>(28)
  for (const state of 'ABBC') history.push(state)
  history.undo()
  history.undo()
  // Held now is ABCAD: the A returned to is appended again before D.
  history.push('D')
  expect(history.redo()).toBeNull()
  expect(all(() => history.undo())).toBe('ACBA')
  expect(all(() => history.redo())).toBe('BCAD')
})

it('holds no more than its depth, also when that is lowered', () => {
  const history = new StateManager<string>(3)
  for (const state of 'ABCD') history.push(state)
  expect(all(() => history.undo())).toBe('CB')
  history.reset()
  history.setMaxStep(1)
  for (const state of 'AB') history.push(state)
  expect(history.undo()).toBeNull()
  expect(history.currentState()).toBe('B')
})

it('lets a change take the place of the newest state only', () => {
  const history = new StateManager<string>()
  history.push('A')
  history.push('B')
  history.amend('C')
  expect(history.undo()).toBe('A')
  // Away from the newest state amend pushes, which leaves ACAD.
  history.amend('D')
  expect(all(() => history.undo())).toBe('ACA')
})

it('leaves redo in reach when the state shown is amended', () => {
  const history = new StateManager<string>()
  for (const state of 'ABC') history.push(state)
  history.undo()
  history.amend('b', true)
  expect(history.redo()).toBe('C')
  expect(all(() => history.undo())).toBe('bA')
})

it('forgets a step that has been taken back', () => {
  const history = new StateManager<string>()
  for (const state of 'ABC') history.push(state)
  history.amend('B')
  expect(history.step).toBe(2)
  expect(all(() => history.undo())).toBe('A')
})
