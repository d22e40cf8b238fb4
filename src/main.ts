// Builds the application and joins its modules.
import 'element-plus/es/components/base/style/css'
import 'nprogress/nprogress.css'
import './ui/tokens.css'
import './ui/page.css'
import NProgress from 'nprogress'
import { i18n, loadTexts } from './plugins/locales'
import { routes } from './routes'
import { GlobalApp } from './shell/app'
import { isDesktopBuild } from './base/config'
import { patiently } from './base/late'
import { installGuard } from './shell/guard'
import { installHostListeners } from './shell/hostListeners'
import { installLinkRule } from './shell/openLink'
import { takeBackCopies } from './base/secondCopies'
import { RequestError } from './shell/request'
import { router } from './shell/router'
import { showToast } from './shell/showToast'
import { setToast } from './base/toast'
import { keepControlSignsOut } from './ui/controlSigns'
import { keepDoubleClicksTogether } from './ui/doubleClicks'
import { letEscapeOutOfLists } from './ui/escapeFromLists'
import { leaveKeysToInputMethod } from './ui/inputMethod'
import { leaveFocusToDialogs } from './ui/menuFocus'

// Calls that failed have told the user so; nobody need handle them.
addEventListener('unhandledrejection', (event) => {
  console.warn(event.reason)
  event.preventDefault()
})

setToast(showToast)
leaveKeysToInputMethod()
keepDoubleClicksTogether()
letEscapeOutOfLists()
leaveFocusToDialogs()
keepControlSignsOut()
NProgress.configure({ easing: 'ease', speed: 3000, showSpinner: false, trickleSpeed: 200, minimum: 0.3 })

routes.forEach((route) => router.addRoute(route))
installGuard()
installLinkRule()
if (isDesktopBuild) {
  installHostListeners(async () => (await import('./workspace/openDrawing')).openDrawing)
}

GlobalApp.config.errorHandler = (error, _, info) => {
  if (error instanceof RequestError) console.warn(error.message)
  else console.error(error, 'error msg: ', info)
}
GlobalApp.directive('focus', {
  mounted(element: HTMLInputElement) {
    element.focus()
    element.select?.()
  },
})

// Browsers go by it when they offer to translate a page, and read it aloud.
document.documentElement.lang = i18n.locale

// Screens read the store as soon as the router finds them.
const ready = Promise.all([patiently(loadTexts), isDesktopBuild || takeBackCopies()])
void ready.then(() => GlobalApp.use(router).mount('#app'))
