import { shallowReactive } from 'vue'
import { type APICall, dataOf } from '@/api/createAPI'

export interface LoadedRecord<Data> {
  /** Stays as it was while it is loaded again, and when that fails. A page may put a changed copy in its place. */
  data: Data | undefined
  readonly state: 'loading' | 'done' | 'failed'
  reload(): Promise<void>
}

/**
 * One record of the server, loaded at once: `useRecord(find, { id })`. Only the answer to the latest question counts,
 * and an answer without a record is a failure. The page shows that it loads, so no mask lies over it.
 */
export function useRecord<Request, Data>(
  api: APICall<Request, Data | null>,
  request?: Request,
  /** Makes what the page works on from the record of the server. */
  received = (record: Data) => record,
): LoadedRecord<Data> {
  let latest = 0
  const record = shallowReactive({
    data: undefined as Data | undefined,
    state: 'loading' as LoadedRecord<Data>['state'],
    async reload() {
      latest += 1
      const own = latest
      record.state = 'loading'
      const answer = dataOf(await api(request, 'passive'))
      if (own !== latest) return
      if (answer) record.data = received(answer)
      record.state = answer ? 'done' : 'failed'
    },
  })
  void record.reload()
  return record
}
