/*
 * Pins how instore lines get their prices, how stored lines become drafts and how lines are
 * grouped by supplier. Stored input is in fen and tenths of a unit, while the results are in yuan
 * and whole units: a price of 333 reads as 3.33, and a number of 25 as 2.5.
 */
import { expect, test } from 'vitest'
import { groupBySupplier, storedLine } from './lines'
import { byQuantity, byTotal, byUnitPrice } from './prices'

// Half a unit at 2.01 is 1.005, which rounds up to 1.01. A total of 10 for three gives 3.33 each,
// and the total is then made again from that, as 9.99.
test.each([
  ['a unit price', byUnitPrice(2, 12.5), 12.5, 25],
  ['half a fen', byUnitPrice(0.5, 2.01), 2.01, 1.01],
  ['no unit price', byUnitPrice(2, null), null, null],
  ['a total that does not divide', byTotal(3, 10), 3.33, 9.99],
  ['no total', byTotal(3, null), null, null],
  ['another quantity', byQuantity({ number: 3, price: 12.5, totalPrice: 25 }), 8.33, 24.99],
  ['another quantity without a unit price', byQuantity({ number: 3, price: null, totalPrice: 25 }), null, null],
])('prices after %s', (_, prices, price, totalPrice) => {
  expect(prices).toEqual({ price, totalPrice })
})

// A number of 5 is half a unit: 0.5 × 3.33 rounds to 1.67, which fits. For 30, three times 3.33 is
// not 10, so the total sets the prices again. For exactly one piece the unit price wins, so 5
// replaces the stored 7.
test.each([
  ['fit', { number: 5, price: 333, totalPrice: 167 }, 3.33, 1.67],
  ['do not fit', { number: 30, price: 333, totalPrice: 1000 }, 3.33, 9.99],
  ['do not fit one piece', { number: 10, price: 500, totalPrice: 700 }, 5, 5],
  ['are 0', { number: 20, price: 0, totalPrice: 0 }, null, null],
])('stored prices that %s', (_, line, price, totalPrice) => {
  expect(storedLine({ id: 'a', ...line })).toMatchObject({ price, totalPrice })
})

test('stored links are read into the shape of the pickers', () => {
  const list = [{ id: 'l', procurementsheetId: 's', number: 24, inTime: 9, instore: { number: 25 } }, { id: 'm' }]
  expect(storedLine({ id: 'a', relevancy: { procurementsheetInfo: { list } } }).relevancy).toEqual({
    procurementsheetInfo: {
      list: [
        { id: 'l', procurementsheet: { id: 's', number: 2.4 }, inTime: 9, number: 2.5 },
        { id: 'm', procurementsheet: { id: '', number: 0 }, number: 0 },
      ],
    },
  })
})

test('lines are grouped by supplier, those without one last', () => {
  // The ids are the places in the list, so the expected groups also show that the order within a
  // group is kept.
  const lines = ['', 'A', 'B', 'A', ''].map((str, place) => ({
    id: String(place),
    supplier: str ? { id: str, str } : undefined,
  }))
  expect(groupBySupplier(lines).map(({ supplier, lines }) => [supplier?.str, ...lines.map(({ id }) => id)])).toEqual([
    ['A', '1', '3'],
    ['B', '2'],
    [undefined, '0', '4'],
  ])
})
