import { reactive } from 'vue'
import type { TableColumnCtx } from 'element-plus'
import { onlyLatest } from '@/base/timing'
import type { ApiEntry } from '@/shell/api'
import { request } from '@/shell/request'
import { renewed } from '../renewed'

/** What a sort header of the table says: the field, and its direction if there is one. */
export interface Sort {
  prop: string | null
  order: 'ascending' | 'descending' | null
}

/** A column whose header sorts: the latest or largest first, then the other way, then not at all. */
export const sortable: Pick<TableColumnCtx, 'sortable' | 'sortOrders'> = {
  sortable: 'custom',
  sortOrders: ['descending', 'ascending', null],
}

const noSort = { orderBy: undefined as string | undefined, isAsc: true }

/** The records that a manager looks through page by page, and the conditions on which they are listed. */
export function useRecords<Row extends object, Conditions extends object>(
  endpoint: ApiEntry,
  rowKey: keyof Row & string,
  none: Conditions,
) {
  const list = reactive({
    rowKey,
    rows: [] as Row[],
    total: 0,
    current: 1,
    pageSize: 10,
    busy: false,
    ...noSort,
  })
  const conditions = reactive({ ...none }) as Conditions
  const latest = onlyLatest()

  /** Runs a call while the table shows that it is at work. */
  async function busyWith<T>(call: Promise<T>) {
    list.busy = true
    try {
      return await call
    } finally {
      list.busy = false
    }
  }

  /** Lists the first page, or another one. */
  async function load(current = 1, size = list.pageSize): Promise<void> {
    Object.assign(list, { current, pageSize: size })
    const { orderBy, isAsc } = list
    const answer = await latest(busyWith(request(endpoint, { ...conditions, size, current, orderBy, isAsc })))
    if (!answer?.data.data) return
    const { records, total } = answer.data.data
    // The last page may have lost its records.
    if (!records.length && total && current > 1) return load(Math.ceil(total / size))
    Object.assign(list, { rows: renewed(list.rows as Row[], records, rowKey), total })
  }

  /** Lists on these conditions alone, unsorted. */
  function restart(only: Partial<Conditions> = {}) {
    Object.assign(conditions, none, only)
    Object.assign(list, noSort)
    return load()
  }

  function sort({ prop, order }: Sort) {
    list.orderBy = (order && prop) || undefined
    list.isAsc = order === 'ascending'
    return load()
  }

  return { list, conditions, load, restart, sort, busyWith }
}
