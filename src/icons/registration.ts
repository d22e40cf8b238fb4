/*
 * Wraps each built-in icon as a named component and, on import, also hands its paths to the
 * canvas.
 */
import { type App, type FunctionalComponent, h } from 'vue'
import { shapePictures } from '@/canvas'
import { iconViewByGraphType } from '@/views'
import { type BuiltInIcon, builtInIcons } from './builtInIcons'
import StaticGraphIcon from './StaticGraphIcon.vue'

function iconView(icon: BuiltInIcon): FunctionalComponent {
  const view: FunctionalComponent = (props, { slots }) => h(StaticGraphIcon, { ...props, icon }, slots)
  // The attributes already travel on in `props`; Vue need not add them again.
  view.inheritAttrs = false
  return view
}

/** Makes the views of the built-in icons usable by name. */
export function registerIconViews(app: App) {
  for (const [name, icon] of Object.entries(builtInIcons)) {
    if (!app.component(name)) app.component(name, iconView(icon))
  }
}

// A name without a built-in icon throws here, on import.
for (const [shape, name] of iconViewByGraphType) {
  const { width = 1024, paths } = builtInIcons[name]
  shapePictures.set(shape, { width, height: 1024, paths })
}
