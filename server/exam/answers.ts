/*
 * Issues questions to staff, judges the answers and turns the results into figures. The issue
 * method adds unanswered entries to one shared collection and returns a log around them, which the
 * caller has to store itself. Live answers come in through submit and made-up ones through fillIn,
 * and both end in judge. A submitTime of 0 marks an entry as open, and tally, isComplete and
 * submit all rely on that.
 */
import { now } from '../clock'
import { Collection } from '../collection'
import { refuse } from '../operation'
import type { Staff } from '../people'
import { refer } from '../reference'
import { shared } from '../shared'
import { correctLetters, letters, type Question } from './bank'

interface Entry {
  id: string
  staff: Staff
  question: Question
  answer: string[]
  submitTime: number
  status: boolean
}

/** What a paper log and a daily set have in common. */
export interface Log {
  staff: Staff
  inTime: number
  entries: Entry[]
}

/**
 * A log without entries counts as complete.
 */
export const isComplete = ({ entries }: Log) => entries.every(({ submitTime }) => submitTime)

export function tally(entries: readonly Entry[]) {
  const answered = entries.filter(({ submitTime }) => submitTime)
  const rightNumber = answered.filter(({ status }) => status).length
  // Two decimals are kept: 2 right out of 3 answered gives 66.67. Dividing by 1 when nothing is
  // answered gives 0 instead of NaN.
  const percent = Math.round((rightNumber / (answered.length || 1)) * 10_000) / 100
  return { number: answered.length, rightNumber, percent }
}

/** A log as lists show it. */
export function summaryOf({ id, staff, inTime, entries }: Log & { id: string }) {
  // The score is taken over all questions, so open ones lower it: 2 right out of 4 asked is 50. In
  // diffTime the leading 0 wins while nothing is answered, since 0 - inTime is negative.
  const { number: answeredNumber, rightNumber } = tally(entries)
  const number = entries.length
  const errorNumber = answeredNumber - rightNumber
  return {
    id,
    staff: refer(staff),
    inTime,
    diffTime: Math.max(0, ...entries.map(({ submitTime }) => submitTime - inTime)),
    score: Math.round((rightNumber / number) * 100),
    questions: { number, answeredNumber, rightNumber, errorNumber, unansweredNumber: number - answeredNumber },
  }
}

function judge(entry: Entry, answer: string[], submitTime: number): void {
  // Both lists are compared as comma-joined strings, so a partly right choice such as A against
  // A,C is wrong.
  Object.assign(entry, { answer, submitTime, status: String(answer) === String(correctLetters(entry.question)) })
}

/** Answers a log of the past, the first questions wrong. */
export function fillIn({ entries, inTime }: Log, mistakes: number): void {
  for (const [place, entry] of entries.entries()) {
    const correct = correctLetters(entry.question)
    // The first letter that isn't correct: for A and C it is B.
    const wrong = letters.filter((letter) => !correct.includes(letter)).slice(0, 1)
    // With 2 mistakes the answers are 41 + 9 * 2 = 59 seconds apart.
    judge(entry, place < mistakes ? wrong : correct, inTime + (place + 1) * (41 + 9 * mistakes))
  }
}

/** Every question that was put to somebody, in papers and in daily sets. */
export const answersOf = shared(() => {
  const entries = new Collection<Entry>('examEntries')
  // Questions are matched by identity, so pass the bank's own record, not a copy.
  const entriesFor = (question: Question) => entries.rows.filter((entry) => entry.question === question)

  function showEntry({ staff, question, ...entry }: Entry) {
    const all = entriesFor(question)
    const options = question.options.map((option, place) => ({
      ...option,
      selected: entry.answer.includes(letters[place]!),
    }))
    const total = { all: tally(all), person: tally(all.filter((other) => other.staff === staff)) }
    return { ...entry, question: { ...question, options }, total }
  }

  return {
    entries,
    entriesFor,
    showEntry,

    issue: (staff: Staff, questions: Question[], inTime = now()): Log => ({
      staff,
      inTime,
      entries: questions.map((question) => entries.add({ staff, question, answer: [], submitTime: 0, status: false })),
    }),

    submit(id: string, answer: string[]): Entry {
      const entry = entries.find(id)
      // An entry takes one answer; this check comes before judge would overwrite it.
      if (entry.submitTime) refuse('该题已作答')
      if (answer.length === 0) refuse('请选择答案')
      judge(entry, answer, now())
      return entry
    },

    showLog(log: Log & { id: string }) {
      const summary = summaryOf(log)
      return { ...summary, questions: { ...summary.questions, list: log.entries.map(showEntry) } }
    },
  }
})

/** The staff member's log that holds an entry. */
export function logWith<Kind extends Log>(logs: readonly Kind[], entryId: string, staff: Staff): Kind {
  return logs.find((log) => log.staff === staff && log.entries.some(({ id }) => id === entryId)) ?? refuse('题目不存在')
}
