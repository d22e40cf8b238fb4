import { reactive, ref } from 'vue'
import { CanvasMode, type DiagramType, type LineOptions, type NodeData, type NodeType } from '@/model'
import type { FlowNode } from '@/nodes'
import { canvasViewDefaults, EditorSettings } from '@/base/settings'

/** How wide the minimap is, in px. */
export const MINIMAP_WIDTH = 160

export const LARGEST_ZOOM = 6
export const SMALLEST_ZOOM = 0.01

/** The hand-drawn look of a whole drawing. */
export interface SketchSettings {
  enableStroke?: boolean
  enableFill?: boolean
  roughness?: number
  fillStyle?: string
}

/** What the canvas view draws for one node; composite items are drawn by their composite. */
export interface NodeEntry {
  id: string
  autoId: string
  type: NodeType
  order: number
}

/** Reactive, under its plain type: the nodes a record may name stay raw. */
const record = <T extends object>(value: T) => reactive(value) as T

/** The page is shown in full screen, with all its drawings. */
const pageIsFull = ref(false)

interface NewCanvas {
  id: string
  name: string
  diagramType: DiagramType
  width?: number
  height?: number
  pkgName?: string
}

/** What views, panes and dialogs read of an open drawing. */
export function createViewData({ id, name, diagramType, width, height, pkgName }: NewCanvas) {
  return record({
    id,
    name,
    pkgName,
    diagramType,
    mode: CanvasMode.SMART as CanvasMode,
    /** A selection rectangle is being drawn; stays set until the next press. */
    reactSelect: false,
    /** Some text of the drawing is being edited in place. */
    enableEdit: false,
    showPreview: EditorSettings.defaultSettings.showPreview,
    get fullScreen() {
      return pageIsFull.value
    },
    set fullScreen(isFull: boolean) {
      pageIsFull.value = isFull
    },
    showFullPreview: false,
    /** The visible part of the canvas, on the minimap. */
    previewViewArea: { x: 0, y: 0, width: 0, height: 0 },
    showPreviewNode: false,
    /** The node of the palette under the pointer, shown beside it in full size. */
    previewNodeData: undefined as NodeData | undefined,
    editMode: {
      edit: true,
      /** The surface is larger than its view: dragging it scrolls. */
      dragCanvas: false,
      grid: true,
      typeIcon: true,
      selectNode: false,
      disableAllUpdate: false,
    },
    width: width ?? canvasViewDefaults.width,
    height: height ?? canvasViewDefaults.height,
    viewWidth: canvasViewDefaults.viewWidth,
    viewHeight: canvasViewDefaults.viewHeight,
    scale: canvasViewDefaults.scale,
    /** How far the paper lies from its place on the desk, in px: so that what is drawn stands while it grows. */
    drift: { x: 0, y: 0 },
    nodes: new Map<string, NodeEntry>(),
    /** Ids of the alignment guides on show. */
    componentLines: new Set<string>(),
    selectNodeShow: false,
    replaceNodeShow: false,
    selectNodeData: undefined as NodeData | undefined,
    selectedNodeId: undefined as string | undefined,
    selectedNodeType: undefined as NodeType | undefined,
    replaceTypes: [] as number[],
    replaceNodeTypes: [] as NodeType[],
    /** The drawing as it is shown has been stored. */
    saved: true,
    /** The store has no room for the last changes. */
    refused: false,
    /** Another window has deleted the drawing: until it changes again, it is only here. */
    deleted: false,
    /** False while a document is being opened. */
    imported: true,
    exporting: false,
    /** While a picture is taken: nodes that stand in the page wherever the view is. */
    pictured: undefined as ReadonlySet<string> | undefined,
    busy: false,
    /** No node is being moved, resized or turned: those who wait for that ask the canvas whether it is at rest. */
    enableNodeRotate: true,
    /** Carried in the document, used by nobody. */
    style: undefined as unknown,
  })
}
export type CanvasViewData = ReturnType<typeof createViewData>

export function createViewExtData(lineOptions: LineOptions) {
  return record({
    scrollPos: { left: 0, top: 0 },
    /** Last pointer position, in canvas units. */
    cursorPos: { x: 0, y: 0 },
    sketch: {} as SketchSettings,
    rotate: {
      pos: { x: 0, y: 0 },
      showRotate: false,
      rotateAngle: 0,
      rotateSelectedNode: undefined as FlowNode | undefined,
    },
    /** The drawing's default style for new nodes. */
    nodeStyle: {} as Partial<NodeData['style']>,
    /** The drawing's default style for new lines. */
    lineOptions,
  })
}
export type CanvasViewExtData = ReturnType<typeof createViewExtData>
