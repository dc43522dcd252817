import type { APICall } from '@/api/createAPI'
import type { PushBlock } from '@/api/home'
import { followWrites } from '@/api/writes'
import { useRecord } from '@/mixins/useRecord'
import { useSystemStore } from '@/stores/system'

/**
 * What the home page or the panel of a business area shows. The number of unread messages that comes with it counts in
 * the whole app.
 */
export function usePanel<Answer extends PushBlock>(load: APICall<undefined, Answer>) {
  const panel = useRecord(load, undefined, {
    onLoaded: ({ unreadPushCount }) => useSystemStore().updateUnreadCount(unreadPushCount),
  })
  followWrites(panel.reload)
  return panel
}
