/*
 * Lists what a cash entry can name as its proof. Receipts and payments choose among the bills of
 * one business line or, for "oa", among the approved lines, while loans choose among approved
 * lines only. The handlers rename the form's filters to the fields of the rows and leave the
 * filtering and paging to pageOf.
 */
import { BillNature } from '../../../src/utils/enums/accountant/bill'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { pageOf, rangeInFen } from '../../list'
import { type Operation, type Operations, variants } from '../../operation'
import { approvedLines } from './approvals'

const path = '/v5/weixin.accountant.cash/'

/** What money can be booked against: bills, and approvals. */
export default function proofs(company: Company): Operations {
  const ledger = ledgerOf(company)

  // Any nature other than "pay" looks for bills to receive.
  const bills: Operation = ({ data: { nature, project, number, billType, contractType, billStatus, ...request } }) =>
    pageOf(
      ledger.bills.rows.filter(({ line }) => line === request.__type).map((bill) => ledger.showBill(bill)),
      {
        ...request,
        nature: nature === 'pay' ? BillNature.pay : BillNature.receive,
        status: billStatus,
        keywords: project,
        'contract.number': number,
        'type.top': billType,
        'contract.type.top': contractType,
      },
    )

  // Both the application's type and the line's own go into typeNames, so one filter can match
  // either.
  const approvals: Operation = ({ data: { nature, type, staffStr, price, ...request } }) =>
    pageOf(
      approvedLines(company).map((line) => ({ ...line, typeNames: [line.application, line.type] })),
      { ...request, typeNames: type, 'client.staff.name': staffStr, price: rangeInFen(price) },
    )

  return {
    ...variants(`${path}getReceivePayProofsList`, {
      sell: bills,
      project: bills,
      maintain: bills,
      v6Storage: bills,
      oa: approvals,
    }),
    [`${path}getBorrowRepayProofsList`]: approvals,
  }
}
