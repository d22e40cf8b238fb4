/*
 * Guards that loading the model pulls in neither vue nor a page's document.
 */
import { expect, test, vi } from 'vitest'

// Vitest hoists this call, and the factory throws once anything imports vue.
vi.mock('vue', () => {
  throw new Error('loaded the framework')
})

test('the model loads without the framework and without a page', async () => {
  expect(globalThis.document).toBeUndefined()
  await expect(import('.')).resolves.toHaveProperty('NodeTypeRegistry')
}, 30_000)
