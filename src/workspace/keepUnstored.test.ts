/*
 * Checks that `mayClose` still tries to store every drawing after the store has refused one.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { FlowFactory } from '@/canvas'
import { addBox, openCanvas } from '@/canvas/testCanvas'
import { LocalStore } from '@/base/storage'
import { mayClose } from './keepUnstored'

afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

it('stores each of the drawings that close, though the first is refused', async () => {
  vi.stubGlobal('document', {})
  const [refused, large] = [openCanvas(), openCanvas()]
  FlowFactory.factory = large.factory
  addBox(large, [100, 100, 100, 50]).data.content = 'x'.repeat(600_000)
  // Taken before the spy is set, since calling `LocalStore.set` inside the mock would run the mock
  // again.
  const write = LocalStore.set
  vi.spyOn(LocalStore, 'set').mockImplementation((key, ...rest) => key !== refused.id && write(key, ...rest))
  addBox(refused, [100, 100, 100, 50])
  addBox(large, [100, 300, 100, 50])
  // Nobody is there to say yes.
  expect(await mayClose([refused.id, large.id])).toBe(false)
  // Two nodes mean that the box added last was written too, although the refused drawing comes
  // first in the list.
  expect(LocalStore.get(large.id).data.canvasData.nodes).toHaveLength(2)
})
