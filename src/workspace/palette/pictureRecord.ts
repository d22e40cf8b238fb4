import { fitPicture } from '@/canvas'
import { type NodeData, NodeType, NodeTypeRegistry } from '@/model'

/** The record of a picture node that shows an address. */
export function pictureRecord(address: string, name?: string): NodeData {
  const record = NodeTypeRegistry.get(NodeType.RECTANGLE_PICTURE)!.deepClone()
  record.style.bgPicture = address
  if (name) record.desc = name
  return record
}

/** The same in the picture's proportions, once it is loaded. */
export async function fittedPictureRecord(address: string, name?: string): Promise<NodeData> {
  const record = pictureRecord(address, name)
  Object.assign(record.style, await fitPicture(address, record.style))
  return record
}
