/*
 * Lists the keys and mouse gestures beside what they do. A key that belongs to a command is taken
 * from `commands`, so a new binding there shows up here by itself. The wheel gestures and F5 are
 * written out by hand and must be kept in step by hand.
 */
import type { Phrase } from '@/plugins/locales'
import { type CommandId, commands } from '../commands'

/**
 * The `!` silences the compiler: a command without a key would put undefined into the list. The
 * keys are read while this module loads, so `commands` must be filled by then.
 */
const key = (id: CommandId) => commands[id].key!

/** Keys and gestures with what they do, to be translated. */
export const shortcuts: [keys: string, what: Phrase][] = [
  [key('smartMode'), '切换到智能作图模式，光标相对于组件边缘时触发拉线，否则进入组件拖动模式'],
  [key('selectMode'), '切换到选择模式，无法拉线，只能拖动组件位置'],
  [key('lineMode'), '切换到画线模式, 只能拉线，无法拖动位置'],
  [key('panMode'), '切换到拖动画布视图模式，点击空白画布，拖动鼠标位置，可以拖动视图可见区域'],
  [key('selectAll'), '全选'],
  [key('copySelected'), '复制已选组件'],
  [key('saveImage'), '下载为图片'],
  [key('exportDrawing'), '导出设计图'],
  [key('importDrawing'), '导入设计图'],
  [key('newDrawing'), '新建设计图'],
  [key('rename'), '打开设计图设置'],
  [key('alignLeft'), '所有已选中组件左部对齐'],
  [key('alignRight'), '所有已选中组件右部对齐'],
  [key('alignBottom'), '所有已选中组件底部对齐'],
  [key('alignTop'), '所有已选中组件顶部对齐'],
  [key('alignHorizontalCenter'), '所有已选中组件水平居中对齐'],
  [key('alignVerticalCenter'), '所有已选中组件垂直居中对齐'],
  [key('save'), '暂存设计图，再次打开页面会加载之前的作图信息'],
  [key('clearCanvas'), '清空画布'],
  [key('paste'), '粘贴剪切板组件信息'],
  [key('cutSelected'), '剪切已选中的组件'],
  [key('redo'), '重做一步，前进一步操作'],
  [key('undo'), '撤销一步，回退一步操作'],
  [key('group'), '组合已选择的内容'],
  ['Ctl + Mouse wheel ↑', '放大画布'],
  ['Ctl + Mouse wheel ↓', '缩小画布'],
  [key('ungroup'), '已选择的内容取消组合'],
  [key('deleteSelected'), '删除已选择的组件或连线'],
  [key('moveDown'), '所有选中组件下移1px'],
  [key('moveUp'), '所有选中组件上移1px'],
  [key('moveLeft'), '所有选中组件左移1px'],
  [key('moveRight'), '所有选中组件右移1px'],
  ['鼠标滚轮', '上下移动视图'],
  ['Shift+鼠标滚轮', '左右移动视图'],
  ['F5', '刷新页面'],
] as const
