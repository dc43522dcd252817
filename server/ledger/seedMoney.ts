/*
 * Fills the books with three accounts, the type trees for funds, ways of payment and invoice
 * subjects, and the payments of bills that are well past due. `settle` turns one payment into two
 * records, a cash entry and an invoice, both tied to the bill by its id. It finds the main account
 * by position and the types by title, so accounts and types must be in the ledger before the first
 * bill is settled.
 */
import { AccountantCashNature } from '../../src/utils/enums/accountant/cash'
import { AccountantTicketNature } from '../../src/utils/enums/accountant/ticket'
import { TicketBusinessLines, TicketForms, TicketKinds } from '../../src/utils/enums/accountant/ticketFields'
import { day, timeOf } from '../clock'
import type { Company } from '../company'
import { idOf } from '../ids'
import { refer } from '../reference'
import { pictureOf } from '../stock/pictures'
import { isReceivable, type Ledger } from './books'
import type { Bill } from './records'
import type { TypeTree } from './typeTree'

/** The accounts, and what has been paid and invoiced: bills long due in full, those due lately by half. */
export function seedMoney(ledger: Ledger, { staff }: Company): void {
  const wang = refer(staff.rows[0]!)

  // Amounts are given in yuan and kept in fen, so 500000 becomes 50000000.
  const open = (accountName: string, bankName: string, bankAccount: string, yuan: number, isDisable: 0 | 1 = 0) =>
    ledger.accounts.add({
      accountName,
      bankName,
      bankAccount,
      openingBalance: yuan * 100,
      isDisable,
      chargeMan: [wang],
      inTime: timeOf('09:00', 400),
    })
  open('基本户', '钱塘银行西湖支行', '3301040160000012345', 500000)
  open('备用金', '钱塘银行滨江支行', '3301040160000067890', 20000)
  open('旧一般户', '之江农商银行', '2010001234500001', 0, 1)

  const { fundTypes, payways, ticketSubjects } = ledger
  // `plant` returns the reference that children name as their parent, so parents come first.
  const [income, expense] = [fundTypes.plant('经营收入'), fundTypes.plant('经营支出')]
  fundTypes.plant('维保费', income)
  fundTypes.plant('设备与工程款', income)
  fundTypes.plant('采购与劳务', expense)
  fundTypes.plant('往来借款')
  payways.plant('银行转账')
  payways.plant('现金')
  const services = ticketSubjects.plant('电梯服务', ticketSubjects.plant('现代服务'))
  ticketSubjects.plant('维保与安装', services)
  // The innermost call runs first: 货物 stands at level 0, 通用设备 at 1 and 电梯配件 at 2.
  ticketSubjects.plant('电梯配件', ticketSubjects.plant('通用设备', ticketSubjects.plant('货物')))

  // A bill of 1001 fen due 50 days ago gets 501 fen, paid 47 days ago. One due 40 days ago or
  // less, or still to come, stays unpaid.
  for (const bill of ledger.bills.rows) {
    const daysDue = (timeOf('00:00') - bill.payOrReceiveTime) / day
    const paidOn = bill.payOrReceiveTime + 3 * day
    if (daysDue > 80) settle(ledger, bill, bill.billMoney, paidOn)
    else if (daysDue > 40) settle(ledger, bill, Math.round(bill.billMoney / 2), paidOn)
  }
}

const titled = (tree: TypeTree, title: string) => tree.refer(tree.rows.find((row) => row.title === title)?.id)

/** Books a payment of the bill on the main account, and the invoice that goes with it. */
export function settle(ledger: Ledger, bill: Bill, money: number, time: number): void {
  const main = ledger.accounts.rows[0]!
  const wang = main.chargeMan[0]!
  // Spread into both records, so they carry the same person and the same entry time, 15 hours
  // after the payment.
  const entered = { wbgroup: { staff: wang }, inTime: time + 15 * 3600 }
  const earned = bill.line === 'maintain' ? '维保费' : '设备与工程款'
  const { id, orderid, project, client, contract, billMoney, line } = ledger.showBill(bill)
  const receives = isReceivable(bill)
  const unitName = bill.payer ?? bill.payee?.str ?? ''
  ledger.cash.add({
    nature: AccountantCashNature[receives ? 'receive' : 'pay'],
    money,
    cashTime: time,
    fundType: titled(ledger.fundTypes, receives ? earned : '采购与劳务'),
    payway: titled(ledger.payways, '银行转账'),
    unitName,
    cashAccount: { id: main.id, str: main.accountName },
    handler: wang.str,
    remark: money < billMoney ? '先付一半' : '',
    project,
    client,
    contract,
    proofs: { id, orderid, proofType: TicketBusinessLines[line], proofMoney: billMoney },
    ...entered,
  })

  const subject = titled(ledger.ticketSubjects, '维保与安装')
  // Takes 6 % tax out of a gross sum: 10000 gives net 9434 and tax 566. The tax is the remainder,
  // so the two add up to `money` whatever the rounding does.
  const net = Math.round(money / 1.06)
  // With no invoices yet this is 1, which makes the ticket number 24330001.
  const number = ledger.invoices.rows.length + 1
  ledger.invoices.add({
    version: 2,
    // Who receives money issues the invoice.
    nature: AccountantTicketNature[receives ? 'pay' : 'receive'],
    type: TicketKinds.special,
    form: TicketForms.electronic,
    business: TicketBusinessLines[line],
    ticketNumber: String(24330000 + number),
    ticketCompany: {
      id: idOf('invoicedCompanies', number),
      name: unitName,
      taxNumber: `91330106MA2H${1000 + number}X`,
    },
    ticketTime: time,
    proofs: [
      {
        proofId: id,
        subjects: [{ type: subject, money: net, taxRate: 6, taxMoney: money - net, totalMoney: money }],
      },
    ],
    signImage: pictureOf('签收单'),
    ...entered,
  })
}
