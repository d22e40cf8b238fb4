import { expect, it, vi } from 'vitest'
import { NodeTypeGroup } from '@/model'

vi.mock('@/views', () => ({ presetGraphIcons: new Map() }))
vi.mock('@/canvas', () => ({ typeLoaders: new Set() }))
const { presetGraphIcons } = await import('@/views')
const { iconSetFiles, loadIconSet, loadIconSets } = await import('./IconRegistry')

const group = NodeTypeGroup.AWS_ROBOTICS
const file = './sets/aws-robotics.ts'

it('settles a set that cannot be fetched, and fetches it anew at the next request', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  iconSetFiles[file] = () => Promise.reject(new Error('offline'))
  const callback = vi.fn()
  loadIconSet(group, callback)
  expect(await loadIconSets([group, NodeTypeGroup.SHAPE])).toEqual([false, true])
  expect(callback).not.toHaveBeenCalled()

  const fetched = vi.fn(async () => ({ icons: new Map([[64701, '<svg/>']]) }))
  iconSetFiles[file] = fetched
  expect(await Promise.all([loadIconSets([group]), loadIconSets([group])])).toEqual([[true], [true]])
  expect(fetched).toHaveBeenCalledOnce()
  expect(presetGraphIcons.get(64701 as never)).toBe('<svg/>')
  loadIconSet(group, callback)
  expect(callback).toHaveBeenCalledOnce()
})
