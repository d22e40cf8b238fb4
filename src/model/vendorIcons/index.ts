import { NodeTypeGroup } from '../nodeTypeGroup.ts'
import { aliCloud } from './aliCloud.ts'
import { aws } from './aws.ts'
import { bpmn } from './bpmn.ts'
import { cisco } from './cisco.ts'
import type { Vendor } from './Vendor.ts'

/** In the order in which the component chooser shows them. */
export const vendors: readonly Vendor[] = [aliCloud, aws, cisco, bpmn]

export interface VendorIcon {
  type: number
  member: string
  name: string
  keywords: string
  category: NodeTypeGroup
}

function* iconsOf({ icons: runs, keywords }: Vendor): Generator<VendorIcon> {
  for (const { category, first, icons } of runs) {
    let type = first
    for (const line of icons.trim().split('\n')) {
      const end = line.indexOf(' ')
      const member = end < 0 ? line : line.slice(0, end)
      yield { type: type++, member, name: end < 0 ? line : line.slice(end + 1), keywords, category }
    }
  }
}

/** All icon types of the vendors in ascending order. */
export const vendorIcons: readonly VendorIcon[] = vendors
  .flatMap((vendor) => [...iconsOf(vendor)])
  .sort((a, b) => a.type - b.type)

/**
 * The vendor of each category whose pictures are an icon set, loaded by itself. The shapes of the common BPMN category
 * are those of the others.
 */
export const iconSetVendors: ReadonlyMap<NodeTypeGroup, Vendor> = new Map(
  vendors.flatMap((vendor) =>
    vendor.categories
      .filter(([category]) => category !== NodeTypeGroup.BPMN_COMMON)
      .map(([category]) => [category, vendor] as const),
  ),
)
