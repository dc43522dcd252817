import type { ExamAnswerEntry, ExamQuestion, QuestionImage } from '@/api/exam/records'

interface OptionView {
  /** Its letter */
  indexName: string
  name?: string
  selected: boolean
  isTrue: boolean
}

/** A question as the pages show it. It is replaced, never changed. */
export interface ExamQuestionView {
  /** Of the entry, where the question can be answered */
  id: string
  questionId: string
  title?: string
  imageList: QuestionImage[]
  explain?: string
  options: OptionView[]
  answer: string[]
  trueAnswer: string[]
  isMultiple: boolean
  isSubmit: boolean
  /** Always the server's verdict. None where that hasn't been told. */
  isRight?: boolean
  total: { allNumber: number; allPercent: number; personNumber: number; personPercent: number }
}

const letters = ['A', 'B', 'C', 'D', 'E']

const lettersOf = (options: OptionView[], flag: 'selected' | 'isTrue') =>
  options.filter((option) => option[flag]).map(({ indexName }) => indexName)

export function entryView({ id, question, answer = [], submitTime, status, total }: ExamAnswerEntry): ExamQuestionView {
  const options = letters.flatMap((indexName, place) => {
    const option = question?.options?.[place]
    if (!option) return []
    return { indexName, name: option.name, selected: Boolean(option.selected), isTrue: Number(option.val) === 1 }
  })
  const trueAnswer = lettersOf(options, 'isTrue')
  return {
    id,
    questionId: question?.id ?? '',
    title: question?.title,
    imageList: question?.imageList ?? [],
    explain: question?.explain,
    options,
    answer,
    trueAnswer,
    isMultiple: trueAnswer.length > 1,
    isSubmit: Number(submitTime) > 0,
    isRight: Boolean(Number(status)),
    total: {
      allNumber: total?.all?.number ?? 0,
      allPercent: total?.all?.percent ?? 0,
      personNumber: total?.person?.number ?? 0,
      personPercent: total?.person?.percent ?? 0,
    },
  }
}

/** With two decimals at most. Of nothing it is 0. */
export function percentOf(part = 0, whole = 0): number {
  return whole > 0 ? Math.round((part * 10_000) / whole) / 100 : 0
}

/** On a paper the user's own rate is worked out from the counts. */
export function paperEntryView(entry: ExamAnswerEntry): ExamQuestionView {
  const view = entryView(entry)
  const { rightNumber, number } = entry.total?.person ?? {}
  return { ...view, total: { ...view.total, personPercent: percentOf(rightNumber, number) } }
}

/** A question of the bank, which is only read. */
export function readingView(question: ExamQuestion): ExamQuestionView {
  return entryView({ id: '', question, total: { all: question } })
}

/** The question after a tap on one of its options; the same record when that has changed nothing. */
export function chooseOption(view: ExamQuestionView, tapped: number): ExamQuestionView {
  const options = view.options.map((option, place) => {
    const isTapped = place === tapped
    return { ...option, selected: view.isMultiple ? option.selected !== isTapped : isTapped }
  })
  const answer = lettersOf(options, 'selected')
  const isSame =
    String(answer) === String(view.answer) && String(answer) === String(lettersOf(view.options, 'selected'))
  return isSame ? view : { ...view, options, answer }
}

/** The chosen letters. Once it is too late to choose any, "无" stands for none. */
export function answerTextOf(view: ExamQuestionView | undefined, isOver: boolean): string {
  return view?.answer.join(',') || (isOver ? '无' : '')
}
