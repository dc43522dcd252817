import { expect, test } from 'vitest'
import { joinTexts } from './useLogForm'

test.each([
  { case: 'nothing was typed', stored: '早上', shown: '早上' },
  { case: 'the user has corrected what is still stored', stored: '早上', typed: '早晨', start: '早上', shown: '早晨' },
  { case: 'the user has emptied what is still stored', stored: '早上', typed: '', start: '早上', shown: '' },
  { case: 'another phone has saved meanwhile', stored: '中午', typed: '早晨', start: '早上', shown: '中午\n早晨' },
  { case: 'the answer to the save was lost', stored: '早晨', typed: '早晨', start: '早上', shown: '早晨' },
  { case: 'the log was not there to be seen', stored: '早上', typed: '晚上', shown: '早上\n晚上' },
  { case: 'there is no log', typed: '晚上', shown: '晚上' },
])('a log and an unsaved text: $case', ({ stored, typed, start, shown }) => {
  expect(joinTexts(stored, typed, start)).toBe(shown)
})
