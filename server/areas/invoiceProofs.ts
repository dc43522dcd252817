/*
 * Offers the kinds of invoices and the bills that one can be made out for. The handlers only read
 * the ledger, and their filters are left to pageOf.
 */
import { BillNature } from '../../src/utils/enums/accountant/bill'
import { TicketKinds } from '../../src/utils/enums/accountant/ticketFields'
import { EnumValues } from '../../src/utils/enums/EnumMaker'
import type { Company } from '../company'
import { ledgerOf } from '../ledger'
import { pageOf } from '../list'
import { type Operation, type Operations, variants } from '../operation'

const path = '/v5/weixin.accountant.ticket/'
const kinds = TicketKinds[EnumValues].map(({ id, str }) => ({ id, title: str }))

/** What an invoice is made out for, and of which kind it can be. */
export default function invoiceProofs(company: Company): Operations {
  const ledger = ledgerOf(company)

  // Serves all three variants: __type picks the line of business and remains in the request. Any
  // nature other than pay counts as receive, and the project is searched as keywords. Contract and
  // type filters use dotted paths into the shown bill.
  const bills: Operation = ({ data: { nature, project, number, billType, contractType, ...request } }) =>
    pageOf(
      ledger.bills.rows.filter(({ line }) => line === request.__type).map((bill) => ledger.showBill(bill)),
      {
        ...request,
        nature: nature === 'pay' ? BillNature.pay : BillNature.receive,
        keywords: project,
        'contract.number': number,
        'type.top': billType,
        'contract.type.top': contractType,
      },
    )

  return {
    ...variants(`${path}init`, { type: ({ data }) => pageOf(kinds, data) }),
    ...variants(
      `${path}init`,
      { proofsList: () => ({ billType: ledger.billTypes.rows, contractType: ledger.contractTypes.rows }) },
      '__page',
    ),
    ...variants(`${path}getProofsList`, { sell: bills, project: bills, maintain: bills }),
  }
}
