import { computed } from 'vue'
import type { APICall, APIResult } from '@/api/createAPI'
import type { SheetCalls, SheetRecord, StorageNote } from '@/api/storage/sheet'
import { permissionFlags } from '@/mixins/permissionFlags'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { useRecord } from '@/mixins/useRecord'
import { usePage } from '@/platform/shell'
import { useStaffStore } from '@/stores/staff'
import { historyOf } from '../flows/flows'
import { isRefusal } from '../kinds'
import type { ActionRule, SheetAction } from './actions'

export type SheetInfoOpening = { query: { id: string } }
export type SheetInfoState<Sheet extends SheetRecord> = ReturnType<typeof useSheetInfo<Sheet>>

/** The sheet of this page, and what the user may do with it. */
export function useSheetInfo<Sheet extends SheetRecord>(
  calls: Omit<SheetCalls, 'getInfo'> & { getInfo: APICall<{ id: string }, Sheet> },
  rule: ActionRule,
) {
  const { id = '' } = usePage<SheetInfoOpening>().query
  const dialogs = usePageDialogs()
  const user = useStaffStore()
  const rights = permissionFlags({ send: calls.send.url, proceed: calls.agree.url, cancel: calls.cancel.url })
  const record = useRecord(calls.getInfo, { id }, { onFailure: 'close' })
  const offered = computed(() => (record.data ? rule(record.data, user.info?.id) : {}))

  /** Tells a sheet that the user has decided so since now. */
  function ownStep(decision: 'agree' | 'refuse'): (sheet: Sheet) => boolean {
    const decided = historyOf(record.data?.approval).length
    return ({ approval }) =>
      historyOf(approval)
        .slice(decided)
        .some((step) => step.id === user.info?.id && isRefusal(step) === (decision === 'refuse'))
  }

  return {
    id,
    calls,
    record,
    rights,
    ownStep,
    offers: (action: SheetAction) => Boolean(offered.value[action]),
    /** Also while the sheet is loaded anew: what is on show may be decided already. */
    isLocked: (right: keyof typeof rights) => !rights[right] || record.state === 'loading',
    /** Asks for a reason, which stays in its dialog until the write has succeeded. */
    withReason: (
      title: string,
      write: (reason: StorageNote) => Promise<APIResult<unknown>>,
      hasArrived: (sheet: Sheet) => boolean,
    ) => dialogs.note({ title, upload: calls.upload, write: record.decision(write, hasArrived) }),
  }
}
