// How the loan register words amounts and due dates.
import dayjs, { type ConfigType } from 'dayjs'
import type { CreditAmounts, LoanRecord, LoanSummary } from '@/api/count/cashRecords'
import { sum } from '@/utils/amounts'
import type { Tag } from '@/utils/enums/colors'
import { yuan } from '@/utils/formats'

/** The register counts in fen, like the rest of the books. */
export const tools_moneyNumToStr = (fen?: number, absent: number | string = '') => yuan(fen) || String(absent)

/** The lenders, and their sums. Only without any lender the server's own sums count. */
export function summaryOf({ data = [], total = {} }: LoanSummary = {}) {
  const lenders = data.filter(({ id }) => id)
  const counted: CreditAmounts[] = lenders.length > 0 ? lenders : [total]
  const sumOf = (name: keyof CreditAmounts) => sum(counted.map((row) => row[name]))
  return { lenders, total: { in_all: sumOf('in_all'), in_used: sumOf('in_used'), in_noUsed: sumOf('in_noUsed') } }
}

/** Warns of a loan that is due within `interval` days. The due date is a text, which may name no day: "长期". */
export function dueTag(
  { isEnd, endTime = '' }: Pick<LoanRecord, 'isEnd' | 'endTime'>,
  interval: number | string | undefined,
  now: ConfigType,
): Tag | undefined {
  if (isEnd) return { str: '已完结' }
  const due = dayjs(endTime)
  if (!/^\d{4}\D/.test(endTime) || !due.isValid()) return undefined
  if (due.isSame(now, 'day')) return { str: '今日', class: 'bg-yellow' }

  const days = due.diff(now, 'day', true)
  if (days > (Number(interval) || 30)) return undefined
  return { str: `${Math.ceil(days + 1)}天`, class: days > 0 ? 'bg-green' : 'bg-red' }
}
