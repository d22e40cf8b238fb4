// What screens, views and nodes call on a canvas. The modules of this folder import each other's functions instead.
export {
  alignBottom,
  alignHorizontalCenter,
  alignLeft,
  alignRight,
  alignTop,
  alignVerticalCenter,
  equalHeight,
  equalHorizotalMiddleDistance,
  equalVerticalMiddleDistance,
  equalWidth,
  equalWidthHeight,
  moveBottomOnePx,
  moveLeftOnePx,
  moveRightOnePx,
  moveTopOnePx,
} from './align'
export {
  disableSource,
  disableTarget,
  enableSource,
  enableTarget,
  hideNodeAnchors,
  showNodeAnchors,
} from './anchors'
export {
  copyCurrentGroup,
  copyCurrentNode,
  copySelected,
  cutGroup,
  cutNode,
  cutSelected,
  pasteClipboardData,
} from './clipboard'
export { export, generateExportData, generateExportObjectData } from './document'
export {
  addNodeFromImageFile,
  addNodeFromImgUrl,
  addNodeFromMyComponent,
  onDragDrop,
  uploadCustomNodeImage,
} from './drops'
export { convertToImgAndDownload } from './exportImage'
export { exitFullScreen, hideFullPreviewImg, showFullPreviewImg, showFullScreen } from './fullScreen'
export { onCanvasDrag, onCanvasMultiSelect } from './gestures'
export { cancelGroup, cancelSelectedGroup, selectedToGroup } from './groups'
export {
  alignNodePosByComponentLine,
  findNearbyLines,
  getRelativeLineById,
  hideComponentRelativeLine,
} from './guides'
export { pushState, redo, undo, updateStateMaxStep } from './history'
export { bottomLayer, downLayer, getNodezIndex, setNodezIndex, topLayer, upLayer } from './layers'
export {
  addConnectLine,
  addLine,
  applyLineOptions,
  initLineCanvas,
  setLineText,
  updateLineConfig,
  updateLineOptions,
} from './lineWiring'
export { findNodeById, getAllContainerNodes, getLine, getLineById } from './lookup'
export {
  addBeside,
  addInPlace,
  addNode,
  insertNode,
  lockAspectRatio,
  replaceNode,
  waitingLine,
} from './nodeCommands'
export { repaint, repaints, showOrHideInNodeLines } from './nodeLines'
export { recoverDataFromJsonObj } from './openDocument'
export { computeCanvasSize, removeBlankArea, resizeCanvas, setSize } from './paperSize'
export {
  removeGroup,
  removeLineById,
  removeNode,
  removeSelectedGroup,
  removeSelectedLine,
  removeSelectedItems,
  removeSelectedNode,
} from './removal'
export { cancelRotation, onMouseHover, rotateNode } from './rotation'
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
  unEditAllCompositeItemNodes,
  unselectAll,
  unSelectNode,
} from './selection'
export { moveViewArea, updatePreviewImgNow } from './smallPictures'
export {
  switchSelectedNodesRadius,
  updateAllLineStyle,
  updateAllNodeStyle,
  updateLineStyle,
  updateNodeStyle,
  updateSelectedNodesStyle,
  updateSelectedStyle,
  updateSketch,
} from './styleCommands'
export {
  canvasPoint,
  getMouseEventCurrentPos,
  getPageOffsetArea,
  keepInView,
  moveViewOnMouseWheel,
  notePointer,
  scaleCanvas,
  setZoom,
  stepIntoView,
  updateDragCanvas,
  updateViewArea,
} from './viewport'

// Public as well, though nothing here calls them on a canvas.
export { importExists } from './openDocument'
export { getSelectedNodeIds, switchNodeSelectedStatus } from './selection'
