/*
 * Describes a drawing as plain JSON data, with view settings, canvas content and lines as three
 * optional parts. Nodes, connectors and groups stand in flat lists beside each other; connectors
 * and groups refer to nodes by id, so ids must survive storing unchanged.
 */
import type { StoredLines } from '@/lines'
import type { CanvasMode, CanvasStatus, DiagramType, LineOptions, NodeData, NodeTypeGroup } from '@/model'
import { generateUuid } from '@/base/ids'
import type { SketchSettings } from './viewData'

/** A drawing as it is stored, exported, handed between screens and kept for undo. */
export interface DrawingDocument {
  id: string
  data: {
    viewData?: StoredViewData
    canvasData?: StoredCanvasData
    otherData?: StoredLines
    /** Where older documents keep `otherData`. */
    linelineData?: StoredLines
  }
}

/**
 * Every field may be missing, so a reader needs a fallback for each: updateViewData takes a
 * default, keeps the present value or skips the field.
 */
export interface StoredViewData {
  id?: string
  name?: string
  diagramType?: DiagramType
  pkgName?: string
  mode?: CanvasMode
  style?: unknown
  width?: number
  height?: number
  viewWidth?: number
  viewHeight?: number
  scale?: number
  smallPreviewImgUrl?: string
  lineOptions?: LineOptions
  nodeStyle?: Partial<NodeData['style']>
  sketch?: SketchSettings
  removedInitGroupTypes?: NodeTypeGroup[]
  nodeGroupTypes?: NodeTypeGroup[]
}

export interface StoredCanvasData {
  status?: CanvasStatus
  nodes: StoredNode[]
  connectors: StoredConnector[]
  groups: StoredGroup[]
}

export interface StoredNode {
  id: string
  name?: string
  data: NodeData
}

export interface StoredConnector {
  id: string
  name?: string
  data: { preNodeId: string; nextNodeId: string; style: LineOptions }
}

export interface StoredGroup {
  id: string
  name?: string
  nodeIds: string[]
  /**
   * Groups nest to any depth, so going through them takes recursion.
   */
  subGroupDatas: StoredGroup[]
}

export const newDrawingId = () => `DrawCanvas_${generateUuid()}`
