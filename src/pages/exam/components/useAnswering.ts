import { shallowReactive } from 'vue'
import { type APICall, type APIResult, succeeded } from '@/api/createAPI'
import type { Answer, AnswerLog, AnswerVerdict, ExamAnswerEntry } from '@/api/exam/records'
import { writeOnce } from '@/api/writeOnce'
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

  const isAnswered = (entry?: ExamAnswerEntry) => Number(entry?.submitTime) > 0
  const entryOf = ({ questions }: Partial<AnswerLog>, { id }: ExamQuestionView) =>
    questions?.list?.find((entry) => entry.id === id)

  /** The server takes no second answer to a question. */
  const send = writeOnce(
    ({ id, answer }: ExamQuestionView) => definition.submit({ id, answer }),
    () => definition.lookAgain(log.data?.id),
    (found, view) => isAnswered(found && entryOf(found, view)),
  )

  const isLog = (data?: object): data is AnswerLog => Boolean(data && 'questions' in data)
  const verdictIn = (found: AnswerLog, view: ExamQuestionView): AnswerVerdict =>
    found.questions?.list?.every(isAnswered) ? { isFinish: true, result: found } : { result: entryOf(found, view) }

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
    const result = await send(view)
    if (!succeeded(result)) return
    const { data } = result.response
    // An earlier choice may be the one that counts, so the question stays in sight.
    if (isLog(data)) return accept(position, verdictIn(data, view))
    set.position = Math.min(position + 1, views.length - 1)
    waitForCalm()
    await accept(position, data)
  })

  return { set, choose, submit }
}
