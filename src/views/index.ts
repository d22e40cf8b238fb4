export { default as CommonGraphNode } from './CommonGraphNode.vue'
export { default as ComponentLineView } from './ComponentLineView.vue'
export { default as CompositeItemNode } from './CompositeItemNode.vue'
export { default as DragResizeBox } from './DragResizeBox.vue'
export { default as DrawSurface } from './DrawSurface.vue'
export { default as LineImage } from './LineImage.vue'
export { default as CommonFlowNodeComponent } from './NodeWrapper.vue'
export {
  borderDashArray,
  dropShadow,
  fitToPreviewBox,
  nodeOrRecord,
  nodeOrThrow,
  type NodeViewProps,
  pictureUrl,
} from './nodeView'
export { iconViewByGraphType } from './iconNames'
export { initDrawComponents, registerDrawComponents } from './registration'
export { shownLines } from './shownLines'
export { GRADIENT, presetGraphIcons } from './vendorIcons'
export { default as WatermarkItemView } from './WatermarkItemView.vue'
