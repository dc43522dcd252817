import { reactive } from 'vue'
import type { APICall } from '@/api/createAPI'
import { PushTypes } from '@/utils/enums/push'
import { openAddress } from '@/utils/helpers/openPage'
import type { PreprocessedRow } from '@/utils/helpers/value'
import { getPushMessageContent, type PushMessage } from './cards'

const senders: Record<string, { name: string; class: string } | undefined> = {
  [PushTypes.user.id]: { name: 'user', class: 'text-yellow' },
  [PushTypes.company.id]: { name: 'company', class: 'text-blue' },
  [PushTypes.system.id]: { name: 'system', class: 'text-green' },
}

export const pushFields = [
  { prop: 'analyzed', source: (message: PushMessage) => getPushMessageContent(message.messageType?.id, message) },
  { prop: 'type', source: ({ sendType }: PushMessage) => senders[sendType?.id ?? ''] },
  { prop: 'isRead', source: 'read' },
] as const

/** What a tapped `PushItem` hands over. */
export type PushRow = PreprocessedRow<PushMessage, typeof pushFields>

/** Read on this phone since the server sent them. They stay so when a long list draws their row anew. */
export const readMessages = reactive(new WeakSet<PushMessage>())

/**
 * Opens what a tapped message is about, and tells the server. Nobody waits for its answer: a loading mask would lie over
 * the page just opened.
 */
export function openMessage({ raw, renderData }: PushRow, report: APICall<{ id: string }, unknown>): void {
  const url = renderData.analyzed?.url
  if (!url) return
  void report({ id: raw.id }, 'muted')
  openAddress(url)
}
