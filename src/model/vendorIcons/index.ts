import type { NodeTypeGroup } from '../nodeTypeGroup'
import { aliCloudIcons } from './aliCloud'
import { awsIcons } from './aws'
import { bpmnIcons } from './bpmn'
import { ciscoIcons } from './cisco'
import type { IconRun } from './iconRun'

export interface VendorIcon {
  type: number
  member: string
  name: string
  keywords: string
  category: NodeTypeGroup
}

function* read(runs: IconRun[], keywords: string): Generator<VendorIcon> {
  for (const { category, first, icons } of runs) {
    let type = first
    for (const line of icons.trim().split('\n')) {
      const end = line.indexOf(' ')
      const member = end < 0 ? line : line.slice(0, end)
      yield { type: type++, member, name: end < 0 ? line : line.slice(end + 1), keywords, category }
    }
  }
}

/** All icon types of the vendor sets in ascending order. */
export const vendorIcons: readonly VendorIcon[] = [
  ...read(awsIcons, '组件,aws,icon'),
  ...read(aliCloudIcons, '组件,alicloud,阿里云,icon'),
  ...read(ciscoIcons, '组件,cisco,思科,icon'),
  ...read(bpmnIcons, '组件,bpmn,流程'),
]
