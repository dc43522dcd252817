/*
 * Adds the records that are exceptions to how invoices are counted and shown. It copies the first
 * invoice, so at least one must have been added before. Old invoices get their amounts from
 * `legacy` instead of from bills, and the two bills at the end have neither a contract nor an
 * invoice.
 */
import { BillNature } from '../../src/utils/enums/accountant/bill'
import { AccountantTicketNature } from '../../src/utils/enums/accountant/ticket'
import { TicketKinds } from '../../src/utils/enums/accountant/ticketFields'
import { timeOf } from '../clock'
import type { Company } from '../company'
import { idOf } from '../ids'
import { refer } from '../reference'
import type { Fields } from '../request'
import type { Ledger } from './books'

/**
 * The order matters: the id of a reason is made from its place counted from 1, so
 * `idOf('voidReasons', 1)` below goes with entry 0.
 */
export const voidReasons = ['抬头有误', '金额有误', '客户退票']

/** Beside the invoices of settled bills: a voided one, two of the old kind, and bills of goods that wait for theirs. */
export function seedInvoices(ledger: Ledger, { staff, plots }: Company): void {
  const wang = refer(staff.rows[0]!)
  const plot = plots.rows[0]!
  const belonging = { project: refer(plot), client: plot.wygroup }
  const entered = (daysAgo: number) => ({ wbgroup: { staff: wang }, inTime: timeOf('10:00', daysAgo) })

  const first = ledger.invoices.rows[0]!
  // The deep copy keeps its `proofs` apart from those of the first invoice, though both name the
  // same bills. `isCancel` stops `invoicesOf` from counting the amounts twice.
  ledger.invoices.add({
    ...structuredClone(first),
    ticketNumber: '24329999',
    isCancel: true,
    cancelBox: {
      staff: wang,
      time: first.inTime + 1830,
      reason: { id: idOf('voidReasons', 1), str: voidReasons[0]! },
      remark: '已重新开具',
    },
  })

  // `money` includes 6 % tax: 1060000 / 1.06 is 1000000, which leaves 60000 as `taxMoney`. The
  // empty outer `proofs` links to no bill; `showInvoice` spreads `legacy` over the record, so the
  // inner `proofs` object takes its place.
  function addOld(daysAgo: number, money: number, proofs: Fields): void {
    ledger.invoices.add({
      nature: AccountantTicketNature.pay,
      type: TicketKinds.ordinary,
      ticketTime: timeOf('00:00', daysAgo),
      proofs: [],
      remindStaff: [wang],
      remark: '旧版录入',
      legacy: {
        ...belonging,
        name: plot.wygroup.str,
        taxNumber: '91330106MA27X0001A',
        addressMobile: '杭州市西湖区文三路 90 号 0571-88000001',
        bankNameAccount: '杭州城西支行 3300000000000100',
        contact: '周经理',
        money,
        taxRate: 6,
        taxMoney: money - Math.round(money / 1.06),
        proofs: { ...proofs, proofMoney: money },
      },
      ...entered(daysAgo),
    })
  }
  const named = (str: string) => ({ id: '', str })
  const billType = { ...named('保养费'), top: [named('收入'), named('维保')] }
  addOld(900, 1060000, { orderid: 'ZD190021', proofType: { id: 'billCount' }, type: billType })
  addOld(930, 318000, { orderid: 'SP190007', proofType: { id: 'office_application' }, type: [named('开票申请')] })

  const parts = { ...belonging, ...entered(12), line: 'v5Store' as const, chargeMan: [wang], projectType: 'videru' }
  const payOrReceiveTime = timeOf('00:00', -18)
  ledger.addBill({ ...parts, nature: BillNature.receive, billMoney: 360050, payOrReceiveTime, remark: '更换门机' })
  ledger.addBill({ ...parts, nature: BillNature.pay, billMoney: 248000, payOrReceiveTime, remark: '门机采购' })
}
