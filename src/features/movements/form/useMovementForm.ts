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
import { isSame, mergedList, withOwnChanges } from '@/utils/helpers/mergedList'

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

/** What several people may work on. A remark that says nothing is an empty note. */
interface Content<Head, Line> {
  head: Head
  remark: StorageNote
  lines: Line[]
}

/** All that is written of a form */
type DocumentDraft<Head, Line> = Head & MovementDraft & Omit<Content<Head, Line>, 'head'>

interface FormDefinition<Stored, Head, Line extends object, Switches> {
  calls: MovementCalls & { init: APICall<undefined, Switches> }
  getInfo: APICall<{ id: string }, Stored>
  lines: KeyedLines<Line>
  /** The fields above the lines, of a stored document or a new one */
  headOf(stored?: Stored): Head
  linesOf(stored: Stored): Line[]
  /** The field of the head without which the links of the lines mean nothing */
  linesOwner?: keyof NoInfer<Head>
}

export function useMovementForm<
  Stored extends MovementRecord,
  Head extends object,
  Line extends object,
  Switches extends object,
>({ calls, getInfo, lines, headOf, linesOf, linesOwner }: FormDefinition<Stored, Head, Line, Switches>) {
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

  const writeMerged = mergingWriter<Content<Head, Line>>((start, own, now) => {
    const remark = withOwnChanges(start.remark, own.remark, now.remark)
    const owners = [start, own, now].map(({ head }) => linesOwner && (Object(head[linesOwner]) as { id?: unknown }).id)
    // The links of the lines hang on it. Once somebody has changed it, no two versions go together: the user's is sent
    // whole, or the colleague's if the user has only changed the remark.
    if (new Set(owners).size > 1) {
      const isUntouched = isSame([start.head, start.lines], [own.head, own.lines])
      return { ...(isUntouched ? now : own), remark }
    }
    return {
      // Its fields belong together: a work order says the project and the elevator.
      head: isSame(start.head, own.head) ? now.head : own.head,
      remark,
      lines: mergedList<Line>(start.lines, own.lines, now.lines),
    }
  })

  /** A colleague may have worked on a stored document since it was loaded. */
  async function save(write: (document: DocumentDraft<Head, Line>) => Promise<APIResult<unknown>>) {
    const { remark, date } = form
    const own = { head: { ...head } as Head, remark, lines: lines.withoutKeys() as object[] as Line[] }
    const send = ({ head: merged, ...others }: Content<Head, Line>) => write({ ...merged, id, date, ...others })
    const loaded = record?.data
    if (!id || !loaded) return send(own)
    const contentOf = (stored: Stored) => ({
      head: headOf(stored),
      remark: noteOf(stored.remark),
      lines: linesOf(stored),
    })
    return writeOver(getInfo, { id }, (now) =>
      writeMerged({ start: contentOf(loaded), own, now: contentOf(now) }, send),
    )
  }

  return { form, head, switches, save }
}
