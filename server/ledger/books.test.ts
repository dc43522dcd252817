/*
 * Checks how the ledger derives open amounts, states and balances: the tests change stored records
 * of a newly seeded company and then show its bill and contract again, since no sum is stored that
 * could be read instead.
 */
import { expect, test } from 'vitest'
import { AccountantCashNature } from '../../src/utils/enums/accountant/cash'
import { createCompany } from '../company'
import { ledgerOf } from '.'

function openBill() {
  const ledger = ledgerOf(createCompany())
  const contract = ledger.contracts.rows[0]!
  return { ledger, contract, bill: ledger.billsOf(contract).at(-1)! }
}

test('a receipt lowers what is open of its bill and contract, and raises its account', () => {
  const { ledger, contract, bill } = openBill()
  const account = ledger.accounts.rows[0]!
  const [open, balance] = [ledger.showContract(contract).notHappenedMoney, ledger.balanceOf(account)]
  // The copied record brings its own `cashAccount`, so the balance check holds only while the
  // first cash record is booked on the first account.
  ledger.cash.add({
    ...ledger.cash.rows[0]!,
    nature: AccountantCashNature.receive,
    money: 150,
    proofs: { id: bill.id },
  })

  expect(ledger.showBill(bill)).toMatchObject({ notHappenedMoney: bill.billMoney - 150, status: { str: '部分收款' } })
  expect(ledger.showContract(contract).notHappenedMoney).toBe(open - 150)
  expect(ledger.balanceOf(account)).toBe(balance + 150)
})

test('a forced end writes off what is open, and a voided invoice no longer counts', () => {
  const { ledger, contract, bill } = openBill()
  // With `overMsg` set, the bill's whole open amount becomes `overMoney`, and the contract takes
  // that over as the sum of its bills.
  bill.overMsg = { staff: bill.wbgroup.staff, time: 1, imageList: [] }
  for (const invoice of ledger.invoices.rows) invoice.isCancel = true
  expect(ledger.showContract(contract)).toMatchObject({
    notHappenedMoney: 0,
    overMoney: bill.billMoney,
    ticketMoney: 0,
  })
})
