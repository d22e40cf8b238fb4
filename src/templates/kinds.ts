import { type DiagramType, diagramTypeNames } from '@/model/diagramType'
import { t } from '@/plugins/locales'

/** A filter by kind; "all" lets every kind pass. */
export type KindFilter = DiagramType | 'all'

/** What filters by kind offer. */
export const kindChoices = (): { value: KindFilter; label: string }[] => [
  { value: 'all', label: t('全部') },
  ...[...diagramTypeNames].map(([value, name]) => ({ value, label: t(name) })),
]

export const kindName = (kind?: DiagramType | null) => t(diagramTypeNames.get(kind!) ?? '') || 'Free Style'
