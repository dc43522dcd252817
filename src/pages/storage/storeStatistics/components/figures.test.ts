/*
 * Checks the four figures as texts, joined by `|` in their order.
 */
import { expect, test } from 'vitest'
import { figuresOf, totalOf } from './figures'

const all = { allowViewBasePrice: true, allowViewOutPrice: true }
const company = { costPrice: 150, sellGuidePrice: 300, count: 2, number: 125 }

// Both kinds add up before conversion: 150 and 100 fen give 2.50, 125 and 10 give 13.5. A right
// that isn't known yet masks like one that is refused.
test.each([
  ['both kinds of stores', totalOf({ company, staff: { costPrice: 100, number: 10 } }), all, '￥2.50|2 种|￥3.0|13.5'],
  ['a missing kind', totalOf({ company }), all, '￥1.50|2 种|￥3.0|12.5'],
  ['no answer', undefined, all, '￥| 种|￥|'],
  ['one right', company, { allowViewOutPrice: true }, '***|2 种|￥3.0|12.5'],
  ['rights that are not known yet', company, {}, '***|2 种|***|12.5'],
])('the figures with %s', (_, stock, rights, texts) => {
  expect(figuresOf(stock, rights).map(({ text }) => text)).toEqual(texts.split('|'))
})
