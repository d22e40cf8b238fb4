/*
 * Holds the texts about the program itself: a short introduction, a longer description, and a list
 * of features with remarks in Chinese and in English. The description depends on the build:
 * `isDesktopBuild` is read once, when the module loads, and picks the text that goes into `about`.
 * The feature lists don't depend on it. Each language has a single list for both builds, so an
 * entry that holds for one build only has to say so itself.
 */
import { isDesktopBuild } from '@/base/config'

// What the program is, to be translated.
export const introduction =
  '这是一款支持低代码的免费多功能专业在线画图工具，ZORVA是一款纯国产自研画图工具，经过几年如一日的深耕打磨，深受广大粉丝朋友的喜欢，并且在粉丝朋友的建议和督促下，ZORVA的画图体验越来越好，如果你找不到称手的画图工具，那么可以试试ZORVA，希望它能带给您更多的帮助！'
/**
 * The desktop text. It promises permanent storage and no limit on the number or size of drawings,
 * which the browser text leaves out, so a change to one description has to be weighed for the
 * other.
 */
export const offers =
  'ZORVA可用于绘制流程图、架构图、思维导图、UML、BPMN、网络拓扑图、ER图、数据库模型图、韦恩图、鱼骨图等等。同时非常贴心的为程序员用户提供了对象建模、数据库建模、代码生成等支持，而且支持一键修改整体样式、一键美化绘图、编辑、排版、多设计图协同编辑能力，类似Excel的简易操作方式。支持latex语法输入数学公式、支持绘制手绘/草图风格绘图。预置了非常丰富的连线样式和组件供选择使用，连线、组件样式可以通过工具栏或者属性面板灵活调整，提供了自定义连线/组件DIY，支持使用和搜索网络组件、上传图片组件、预置了cisco、aws、阿里云、bpmn、uml相关组件库。桌面版支持绘图数据永久保存、绘图数量不设上限、绘图大小不设上限、导出图片格式不限、支持高清大图，绘图功能不设限制，全部可用。可以导入、导出绘图设计稿且支持批量。下载图片格式丰富，支持png、jpg、svg、pdf、webp等等，更多好用功能就不一一列举了，等您来发现哦！'
/**
 * Tells users that their drawings lie in the browser's own storage, can vanish when its cache is
 * cleared, and should be exported to keep them.
 */
const browserOffers =
  'ZORVA可用于绘制流程图、架构图、思维导图、UML、BPMN、网络拓扑图、ER图、数据库模型图、韦恩图、鱼骨图等等。同时提供了对象建模、数据库建模、代码生成等功能，而且支持多设计图协同编辑能力，类似Excel的简易操作方式。目前用户的所有操作数据均暂存在用户本地的浏览器中，可以有力保护创作者的内容隐私不被泄漏。请留意这些文件在清除浏览器缓存时可能会被清理掉，不过别担心，您还可以使用导入导出功能将您的设计图导出到自己的电脑上，需要用到时再导入到设计器中。'
/**
 * A fixed pair with the introduction first: a desktop build gets `[introduction, offers]`, any
 * other `[introduction, browserOffers]`.
 */
export const about = [introduction, isDesktopBuild ? offers : browserOffers] as const

/** What the program can do, in one language of the interface. */
interface FeatureTexts {
  /**
   * One sentence or short paragraph an entry, already in its final language.
   */
  features: string[]
  /**
   * What users must know about where their drawings are kept, for the browser and the desktop in
   * turn.
   */
  remarks: string[]
}

/**
 * Entry by entry the counterpart of `englishFeatures`, 26 features and 2 remarks in the same
 * order. The type accepts lists of any length, so an entry added, moved or dropped here must be
 * changed there by hand.
 */
