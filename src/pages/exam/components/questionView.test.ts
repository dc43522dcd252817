/*
 * Checks how a question becomes a view, how taps change it and how rates are worked out, all with
 * plain data.
 */
import { expect, test } from 'vitest'
import type { QuestionOption } from '@/api/exam/records'
import { chooseOption, entryView, paperEntryView, percentOf, readingView } from './questionView'

const viewOf = (...flags: QuestionOption['val'][]) =>
  entryView({ id: 'entry', question: { id: 'question', options: flags.map((val) => ({ val })) } })

// A flag marks a correct option when Number() makes it 1: true, 1 and '1' do, while '', undefined
// and 2 don't.
test.each([
  { flags: [0, 1, false], trueAnswer: ['B'], isMultiple: false },
  { flags: [true, '', '1', undefined, 1], trueAnswer: ['A', 'C', 'E'], isMultiple: true },
  { flags: ['0', 2], trueAnswer: [], isMultiple: false },
])('the options $flags have the correct letters $trueAnswer', ({ flags, ...expected }) => {
  expect(viewOf(...flags)).toMatchObject(expected)
})

// With one correct option a tap replaces the choice, with several it toggles its own option. The
// letters come in the order of the options, so taps on 2 and then 0 give A, C.
test.each([
  { flags: [1, 0, 0], taps: [2, 0], answer: ['A'] },
  { flags: [1, 0, 0], taps: [1, 1], answer: ['B'] },
  { flags: [1, 1, 0], taps: [2, 0], answer: ['A', 'C'] },
  { flags: [1, 1, 0], taps: [2, 0, 2, 0], answer: [] },
])('taps on $taps of $flags choose $answer', ({ flags, taps, answer }) => {
  expect(taps.reduce(chooseOption, viewOf(...flags)).answer).toEqual(answer)
})

// 1 right of 3 gives 33.33 on a paper, whatever percent the server sent.
test("the user's own rate is the server's in a daily set, and worked out on a paper", () => {
  const entry = { id: 'entry', total: { person: { number: 3, rightNumber: 1, percent: 30 } } }
  expect([entryView(entry), paperEntryView(entry)].map(({ total }) => total.personPercent)).toEqual([30, 33.33])
  expect(readingView({ id: 'question', number: 7 }).total).toMatchObject({ allNumber: 7, allPercent: 0 })
})

test.each([
  [29, 50, 58],
  [2, 3, 66.67],
  [1, 0, 0],
  [undefined, undefined, 0],
])('%s of %s are %s percent', (part, whole, percent) => {
  expect(percentOf(part, whole)).toBe(percent)
})
