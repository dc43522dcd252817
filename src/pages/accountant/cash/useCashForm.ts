import { add, type CashWrite, doneOnlyByCodeOne, edit, getInfo } from '@/api/accountant/cash'
import type { CashRecord } from '@/api/accountant/cashRecords'
import type { APIResult } from '@/api/createAPI'
import { convertAPIResult } from '@/api/derivedCalls'
import { type Form, useForm } from '@/mixins/useForm'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { useSave } from '@/mixins/useSave'

/** The draft of the record with this id, or without an id the blank one. */
export function useCashDraft<Draft extends object>(
  id: string | undefined,
  blank: Draft,
  draftOf: (record: CashRecord) => Draft,
): Form<Draft> {
  if (!id) return useForm(blank)
  const load = convertAPIResult(
    doneOnlyByCodeOne(getInfo),
    (record) => record,
    // A draft without its id would be booked as a second record.
    (record) => (record ? draftOf({ ...record, id }) : null),
  )
  return useForm<Draft>(load, { id })
}

/** A refusal is sure. After a cut connection or a gateway's error the server may have done the work. */
function isInDoubt({ status, statusCode, response }: APIResult<unknown>): boolean {
  const isRefusal = statusCode === 200 && response.code !== undefined
  return status.fail !== false && status.fail.unexpected && !isRefusal
}

const doubt = {
  title: '上次提交可能已经入账',
  text: '未收到上次提交的结果。再次提交可能重复入账，请先到资金流水列表核对。',
  buttonConfig: { confirm: { text: '仍要提交' } },
}

/** The tap on "提交". The server can't tell a second try from a second booking, so only the user can. */
export function useBooking<Draft>(form: Form<Draft>, requestOf: (draft: Draft) => CashWrite) {
  const dialogs = usePageDialogs()
  let mayBeBooked = false

  return useSave(async () => {
    if (!form.data) return form.reload()
    const request = requestOf(form.data)
    if (request.id) return edit(request)

    if (mayBeBooked && !(await dialogs.confirm(doubt)).status.confirm) return
    const result = await add(request)
    mayBeBooked ||= isInDoubt(result)
    return result
  })
}
