/*
 * Pins what the class and column models promise: whether a column permits null, dependence between
 * classes, and the order of classes. The tests link classes by pushing into their arrays of
 * parents and dependencies, and then ask.
 */
import { expect, it } from 'vitest'
import { AccessLevel, ClassModel, ClassModelType, ColumnModel, orderByDependence } from '.'

const model = (name: string) => new ClassModel(ClassModelType.CLASS, name, AccessLevel.PUBLIC)

it('keeps a false permitNull', () => {
  expect(new ColumnModel('id', '', 'int').permitNull).toBe(true)
  expect(new ColumnModel('id', '', 'int', undefined, undefined, 0, false).permitNull).toBe(false)
})

it('answers dependence by name, also in circles', () => {
  const [a, b, c] = ['A', 'B', 'C'].map(model)
  a.dependencyModels.push(b)
  b.dependencyModels.push(a)
  expect(a.isDependentOn(b)).toBe(true)
  expect(a.isDependentOn(c)).toBe(false)
  // Another object named B answers like the one that was pushed, so dependence doesn't hang on
  // identity.
  expect(a.isDependentOn(model('B'))).toBe(true)
})

it('orders each model after those it depends on, and keeps all of a circle', () => {
  const [a, b, c, d, e] = ['A', 'B', 'C', 'D', 'E'].map(model)
  a.extendsParents.push(c)
  c.implementsParents.push(d)
  e.dependencyModels.push(b)
  b.dependencyModels.push(e)
  const names = orderByDependence([a, b, c, d, e]).map(({ name }) => name)
  // B is reached before E but depends on it, so E goes out first.
  expect(names).toEqual(['D', 'C', 'A', 'E', 'B'])

  // A parent that makes its children still comes first.
  d.dependencyModels.push(c)
  expect(orderByDependence([a, c, d])).toEqual([d, c, a])
})
