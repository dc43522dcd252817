import type { ResultKind } from '@/utils/enums/voiceAssistant'
import type { Card, CardDefinition, Result } from './card'
import { elevatorCards } from './elevatorCards'
import { financeCards } from './financeCards'
import { officeCards } from './officeCards'
import { orderCards } from './orderCards'
import { peopleCards } from './peopleCards'

export type ResultData = Partial<Result<{ list: object[] }>>

const resultCards: Record<ResultKind, CardDefinition> = {
  ...orderCards,
  ...elevatorCards,
  ...officeCards,
  ...financeCards,
  ...peopleCards,
}

export function cardOf(kind: ResultKind, { scope = {}, params = {}, list, ...own }: ResultData): Card {
  const data = { ...own, scope, params, list: list?.filter(Boolean) }
  return resultCards[kind](data)
}
