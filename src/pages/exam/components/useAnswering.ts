import { shallowReactive } from 'vue'
import { type APICall, type APIResult, dataOf, isUnanswered, succeeded } from '@/api/createAPI'
import type { Answer, AnswerLog, AnswerVerdict, ExamAnswerEntry } from '@/api/exam/records'
import { useAction } from '@/mixins/useAction'
import { useRecord } from '@/mixins/useRecord'
import type { QuestionSet } from './questionSet'
import { chooseOption, type ExamQuestionView } from './questionView'

interface AnsweringDefinition<Request, Log> {
  load: APICall<Request, Log>
  request: NoInfer<Request>
  view(entry: ExamAnswerEntry): ExamQuestionView
  onLoaded(log: NoInfer<Log>): void
  onFailure?(result: APIResult<unknown>): unknown
  submit: APICall<Answer, AnswerVerdict>
  /** Asks for the same log once more, which may be finished by now. */
  lookAgain(logId?: string): Promise<APIResult<AnswerLog>>
  /** The server has said that this answer was the last one missing. */
  onFinish(verdict: AnswerVerdict): unknown
}

/** Of several quick taps all but the first fall on the next question, which nobody has read by then. */
const strayMilliseconds = 1000

/** The questions of a paper or a daily set, whose answers are sent one by one. */
export function useAnswering<Request, Log extends AnswerLog>(definition: AnsweringDefinition<Request, Log>) {
  const views = shallowReactive<ExamQuestionView[]>([])
  const log = useRecord<Request, Log>(definition.load, definition.request, {
    onLoaded(loaded) {
      views.push(...(loaded.questions?.list ?? []).map(definition.view))
      definition.onLoaded(loaded)
    },
    onFailure: definition.onFailure,
  })

  const set: QuestionSet = shallowReactive({
    position: 0,
    views,
    get current() {
      return { ...log, data: views[set.position] }
    },
  })

  let strayUntil = 0

  function waitForCalm(): void {
    strayUntil = performance.now() + strayMilliseconds
  }

  function choose(option: number): void {
    const view = set.current.data
    if (!view) return
    views[set.position] = chooseOption(view, option)
    strayUntil = 0
  }

  /** Questions whose answer got no reply. It may have arrived, and the server takes no second one. */
  const inDoubt = new Set<string>()

  /**
   * Whether there is nothing to send: the answer is there, or the server can't be asked. The question stays in sight, for
   * an earlier choice may be the one that counts.
   */
  async function hasArrived(position: number, { id }: ExamQuestionView): Promise<boolean> {
    const found = dataOf(await definition.lookAgain(log.data?.id))
    if (!found) return true
    inDoubt.delete(id)
    const entries = found.questions?.list ?? []
    const isAnswered = ({ submitTime }: ExamAnswerEntry) => Number(submitTime) > 0
    const entry = entries.find((other) => other.id === id)
    if (!entry || !isAnswered(entry)) return false
    await accept(position, entries.every(isAnswered) ? { isFinish: true, result: found } : { result: entry })
    return true
  }

  async function accept(position: number, verdict: AnswerVerdict = {}): Promise<void> {
    const { isFinish, result } = verdict
    const view = views[position]!
    const entry = isFinish ? result?.questions?.list?.find(({ id }) => id === view.id) : result
    views[position] = {
      ...(entry?.question ? definition.view(entry) : { ...view, isRight: undefined }),
      isSubmit: true,
    }
    if (isFinish) await definition.onFinish(verdict)
  }

  const submit = useAction(async () => {
    const { position } = set
    const view = views[position]
    if (!view) return
    if (performance.now() < strayUntil) return waitForCalm()
    if (inDoubt.has(view.id) && (await hasArrived(position, view))) return
    const result = await definition.submit({ id: view.id, answer: view.answer })
    if (succeeded(result)) {
      set.position = Math.min(position + 1, views.length - 1)
      waitForCalm()
      await accept(position, result.response.data)
    } else if (isUnanswered(result)) inDoubt.add(view.id)
  })

  return { set, choose, submit }
}
