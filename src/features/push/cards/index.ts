import type { PushMessage } from '@/api/home'
import { EnumKeys } from '@/utils/enums/EnumMaker'
import { PushMessageTypes } from '@/utils/enums/push'
import type { CardMaker, PushMessageContent } from './card'
import { dailyCards } from './dailyCards'
import { officeCards } from './officeCards'
import { orderCards } from './orderCards'
import { storageCards } from './storageCards'

export type { PushMessageContent } from './card'
export type { PushMessage }

type TypeName = (typeof PushMessageTypes)[typeof EnumKeys][number]

const cards: Record<TypeName, CardMaker<never>> = { ...dailyCards, ...orderCards, ...officeCards, ...storageCards }
const cardsById = new Map<string, CardMaker<never>>(
  PushMessageTypes[EnumKeys].map((name) => [PushMessageTypes[name].id, cards[name]]),
)

/** The card of a message by the id of its type. Some messages have none: they are shown by their own title. */
export function getPushMessageContent(
  typeId: string | undefined,
  message: PushMessage,
): PushMessageContent | undefined {
  const makeCard = cardsById.get(typeId ?? '')
  return makeCard?.((message.info ?? {}) as never, message)
}
