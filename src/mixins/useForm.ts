import { reactive } from 'vue'
import type { APIResult } from '@/api/createAPI'
import type { LoadedRecord } from './useRecord'

/**
 * The record that a form edits: a new one, or a copy of one that is loaded first. Without `data` there is nothing to
 * save yet.
 */
export function useForm<Data extends object>(
  source: Data | (() => Promise<APIResult<Data | null>>),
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
  void form.reload()
  return form
}

async function ask<Data>(load: () => Promise<APIResult<Data | null>>): Promise<Data | null> {
  const { status, response } = await load()
  return status.success ? response.data : null
}
