import type { APICall } from '@/api/createAPI'
import { needsData } from '@/api/derivedCalls'
import type { PushBlock } from '@/api/home'
import { useRecord } from '@/mixins/useRecord'
import { useSystemStore } from '@/stores/system'

/**
 * What the home page or the panel of a business area shows. The number of unread messages that comes with it counts in
 * the whole app.
 */
export function usePanel<Answer extends PushBlock>(load: APICall<undefined, Answer> & { url: string }) {
  return useRecord(needsData(load), undefined, {
    empty: {} as Answer,
    follows: true,
    onLoaded: ({ unreadPushCount }) => useSystemStore().updateUnreadCount(unreadPushCount),
  })
}
