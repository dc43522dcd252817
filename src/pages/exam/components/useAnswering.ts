import { shallowReactive } from 'vue'
import { type APICall, type APIResult, succeeded } from '@/api/createAPI'
import type { Answer, AnswerLog, ExamAnswerEntry } from '@/api/exam/records'
import { useAction } from '@/mixins/useAction'
import { useRecord } from '@/mixins/useRecord'
import type { QuestionSet } from './questionSet'
import { chooseOption, type ExamQuestionView } from './questionView'

interface AnsweringDefinition<Request, Log, Verdict> {
  load: APICall<Request, Log>
  request: NoInfer<Request>
  view(entry: ExamAnswerEntry): ExamQuestionView
  onLoaded(log: NoInfer<Log>): void
  onFailure?(result: APIResult<unknown>): unknown
  submit: APICall<Answer, Verdict>
  /** Where the reply to an answer holds the entry with the server's verdict */
  judged?(verdict: NoInfer<Verdict>, entryId: string): ExamAnswerEntry | undefined
  /** The server has said that this answer was the last one missing. */
  onFinish(verdict: NoInfer<Verdict>): unknown
}

/** Of several quick taps all but the first fall on the next question, which nobody has read by then. */
const strayMilliseconds = 1000

/** The questions of a paper or a daily set, whose answers are sent one by one. */
export function useAnswering<Request, Log extends AnswerLog, Verdict extends { isFinish?: boolean }>(
  definition: AnsweringDefinition<Request, Log, Verdict>,
) {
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

  const submit = useAction(async () => {
    const { position } = set
    const view = views[position]
    if (!view) return
    if (performance.now() < strayUntil) return waitForCalm()
    const result = await definition.submit({ id: view.id, answer: view.answer })
    if (!succeeded(result)) return

    const verdict = result.response.data
    const entry = verdict && definition.judged?.(verdict, view.id)
    views[position] = {
      ...(entry?.question ? definition.view(entry) : { ...view, isRight: undefined }),
      isSubmit: true,
    }
    set.position = Math.min(position + 1, views.length - 1)
    waitForCalm()
    if (verdict?.isFinish) await definition.onFinish(verdict)
  })

  return { set, choose, submit }
}
