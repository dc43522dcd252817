import { shallowReactive } from 'vue'
import type { StorageBillTotals } from '@/api/storage/bill'
import { besideRows } from '@/components/list/PagingList/pagingAnswer'

/** The sums of the last answer that told them. Hand `accepted` to the list. */
export function keptTotals() {
  const totals = shallowReactive({
    sums: undefined as StorageBillTotals | undefined,
    accepted(answer: { total?: StorageBillTotals } | undefined, page: number): void {
      totals.sums = besideRows(answer, 'total', page) ?? totals.sums
    },
  })
  return totals
}
