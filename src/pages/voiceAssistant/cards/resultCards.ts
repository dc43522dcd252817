import type { ResultKind } from '@/utils/enums/voiceAssistant'
import type { Card, CardDefinition, Result } from './card'
import { elevatorCards } from './elevatorCards'
import { financeCards } from './financeCards'
import { officeCards } from './officeCards'
import { orderCards } from './orderCards'
import { peopleCards } from './peopleCards'

const resultCards: Record<ResultKind, CardDefinition> = {
  ...orderCards,
  ...elevatorCards,
  ...officeCards,
  ...financeCards,
  ...peopleCards,
}

export function cardOf(kind: ResultKind, data: Partial<Result>): Card {
  return resultCards[kind]({ ...data, scope: data.scope ?? {}, params: data.params ?? {} })
}
