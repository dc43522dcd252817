/*
 * Sums up contracts and bills for the home panel of each role. keptBy picks the rows of the role,
 * the ledger adds the amounts that have and have not happened, and sidesOf splits them into
 * receivable and payable before adding up.
 */
import type { PayOverview } from '../../../src/api/home'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { isReceivable, totalsOf } from '../../ledger/books'
import { type Role, roles } from '../../ledger/records'
import type { Operations } from '../../operation'
import type { Reference } from '../../reference'
import { onPanel } from '../panels'
import { keptBy } from './common'

const amounts = ['money', 'happenedMoney', 'notHappenedMoney'] as const

function sidesOf(rows: ({ nature: Reference } & Record<(typeof amounts)[number], number>)[]): PayOverview {
  const [receivable, payable] = [rows.filter(isReceivable), rows.filter((row) => !isReceivable(row))]
  return { receive: totalsOf(receivable, amounts), pay: totalsOf(payable, amounts) }
}

/** The sums of contracts and bills on the home panels: of those that the role's lists show. */
export default function overview(company: Company): Operations {
  const ledger = ledgerOf(company)
  function overviewOf(role: Role) {
    const { contracts, bills } = keptBy(role, company)
    // Contracts and bills name their total differently, so both are copied to money, which lets
    // sidesOf treat them alike. The sums are worked out inside the callback and so follow later
    // changes in the ledger.
    return {
      contract: sidesOf(contracts.map((row) => ({ ...ledger.showContract(row), money: row.totalMoney }))),
      bill: sidesOf(bills.map((row) => ({ ...ledger.showBill(row), money: row.billMoney }))),
    }
  }
  return Object.assign({}, ...roles.map((role) => onPanel(role, () => ({ overview: overviewOf(role) }))))
}
