/*
 * Defines the commands for history, clipboard, selection, grouping and deletion. Where a command
 * also makes sense inside a text, inText handles the marked words and its answer tells whether the
 * text was meant; otherwise run acts on the canvas and its selection. Deleting and clipboard work
 * therefore exist twice, once for words and once for nodes, and a change to one usually concerns
 * the other.
 */
import { NodeEvent } from '@/model'
import { t } from '@/plugins/locales'
import { toast } from '@/base/toast'
import { withdrawTriedLook } from '@/style/useTriedLook'
import { editMarkedWords, pasteIntoText } from '../markedWords'
import { type Place, table } from './Command'
import * as is from './rules'
import { copyAsText } from './systemClipboard'

export const editCommands = table({
  undo: {
    name: '撤销',
    icon: 'undo',
    key: 'Ctl + Z',
    ready: ({ canvas }) => !!canvas.stateManager.current?.pre,
    inText: ({ canvas }) => canvas.dropEmptyRow(),
    run: ({ canvas }) => canvas.undo(),
    // A look that is only being tried is withdrawn first, and the key then leaves the history
    // alone. The menu's run always goes to the history.
    runByKey: ({ canvas }) => withdrawTriedLook() || canvas.undo(),
  },
  redo: {
    name: '重做',
    icon: 'redo',
    key: 'Ctl + Y',
    ready: ({ canvas }) => !!canvas.stateManager.current?.next,
    run: ({ canvas }) => canvas.redo(),
  },
  cutSelected: {
    name: '剪切已选',
    short: '剪切',
    icon: 'cut',
    key: 'Ctl + X',
    ready: is.anySelected,
    copies: true,
    inText: ({ canvas }) => editMarkedWords(canvas, 'cut'),
    run: ({ canvas }) => canvas.cutSelected(),
  },
  copySelected: {
    name: '复制已选',
    short: '复制',
    icon: 'copy',
    key: 'Ctl + C',
    ready: is.anySelected,
    copies: true,
    inText: ({ canvas }) => editMarkedWords(canvas, 'copy'),
    run({ canvas }) {
      const text = canvas.selectedText()
      // Without selected text the nodes themselves are copied; otherwise just the text goes to the
      // clipboard, and nobody waits for that to finish.
      if (!text) return canvas.copySelected()
      void copyAsText(text)
    },
  },
  paste: {
    name: '粘贴',
    icon: 'paste',
    key: 'Ctl + V',
    // While a text is being written, pasting has to stay possible even if the rule for pasting
    // onto the canvas says no.
    ready: (place) => is.canPaste(place) || !!place.canvas.writing.value,
    inText: ({ canvas }) => pasteIntoText(canvas),
    run: ({ canvas }) => canvas.pasteClipboardData(),
  },
  cloneSelected: {
    name: '克隆组件',
    icon: 'clone',
    ready: is.anySelected,
    // Pastes only if the copying succeeded, since otherwise whatever was copied earlier would be
    // inserted.
    run: ({ canvas }) => canvas.copySelected('克隆成功') && canvas.pasteClipboardData(),
  },
  deleteSelected: {
    name: '删除已选',
    short: '删除',
    icon: 'delete',
    key: 'DELETE',
    ready: is.anySelected,
    inText: ({ canvas }) => editMarkedWords(canvas, 'delete'),
    run: deleteSelected,
  },
  clearCanvas: {
    name: '清空画布',
    icon: 'clear',
    key: 'Ctl + Shift + X',
    question: '确认清空画布？',
    run: ({ canvas }) => canvas.clearCanvas(),
  },

  selectAll: { name: '全选', icon: 'check-circle', key: 'Ctl + A', run: ({ canvas }) => canvas.selectAll() },
  selectAllLines: { name: '选择所有连线', icon: 'line', run: ({ canvas }) => canvas.selectAllLines() },
  selectAllNodes: { name: '选择所有组件', icon: 'node', run: ({ canvas }) => canvas.selectAllNode() },
  unselectAll: {
    name: '取消选择',
    hint: '单击空白区域',
    icon: 'close',
    ready: is.anySelected,
    run: ({ canvas }) => canvas.unselectAll(),
  },

  group: {
    name: '组合',
    icon: 'group',
    key: 'Ctl + G',
    // Applies to a bare selection, but when a node was clicked it must not be part of a tree.
    suits: (place) => !place.node || is.isNoTree(place),
    ready: is.severalSelected,
    run: ({ canvas }) => canvas.selectedToGroup(),
  },
  ungroup: {
    name: '取消分组',
    icon: 'ungroup',
    key: 'Ctl + Shift + G',
    ready: (place) => !!place.group || is.groupSelected(place),
    // The group that was clicked goes before the selected ones, as in deleteGroup.
    run: ({ canvas, group }) => (group ? canvas.cancelGroup(group.id) : canvas.cancelSelectedGroup()),
  },
  deleteGroup: {
    name: '删除分组',
    hint: 'DELETE',
    icon: 'delete',
    ready: (place) => !!place.group || is.groupSelected(place),
    run: ({ canvas, group }) => (group ? canvas.removeGroup(group.id) : canvas.removeSelectedGroup()),
  },
})

/** Groups, nodes and lines go in one step, which one undo takes back. */
function deleteSelected({ canvas }: Place) {
  // An array, not a chain of ||, because all three removals must run even after one has succeeded.
  const removed = canvas.build(() => [
    canvas.removeSelectedGroup(),
    // Before the nodes, which would take their lines along one by one.
    canvas.removeSelectedLine(),
    canvas.removeSelectedNode(),
  ])
  // With just a line selected the results are false, true, false, so the update is sent. Only if
  // all three removed nothing are selected items tried, and the hint appears when that fails too.
  if (removed.includes(true)) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  else if (!canvas.removeSelectedItems()) toast.info(t('请先选中组件或连线再删除!'))
}
