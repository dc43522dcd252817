import { nextTick, shallowReactive, shallowRef, watch } from 'vue'
import { createAPI, dataOf, succeeded, type UploadFilePart } from '@/api/createAPI'
import { untilAnswered } from '@/api/untilAnswered'
import { init, type Question, talk } from '@/api/voiceAssistant'
import { onPageUnload, usePage } from '@/platform/shell'
import { useStaffStore } from '@/stores/staff'
import { VoiceAssistantActionTypes, VoiceAssistantAnswerTypes } from '@/utils/enums/voiceAssistant'
import { tidy } from '@/utils/helpers/holes'
import type { MessageAction, MessageActions, MessageOperations } from '../messages/MessageBase'
import { generateMessage, generateMessageFromRemote, type VoiceAssistantMessage } from '../messages/message'
import { historyOf, restoreMessage } from './history'
import { forget, type Preferences, recallConversation, remember } from './memory'
import { readAloud, readingVoice, stopReading } from './reading'

export const maximumListMessages = 100

const { passive, silentSuccess } = createAPI.autoConfig

/** What draws the conversation */
export interface Messenger {
  operationsOf(id: string): MessageOperations | undefined
  /** Brings the message into view once it is drawn. */
  scrollTo(id: string): void
  /** The same a moment later, unless a newer message asks meanwhile */
  scrollSoonTo(id: string): void
}

type Relevant = Parameters<MessageActions['sendTalk']>[2]

/** The messages of one visit: greets, asks the server, has answers spoken, and keeps the history. */
export function useConversation(
  preferences: Preferences,
  messenger: () => Messenger | null,
  /** While the user speaks, answers are shown only. */
  isListening: () => boolean,
) {
  const page = usePage()
  const staff = useStaffStore().info?.id
  const list = shallowRef<readonly VoiceAssistantMessage[]>(
    recallConversation(staff).historyMessages?.map(restoreMessage) ?? [],
  )
  /** Whoever leaves before the answer finds them as failed, and can send them again. */
  const underway = new Set<VoiceAssistantMessage>()
  watch(list, () => {
    const messages = list.value.map((one) => (underway.has(one) ? { ...one, questionRequestFailed: true } : one))
    remember(historyOf(messages, recallConversation(staff).historyQuestions))
  })

  const findWelcome = () => list.value.find(({ hintType }) => hintType === 'welcome')

  function greet(result: Awaited<ReturnType<typeof init>>): void {
    const greeted = findWelcome()
    if (page.isClosed || (greeted && !succeeded(result))) return
    const { theme = '', greetings, recommends, brief } = dataOf(result) ?? {}
    if (succeeded(result)) preferences.theme = theme
    const historyQuestions = tidy(recallConversation(staff).historyQuestions)
    const data = { greetings, historyQuestions, recommends: recommends?.filter(Boolean) }
    const welcome = generateMessage({ messageType: 'hint', hintType: 'welcome', data })
    const opening = brief ? [welcome, generateMessageFromRemote(brief)] : [welcome]
    list.value = greeted
      ? list.value.flatMap((message) => (message === greeted ? opening : message))
      : [...list.value, ...opening]
    if (!greeted) messenger()?.scrollTo((opening[1] ?? welcome).id)
  }

  /** The new message silences all others, then acts and speaks. */
  async function append(message: VoiceAssistantMessage): Promise<void> {
    list.value = [...list.value, message].slice(-maximumListMessages)
    stopMedia()
    await nextTick()
    if (page.isClosed || isListening()) return
    const operations = messenger()?.operationsOf(message.id)
    operations?.realtimeAction?.()
    operations?.speak?.()
  }

  function setRequesting(isRequesting: boolean): void {
    const others = list.value.filter(({ hintType }) => hintType !== 'requesting')
    list.value = isRequesting ? [...others, generateMessage({ messageType: 'hint', hintType: 'requesting' })] : others
  }

  function relatedAnswer(relevant: Relevant): VoiceAssistantMessage | undefined {
    if (relevant === undefined) return list.value.filter(canBeFollowedUp).pop()
    return typeof relevant === 'string' ? list.value.find(({ id }) => id === relevant) : (relevant ?? undefined)
  }

  function showQuestion(given: Question, relevant: Relevant, more: Partial<VoiceAssistantMessage>) {
    const answer = relatedAnswer(relevant)
    const data = {
      interactionFlavor: preferences.interactionFlavor,
      ...given,
      ...(answer && { markup: answer.markup }),
    }
    const question = shallowReactive(
      generateMessage({ messageType: 'question', questionType: 'text', data, relevant: answer?.id ?? null, ...more }),
    )
    void append(question)
    messenger()?.scrollTo(question.id)
    return question
  }

  /** The questions without an answer yet, as texts: gloves tap twice. */
  const asked = new Set<string>()

  async function sendTalk(given: Question, files?: UploadFilePart[] | null, relevant?: Relevant): Promise<void> {
    const isCommandAgain = list.value.some(({ isCommand, data }) => isCommand && data === given)
    if (isCommandAgain) return runCommand(given, relevant)

    const text = JSON.stringify([given, files])
    if (asked.has(text)) return
    asked.add(text)
    const question = showQuestion(given, relevant, { files })
    underway.add(question)
    setRequesting(true)
    const result = await talk(question.data, files ?? [], undefined, passive)
    asked.delete(text)
    if (page.isClosed) return
    underway.delete(question)
    question.questionRequestFailed = !succeeded(result)
    setRequesting(false)
    if (!succeeded(result)) return
    const answer = generateMessageFromRemote(result.response.data, question)
    void append(answer)
    messenger()?.scrollSoonTo(answer.id)
  }

  /** Only what the user has typed can be a command: a choice or a recording is always for the server. */
  function sendTyped(text: string): void {
    if (text.startsWith('/')) runCommand({ text })
    else void sendTalk({ text })
  }

  function runCommand(given: Question, relevant?: Relevant): void {
    const question = showQuestion(given, relevant, { isCommand: true, questionRequestFailed: true })
    const [command] = given.text?.slice(1).toLowerCase().split(' ') ?? []
    if (command !== 'drop-cache') return
    forget()
    const data = { type: 'text', text: '请手动重启应用' }
    const notice = generateMessageFromRemote({ type: VoiceAssistantAnswerTypes.notice, data }, question)
    void append(notice)
    messenger()?.scrollTo(notice.id)
  }

  function speakText(text: string, voice = readingVoice(preferences)): void {
    readAloud(text, voice)
  }

  function stopMedia(callback?: () => void, keptIds: string[] = []): void {
    stopReading()
    for (const { id } of list.value) if (!keptIds.includes(id)) messenger()?.operationsOf(id)?.stopMedia?.()
    callback?.()
  }

  function perform([name, ...given]: MessageAction): void {
    const actions: MessageActions = { sendTalk, speakText, stopMedia }
    if (VoiceAssistantActionTypes[name]) Reflect.apply(actions[name], undefined, given)
  }

  // In a dead spot the first welcome only offers earlier questions. The next answer puts the whole one in its place.
  void untilAnswered(async (auto) => {
    const result = await init(undefined, findWelcome() ? auto : silentSuccess)
    greet(result)
    return result
  })
  onPageUnload(() => stopMedia())

  return { list, sendTalk, sendTyped, stopMedia, perform }
}

function canBeFollowedUp({ messageType, answerType, isHistoryItem }: VoiceAssistantMessage): boolean {
  return messageType === 'answer' && answerType !== VoiceAssistantAnswerTypes.error && !isHistoryItem
}
