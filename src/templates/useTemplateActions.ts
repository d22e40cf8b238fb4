// What can be done with a built-in template on every screen that shows some.
import { reactive } from 'vue'
import { t } from '@/plugins/locales'
import { offerUndo } from '@/base/offerUndo'
import { toast } from '@/base/toast'
import { ApiEndpoints } from '@/shell/api'
import { openLoginDialog, request } from '@/shell/request'
import { staysFor } from '@/shell/router'
import { UserSession } from '@/shell/session'
import { openCopy, openPreview } from './handOver'
import { loadTemplateDrawing, type TemplateRecord } from './sets'
import { addCount, type CountRecord, startCounts, type TemplateCounts } from './templateCounts'

export const isFavourite = (id: string) => !!id && UserSession.collectItems.some((item) => item.id === id)

/**
 * Adds a template to the user's favourites or takes it out; answers whether it was done. `changed` hears by how much
 * their number changes, also when that is taken back.
 */
export async function toggleFavourite(
  id: string,
  changed: (step: number) => void = () => {},
): Promise<boolean> {
  await UserSession.favourites()
  const isLeaving = isFavourite(id)
  const { addToCollect, removeFromCollect } = ApiEndpoints
  const params = { type: 'TEMPLATE', resourceId: id }
  try {
    await request(isLeaving ? removeFromCollect : addToCollect, params)
  } catch {
    return false // the call has told why
  }
  changed(isLeaving ? -1 : 1)
  UserSession.initUserCollect().catch(() => {})
  // The list of favourites closes over it.
  if (isLeaving) offerUndo(t('操作成功!'), () => isFavourite(id) || toggleFavourite(id, changed), 'success')
  else toast.success(t('操作成功!'))
  return true
}

/** Starts a drawing from a template's document. */
export async function startFrom(id: string, text: string) {
  if (!UserSession.getUser().online) {
    toast.warning(t('请先登录后再执行此操作!'))
    openLoginDialog()
    return
  }
  const use = { resourceType: 'TEMPLATE', operateType: 'USE', resourceId: id }
  if (await staysFor(request(ApiEndpoints.addCount, use)).catch(() => false)) openCopy(id, text)
}

/** The web service knows a template by its drawing's id; one without is handed on under its title. */
const keyOf = ({ id, title }: TemplateRecord) => id || title

export async function previewTemplate(template: TemplateRecord) {
  const drawing = loadTemplateDrawing(template)
  if (await staysFor(drawing)) openPreview('TemplatePreview', keyOf(template), await drawing)
}

/** Each screen has its own counts. `copyStart`: the uses with which a template begins that has been counted. */
export function useTemplateActions(copyStart?: number) {
  const counts = reactive(new Map<string, TemplateCounts>())
  const uncounted = startCounts()
  void UserSession.favourites()

  /** Asks for the counts of some templates; once for each, since answers add up. */
  async function loadCounts(templates: readonly TemplateRecord[]) {
    const { data } = await request(ApiEndpoints.listCount, {
      type: 'TEMPLATE',
      resourceIds: templates.map(({ id }) => id),
      returnResourceData: false,
      size: 200,
      current: 1,
      isAsc: true,
    })
    for (const record of data.data.records as Required<CountRecord>[]) {
      const { resourceId } = record
      if (!counts.has(resourceId)) counts.set(resourceId, startCounts(copyStart))
      addCount(counts.get(resourceId)!, record)
    }
  }

  return {
    loadCounts: (templates: readonly TemplateRecord[]) => void loadCounts(templates).catch(() => {}),
    countsOf: (template: TemplateRecord) => counts.get(template.id) ?? uncounted,
    isFavourite: (template: TemplateRecord) => isFavourite(template.id),
    toggleFavourite: (template: TemplateRecord): unknown => toggleFavourite(template.id),
    async use(template: TemplateRecord) {
      const drawing = loadTemplateDrawing(template)
      if (await staysFor(drawing)) await startFrom(keyOf(template), await drawing)
    },
    preview: previewTemplate,
  }
}

export type TemplateActions = ReturnType<typeof useTemplateActions>
