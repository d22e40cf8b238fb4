// What screens, views and nodes call on a canvas. The modules of this folder import each other's functions instead.
export {
  disableSource,
  disableTarget,
  enableSource,
  enableTarget,
  hideNodeAnchors,
  showNodeAnchors,
} from './anchors'
export { copyCurrentGroup, copyCurrentNode, copySelected, selectedText } from './clipboard'
export { export, generateExportData, generateExportObjectData } from './document'
export { convertToImgAndDownload } from './exportImage'
export { followDocument } from './followDocument'
export { exitFullScreen, hideFullPreviewImg, showFullPreviewImg, showFullScreen } from './fullScreen'
export { onCanvasDrag, onCanvasMultiSelect } from './gestures'
export {
  alignNodePosByComponentLine,
  findNearbyLines,
  getRelativeLineById,
  hideComponentRelativeLine,
} from './guides'
export { pushState, updateStateMaxStep } from './history'
export { holdTogether, takeIntoLane } from './lanes'
export { getNodezIndex, setNodezIndex } from './layers'
export { applyLineOptions, initLineCanvas, updateLineConfig, updateLineOptions } from './lineWiring'
export { findNodeById, getAllContainerNodes, getLine, getLineById } from './lookup'
export { addNode, lockAspectRatio, takeLooseEnds, waitingLine } from './nodeCommands'
export { repaint, repaints, showOrHideInNodeLines } from './nodeLines'
export { computeCanvasSize, removeBlankArea, resizeCanvas, setSize } from './paperSize'
export { removeNode } from './removal'
export { onMouseHover } from './rotation'
export { save, store, storeNow } from './saving'
export {
  checkUnSelected,
  getMovedNodes,
  getPlainSelectedNodes,
  getSelectedUnits,
  getSizableNodes,
  hasMovable,
  hasSelected,
  hasSelectedTargets,
  selectAll,
  selectAllLines,
  selectAllNode,
  selectLineById,
  selectNewNode,
  selectNode,
  selectNodes,
  selectSameTypeNodes,
  unselectAll,
  unSelectNode,
} from './selection'
export { moveViewArea, updatePreviewImgNow } from './smallPictures'
export {
  switchSelectedNodesRadius,
  updateLineStyle,
  updateNodeStyle,
  updateSelectedNodesStyle,
  updateSelectedStyle,
} from './styleCommands'
export {
  canvasPoint,
  getMouseEventCurrentPos,
  getPageOffsetArea,
  keepInView,
  moveViewOnMouseWheel,
  notePlace,
  notePointer,
  scaleCanvas,
  setZoom,
  stepIntoView,
  updateDragCanvas,
  updateViewArea,
} from './viewport'
export { setLineText } from './labelEditor'
export { addItem, dropEmptyRow, editForm, editText, writeNextRow } from './nodeTexts'
export { cancelWriting, endWriting, endWriting as unEditAllCompositeItemNodes } from './writing'
export { watchLanes } from './watchLanes'

// Public as well, though nothing here calls them on a canvas.
export { importExists } from './openDocument'
export { getSelectedNodeIds, switchNodeSelectedStatus } from './selection'
