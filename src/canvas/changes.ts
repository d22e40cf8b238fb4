// Commands that change the drawing. What is being written there is kept, and ends, before each of them.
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
export { cutGroup, cutNode, cutSelected, pasteClipboardData } from './clipboard'
export {
  addNodeFromImageFile,
  addNodeFromImgUrl,
  addNodeFromMyComponent,
  onDragDrop,
  uploadCustomNodeImage,
} from './drops'
export { cancelGroup, cancelSelectedGroup, selectedToGroup } from './groups'
export { redo, undo } from './history'
export { bottomLayer, downLayer, topLayer, upLayer } from './layers'
export { addConnectLine, addLine } from './lineWiring'
export { addBeside, addInLane, addInPlace, insertNode, replaceNode } from './nodeCommands'
export { recoverDataFromJsonObj } from './openDocument'
export {
  removeGroup,
  removeLineById,
  removeSelectedGroup,
  removeSelectedItems,
  removeSelectedLine,
  removeSelectedNode,
} from './removal'
export { cancelRotation, rotateNode } from './rotation'
export { updateAllLineStyle, updateAllNodeStyle, updateSketch } from './styleCommands'
