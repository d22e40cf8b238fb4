/*
 * Runs staysFor against the real router, first without navigation and then with a push while the
 * work is pending.
 */
import { expect, test } from 'vitest'
import { router, staysFor } from './router'

test('who has gone elsewhere while something slow was done has not stayed', async () => {
  for (const path of ['/here', '/there']) router.addRoute({ path, component: {} })
  await router.push('/here')
  expect(await staysFor(Promise.resolve())).toBe(true)

  const stays = staysFor(new Promise((done) => setTimeout(done)))
  void router.push('/there')
  expect(await stays).toBe(false)
})
