import type { PayOverview } from '../../../src/api/home'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { isOfGoods } from '../../ledger/billLines'
import { isReceivable, totalsOf } from '../../ledger/books'
import type { Operations } from '../../operation'
import type { Reference } from '../../reference'
import { onPanel } from '../panels'

const amounts = ['money', 'happenedMoney', 'notHappenedMoney'] as const

function sidesOf(rows: ({ nature: Reference } & Record<(typeof amounts)[number], number>)[]): PayOverview {
  const [receivable, payable] = [rows.filter(isReceivable), rows.filter((row) => !isReceivable(row))]
  return { receive: totalsOf(receivable, amounts), pay: totalsOf(payable, amounts) }
}

/** The sums of contracts and bills on the home panels. */
export default function overview(company: Company): Operations {
  const ledger = ledgerOf(company)
  const contract = () =>
    sidesOf(ledger.contracts.rows.map((row) => ({ ...ledger.showContract(row), money: row.totalMoney })))
  const bill = () =>
    sidesOf(
      ledger.bills.rows
        .filter((row) => !isOfGoods(row))
        .map((row) => ({ ...ledger.showBill(row), money: row.billMoney })),
    )
  const both = () => ({ overview: { contract: contract(), bill: bill() } })
  return {
    ...onPanel('accountant', both),
    ...onPanel('installservice', both),
    ...onPanel('saleservice', () => ({ overview: { contract: contract() } })),
  }
}
