import { reactive, shallowReactive } from 'vue'
import type { APICall, APIResult } from '@/api/createAPI'
import { loadedAs } from '@/api/derivedCalls'
import { mergingWriter, writeOver } from '@/api/writeOver'
import { copyOf } from '@/utils/helpers/holes'
import { type ListOwners, withMergedLists } from '@/utils/helpers/mergedList'
import { type LoadedRecord, type RecordOptions, useRecord } from './useRecord'

export interface Form<Data> extends LoadedRecord<Data> {
  /** Back to what was loaded, or to the start values of a new record */
  reset(): void
  /**
   * Writes the edited record with what others have done to its lists meanwhile: an old copy of a list would undo that.
   * Without a look at them nothing is written.
   */
  saveOver<Answer>(write: (data: Data) => Promise<APIResult<Answer>>): Promise<APIResult<Answer> | undefined>
}

interface FormOptions<Data> extends Omit<RecordOptions<Data>, 'onLoaded'> {
  /** Makes what the form edits from a copy of the loaded record. */
  received?(record: Data): Data
  /** For `saveOver` */
  listOwners?: ListOwners<Data>
  /** For `saveOver`, where more than lists must outlast the form, such as `withOwnChanges` */
  merge?(start: Data, own: Data, now: Data): Data
}

/**
 * The record that a form edits: a new one, or a copy of one that is loaded first:
 * `useForm<Plot>(isEdit ? find : {}, { id })`. Without `data` there is nothing to save yet.
 */
export function useForm<Data extends object, Request = { id: string }>(
  source: Data | APICall<Request, Data | null>,
  request?: NoInfer<Request | (() => Request)>,
  {
    received = (record) => record,
    listOwners,
    merge = (start, own, now) => withMergedLists(start, own, now, listOwners),
    ...options
  }: FormOptions<NoInfer<Data>> = {},
): Form<Data> {
  if (typeof source !== 'function') {
    const start = () => reactive(copyOf(source)) as Data
    const form: Form<Data> = shallowReactive({
      data: start(),
      state: 'done',
      reload: async () => {},
      reset() {
        form.data = start()
      },
      saveOver: (write) => write(form.data!),
    })
    return form
  }

  const load = source
  let loaded: Data | undefined
  function reset(): void {
    if (loaded) form.data = reactive(received(copyOf(loaded))) as Data
  }
  const form = useRecord<Request, Data>(source, request, {
    ...options,
    onLoaded(record) {
      loaded = record
      reset()
    },
  })
  // What has not been loaded here is not written over.
  const find = loadedAs(load, (now) => form.data && loaded && { now, start: loaded, own: form.data })
  const writeMerged = mergingWriter<Data>(merge)
  function saveOver<Answer>(write: (data: Data) => Promise<APIResult<Answer>>): Promise<APIResult<Answer> | undefined> {
    const asked = request instanceof Function ? request() : request
    return writeOver(find, asked, ({ now, start, own }) =>
      writeMerged({ start: received(copyOf(start)), own, now: received(now) }, write),
    )
  }
  return Object.assign(form, { reset, saveOver })
}
