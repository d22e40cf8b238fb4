export { presetGraphIcons } from '@/views'
export { hasIconSet, type IconMarkup, type IconSetModule, loadIconSet, loadIconSets } from './IconRegistry'
export { registerIconViews } from './registration'
