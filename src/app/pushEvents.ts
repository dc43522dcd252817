import { getIndexPushClick } from '@/api/home'
import { getPushMessageContent, type PushMessage } from '@/features/push/cards'
import { type PushEvent, push } from '@/platform/push'
import { open } from '@/platform/shell'
import { useLaunchSequenceStore } from '@/stores/launchSequence'
import { useSystemStore } from '@/stores/system'
import { UniPushMessageTypes } from '@/utils/enums/frame'

/** What happens when a message arrives while the app runs, and when its notification is tapped. */
export function onPushEvent({ type, data }: PushEvent): void {
  const message = findMessage(data?.payload)
  if (!message) return
  const card = getPushMessageContent(message.messageType?.id, message)

  if (type === UniPushMessageTypes.click) {
    useSystemStore().decreaseUnreadCount()
    // No loading mask: it would lie over the page that opens.
    void getIndexPushClick({ id: message.id }, 'muted')
    if (card?.url) openWhenLaunched(card.url)
  } else if (type === UniPushMessageTypes.receive) {
    useSystemStore().increaseUnreadCount()
    const { title = '', body = '' } = message.info ?? {}
    void push.notify({ title: card?.title || title, content: body, payload: message })
  }
}

/** Some push services wrap the message into a payload of their own. */
function findMessage(payload: unknown): PushMessage | undefined {
  const outer = payload as (PushMessage & { payload?: PushMessage }) | null | undefined
  const message = outer?.messageType ? outer : outer?.payload
  return typeof message === 'object' ? (message ?? undefined) : undefined
}

function openWhenLaunched(url: string): void {
  const launchSequence = useLaunchSequenceStore()
  if (launchSequence.completed) open({ url })
  else launchSequence.setInitialNavigateURL({ url })
}
