/*
 * Checks how amounts and changes in fen are worded, and which accounts a limit leaves visible.
 */
import { expect, test } from 'vitest'
import { changeTag, tools_moneyToShow, visibleAccounts } from './countTools'

test.each([
  [1250, '12.50', { str: '+ 12.5', class: 'text-red' }],
  [-1200, '-12.00', { str: ' -12', class: 'text-green' }],
  [0, '0', undefined],
  [undefined, '0', undefined],
])('%s fen as an amount and as a change', (fen, amount, tag) => {
  expect([tools_moneyToShow(fen), changeTag(fen)]).toEqual([amount, tag])
})

// A limit without accounts of its own hides them all, while a list without isLimit has no effect.
// The account with an empty id is dropped in each case.
test.each([
  [undefined, ['a', 'b']],
  [{ selfTotalConfig: [{ id: 'b' }] }, ['a', 'b']],
  [{ isLimit: true, selfTotalConfig: [{ id: 'b' }] }, ['b']],
  [{ isLimit: true }, []],
])('the limit %j shows the accounts %j', (limit, ids) => {
  expect(visibleAccounts([{ id: 'a' }, { id: 'b' }, { id: '' }], limit).map(({ id }) => id)).toEqual(ids)
})
