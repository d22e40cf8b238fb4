import { type NodeData, NodeType, NodeTypeRegistry } from '@/model'

/** The record of a picture node that shows an address. */
export function pictureRecord(address: string, name?: string): NodeData {
  const record = NodeTypeRegistry.get(NodeType.RECTANGLE_PICTURE)!.deepClone()
  record.style.bgPicture = address
  if (name) record.desc = name
  return record
}
