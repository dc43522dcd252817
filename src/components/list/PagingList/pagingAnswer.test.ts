/*
 * Checks that a record sent empty becomes an empty object on page 1, but is left out of the result
 * for a further page.
 */
import { expect, test } from 'vitest'
import { tidy } from '@/utils/helpers/holes'
import { besideRows } from './pagingAnswer'

test.each([
  ['sums', { total: { money: 5 } }, 1, { money: 5 }],
  ['the empty record of the server', { total: [] }, 1, {}],
  ['the same with a further page', { total: [] }, 2, undefined],
  ['no sums at all', {}, 1, undefined],
])('%s beside the rows', (_, answer: { total?: object }, page, expected) => {
  expect(besideRows(tidy(answer), page).total).toEqual(expected)
})
