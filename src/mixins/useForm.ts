import { reactive, shallowReactive } from 'vue'
import type { APICall } from '@/api/createAPI'
import { copyOf } from '@/utils/helpers/holes'
import { type LoadedRecord, type RecordOptions, useRecord } from './useRecord'

export interface Form<Data> extends LoadedRecord<Data> {
  /** Back to what was loaded, or to the start values of a new record */
  reset(): void
}

interface FormOptions<Data> extends Omit<RecordOptions<Data>, 'onLoaded'> {
  /** Makes what the form edits from a copy of the loaded record. */
  received?(record: Data): Data
}

/**
 * The record that a form edits: a new one, or a copy of one that is loaded first:
 * `useForm<Plot>(isEdit ? find : {}, { id })`. Without `data` there is nothing to save yet.
 */
export function useForm<Data extends object, Request = { id: string }>(
  source: Data | APICall<Request, Data | null>,
  request?: NoInfer<Request | (() => Request)>,
  { received = (record) => record, ...options }: FormOptions<NoInfer<Data>> = {},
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
    })
    return form
  }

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
  return Object.assign(form, { reset })
}
