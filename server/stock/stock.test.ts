/*
 * Tests the stock's bookings on one part in the main store: a stock-out with its confirmation, a
 * refused document, a cancelling and a purchase. `position` and `goods` are the live records, so
 * the tests copy the old figures before they book and compare afterwards.
 */
import { expect, test } from 'vitest'
import { createCompany } from '../company'
import { catalogueOf } from './catalogue'
import { stockOf } from './stock'
import { storesOf } from './stores'

/**
 * Each test gets a company of its own, since bookings change the stock for good.
 */
function setUp() {
  const company = createCompany()
  const stock = stockOf(company)
  const { main, branch } = storesOf(company)
  const goods = catalogueOf(company).named('曳引轮')
  const [position] = stock.held({ goodsId: goods.id, storeId: main.id })
  const line = { goodsId: goods.id, staff: { id: '1', str: '孙丽' } }
  return { stock, goods, position: position!, line, target: { storeId: branch.id } }
}

test('a stock-out waits between the stores until it is confirmed', () => {
  const { stock, goods, position, line, target } = setUp()
  const { number } = position
  const there = stock.available(goods.id, target.storeId)
  const [out] = stock.book({ ...line, kind: 'outstore', source: [{ id: position.id, number: 15 }], target })
  expect(position).toMatchObject({ number: number - 15, waitConfirmOutstoreNumber: 15 })
  expect(stock.available(goods.id, target.storeId)).toBe(there)

  stock.confirm(out!, line)
  expect(position.waitConfirmOutstoreNumber).toBe(0)
  expect(stock.available(goods.id, target.storeId)).toBe(there + 15)
  expect(() => stock.cancel(out!)).toThrow()
})

test('a document is booked whole or not at all, and cancelling gives all back', () => {
  const { stock, position, line } = setUp()
  const { number } = position
  const all = { ...line, kind: 'delivery' as const, source: [{ id: position.id, number }] }
  // Either line alone would fit, but both take from the same position, so `book` adds them up and
  // refuses before it has taken anything.
  expect(() => stock.book(all, all)).toThrow()
  expect(position.number).toBe(number)

  stock.cancel(...stock.book(all))
  expect(position.number).toBe(number)
})

test('a purchase moves the cost to the average', () => {
  const { stock, goods, line, target } = setUp()
  const { costPrice } = goods
  // Buying as much as all stores hold gives old and new price equal weight: 1000 and 1200 fen
  // average to 1100.
  stock.book({ ...line, kind: 'instore', target, number: stock.available(goods.id), price: costPrice + 200 })
  expect(goods).toMatchObject({ costPrice: costPrice + 100, latestInstorePrice: costPrice + 200 })
})
