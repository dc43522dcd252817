/*
 * Searches and looks up the bills and applications that an invoice can be linked to. Bills are
 * picked by their line, brought into one shape by showProof, then filtered and paged, and only at
 * the end does offered give those of parts their own shape. Applications take a separate way
 * through showApplication.
 */
import { BillNature } from '../../../src/utils/enums/accountant/bill'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { showProof } from '../../ledger/invoices'
import { pageOf, rangeInFen, wholeMonths } from '../../list'
import { type Operations, variants } from '../../operation'
import { applicationsOf } from '../approvals/applications'
import { showApplication } from './applications'

const path = '/v5/weixin.accountant.ticket/'

/** Bills of parts are of an older make: they name their fields otherwise, and count in ten-thousandths of a yuan. */
function offered(bill: ReturnType<typeof showProof>) {
  if (bill.line !== 'v5Store') return bill
  // The older names are put beside the remaining fields, except that project and client move into
  // customerName. Amounts are multiplied by 100: a bill of 12.50 yuan is 1250 fen here and goes
  // out as 125000.
  const { project, client, ...rest } = bill
  return {
    ...rest,
    customerName: { ...project, wygroup: client },
    relevancyApply: { orderid: bill.orderid },
    billPlanDate: bill.payOrReceiveTime,
    billMoney: bill.billMoney * 100,
    ticketMoney: bill.ticketMoney * 100,
    notHappenedMoney: bill.notHappenedMoney * 100,
    notHappenedTicketMoney: bill.notHappenedTicketMoney * 100,
    ticketSubjects: bill.ticketSubjects.map((subject) => ({ ...subject, totalMoney: subject.totalMoney * 100 })),
  }
}

/** What an invoice is made out for: bills, and the approved applications of the office. */
export default function proofs(company: Company): Operations {
  const ledger = ledgerOf(company)
  const applications = applicationsOf(company)

  return {
    ...variants(
      `${path}init`,
      { proofsList: () => ({ billType: ledger.billTypes.rows, contractType: ledger.contractTypes.rows }) },
      '__page',
    ),

    [`${path}getProofsList`]({ data: { nature, project, number, billType, contractType, billPlanDate, ...request } }) {
      const bills = ledger.bills.rows.filter(({ line }) => line === request.__type)
      // The filters name the fields as showProof does, so the request's names are translated:
      // billPlanDate is matched against payOrReceiveTime, and number against the contract's
      // number. A nature other than pay counts as receive.
      const page = pageOf(
        bills.map((bill) => showProof(ledger, bill)),
        {
          ...request,
          nature: nature === 'pay' ? BillNature.pay : BillNature.receive,
          keywords: project,
          'contract.number': number,
          'type.top': billType,
          'contract.type.top': contractType,
          billMoney: rangeInFen(request.billMoney),
          notHappenedTicketMoney: rangeInFen(request.notHappenedTicketMoney),
          payOrReceiveTime: wholeMonths(billPlanDate),
        },
      )
      // Converting has to wait until after the filters, since these compare in fen and would
      // misjudge amounts already multiplied by 100.
      return { ...page, list: page.list.map(offered) }
    },
    ...variants(`${path}getProofsList`, {
      // In the request, `ticket` only carries the range of money. It is taken apart so that
      // ticketNameTaxNumber can take its place as the filter on the ticket. Applications without a
      // ticket are left out.
      ticketApplication: ({ data: { nature, ticketNameTaxNumber, ticket, ...request } }) =>
        pageOf(applications.rows.filter((one) => one.ticket).map(showApplication), {
          ...request,
          ticket: ticketNameTaxNumber,
          'ticket.money': rangeInFen(ticket?.money),
        }),
    }),

    // Uses the same two steps as the list, so a bill has the same fields in both.
    [`${path}getProofsInfo`]: ({ data }) => offered(showProof(ledger, ledger.bills.find(data.id))),
    ...variants(`${path}getProofsInfo`, {
      ticketApplication: ({ data }) => showApplication(applications.find(data.id)),
    }),
  }
}
