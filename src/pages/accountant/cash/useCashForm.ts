import { add, type CashWrite, edit, getInfo } from '@/api/accountant/cash'
import type { CashRecord } from '@/api/accountant/cashRecords'
import { doneOnlyByCodeOne, loadedAs } from '@/api/derivedCalls'
import { type Form, useForm } from '@/mixins/useForm'
import { useSave } from '@/mixins/useSave'
import { withOwnChanges } from '@/utils/helpers/mergedList'

/**
 * The draft of the record with this id, or without an id the blank one. A bill that a colleague has linked meanwhile would
 * be open again if the old copy went back.
 */
export function useCashDraft<Draft extends object>(
  id: string | undefined,
  blank: Draft,
  draftOf: (record: CashRecord) => Draft,
  merge: (start: Draft, own: Draft, now: Draft) => Draft = withOwnChanges,
): Form<Draft> {
  if (!id) return useForm(blank)
  // A draft without its id would be booked as a second record.
  const load = loadedAs(doneOnlyByCodeOne(getInfo), (record) => draftOf({ ...record, id }))
  return useForm<Draft>(load, { id }, { merge })
}

/** The tap on "提交" */
export function useBooking<Draft>(form: Form<Draft>, requestOf: (draft: Draft) => CashWrite, isEdit = false) {
  return useSave(() => form.saveOver((draft) => (isEdit ? edit : add)(requestOf(draft))), { form, adds: !isEdit })
}
