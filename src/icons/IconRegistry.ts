import { typeLoaders } from '@/canvas'
import { allNodeTypeGroups, getNodeTypeGroups, nodeTypeGroupInfo, NodeTypeGroup } from '@/model'
import { presetGraphIcons } from '@/views'

/** The picture of one node type: an SVG document, or the markup of a picture element. */
export type IconMarkup = string

/** What the file of a set exports: a picture for each node type of its category. */
export interface IconSetModule {
  icons: ReadonlyMap<number, IconMarkup>
}

/** The files of the icon sets, each loaded by itself: `sets/aws-compute.ts` for AWS_COMPUTE. */
export const iconSetFiles = import.meta.glob<IconSetModule>('./sets/*.ts')

interface IconSet {
  file: string
  loaded: boolean
  /** The load under way, which all askers share. */
  loading?: Promise<boolean>
}

/** One set for each vendor category. The shapes of the common BPMN category are those of the others. */
const iconSetsByGroup = new Map<NodeTypeGroup, IconSet>(
  allNodeTypeGroups
    .filter((group) => !nodeTypeGroupInfo[group].preset && group !== NodeTypeGroup.BPMN_COMMON)
    .map((group) => {
      const name = NodeTypeGroup[group].toLowerCase().replaceAll('_', '-')
      return [group, { file: `./sets/${name}.ts`, loaded: false }]
    }),
)

/** Whether the program brings the pictures of a category; those of its own shapes need none. */
export function hasIconSet(group: NodeTypeGroup): boolean {
  const set = iconSetsByGroup.get(group)
  return !set || set.file in iconSetFiles
}

/** Answers whether the set is there. One that could not be fetched is fetched anew at the next request. */
async function load(group: NodeTypeGroup, set: IconSet): Promise<boolean> {
  try {
    const { icons } = await iconSetFiles[set.file]()
    console.info(`${group} icons inited.`)
    for (const [type, markup] of icons) presetGraphIcons.set(type, markup)
    set.loaded = true
  } catch (error) {
    console.error(error)
  }
  set.loading = undefined
  return set.loaded
}

function request(group: NodeTypeGroup): Promise<boolean> {
  const set = iconSetsByGroup.get(group)
  if (!set || set.loaded) return Promise.resolve(true)
  if (!hasIconSet(group)) return Promise.resolve(false)
  return (set.loading ??= load(group, set))
}

/** Runs the callback once the set is there: at once when nothing has to be loaded, never when the load fails. */
export function loadIconSet(group: NodeTypeGroup, callback?: () => void) {
  if (iconSetsByGroup.get(group)?.loaded !== false) callback?.()
  else void request(group).then((loaded) => loaded && callback?.())
}

/** Loads what is missing; always completes, with false for each set that could not be fetched. */
export function loadIconSets(groups: readonly NodeTypeGroup[]): Promise<boolean[]> {
  return Promise.all(groups.map(request))
}

// A drawing is read once the icon sets of its nodes have been asked for.
typeLoaders.add((types) => {
  const groups = new Set([...types].flatMap(getNodeTypeGroups))
  const missing = [...groups].filter((group) => iconSetsByGroup.get(group)?.loaded === false)
  return missing.length ? loadIconSets(missing) : undefined
})
