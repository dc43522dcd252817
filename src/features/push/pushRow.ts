import { type Ref, ref, toRaw } from 'vue'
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

/** A reactive `WeakSet` won't do: Vue holds on to each key that a computed value has asked it for. */
const readMarks = new WeakMap<PushMessage, Ref<boolean>>()

/** Whether it was read on this phone since the server sent it. That stays so when a long list draws its row anew. */
export function readMarkOf(message: PushMessage): Ref<boolean> {
  const mark = readMarks.get(toRaw(message)) ?? ref(false)
  readMarks.set(toRaw(message), mark)
  return mark
}

/**
 * Tells the server that a message was tapped, and opens what it is about: some lead nowhere, and are read all the same.
 * Nobody waits for the answer: a loading mask would lie over the page just opened.
 */
export function openMessage({ raw, renderData }: PushRow, report: APICall<{ id: string }, unknown>): void {
  const url = renderData.analyzed?.url
  void report({ id: raw.id }, 'muted')
  if (url) openAddress(url)
}
