import { shallowReactive } from 'vue'
import type { APICall } from '@/api/createAPI'
import type { MovementCalls, MovementDraft, MovementRecord } from '@/api/storage/movement'
import type { StorageNote } from '@/api/storage/sheet'
import { askInPassing, question } from '@/api/untilAnswered'
import { type KeyedLines, keyed } from '@/features/goods/formLines'
import { noteOf, noteOrNull } from '@/features/goods/notes'
import { type LoadedRecord, useRecord } from '@/mixins/useRecord'
import { usePage } from '@/platform/shell'
import { minute } from '@/utils/formats'
import { copyOf } from '@/utils/helpers/holes'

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
  /** What is sent of this */
  draft(): MovementDraft
}

interface FormDefinition<Stored, Head, Line extends object, Switches> {
  calls: MovementCalls & { init: APICall<undefined, Switches> }
  getInfo: APICall<{ id: string }, Stored>
  lines: KeyedLines<Line>
  /** The fields above the lines, of a stored document or a new one */
  headOf(stored?: Stored): Head
  linesOf(stored: Stored): Line[]
}

export function useMovementForm<
  Stored extends MovementRecord,
  Head extends object,
  Line extends object,
  Switches extends object,
>({ calls, getInfo, lines, headOf, linesOf }: FormDefinition<Stored, Head, Line, Switches>) {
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
    draft: () => ({ id, remark: noteOrNull(form.remark), date: form.date }),
  })

  function reset(): void {
    const stored = copyOf(record?.data)
    lines.clear()
    form.remark = noteOf(stored?.remark)
    form.date = stored ? minute(stored.date) : null
    Object.assign(head, headOf(stored))
    if (stored) lines.list = linesOf(stored).map(keyed)
  }

  return { form, head, switches }
}
