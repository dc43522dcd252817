import { reactive } from 'vue'
import { type APICall, createAPI } from '@/api/createAPI'
import type { LoadedRecord } from './useRecord'

/**
 * The record that a form edits: a new one, or a copy of one that is loaded first:
 * `useForm<Plot>(isEdit ? find : {}, { id })`. Without `data` there is nothing to save yet.
 */
export function useForm<Data extends object, Request = { id: string }>(
  source: Data | APICall<Request, Data | null>,
  request?: Request,
): LoadedRecord<Data> {
  const form = reactive({
    data: undefined as Data | undefined,
    state: 'loading' as LoadedRecord<Data>['state'],
    async reload() {
      form.state = 'loading'
      const record = typeof source === 'function' ? await ask(source) : source
      if (record) form.data = { ...record }
      form.state = record ? 'done' : 'failed'
    },
  }) as { -readonly [Name in keyof LoadedRecord<Data>]: LoadedRecord<Data>[Name] }

  async function ask(api: APICall<Request, Data | null>): Promise<Data | null> {
    const { status, response } = await api(request, undefined, undefined, createAPI.autoConfig.passive)
    return status.success ? response.data : null
  }

  void form.reload()
  return form
}
