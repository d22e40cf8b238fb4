/*
 * Describes the commands that change how a canvas is shown, how large it is and in which mode it
 * is used. Small factories build the records that differ in a few values, such as zoom steps, page
 * sizes and modes, and index.ts merges the table with the others. Commands marked writesOn leave a
 * text that is being written open; for the rest, page sizes among them, runCommand ends the
 * writing first.
 */
import { CanvasMode, CanvasSizeChange, NodeEvent, ZoomDirection } from '@/model'
import { type Phrase, t } from '@/plugins/locales'
import { toast } from '@/base/toast'
import { pageSizes } from '../contracts'
import { type Command, type Place, table } from './Command'
import { openSettings } from './dialogs'

const zoom = (scale: number): Command => ({
  // A function, because nameOf would send a plain string through the translations. A scale of 0.5
  // gives "50%".
  name: () => `${scale * 100}%`,
  icon: 'search',
  writesOn: true,
  run: ({ canvas }) => canvas.setZoom(scale),
})

/**
 * Takes the size from pageSizes, so hint and action can't differ: 'A4' shows "1050 * 1500" and
 * sets just that. The page name is left untranslated.
 */
function paper(page: keyof typeof pageSizes): Command {
  const { width, height } = pageSizes[page]
  return {
    name: () => page,
    hint: `${width} * ${height}`,
    icon: 'canvas',
    run({ canvas }) {
      canvas.setSize(width, height, true)
      canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
    },
  }
}

/**
 * whileEditing lets the key work inside a text field, where isLeftToPage leaves other keys to the
 * page. For EDIT_LINE the spread adds nothing, so writing ends before the mode changes.
 */
const mode = (name: Phrase, icon: string, key: string, mode: CanvasMode): Command => ({
  name,
  icon,
  key,
  whileEditing: true,
  // Where lines are to be drawn nothing stays selected.
  ...(mode !== CanvasMode.EDIT_LINE && { writesOn: true }),
  run: ({ canvas }) => canvas.updateMode(mode),
})

/**
 * Names what the command will do, not the present state: with the grid shown it reads "隐藏" plus
 * "网格". It reads the state at each call, so the name follows every switch.
 */
const hideOrShow = (isShown: (place: Place) => boolean, what: Phrase) => (place: Place) =>
  t(isShown(place) ? '隐藏' : '显示') + t(what)

export const viewCommands = table({
  tidy: {
    name: '一键美化绘图',
    icon: 'tidy',
    signedIn: true,
    run: ({ canvas }) => canvas.beautyDraw(),
  },
  present: {
    name: '预览/演示',
    short: '演示',
    tip: '全屏演示',
    icon: 'present',
    signedIn: true,
    run: ({ canvas }) => canvas.showFullPreviewImg(),
  },
  fullScreen: {
    // Name and action read the same flag, so the label matches what a run would do.
    name: ({ canvas }) => t(canvas.viewData.fullScreen ? '退出全屏' : '全屏'),
    icon: 'fullscreen',
    writesOn: true,
    run: ({ canvas }) => (canvas.viewData.fullScreen ? canvas.exitFullScreen() : canvas.showFullScreen()),
  },
  grid: {
    name: hideOrShow(({ canvas }) => canvas.viewData.editMode.grid, '网格'),
    icon: 'grid',
    writesOn: true,
    run({ canvas: { viewData } }) {
      viewData.editMode.grid = !viewData.editMode.grid
    },
  },
  minimap: {
    name: hideOrShow(({ canvas }) => canvas.viewData.showPreview, '导航'),
    icon: 'minimap',
    writesOn: true,
    run({ canvas }) {
      canvas.viewData.showPreview = !canvas.viewData.showPreview
    },
  },
  stylePane: {
    name: hideOrShow(({ canvas }) => !canvas.factory.manageData.hideStyleSettingPane, '属性面板'),
    icon: 'panel',
    writesOn: true,
    // The flag says hidden, not shown, hence the `!` in the name above. It lies with the factory's
    // data, not in this canvas's viewData like grid and minimap.
    run({ canvas: { factory } }) {
      factory.manageData.hideStyleSettingPane = !factory.manageData.hideStyleSettingPane
    },
  },
  refresh: {
    name: '刷新画布',
    icon: 'refresh',
    writesOn: true,
    run({ canvas }) {
      canvas.repaint()
      toast.info(t('刷新成功!'))
    },
  },

  zoomHalf: zoom(0.5),
  zoomFull: zoom(1),
  zoomDouble: zoom(2),
  zoomIn: {
    name: '放大',
    icon: 'zoom-in',
    writesOn: true,
    run: ({ canvas }) => canvas.scaleCanvas(ZoomDirection.enlarge),
  },
  zoomOut: {
    name: '缩小',
    icon: 'zoom-out',
    writesOn: true,
    run: ({ canvas }) => canvas.scaleCanvas(ZoomDirection.shrink),
  },

  paperA4: paper('A4'),
  paperA3: paper('A3'),
  paperA5: paper('A5'),
  growCanvas: {
    name: '加宽画布尺寸',
    icon: 'canvas-grow',
    run: ({ canvas }) => canvas.resizeCanvas(CanvasSizeChange.increase),
  },
  shrinkCanvas: {
    name: '裁剪画布尺寸',
    icon: 'canvas-shrink',
    run: ({ canvas }) => canvas.resizeCanvas(CanvasSizeChange.decrease),
  },
  editCanvasSize: { name: '编辑画布大小', icon: 'resize', run: () => openSettings('1') },
  cropCanvas: { name: '裁剪画布边缘空白', icon: 'crop', run: ({ canvas }) => canvas.removeBlankArea() },

  smartMode: mode('智能模式', 'mode-smart', 'Alt + 1', CanvasMode.SMART),
  selectMode: mode('光标选择模式', 'mode-select', 'Alt + 2', CanvasMode.SELECT),
  lineMode: mode('画线模式', 'mode-line', 'Alt + 3', CanvasMode.EDIT_LINE),
  panMode: mode('拖动画布模式', 'mode-pan', 'Alt + 4', CanvasMode.DRAG_CANVAS),
})
