import type { OfficeApplicationRecord } from '../../../src/api/office/applicationRecords'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { sumOf } from '../../ledger/books'
import { applicationsOf } from '../approvals/applications'

/** An application for an invoice, as invoices see it. `money` proposes what is still open. */
export function showApplication(application: OfficeApplicationRecord) {
  const { id, orderid, client, ticket, types, status, inTime, remark, manager, managerHistory } = application
  const finishTime = Math.max(0, ...(managerHistory?.flat() ?? manager ?? []).map(({ time }) => time ?? 0))
  return { id, orderid, client, ticket, types, status, inTime, remark, finishTime, money: ticket?.notHappenedMoney }
}

/** Brings what the applications say has been invoiced in step with the valid invoices. */
export function settleApplications(company: Company): void {
  const links = ledgerOf(company).invoices.rows.flatMap((one) => (one.isCancel ? [] : (one.ticketApplications ?? [])))
  for (const { id, ticket } of applicationsOf(company).rows) {
    if (!ticket) continue
    const happenedMoney = sumOf(links, (link) => (link.id === id ? link.money : 0))
    Object.assign(ticket, { happenedMoney, notHappenedMoney: Math.max(Number(ticket.money) - happenedMoney, 0) })
  }
}
