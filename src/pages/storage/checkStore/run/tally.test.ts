import { expect, test } from 'vitest'
import { createTally } from './tally'

const marked = (id: string, number: number, markNumber: number) => ({
  checkStoreInfo: { markNumber },
  markCheckStoreGoodsList: [{ id, mark: { number } }],
})

test.each([
  [1, 2, 3],
  [3, 2, 1],
  [2, 3, 1],
  [3, 1, 2],
])('answers in the order %i, %i, %i leave the last mark of each line and the last counts', (...turns) => {
  const answers = [marked('a', 10, 1), marked('b', 20, 2), marked('a', 30, 3)]
  const tally = createTally()
  for (const turn of turns) tally.updateFromRemote(turn, answers[turn - 1])
  expect([tally.markOf({ id: 'a' }), tally.markOf({ id: 'b' })]).toEqual([{ number: 30 }, { number: 20 }])
  expect(tally.counts.markNumber).toBe(3)
})

test('a list undoes the marks that were sent before it, but none that were sent after it', () => {
  const tally = createTally()
  tally.updateFromRemote(1, marked('a', 10, 1))
  tally.updateFromRemote(3, marked('b', 20, 2))
  const lines = [{ id: 'a', mark: { number: 99 } }, { id: 'b' }]
  tally.updateFromReload(2, { id: 'plan', markNumber: 1 }, lines)
  expect(lines.map(tally.markOf)).toEqual([{ number: 99 }, { number: 20 }])
  expect([tally.info?.id, tally.counts.markNumber]).toEqual(['plan', 2])
})

test('a look at a line that is answered late undoes no later one', () => {
  const tally = createTally()
  tally.updateFromLook(2, { id: 'a', mark: { number: 10 } })
  tally.updateFromLook(1, { id: 'a' })
  expect(tally.markOf({ id: 'a' })).toEqual({ number: 10 })
})
