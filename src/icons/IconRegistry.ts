import { iconSets } from 'virtual:icon-sets'
import { typeLoaders, typePictures } from '@/canvas'
import { getNodeTypeGroups, nodeTypeByName, NodeTypeGroup } from '@/model'
import { iconSetVendors } from '@/model/vendorIcons'
import { presetGraphIcons } from '@/views'
import { ImageIconHelper, svgAddress } from './ImageIconHelper'
import { smallPicture } from './smallPictures'

/** The picture of one node type: an SVG document, or the markup of a picture element. */
export type IconMarkup = string

interface IconSet {
  loaded: boolean
  /** The load under way, which all askers share. */
  loading?: Promise<boolean>
  /** Seconds until a set that could not be fetched is asked for again. */
  patience: number
}

const iconSetsByGroup = new Map<NodeTypeGroup, IconSet>(
  [...iconSetVendors.keys()].map((group) => [group, { loaded: false, patience: 5 }]),
)

async function fetchIcons(group: NodeTypeGroup): Promise<Map<number, IconMarkup>> {
  const { icons } = await iconSets[NodeTypeGroup[group]]()
  const documents = Object.entries(icons).map(([name, svg]) => [nodeTypeByName(name)!, svg] as const)
  const { picturesHaveSize, editable } = iconSetVendors.get(group)!
  if (!picturesHaveSize) return new Map(documents)
  const pictures = new Map(
    documents.map(([type, svg]) => [type, ImageIconHelper.generateImageElement(svgAddress(svg))]),
  )
  ImageIconHelper.loadImgAndUpdateAutoSize(pictures, editable)
  return pictures
}

/** Answers whether the set is there. One that could not be fetched is asked for again, ever more patiently. */
async function load(group: NodeTypeGroup, set: IconSet): Promise<boolean> {
  try {
    const icons = await fetchIcons(group)
    console.info(`${group} icons inited.`)
    for (const [type, markup] of icons) presetGraphIcons.set(type, markup)
    set.loaded = true
  } catch (error) {
    console.error(error)
    setTimeout(() => void request(group), 1000 * set.patience)
    set.patience *= 2
  }
  set.loading = undefined
  return set.loaded
}

function request(group: NodeTypeGroup): Promise<boolean> {
  const set = iconSetsByGroup.get(group)
  if (!set || set.loaded) return Promise.resolve(true)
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
typePictures.find = smallPicture
