// The sets of built-in templates. Each is loaded when a screen first asks for it. How templates are made stands in
// scenes/scene.ts.
import { patiently } from '@/base/late'
import type { DiagramType } from '@/model'
import { translate } from '@/plugins/locales'

/** One built-in example drawing, as screens list it. */
export interface TemplateRecord {
  /** Of the file with its drawing; the blank template has none. */
  name?: string
  /** That of its drawing, under which the service knows it; "" of the blank template. */
  id: string
  /** Every kind of drawing can start from a template without one. */
  type?: DiagramType
  title: string
  desc: string
  top?: boolean
  order?: number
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

export const loadTemplateSet = (name: keyof typeof load): Promise<TemplateSet> => patiently(load[name])

export const loadAllTemplates = async () => (await Promise.all(templateSets.map(loadTemplateSet))).flat()

/** Templates with an order come first, the lowest first. */
export function compareTemplateOrder(a: TemplateRecord, b: TemplateRecord): number {
  return (a.order || Infinity) === (b.order || Infinity) ? 0 : (a.order || Infinity) - (b.order || Infinity)
}

export const inDisplayOrder = (set: TemplateSet) => [...set].sort(compareTemplateOrder)

const drawings = import.meta.glob<string>('../built/drawings/*.json', { query: '?raw', import: 'default' })

/**
 * The template's drawing document as text, "" of the blank template. It is large, so only who uses it loads it. The
 * drawing is called what the template is called in the reader's language.
 */
export async function loadTemplateDrawing({ name, title }: TemplateRecord): Promise<string> {
  if (!name) return ''
  const document = JSON.parse(await drawings[`../built/drawings/${name}.json`]())
  document.data.viewData.name = translate(title)
  return JSON.stringify(document)
}
