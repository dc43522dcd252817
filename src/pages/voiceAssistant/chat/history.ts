import type { Question } from '@/api/voiceAssistant'
import { asItCame, tidy } from '@/utils/helpers/holes'
import { generateMessage, type VoiceAssistantMessage } from '../messages/message'

export const maximumHistoryMessages = 10
export const maximumHistoryQuestions = 10

export type StoredMessage = Omit<VoiceAssistantMessage, 'id' | 'relevant' | 'isHistoryItem' | 'files'>

/** The greeting brings news at each opening: stored, they would soon leave no room for what was asked. */
const isConversation = ({ messageType, relevant, isHistoryItem }: VoiceAssistantMessage) =>
  messageType === 'question' || (messageType === 'answer' && (isHistoryItem || relevant !== null))

/** The last messages, and the questions worth offering again after those that are `known`. */
export function historyOf(list: readonly VoiceAssistantMessage[], known: readonly Question[] = []) {
  const said = list.filter(isConversation)
  const latest = said
    .flatMap(({ historyFormat }) => historyFormat ?? [])
    .reverse()
    .filter(({ text }, place, all) => all.findIndex((other) => other.text === text) === place)
    .slice(0, maximumHistoryQuestions)
  const earlier = known.filter(({ text }) => !latest.some((question) => question.text === text))
  return {
    historyMessages: said.slice(-maximumHistoryMessages).map(toStored),
    historyQuestions: asItCame([...earlier, ...latest]),
  }
}

/** A recording doesn't outlive the visit. */
function toStored({ id, relevant, isHistoryItem, files, ...message }: VoiceAssistantMessage): StoredMessage {
  return asItCame(message)
}

export function restoreMessage(stored: StoredMessage): VoiceAssistantMessage {
  return generateMessage({ ...tidy(stored), isHistoryItem: true })
}
