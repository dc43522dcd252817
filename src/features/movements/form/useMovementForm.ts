import { shallowReactive } from 'vue'
import type { APICall, APIResult } from '@/api/createAPI'
import type { MovementCalls, MovementDraft, MovementRecord } from '@/api/storage/movement'
import type { StorageNote } from '@/api/storage/sheet'
import { askInPassing, question } from '@/api/untilAnswered'
import { mergingWriter, writeOver } from '@/api/writeOver'
import { type KeyedLines, keyed } from '@/features/goods/formLines'
import { noteOf } from '@/features/goods/notes'
import { type LoadedRecord, useRecord } from '@/mixins/useRecord'
import { usePage } from '@/platform/shell'
import { minute } from '@/utils/formats'
import { copyOf } from '@/utils/helpers/holes'
import { type ListOwners, withMergedLists, withOwnChanges } from '@/utils/helpers/mergedList'

export interface MovementFormOpening {
  /** With `id` a stored document is edited. With `dedicated` the list takes the form's place once that has been sent. */
  query: { id?: string; dedicated?: string }
}

/** What all three forms hold alike */
export interface MovementFormState {
  readonly calls: MovementCalls
  readonly id: string | null
  readonly isEdit: boolean
  /** What is edited */
  record?: LoadedRecord<MovementRecord>
  readonly replies: KeyedLines<object>['replies']
  remark: StorageNote
  date: string | null
  /** What the company demands of the form is asked beside it. False when the server stays silent. */
  knowsRules(): Promise<boolean>
  /** Back to the stored document, or to an empty one */
  reset(): void
}

/** All that is written of a form. A remark that says nothing is an empty note. */
type DocumentDraft<Head, Line> = Head & MovementDraft & { remark: StorageNote; lines: Line[] }

interface FormDefinition<Stored, Head, Line extends object, Switches> {
  calls: MovementCalls & { init: APICall<undefined, Switches> }
  getInfo: APICall<{ id: string }, Stored>
  lines: KeyedLines<Line>
  /** The fields above the lines, of a stored document or a new one */
  headOf(stored?: Stored): Head
  linesOf(stored: Stored): Line[]
  /** As for a `useForm` */
  listOwners?: NoInfer<ListOwners<DocumentDraft<Head, Line>>>
}

export function useMovementForm<
  Stored extends MovementRecord,
  Head extends object,
  Line extends object,
  Switches extends object,
>({ calls, getInfo, lines, headOf, linesOf, listOwners }: FormDefinition<Stored, Head, Line, Switches>) {
  const id = usePage<MovementFormOpening>().query.id || null
  const head = shallowReactive(headOf())
  const switches = shallowReactive<Partial<Switches>>({})
  const { makeSure } = askInPassing(question(calls.init), (answer) => Object.assign(switches, answer))
  const record = id
    ? useRecord<{ id: string }, Stored>(getInfo, { id }, { onLoaded: reset, onFailure: 'close' })
    : undefined

  const form: MovementFormState = shallowReactive({
    calls,
    id,
    isEdit: Boolean(id),
    record,
    replies: lines.replies,
    remark: noteOf(),
    date: null,
    knowsRules: makeSure,
    reset,
  })

  function reset(): void {
    const stored = copyOf(record?.data)
    lines.clear()
    form.remark = noteOf(stored?.remark)
    form.date = stored ? minute(stored.date) : null
    Object.assign(head, headOf(stored))
    if (stored) lines.list = linesOf(stored).map(keyed)
  }

  type Document = DocumentDraft<Head, Line>
  const writeMerged = mergingWriter<Document>((start, own, now) => ({
    ...withMergedLists(start, own, now, listOwners),
    remark: withOwnChanges(start.remark, own.remark, now.remark),
  }))

  /** A colleague may have filled in other lines of a stored document since it was loaded. */
  async function save(write: (document: Document) => Promise<APIResult<unknown>>) {
    const { remark, date } = form
    const own: Document = { ...head, id, remark, date, lines: lines.withoutKeys() as object[] as Line[] }
    const loaded = record?.data
    if (!id || !loaded) return write(own)
    const documentOf = (stored: Stored): Document => ({
      ...own,
      ...headOf(stored),
      remark: noteOf(stored.remark),
      lines: linesOf(stored),
    })
    return writeOver(getInfo, { id }, (now) =>
      writeMerged({ start: documentOf(loaded), own, now: documentOf(now) }, write),
    )
  }

  return { form, head, switches, save }
}
