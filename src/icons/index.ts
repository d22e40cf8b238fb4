export { presetGraphIcons } from '@/views'
export { type IconMarkup, type IconSetModule, loadIconSet, loadIconSets } from './IconRegistry'
