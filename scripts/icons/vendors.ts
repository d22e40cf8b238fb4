/*
 * Gathers the artwork of the vendors under one name each.
 */
import { aliCloud } from './artwork/aliCloud.ts'
import { aws } from './artwork/aws.ts'
import { bpmn } from './artwork/bpmn.ts'
import { cisco } from './artwork/cisco.ts'

export const vendors = { aws, aliCloud, cisco, bpmn }
