import { shallowReactive } from 'vue'
import type { StorageBillTotals } from '@/api/storage/bill'

/** The sums of the last answer that had some. Hand `accepted` to the list. */
export function keptTotals() {
  const totals = shallowReactive({
    sums: undefined as StorageBillTotals | undefined,
    accepted(answer?: { total?: StorageBillTotals }): void {
      if (answer?.total) totals.sums = answer.total
    },
  })
  return totals
}
