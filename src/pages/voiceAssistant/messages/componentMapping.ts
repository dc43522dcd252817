import { EnumKeys } from '@/utils/enums/EnumMaker'
import {
  type NameIn,
  type ResultKind,
  type VoiceAssistantAnswerAskTypes,
  type VoiceAssistantAnswerDocumentTypes,
  type VoiceAssistantAnswerErrorTypes,
  type VoiceAssistantAnswerNoticeTypes,
  VoiceAssistantAnswerResultTypes,
  VoiceAssistantAnswerTypes,
  type VoiceAssistantHintTypes,
  type VoiceAssistantMessageTypes,
  type VoiceAssistantQuestionTypes,
} from '@/utils/enums/voiceAssistant'

/** What decides how a message is drawn */
export interface MessageKind {
  messageType: NameIn<typeof VoiceAssistantMessageTypes> | null
  questionType?: NameIn<typeof VoiceAssistantQuestionTypes>
  hintType?: NameIn<typeof VoiceAssistantHintTypes>
  answerType?: string
  answerRenderType?: string | { id: string }
}

type Row<Table extends { [EnumKeys]: readonly string[] }> = Record<NameIn<Table>, string>

/** All kinds of result are one `ResultCard`, which knows a table for each. */
export const componentMapping = {
  question: { text: 'MessageQuestionText' },
  hint: { requesting: 'MessageHintRequesting', welcome: 'MessageHintWelcome', unsupported: 'MessageHintUnsupported' },
  answer: {
    ask: { commonSelect: 'MessageAnswerAskCommonSelect' } satisfies Row<typeof VoiceAssistantAnswerAskTypes>,
    error: { text: 'MessageAnswerErrorText' } satisfies Row<typeof VoiceAssistantAnswerErrorTypes>,
    notice: { text: 'MessageAnswerNoticeText' } satisfies Row<typeof VoiceAssistantAnswerNoticeTypes>,
    document: {
      text: 'MessageAnswerDocumentText',
      image: 'MessageAnswerDocumentImage',
      redirect: 'MessageAnswerDocumentRedirect',
      weblink: 'MessageAnswerDocumentWeblink',
      file: 'MessageAnswerDocumentFile',
      audio: 'MessageAnswerDocumentAudio',
      video: 'MessageAnswerDocumentVideo',
      speech: 'MessageAnswerDocumentSpeech',
    } satisfies Row<typeof VoiceAssistantAnswerDocumentTypes>,
  },
} as const

type Values<Table> = Table extends string ? Table : { [Key in keyof Table]: Values<Table[Key]> }[keyof Table]
export type ComponentName = Values<typeof componentMapping> | 'ResultCard'

/** The key comes from the server: "constructor" must find nothing. */
function lookUp<Value>(table: Record<string, Value> | undefined, key: unknown): Value | undefined {
  return Object.entries(table ?? {}).find(([name]) => name === key)?.[1]
}

export function resultKindOf(renderType: MessageKind['answerRenderType']): ResultKind | undefined {
  const id = typeof renderType === 'object' ? renderType?.id : undefined
  return VoiceAssistantAnswerResultTypes[EnumKeys].find((kind) => VoiceAssistantAnswerResultTypes[kind].id === id)
}

function knownComponentOf(message: Partial<MessageKind>): ComponentName | undefined {
  const { messageType, questionType, hintType, answerType, answerRenderType } = message
  if (messageType === 'question') return lookUp(componentMapping.question, questionType)
  if (messageType === 'hint') return lookUp(componentMapping.hint, hintType)
  if (messageType !== 'answer') return undefined
  if (answerType === VoiceAssistantAnswerTypes.result) return resultKindOf(answerRenderType) && 'ResultCard'
  return lookUp(lookUp<Record<string, ComponentName>>(componentMapping.answer, answerType), answerRenderType)
}

export function componentOf(message: Partial<MessageKind>): ComponentName {
  return knownComponentOf(message) ?? componentMapping.hint.unsupported
}
