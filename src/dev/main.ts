// Pages of the development build, one file each: dev.html#NAME shows NAME.vue by itself.
import { createApp, defineComponent, h, type Component } from 'vue'
import ElementPlus from 'element-plus'
import 'element-plus/dist/index.css'
import '@/ui/tokens.css'
import '@/ui/page.css'
import { showToast } from '@/shell/showToast'
import { setToast } from '@/base/toast'
import { loadTexts } from '@/plugins/locales'
import { letEscapeOutOfLists } from '@/ui/escapeFromLists'
import { leaveKeysToInputMethod } from '@/ui/inputMethod'

/**
 * Each entry is a function that loads its page when called, so pages that aren't shown are not
 * run.
 */
const pages = import.meta.glob<{ default: Component }>('./*.vue')
/**
 * Cuts "./" and ".vue" from the path: "./Sample.vue" becomes "Sample".
 */
const names = Object.keys(pages).map((path) => path.slice(2, -4))
/**
 * Undefined for an empty or unknown hash, which brings up the list of pages instead.
 */
const load = pages[`./${location.hash.slice(1)}.vue`]

const Index = defineComponent(
  () => () =>
    h(
      'ul',
      names.map((name) => h('li', h('a', { href: `#${name}` }, name))),
    ),
)

setToast(showToast)
leaveKeysToInputMethod()
letEscapeOutOfLists()
// The page is chosen once, at the start, so another hash takes effect only by loading anew.
addEventListener('hashchange', () => location.reload())
// Has to come before the page's module is loaded and mounted, so that the texts are there when its
// code runs.
await loadTexts()
createApp(load ? (await load()).default : Index)
  .use(ElementPlus)
  .mount('#app')
