/*
 * Lists the general templates in a fixed order, taking each record as it was built and adding no
 * `top` mark.
 */
import instruments from '../built/instruments.json'
import lists from '../built/lists.json'
import marks from '../built/marks.json'
import orderingUseCaseGroups from '../built/orderingUseCaseGroups.json'
import orderingUseCases from '../built/orderingUseCases.json'
import paperwork from '../built/paperwork.json'
import pilot from '../built/pilot.json'
import returns from '../built/returns.json'
import sampling from '../built/sampling.json'
import samplingPlan from '../built/samplingPlan.json'
import shopBackend from '../built/shopBackend.json'
import type { TemplateSet } from '.'

/**
 * Without a `name` its drawing loads as "", and with an empty `id` it is handed on under its
 * title.
 */
const blank = { id: '', title: '空白模板', desc: '空白模板', imgData: '' }

/** The general templates, headed by the blank one. */
export const ProcessTemplateConfig: TemplateSet = [
  blank,
  instruments,
  returns,
  orderingUseCases,
  orderingUseCaseGroups,
  sampling,
  paperwork,
  pilot,
  samplingPlan,
  shopBackend,
  lists,
  marks,
]
