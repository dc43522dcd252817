/*
 * Pins the clock at ten past midnight to check when a log counts as finished.
 */
import dayjs from 'dayjs'
import { expect, onTestFinished, test, vi } from 'vitest'
import { isFinished } from './logState'

// The last row has no answers and is finished all the same, since its day ended before the pinned
// time.
test.each([
  ['2024-03-05 00:00', 2, false],
  ['2024-03-05 00:00', 3, true],
  ['2024-03-04 23:59', 0, true],
])(
  'issued at %s with %i of 3 answered, it is finished at ten past midnight: %s',
  (issued, answeredNumber, expected) => {
    vi.setSystemTime(dayjs('2024-03-05 00:10').toDate())
    onTestFinished(() => void vi.useRealTimers())
    expect(isFinished({ id: '', inTime: dayjs(issued).unix(), questions: { number: 3, answeredNumber } })).toBe(
      expected,
    )
  },
)
