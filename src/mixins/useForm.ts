import { reactive, shallowReactive } from 'vue'
import { type APICall, type APIResult, isUnanswered } from '@/api/createAPI'
import { loadedAs } from '@/api/derivedCalls'
import { writeOver } from '@/api/writeOnce'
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
}

/**
 * The record that a form edits: a new one, or a copy of one that is loaded first:
 * `useForm<Plot>(isEdit ? find : {}, { id })`. Without `data` there is nothing to save yet.
 */
export function useForm<Data extends object, Request = { id: string }>(
  source: Data | APICall<Request, Data | null>,
  request?: NoInfer<Request | (() => Request)>,
  { received = (record) => record, listOwners, ...options }: FormOptions<NoInfer<Data>> = {},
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
  const find = loadedAs(load, (now) => form.data && loaded && { now, before: loaded, own: form.data })
  /** What others had made of it when a write went out without an answer. What has come since is its own work. */
  let others: Data | undefined
  function saveOver<Answer>(write: (data: Data) => Promise<APIResult<Answer>>): Promise<APIResult<Answer> | undefined> {
    const asked = request instanceof Function ? request() : request
    return writeOver(find, asked, async ({ now, before, own }) => {
      const theirs = others ?? received(now)
      const result = await write(withMergedLists(received(copyOf(before)), own, theirs, listOwners))
      if (isUnanswered(result)) others = theirs
      return result
    })
  }
  return Object.assign(form, { reset, saveOver })
}
