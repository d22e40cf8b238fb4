import { iconSets } from 'virtual:icon-sets'
import { typeLoaders, typePictures } from '@/canvas'
import { getNodeTypeGroups, groupNodeTypes, nodeTypeByName, NodeTypeGroup } from '@/model'
import { iconSetVendors } from '@/model/vendorIcons'
import { inTime } from '@/base/timing'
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
  const { icons } = await inTime(iconSets[NodeTypeGroup[group]](), 20_000)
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

/** The sets that hold the pictures of a category: it may offer types of others. */
function setsOf(group: NodeTypeGroup) {
  const holders = new Set(groupNodeTypes[group].flatMap(getNodeTypeGroups))
  return [...iconSetsByGroup].filter(([key]) => holders.has(key))
}

const isMissing = (group: NodeTypeGroup) => setsOf(group).some(([, { loaded }]) => !loaded)

async function request(group: NodeTypeGroup): Promise<boolean> {
  const missing = setsOf(group).filter(([, { loaded }]) => !loaded)
  const loaded = await Promise.all(missing.map(([key, set]) => (set.loading ??= load(key, set))))
  return loaded.every(Boolean)
}

/** Runs the callback once the set is there: at once when nothing has to be loaded, never when the load fails. */
export function loadIconSet(group: NodeTypeGroup, callback?: () => void) {
  if (!isMissing(group)) callback?.()
  else void request(group).then((loaded) => loaded && callback?.())
}

/** Loads what is missing; always completes, with false for each set that could not be fetched. */
export function loadIconSets(groups: readonly NodeTypeGroup[]): Promise<boolean[]> {
  return Promise.all(groups.map(request))
}

// A drawing is read once the icon sets of its nodes have been asked for.
typeLoaders.add((types) => {
  const groups = new Set([...types].flatMap(getNodeTypeGroups))
  const missing = [...groups].filter(isMissing)
  return missing.length ? loadIconSets(missing) : undefined
})
typePictures.find = smallPicture
