/*
 * Runs the icon registry against the real icon sets, with the view and canvas modules replaced by
 * empty containers that it fills. The tests share the registry's state: a set loaded in one stays
 * loaded in the next. They cover a failed fetch and its repetition, sets needed through another
 * category, and the completeness of the vendor pictures.
 */
import { iconSets } from 'virtual:icon-sets'
import { expect, it, vi } from 'vitest'
import { allNodeTypeGroups, groupNodeTypes, nodeTypeByName, NodeTypeGroup, NodeTypeRegistry } from '@/model'

vi.mock('@/views', () => ({ presetGraphIcons: new Map() }))
vi.mock('@/canvas', () => ({ typeLoaders: new Set(), typePictures: {} }))
/**
 * Imported after the mocks are declared, so this is the very map the registry writes to.
 */
const { presetGraphIcons } = await import('@/views')
const { loadIconSet, loadIconSets } = await import('./IconRegistry')

it('settles a set that cannot be fetched, and asks for it again', async () => {
  // Holds back the repeated request, which would otherwise come after 5 seconds.
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockReturnValue()
  const { AWS_ROBOTICS: fetchSet } = iconSets
  const group = NodeTypeGroup.AWS_ROBOTICS
  iconSets.AWS_ROBOTICS = () => Promise.reject(new Error('offline'))
  const callback = vi.fn()
  loadIconSet(group, callback)
  expect(await loadIconSets([group, NodeTypeGroup.SHAPE])).toEqual([false, true])
  expect(callback).not.toHaveBeenCalled()

  const fetched = (iconSets.AWS_ROBOTICS = vi.fn(fetchSet))
  // Starts the repeated request at once. Timers that it sets itself are not run.
  vi.runOnlyPendingTimers()
  vi.useRealTimers()
  expect(await Promise.all([loadIconSets([group]), loadIconSets([group])])).toEqual([[true], [true]])
  // The repeated request and both calls above share one load.
  expect(fetched).toHaveBeenCalledOnce()
  expect(presetGraphIcons.get(nodeTypeByName('AWS_ROBOMAKER')!)).toMatch(/^<svg/)
  loadIconSet(group, callback)
  // With the set loaded the callback runs before `loadIconSet` returns, so nothing is awaited.
  expect(callback).toHaveBeenCalledOnce()
})

it('loads the sets in which the common shapes of processes are', async () => {
  // The types of this category may belong to several sets; the answer is still one value per
  // category asked for.
  expect(await loadIconSets([NodeTypeGroup.BPMN_COMMON])).toEqual([true])
  const types = ['DATA_OBJECT', 'BPMN_SUB_PROCESS', 'EXCLUSIVE_GATEWAY_WITHOUT_MARKER'].map(nodeTypeByName)
  expect(types.map((type) => presetGraphIcons.has(type!))).toEqual([true, true, true])
})

/** Products that share their picture. */
const twins = new Map([
  [NodeTypeGroup.AWS_BUSINESS_APPLICATIONS, 3],
  [NodeTypeGroup.AWS_MEDIA_SERVICES, 4],
])

// A fresh checkout draws them all first.
it('has a picture of its own for every vendor icon', async () => {
  vi.spyOn(console, 'info').mockReturnValue()
  expect(await loadIconSets(allNodeTypeGroups)).not.toContain(false)
  const vendorGroups = allNodeTypeGroups.filter((group) => NodeTypeGroup[group] in iconSets)
  expect(vendorGroups).toHaveLength(53)
  // Counts node types, so one that occurs in several sets counts once. Both totals change when
  // icons are added or removed.
  expect(presetGraphIcons.size).toBe(1522)
  for (const group of vendorGroups) {
    const pictures = groupNodeTypes[group].map((type) => presetGraphIcons.get(type))
    for (const picture of pictures) expect(picture).toMatch(/^<(svg|img) [^<]+>/)
    // Titles are removed, as they would make equal drawings look different.
    const drawings = new Set(pictures.map((picture) => picture?.replace(/<title>.*<.title>/, '')))
    expect(drawings.size, NodeTypeGroup[group]).toBe(pictures.length - (twins.get(group) ?? 0))
  }
  // The size was read from the picture's markup and written into the template during loading.
  const { style, editable } = NodeTypeRegistry.get(nodeTypeByName('BPMN_DATA_STORE')!)!
  expect({ ...style, editable }).toMatchObject({ width: 60, height: 50, editable: true })
}, 60_000)
