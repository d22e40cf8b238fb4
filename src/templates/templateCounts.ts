/** The numbers under a template. */
export interface TemplateCounts {
  visitCount: number
  likeCount: number
  saveCount: number
  copyCount: number
}

/** What the web service says of one operation. */
export interface CountRecord {
  resourceId?: string
  operateType: string
  count: number
}

/** Every template starts with these; what the web service has counted comes on top. */
export const startCounts = (copyCount = 26): TemplateCounts => ({
  visitCount: 1782,
  likeCount: 236,
  saveCount: 267,
  copyCount,
})

const counters: Record<string, keyof TemplateCounts | undefined> = {
  READ: 'visitCount',
  SUPPORT: 'likeCount',
  COLLECT: 'saveCount',
  USE: 'copyCount',
}

export function addCount(counts: TemplateCounts, { operateType, count }: CountRecord) {
  const counter = counters[operateType]
  if (counter) counts[counter] += count
}
