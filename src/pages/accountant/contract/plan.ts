// The instalment plan of a contract, in yuan and with days as "YYYY-MM-DD".
import dayjs from 'dayjs'
import type { ContractBillLine, PlanBillRecord } from '@/api/accountant/contract'
import type { FieldSet } from '@/features/contracts/types'
import { type Amount, finiteNumber, sum, toYuan } from '@/utils/amounts'
import { day } from '@/utils/formats'
import { partOf } from '@/utils/helpers/holes'
import { roundDecimal } from '@/utils/helpers/number'

export const paySpaces = [
  { id: '5a68233f1dbdbe7b527f3e30', str: '每月', months: 1 },
  { id: '5a68234d1dbdbe34e24f0d54', str: '每季度', months: 3 },
  { id: '5a6823551dbdbe41e32ec466', str: '每半年', months: 6 },
  { id: '5a68235c1dbdbe29524cd0a8', str: '每年', months: 12 },
]

/** A century. More is a slip of the finger, and a plan of that length would freeze the phone. */
const mostMonths = 1200

/** A bill in its dialog, with the amount as it is typed */
export type BillDraft = Omit<ContractBillLine, 'billMoney'> & { billMoney?: number | string }

const rounded = (yuan: Amount) => roundDecimal(finiteNumber(yuan), 2)

/** What the contract keeps of a bill. Sales and installations know no prepayment. */
export function lineOf(bill: BillDraft, fieldSet?: FieldSet): ContractBillLine {
  return {
    ...partOf(
      bill,
      'id',
      'type',
      'payOrReceiveTime',
      'startTime',
      'endTime',
      'holdTime',
      'pay',
      'isBillAuto',
      'chargeMan',
    ),
    ...(fieldSet !== 'project' && partOf(bill, 'isBefore')),
    ...(bill.pay && { pay: partOf(bill.pay, 'space') }),
    billMoney: rounded(bill.billMoney),
  }
}

/** A stored bill in the units of the plan */
export function storedLine(bill: PlanBillRecord, fieldSet?: FieldSet): ContractBillLine {
  const days = {
    payOrReceiveTime: day(bill.payOrReceiveTime),
    startTime: day(bill.startTime),
    endTime: day(bill.endTime),
  }
  return lineOf(
    { ...bill, ...days, billMoney: toYuan(bill.billMoney), isBefore: Number(bill.isBefore) === 1 },
    fieldSet,
  )
}

export const planTotal = (lines: readonly ContractBillLine[]) => sum(lines.map(({ billMoney }) => billMoney))

/** How the sum of the bills compares with the amount of the contract */
export function planSummary(billMoney: Amount, totalMoney: Amount) {
  const total = rounded(billMoney)
  const unassigned = sum([rounded(totalMoney), -total])
  const color = unassigned < 0 ? 'text-red' : unassigned === 0 ? 'text-green' : undefined
  return { total, unassigned, color }
}

/** A day that the later month doesn't have becomes its last. */
export function nextMonth(date: string, months: number): string {
  return dayjs(date).add(months, 'month').format('YYYY-MM-DD')
}

/** Equal bills, one for each interval that has begun. What rounding leaves over stays unassigned. */
export function generatePlan(terms: BillDraft, totalMoney: Amount, fieldSet?: FieldSet): ContractBillLine[] {
  const { startTime, holdTime, pay, isBefore } = terms
  const months = paySpaces.find(({ id }) => id === pay?.space?.id)?.months
  if (!months || !startTime) return []

  const count = Math.ceil(finiteNumber(holdTime) / months)
  const billMoney = Math.round((finiteNumber(totalMoney) / count) * 100) / 100
  const lines: ContractBillLine[] = []
  let due = isBefore ? startTime : nextMonth(startTime, months)
  while (lines.length < count) {
    lines.push(lineOf({ ...terms, billMoney, payOrReceiveTime: due, isBillAuto: true }, fieldSet))
    due = nextMonth(due, months)
  }
  return lines
}

/** What is missing before a plan can be generated */
export function planObjection({ type, holdTime, pay, startTime, chargeMan }: BillDraft, totalMoney: Amount) {
  const months = finiteNumber(holdTime)
  if (!type) return '请选择账单类型'
  if (finiteNumber(totalMoney) <= 0) return '请输入合同总额'
  if (months <= 0 || months > mostMonths) return '请输入合同时长'
  if (!pay?.space) return '请选择结算间隔'
  if (!startTime) return '请选择开始日期'
  return !chargeMan?.length && '请选择账单负责人'
}

/** What is missing of a single bill. `nature` is "收" or "付". */
export function billObjection({ type, billMoney, payOrReceiveTime, chargeMan }: BillDraft, nature: string) {
  if (!type) return '请选择账单类型'
  if (rounded(billMoney) <= 0) return '请输入账单金额'
  if (!payOrReceiveTime) return `请选择应${nature}日期`
  return !chargeMan?.length && '请选择账单负责人'
}
