// The sets of built-in templates. Each is loaded when a screen first asks for it. How templates are made stands in
// scenes/scene.ts.
import type { DiagramType } from '@/model'

/** One built-in example drawing. */
export interface TemplateRecord {
  /** Every kind of drawing can start from a template without one. */
  type?: DiagramType
  title: string
  desc: string
  top?: boolean
  order?: number
  /** The drawing document as text; "" of the blank template. */
  data: string
  /** The preview picture as a data address. */
  imgData: string
}

export type TemplateSet = readonly TemplateRecord[]

const load = {
  TopHotTemplates: async () => (await import('./TopHotTemplates')).TopHotTemplates,
  HotTemplates: async () => (await import('./HotTemplates')).HotTemplates,
  ProcessTemplateConfig: async () => (await import('./ProcessTemplateConfig')).ProcessTemplateConfig,
}

/** In the order in which screens that show all of them do. */
export const templateSets = Object.keys(load) as (keyof typeof load)[]

export const loadTemplateSet = (name: keyof typeof load): Promise<TemplateSet> => load[name]()

/** Templates with an order come first, the lowest first. */
export function compareTemplateOrder(a: TemplateRecord, b: TemplateRecord): number {
  return (a.order || Infinity) === (b.order || Infinity) ? 0 : (a.order || Infinity) - (b.order || Infinity)
}

export const inDisplayOrder = (set: TemplateSet) => [...set].sort(compareTemplateOrder)

const ids = new WeakMap<TemplateRecord, string>()

/** The id of the template's drawing, under which the service knows it; "" of the blank template. */
export function templateId(template: TemplateRecord): string {
  let id = ids.get(template)
  if (id === undefined) {
    id = template.data ? String(JSON.parse(template.data).id ?? '') : ''
    ids.set(template, id)
  }
  return id
}
