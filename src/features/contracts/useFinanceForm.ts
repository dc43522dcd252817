import type { Direction, Id } from '@/api/accountant/finance'
import type { APICall } from '@/api/createAPI'
import { loadedAs } from '@/api/derivedCalls'
import { formTarget } from '@/mixins/formTarget'
import { useForm } from '@/mixins/useForm'
import { toastAfterClosing, useSave } from '@/mixins/useSave'
import { usePage } from '@/platform/shell'
import type { ListOwners } from '@/utils/helpers/mergedList'
import { directionOf, natureText } from './nature'
import { type FinanceFormOpening, type Subject, subjects } from './openings'

interface FormDefinition<Stored, Draft, Request> {
  family: { getInfo: APICall<Id, Stored>; add: APICall<Request, unknown>; edit: APICall<Request, unknown> }
  /** What a new record starts with */
  start: Draft
  draftOf(record: Stored): Draft
  requestOf(draft: Draft, direction?: Direction): Request
  listOwners?: ListOwners<Draft>
}

/** The frame of the form of a contract or bill: its title, what it edits, and the tap on "提交". */
export function useFinanceForm<Stored extends Id, Draft extends object, Request>(
  subject: Subject,
  { family, start, draftOf, requestOf, listOwners }: FormDefinition<Stored, Draft, Request>,
) {
  const page = usePage<FinanceFormOpening>()
  const direction = directionOf(page.query.nature)
  page.title = `${natureText(direction)}款${subjects[subject]}`
  const { isEdit, id } = formTarget(page.title)

  // An empty answer must stay a failure: a draft made of nothing would wipe the stored record.
  const load = loadedAs(family.getInfo, (record) => (record.id ? draftOf(record) : null))
  const form = useForm<Draft>(isEdit ? load : start, { id }, { listOwners })

  const submit = useSave(
    (draft) =>
      isEdit
        ? form.saveOver((merged) => family.edit({ ...requestOf(merged, direction), id }, 'silentSuccess'))
        : family.add(requestOf(draft, direction), 'silentSuccess'),
    {
      form,
      ask: '确定要提交吗？',
      adds: !isEdit,
      reply({ msg }) {
        page.reply('submitted')
        toastAfterClosing(msg)
      },
    },
  )
  return { form, direction, isEdit, submit }
}
