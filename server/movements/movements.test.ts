/*
 * Checks the documents against the stock that they move, each time in a fresh company with its
 * seeded records. The tests go through `documentsOf` and `add`, so they cover the seed, the links
 * and the booking together.
 */
import { expect, test } from 'vitest'
import { createCompany } from '../company'
import { sheetsOf } from '../sheets'
import type { Line } from '../sheets/records'
import { catalogueOf } from '../stock/catalogue'
import { stockOf } from '../stock/stock'
import { storesOf } from '../stock/stores'
import { documentsOf } from '.'

test('every entry of the log is a line of its document', () => {
  const company = createCompany()
  const office = documentsOf(company)
  const lines = [office.instore, office.outstore, office.delivery].flatMap(({ rows }) =>
    rows.flatMap(({ id, lines }) => lines.filter(({ sheetId }) => sheetId === id)),
  )
  // Sets are compared because the log and the documents keep different orders. A line whose
  // `sheetId` names another document was filtered out above, so it would be missing here.
  expect(new Set(lines)).toEqual(new Set(stockOf(company).movements.rows))
})

test('a refused document leaves nothing behind', () => {
  const company = createCompany()
  const office = documentsOf(company)
  const { main, branch } = storesOf(company)
  const goodsCode = catalogueOf(company).named('油杯')
  const { id, number } = stockOf(company).held({ goodsId: goodsCode.id, storeId: main.id })[0]!
  const count = office.outstore.rows.length
  // Each line alone fits the position, but together they ask for one more than it holds: with 10
  // in stock, 1 + 10 = 11.
  const goodsList = [1, number].map((wanted) => ({ goodsCode, source: [{ id, number: wanted }] }))

  expect(() => office.add('outstore', company.staff.rows[0]!, { from: main, to: branch, goodsList })).toThrow()
  expect([office.outstore.rows.length, stockOf(company).positions.find(id).number]).toEqual([count, number])
})

test('a line serves no more of a requisition than it holds', () => {
  const company = createCompany()
  const office = documentsOf(company)
  const { main, branch } = storesOf(company)
  // With at least 20 on the requisition, a link of 2 is well within it, so the refusal below comes
  // from the line's own quantity of 1.
  const sheet = sheetsOf(company).applysheet.rows.find(({ goodsCodeList }) => goodsCodeList[0]!.number >= 20)!
  const [{ id, goodsCode }] = sheet.goodsCodeList as [Line]
  const source = stockOf(company).held({ goodsId: goodsCode!.id, storeId: main.id })[0]!
  const issue = (marked: number) => {
    const relevancy = { applysheetInfo: { list: [{ id, applysheet: { id: sheet.id }, number: marked }] } }
    const goodsList = [{ goodsCode, source: [{ id: source.id, number: 1 }], relevancy }]
    return office.add('outstore', company.staff.rows[0]!, { from: main, to: branch, goodsList })
  }
  expect(() => issue(2)).toThrow()
  expect(issue(1).lines).toHaveLength(1)
})
