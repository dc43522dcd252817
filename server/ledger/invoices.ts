// Invoices and their bills, as the pages of invoices get them.
import { dayOf } from '../clock'
import type { Company } from '../company'
import { ledgerOf } from '.'
import { type Ledger, sumOf } from './books'
import type { Bill, Invoice } from './records'

/** A bill with what has been invoiced of it by subject, in fen */
export function showProof(ledger: Ledger, bill: Bill) {
  const lines = ledger
    .invoicesOf(bill)
    .flatMap(({ proofs }) => proofs.flatMap(({ proofId, subjects }) => (proofId === bill.id ? subjects : [])))
  const ticketSubjects = [...new Set(lines.map(({ type }) => type.name))].map((name) => ({
    type: { name },
    totalMoney: sumOf(lines, ({ type, totalMoney }) => (type.name === name ? totalMoney : 0)),
  }))
  return {
    ...ledger.showBill(bill),
    ticketSubjects,
    financeDate: { start: bill.startTime, end: bill.endTime },
    remindStaff: bill.chargeMan,
  }
}

/** With its bills and sums, as both its own page and the list need it */
export function showInvoice(ledger: Ledger, { legacy, ...invoice }: Invoice) {
  if (legacy) return { ...invoice, ...legacy, projectAndClient: [{ project: legacy.project, client: legacy.client }] }

  const proofs = invoice.proofs.map((row) => {
    const bill = ledger.bills.rows.find(({ id }) => id === row.proofId)
    return { ...row, proof: bill && showProof(ledger, bill) }
  })
  const lines = proofs.flatMap(({ subjects }) => subjects)
  return {
    ...invoice,
    proofs,
    name: invoice.ticketCompany?.name,
    projectAndClient: proofs.map(({ proof }) => ({ project: proof?.project, client: proof?.client })),
    proofBillMoney: sumOf(proofs, ({ proof }) => proof?.billMoney),
    proofNotHappenedTicketMoney: sumOf(proofs, ({ proof }) => proof?.notHappenedTicketMoney),
    money: sumOf(lines, ({ totalMoney }) => totalMoney),
    taxMoney: sumOf(lines, ({ taxMoney }) => taxMoney),
  }
}

/** What the push message about an invoice says */
export function aboutInvoice(ledger: Ledger, invoice: Invoice) {
  const { id, nature, name, money, ticketTime } = showInvoice(ledger, invoice)
  const date = dayOf(ticketTime)
  return { id, nature, name, date, money: (money / 100).toFixed(2), status: `已${nature.str}` }
}

export function pushedInvoice(company: Company) {
  const ledger = ledgerOf(company)
  return aboutInvoice(ledger, ledger.invoices.rows[0]!)
}
