/*
 * Lays out the detail page of a cash record as two cards, the record itself and its proof. The
 * nature found by `natureOf` supplies the wording and decides which lines are hidden. It also
 * chooses the second card: bill lines for receipts and payments, approval lines otherwise.
 */
import type { CashRecord } from '@/api/accountant/cashRecords'
import type { LineField } from '@/components/record/RecordLines.vue'
import { toYuan } from '@/utils/amounts'
import { day, inYuan, joinNames, nameOf } from '@/utils/formats'
import { approvalTypes, contractName, isPayOrReceive, natureOf, unitLabels } from './natures'

type Line = LineField<CashRecord>

const proofNumber: Line = { name: '凭据编号：', prop: 'proofs.orderid' }
/**
 * The unit stays even without a proof, where the amount before it is empty.
 */
const proofAmount = ({ proofs }: CashRecord) => `${proofs ? toYuan(proofs.proofMoney) : ''} 元`
const belonging: Line[] = [
  { name: '项目名称：', prop: 'project.str' },
  { name: '客户名称：', prop: 'client.str' },
]

const billLines: Line[] = [
  proofNumber,
  { name: '凭据类型：', prop: 'proofs.proofType.str' },
  { name: '账单金额：', source: proofAmount },
  { name: '关联合同：', source: contractName },
  ...belonging,
]

const approvalLines: Line[] = [
  proofNumber,
  { name: '审批类型：', source: ({ proofs }) => joinNames(approvalTypes(proofs), '-') },
  { name: '申请日期：', prop: 'proofs.inTime', parser: day },
  { name: '申请人员：', prop: 'proofs.client.staff.name' },
  { name: '申请金额：', source: proofAmount },
  ...belonging,
]

/**
 * Gives one line each to account name, bank and number. Empty parts are filtered out first, so no
 * blank lines remain.
 */
function accountText({ cashAccount }: CashRecord): string {
  return [cashAccount?.accountName, cashAccount?.bankName, cashAccount?.bankAccount].filter(Boolean).join('\n')
}

/** The record and its proof, worded for its nature. */
export function infoCards(record: CashRecord): { title: string; fields: Line[] }[] {
  // An unknown nature leaves the word empty and the alias undefined. The titles then lose their
  // prefix, the unit reads `单位`, and the record is laid out like a loan.
  const { str: word = '', alias } = natureOf(record) ?? {}
  const isLoan = !isPayOrReceive(alias)
  // The planned repayment shows only for `borrow` and the borrowing date only for `repay`. Handler
  // and notified staff are hidden for loans.
  const fields: Line[] = [
    { name: `${word}日期：`, prop: 'cashTime', parser: day },
    { name: `${word}金额：`, prop: 'money', parser: inYuan },
    { name: '款项类型：', prop: 'fundType.str' },
    { name: '收支途径：', prop: 'payway.str' },
    { name: `${alias ? unitLabels[alias] : '单位'}：`, prop: 'unitName' },
    { name: '计划还款：', prop: 'planTime', parser: day, hide: () => alias !== 'borrow' },
    { name: '借款日期：', prop: 'borrowTime', parser: day, hide: () => alias !== 'repay' },
    { name: '资金账户：', source: accountText },
    { name: '经手人：', prop: 'handler', hide: () => isLoan },
    { name: '通知人员：', prop: 'remindStaff', parser: nameOf, hide: () => isLoan },
    { name: '摘要备注：', prop: 'remark' },
  ]
  const proof = isLoan ? { title: '关联凭据', fields: approvalLines } : { title: '款项凭据', fields: billLines }
  return [{ title: `${word}信息`, fields }, proof]
}