export const chineseFeatures: FeatureTexts = {
  features: [
    '支持流程图、架构图、UML、BPMN、ER图、数据库模型图、思维导图、维恩图、鱼骨图、树状图等多种绘图，也可以当白板自由绘制；画布没有边界，绘图可以按文件夹管理。',
    '可以同时打开多个绘图，在绘图之间复制、剪切、粘贴；所有操作都支持多选后批量执行。',
    '提供组件面板和连线面板，可以修改组件和连线的内容与样式、切换作图模式、调整画布大小和缩放比例。',
    '单个或多个组件都可以拖动，也可以用方向键微调；拖动时显示对齐参考线并自动吸附。',
    '可以调整组件尺寸，部分组件保持固定宽高比；多个组件可以一键等宽、等高。',
    '绘图过程自动保存：桌面版永久保存，浏览器版保存在浏览器的本地存储中。',
    '支持文字排版与样式，支持复制、克隆、剪切、粘贴和选择。',
    '可以用框选、快捷键、右键菜单或按住 Ctrl 点击来选择内容。',
    '支持左、右、上、下、水平居中、垂直居中对齐。',
    '支持撤销和重做。',
    '可以调整组件的层叠顺序。',
    '可以导出和导入绘图，支持批量操作。',
    '可以通过右键菜单旋转组件，也可以拖动组件的角来旋转。',
    '可以下载为图片并自动裁剪空白区域，支持 png、jpg、svg、pdf、webp。',
    '组件拖到画布边缘时画布自动变大，也可以一键裁剪多余的空白。',
    '支持分组、嵌套分组、取消分组，分组可以整体拖动和删除。',
    '分组可以整体调整尺寸。',
    '提供实时缩略图，拖动其中的可视区域即可移动视图。',
    '可以快速添加、预览、替换和克隆组件。',
    '预置丰富的图形和连线样式，可以使用上传的图片、网络图片，也可以自制组件和连线。',
    '可以预览并一键切换连线、组件和整体样式。',
    '一键美化绘图，自动对齐并均匀排布。',
    '组件文字支持 LaTeX 公式。',
    '支持手绘风格，可以选择填充样式和粗糙程度。',
    '支持直线、曲线、折线、分段线、宽线、细线，路径和弯曲程度可以调整，连线可以批量移动。',
    '提供丰富的快捷键，详见“快捷键”。',
  ],
  remarks: [
    '浏览器版的绘图只保存在当前浏览器中，请及时导出备份，需要时再导入编辑。',
    '桌面版的绘图永久保存。',
  ],
}

/**
 * Follows the Chinese list in order and subject, not word for word. The last feature quotes a
 * title, "Shortcut Keys" here and “快捷键” there, and has to change along with it.
 */
export const englishFeatures: FeatureTexts = {
  features: [
    'Draw flowcharts, architecture diagrams, UML, BPMN, ER diagrams, database models, mind maps, Venn diagrams, fishbone diagrams, trees and more, or sketch freely as on a whiteboard. The canvas has no bounds, and folders keep drawings in order.',
    'Open several drawings at once and copy, cut and paste between them. Everything works on many selected components together.',
    'Palettes of components and lines. Change the content and style of both, switch the edit mode, and set the size and zoom of the canvas.',
    'Drag one component or many, or move them with the arrow keys. Guides show when they line up, and they snap into place.',
    'Resize components; some keep their proportions. Give several of them the same width or height in one step.',
    "Your work is saved as you draw: permanently in the desktop program, otherwise in the browser's storage.",
    'Arrange and style text. Copy, clone, cut, paste and select.',
    'Select with a rectangle, by key, in the context menu, or with Ctrl and a click.',
    'Align left, right, top and bottom, or centre horizontally and vertically.',
    'Undo and redo.',
    'Decide which component lies on top.',
    'Export and import drawings, also many at a time.',
    'Rotate components in the context menu or by a corner.',
    'Download a picture without the blank margins, as png, jpg, svg, pdf or webp.',
    'The canvas grows when something is dragged past its edge, and one click crops what is blank.',
    'Group components, also groups in groups. Drag or delete a group as a whole, or ungroup it.',
    'Resize a whole group.',
    'A live thumbnail: drag its view area to move the view.',
    'Quickly add, preview, replace and clone components.',
    'Ready-made shapes and line styles, pictures from your computer and from the web, and components and lines of your own.',
    'Preview styles of lines, components and the whole drawing, and switch them with one click.',
    'Tidy up a drawing with one click.',
    'LaTeX formulas in the text of components.',
    'A hand-drawn look with a choice of fill and roughness.',
    'Straight, curved, broken, segmented, wide and thin lines. Adjust their path and curvature, and move many at once.',
    'Keys for most commands: see "Shortcut Keys".',
  ],
  remarks: [
    'In the browser, drawings are kept in this browser only. Export them as a backup and import them to go on.',
    'The desktop program keeps drawings permanently.',
  ],
}
