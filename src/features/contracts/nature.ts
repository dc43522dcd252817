import type { Direction, FinanceRecord } from '@/api/accountant/finance'
import { BillPayStatus, BillReceiveStatus } from '@/utils/enums/accountant/bill'
import { ContractNature } from '@/utils/enums/accountant/contract'
import type { ColorName } from '@/utils/enums/colors'

export const statusesOf = { receive: BillReceiveStatus, pay: BillPayStatus }

/** Contracts and bills have the same two natures. */
export function directionOf(natureId?: string): Direction | undefined {
  if (natureId === ContractNature.receive.id) return 'receive'
  return natureId === ContractNature.pay.id ? 'pay' : undefined
}

/** What makes "应收日期" or "应付日期" of a label */
export function natureText(direction?: Direction): string {
  return direction ? { receive: '收', pay: '付' }[direction] : ''
}

/** Red while nothing is settled, yellow while a part is. Only a contract's plan has a colour for what is complete. */
export function statusColor(
  direction: Direction | undefined,
  status: FinanceRecord['status'],
  whenComplete?: ColorName,
): ColorName | undefined {
  if (!direction || !status) return undefined
  const { pending, progress, complete } = statusesOf[direction]
  const colors: Record<string, ColorName | undefined> = {
    [pending.id]: 'red',
    [progress.id]: 'yellow',
    [complete.id]: whenComplete,
  }
  return colors[status.id]
}

export const settlementText = (isBefore?: boolean | number) => (Number(isBefore) === 1 ? '预付' : '后付')
