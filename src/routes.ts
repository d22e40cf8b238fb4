/*
 * Builds the route table for vue-router, in which a path leads to a name, a component loader and,
 * for some, flags in meta. Screens that draw have their loaders wrapped by drawingScreen, and the
 * guide pages are generated from the list of articles. Paths that match nothing else are
 * redirected to the home page; the router ranks routes by how specific they are, so this doesn't
 * depend on the catch-all standing last.
 */
import type { RouteRecordRaw } from 'vue-router'
import { articlePage } from './guides/articlePage'
import { articles } from './guides/articles'
import { drawingScreen } from './shell/drawing'

/**
 * The router gives these flags no meaning of its own: they take effect only where code reads them
 * from the meta of a route.
 */
const needLogin = { needLogin: true }
/**
 * Repeats needLogin, so that a check for that flag alone covers the manager pages, too.
 */
const needManager = { needLogin: true, needManager: true }

/** The addresses of the program and their screens, each loaded at its first visit. */
export const routes: RouteRecordRaw[] = [
  { path: '/', name: 'Home', component: () => import('./templates/HomePage.vue') },
  { path: '/templates.html', name: 'Templates', component: () => import('./templates/MarketPage.vue') },
  {
    path: '/community.html',
    name: 'Community',
    // The arrow function delays the import until the router needs the screen. A bare import() here
    // would start loading as soon as this module runs.
    component: () => import('./site/community/CommunityPage.vue'),
  },
  { path: '/download.html', name: 'Download', component: () => import('./site/about/DownloadPage.vue') },
  { path: '/update', name: 'Update', component: () => import('./site/UpdatePage.vue') },
  {
    path: '/templatePreview/:templateId.vhtml',
    name: 'TemplatePreview',
    component: drawingScreen(() => import('./templates/TemplatePreview.vue')),
  },
  {
    path: '/drawingPreview/:templateId.vhtml',
    name: 'DrawingPreview',
    component: drawingScreen(() => import('./templates/DrawingPreview.vue')),
  },
  {
    path: '/drawWorkspace.vhtml',
    name: 'DrawWorkspace',
    component: drawingScreen(() => import('./workspace/DrawWorkspace.vue')),
    meta: needLogin,
  },
  { path: '/drawLineTest', name: 'DrawLineTest', component: () => import('./guides/DrawLineTest.vue') },
  {
    path: '/svgLineCanvasTest',
    name: 'SvgLineCanvasTest',
    component: () => import('./guides/SvgLineCanvasTest.vue'),
  },
  { path: '/dddDemo', name: 'dddDemo', component: () => import('./guides/DddDemoPage.vue') },
  {
    path: '/chineseSegmentDemo',
    name: 'ChineseSegmentDemo',
    component: () => import('./guides/ChineseSegmentDemoPage.vue'),
  },
  {
    path: '/runCodeOnline.html',
    name: 'RunCodeOnline',
    component: () => import('./runner/RunCodeOnlinePage.vue'),
  },
  { path: '/aboutUs.html', name: 'AboutUs', component: () => import('./site/about/AboutUs.vue') },
  { path: '/joinUs.html', name: 'JoinUs', component: () => import('./site/about/JoinUs.vue') },
  { path: '/feedback.html', name: 'Feedback', component: () => import('./site/forms/FeedbackPage.vue') },
  { path: '/helpCenter.html', name: 'HelpCenter', component: () => import('./site/about/HelpCenter.vue') },
  {
    path: '/devSupport.html',
    name: 'DevSupport',
    component: () => import('./site/forms/DevSupportPage.vue'),
  },
  { path: '/privacy.html', name: 'Privacy', component: () => import('./site/legal/LegalPage.vue') },
  {
    path: '/userAgreement.html',
    name: 'UserAgreement',
    // The same component as for /privacy.html, and no props are given, so only the current route
    // tells the two apart.
    component: () => import('./site/legal/LegalPage.vue'),
  },
  { path: '/siteMap.html', name: 'SiteMap', component: () => import('./site/about/SiteMap.vue') },
  {
    path: '/user/home.vhtml',
    name: 'UserHome',
    component: () => import('./site/user/home/UserHome.vue'),
    meta: needLogin,
  },
  {
    path: '/user/drawing.vhtml',
    name: 'UserDrawing',
    // The props below are a plain object, which the router hands to the screen as it is. The
    // screen thus receives the loader of the dialog, not the dialog itself.
    component: () => import('./templates/drawings/UserDrawing.vue'),
    props: { loadNewDrawing: drawingScreen(() => import('./workspace/dialogs/NewDrawing.vue')) },
    meta: needLogin,
  },
  {
    path: '/user/collect.vhtml',
    name: 'UserCollect',
    component: () => import('./templates/UserCollect.vue'),
    meta: needLogin,
  },
  {
    path: '/user/messageCenter.html',
    name: 'MessageCenter',
    component: () => import('./site/user/MessageCenter.vue'),
    meta: needLogin,
  },
  {
    path: '/user/feedback.html',
    name: 'UserFeedback',
    component: () => import('./site/user/UserFeedback.vue'),
    meta: needLogin,
  },
  ...articles.map(({ name }) => ({
    path: `/guide/${name[0].toLowerCase()}${name.slice(1)}.html`,
    name,
    // Only the first letter is lowered for the path: a name QuickStart would give
    // /guide/quickStart.html, while the route name stays QuickStart. Names must be non-empty and
    // differ from the others in this table, since the router drops an earlier route when one of
    // the same name is added.
    component: () => articlePage(name),
  })),
  {
    path: '/mnt/user/userList.html',
    name: 'UserMntList',
    component: () => import('./site/managers/UserMntList.vue'),
    meta: needManager,
  },
  {
    path: '/mnt/user/userFeedbackList.html',
    name: 'UserFeedbackList',
    component: () => import('./site/managers/UserFeedbackList.vue'),
    meta: needManager,
  },
  { path: '/:any(.*)*', redirect: '/' },
]
