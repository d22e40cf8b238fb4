import codeLogin from '../built/codeLogin.json'
import domainCalls from '../built/domainCalls.json'
import launch from '../built/launch.json'
import leave from '../built/leave.json'
import orderAndDelivery from '../built/orderAndDelivery.json'
import payments from '../built/payments.json'
import purchase from '../built/purchase.json'
import readingApp from '../built/readingApp.json'
import assistant from '../built/assistant.json'
import schoolGate from '../built/schoolGate.json'
import shopTables from '../built/shopTables.json'
import watchPlatform from '../built/watchPlatform.json'
import webSite from '../built/webSite.json'
import type { TemplateSet } from '.'

/** The popular templates. */
export const HotTemplates: TemplateSet = [
  domainCalls,
  watchPlatform,
  orderAndDelivery,
  schoolGate,
  webSite,
  assistant,
  shopTables,
  payments,
  leave,
  purchase,
  codeLogin,
  launch,
  readingApp,
].map((template) => ({ ...template, top: true }))
