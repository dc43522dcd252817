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

test('a list undoes the marks that were answered before it was asked for, but no later ones', () => {
  const tally = createTally()
  tally.updateFromRemote(1, marked('a', 10, 1))
  tally.updateFromRemote(4, marked('b', 20, 2))
  const lines = [{ id: 'a', mark: { number: 99 } }, { id: 'b' }, { id: 'c' }]
  tally.updateFromReload(3, { id: 'plan', markNumber: 1 }, lines)
  tally.updateFromRemote(2, marked('c', 30, 1))
  expect(lines.map(tally.markOf)).toEqual([{ number: 99 }, { number: 20 }, { number: 30 }])
  expect([tally.info?.id, tally.counts.markNumber]).toEqual(['plan', 2])
})
