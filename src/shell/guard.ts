import NProgress from 'nprogress'
import { START_LOCATION } from 'vue-router'
import { t } from '@/plugins/locales'
import { programAnswers } from '@/base/late'
import { ApiEndpoints } from './api'
import { loadFlowFactory } from './drawing'
import { USER_SESSION } from '@/base/keys'
import { permData } from '@/base/permissions'
import { isSessionOver, openLoginDialog, request } from './request'
import { router } from './router'
import { UserSession } from './session'
import { toast } from '@/base/toast'

declare module 'vue-router' {
  interface RouteMeta {
    /** Guests are sent to the home screen. */
    needLogin?: boolean
    /** So is whoever may not administrate. */
    needManager?: boolean
  }
}

const loadingTime = 3000
const started = Date.now()

/** Keeps guests out of what needs an account, and signs in who arrives with a session in the address. */
export function installGuard() {
  let arrivingSession = ''
  let signingIn: Promise<void> | undefined

  router.beforeEach(async (to, from) => {
    if (to.meta.needLogin) await signingIn
    if (to.meta.needLogin && !UserSession.getUser().online) {
      toast.warning(t('请先登录后再执行此操作!'))
      openLoginDialog(3000)
      return { name: 'Home' }
    }
    if (to.meta.needManager && !permData.isManager) return { name: 'Home' }
    const { sessionId, ...query } = to.query
    if (sessionId) {
      // It must not stay in the history or travel on.
      arrivingSession = String(sessionId)
      return { ...to, query, replace: true }
    }
    // Who is signed in starts with the drawings, unless another screen has sent him here.
    const isStart = from === START_LOCATION && to.name === 'Home' && !to.redirectedFrom?.meta.needLogin
    if (isStart && UserSession.getUser().online) return { name: 'UserDrawing' }
    if (from.name === 'DrawWorkspace') (await loadFlowFactory()).clearActiveCanvas()
    NProgress.start()
  })

  router.afterEach(() => {
    NProgress.done()
    hideLoadingScreen()
    UserSession.getUser()
    // A call that fails has told the user so.
    if (arrivingSession) signingIn = loginBySession(arrivingSession).catch(() => {})
    arrivingSession = ''
  })

  let failures = 0
  router.onError((error, to) => {
    NProgress.done()
    console.error(error)
    // Before the first screen there is nothing to click again.
    const isStart = router.currentRoute.value === START_LOCATION
    if (!isStart || ++failures >= 5) return
    void programAnswers().then(() => (failures === 2 && mayReload() ? location.reload() : router.replace(to)))
  })
  addEventListener('storage', ({ key }) => key === USER_SESSION && UserSession.follow())
  // The code of a screen or a dialog is gone when the program was ended or replaced while the page was open.
  addEventListener('vite:preloadError', ({ payload }) => {
    // A drawing does without its vendor icons for a while: they are asked for again.
    if (/\/icons-/.test(payload.message)) return
    toast.warning(t('部分内容加载失败，请确认ZORVA正在运行。如果仍未显示，请刷新页面!'))
  })
}

const RELOADED = 'RELOADED_AT'
/** In milliseconds: a page that can't start doesn't reload over and over. */
const PAUSE = 60_000

/** Many browsers ask again for code that they couldn't fetch only once the page is new. */
function mayReload(): boolean {
  if (Date.now() - Number(sessionStorage.getItem(RELOADED)) < PAUSE) return false
  sessionStorage.setItem(RELOADED, String(Date.now()))
  return true
}

/** Signs in with a session from the address, unless somebody is signed in whose own still holds. */
async function loginBySession(sessionId: string) {
  const user = UserSession.getUser()
  if (user.online && !(await isSessionOver())) return
  const shownTo = user.online ? user.userId : undefined
  const { currentRoute } = router
  const arrivedAt = currentRoute.value
  user.online = false
  const { data } = await request(ApiEndpoints.getLoginInfoBySession, { sessionId })
  toast.success(t('登录成功!'))
  // Whose own session had run out goes on where he is: the screens are his already. So does who has gone on meanwhile.
  UserSession.login(data.data, data.data.userId !== shownTo && currentRoute.value === arrivedAt)
}

/** The start page's loading screen goes with the first screen; after a quick start it fades. */
function hideLoadingScreen() {
  const screen = document.getElementById('loadingInfo')
  if (!screen || 'prerederedProps' in window) return
  const hide = () => screen.remove()
  if (Date.now() - started >= loadingTime) return hide()
  screen.classList.add('done')
  setTimeout(hide, 1500)
}
