import type { UploadFilePart } from '@/api/createAPI'
import type { Question, VoiceAssistantRemoteAnswer } from '@/api/voiceAssistant'
import { VoiceAssistantAnswerTypes } from '@/utils/enums/voiceAssistant'
import { getSequencer } from '@/utils/helpers/common'
import { type ComponentName, componentOf, type MessageKind } from './componentMapping'

export interface VoiceAssistantMessage<Data extends object = object> extends MessageKind {
  /** Also the id of its element */
  id: string
  /** In milliseconds */
  timestamp: number
  /** What its component draws */
  data: Data
  /** The answer that a question follows up, the question that an answer answers */
  relevant: string | null
  /** It is from an earlier visit. */
  isHistoryItem: boolean
  interactionFlavor?: string
  markup?: unknown
  historyFormat?: Question
  files?: UploadFilePart[] | null
  questionRequestFailed?: boolean
  /** The question was typed for the app itself, not for the server. */
  isCommand?: boolean
  componentType: ComponentName
}

const sequencer = getSequencer()

export function generateMessageId(): string {
  return `voiceAssistant-messenger-item-${sequencer.next()}`
}

export function generateMessageDefaults() {
  return {
    id: generateMessageId(),
    timestamp: Date.now(),
    messageType: null,
    relevant: null,
    isHistoryItem: false,
    data: {},
  }
}

export function generateMessage(fields: Partial<VoiceAssistantMessage>): VoiceAssistantMessage {
  const message = { ...generateMessageDefaults(), ...fields }
  if (message.messageType === 'question') message.questionRequestFailed ??= false
  return { ...message, data: message.data ?? {}, componentType: componentOf(message) }
}

/** What the server's editors keep beside a document. It may be large, and answers are stored. */
const editorsFields = ['answerStyle', 'selected', 'remark', 'fileData']

export function generateMessageFromRemote(
  { type, data = {}, interactionFlavor, markup, historyFormat }: VoiceAssistantRemoteAnswer = {},
  question?: VoiceAssistantMessage,
): VoiceAssistantMessage {
  const isDocument = type === VoiceAssistantAnswerTypes.document
  return generateMessage({
    messageType: 'answer',
    answerType: type,
    answerRenderType: data.type,
    data: isDocument
      ? Object.fromEntries(Object.entries(data).filter(([name]) => !editorsFields.includes(name)))
      : data,
    relevant: question?.id ?? null,
    interactionFlavor,
    markup,
    historyFormat,
  })
}
