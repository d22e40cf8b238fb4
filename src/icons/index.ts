export { presetGraphIcons } from '@/views'
export { type IconMarkup, loadIconSet, loadIconSets } from './IconRegistry'
export { registerIconViews } from './registration'
