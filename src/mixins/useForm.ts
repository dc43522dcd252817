import { reactive, shallowReactive } from 'vue'
import type { APICall } from '@/api/createAPI'
import { type LoadedRecord, useRecord } from './useRecord'

/**
 * The record that a form edits: a new one, or a copy of one that is loaded first:
 * `useForm<Plot>(isEdit ? find : {}, { id })`. Without `data` there is nothing to save yet.
 */
export function useForm<Data extends object, Request = { id: string }>(
  source: Data | APICall<Request, Data | null>,
  request?: Request,
): LoadedRecord<Data> {
  const edited = (record: Data) => reactive({ ...record }) as Data
  if (typeof source === 'function') return useRecord(source, request, edited)
  return shallowReactive({ data: edited(source), state: 'done', reload: async () => {} })
}
