import { shallowReactive } from 'vue'
import type { APIResult } from '@/api/createAPI'

export interface LoadedRecord<Data> {
  /** Stays as it was while it is loaded again, and when that fails. A page may put a changed copy in its place. */
  data: Data | undefined
  readonly state: 'loading' | 'done' | 'failed'
  reload(): Promise<void>
}

/**
 * One record of the server, loaded at once. Only the answer to the latest question counts, and an answer without a
 * record is a failure.
 */
export function useRecord<Data>(load: () => Promise<APIResult<Data | null>>): LoadedRecord<Data> {
  let latest = 0
  const record = shallowReactive({
    data: undefined as Data | undefined,
    state: 'loading' as LoadedRecord<Data>['state'],
    async reload() {
      latest += 1
      const request = latest
      record.state = 'loading'
      const { status, response } = await load()
      if (request !== latest) return
      const isLoaded = status.success && Boolean(response.data)
      if (isLoaded) record.data = response.data!
      record.state = isLoaded ? 'done' : 'failed'
    },
  })
  void record.reload()
  return record
}
