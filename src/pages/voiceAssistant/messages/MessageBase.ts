// What the chat and the component of a message expect of each other.
import type { UploadFilePart } from '@/api/createAPI'
import type { Question } from '@/api/voiceAssistant'
import { TTSCompatible } from '@/services/TTS'
import type { VoiceAssistantMessage } from './message'

export interface MessageActions {
  /** Without `relevant` the question follows up the latest answer, with null none. */
  sendTalk(data: Question, files?: UploadFilePart[] | null, relevant?: VoiceAssistantMessage | string | null): unknown
  speakText(text: string, voice?: string): void
  /** Whoever wants to be heard stops all others first. */
  stopMedia(callback?: () => void, keptIds?: string[]): void
}

export type MessageAction = {
  [Name in keyof MessageActions]: [Name, ...Parameters<MessageActions[Name]>]
}[keyof MessageActions]

export interface MessageEvents {
  action: [action: MessageAction]
}

/** What a component may expose. The first two are called once, when its message arrives. */
export interface MessageOperations {
  realtimeAction?(): void
  speak?(): void
  stopMedia?(): void
}

export interface DocumentData {
  speakText?: string
}

/** What a document says aloud. One that plays by itself says nothing. */
export function MessageAnswerDocumentBase(
  { speakText }: DocumentData,
  emit: (event: 'action', action: MessageAction) => void,
  { defaultSpeakText = '', isSilent = false } = {},
) {
  const speakContent = (speakText || defaultSpeakText).replace(/\r?\n/g, '，').trim()
  const speakable = TTSCompatible && speakContent !== '' && !isSilent

  function speak(): void {
    if (speakable) emit('action', ['speakText', speakContent])
  }
  return { speakContent, speakable, speak }
}
