import { computed } from 'vue'
import type { APICall, APIResult } from '@/api/createAPI'
import type { SheetCalls, SheetRecord, StorageNote } from '@/api/storage/sheet'
import { permissionFlags } from '@/mixins/permissionFlags'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { useRecord } from '@/mixins/useRecord'
import { usePage } from '@/platform/shell'
import { useStaffStore } from '@/stores/staff'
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

  /** Runs a write, shows what has come of it, and answers its result. */
  async function change(write: Promise<APIResult<unknown>>): Promise<APIResult<unknown>> {
    const result = await write
    if (result.status.success) void record.reload()
    return result
  }

  return {
    id,
    calls,
    record,
    rights,
    change,
    offers: (action: SheetAction) => Boolean(offered.value[action]),
    /** Also while the sheet is loaded anew: what is on show may be decided already. */
    isLocked: (right: keyof typeof rights) => !rights[right] || record.state === 'loading',
    /** Asks for a reason, which stays in its dialog until the write has succeeded. */
    withReason: (title: string, write: (reason: StorageNote) => Promise<APIResult<unknown>>) =>
      dialogs.note({ title, upload: calls.upload, write: (reason) => change(write(reason)) }),
  }
}
