// What is computed of memos and of the days that hold reminders.
import type { Reference } from '@/api/createAPI'
import type { MonthAnswer, RemindRecord, Totals, WrittenRemind } from '@/api/kitBox/remind'
import type { DayMark } from '@/components/form/MonthCalendar/month'
import { sum, toYuan } from '@/utils/amounts'
import { getEnumById } from '@/utils/enums/EnumMaker'
import { MoneyType } from '@/utils/enums/kitBox/remind'
import { day, yuan } from '@/utils/formats'
import { isEmptyInput } from '@/utils/helpers/common'

/** A memo as its form edits it */
export interface RemindFormData extends Omit<WrittenRemind, 'project' | 'moneyType'> {
  project?: Reference | '' | null
  moneyType?: Reference | '' | null
}

export const moneyTypeOf = ({ moneyType }: RemindRecord) => getEnumById(MoneyType, moneyType)

export const newMemo = (): RemindFormData => ({ content: '', project: '', money: '', moneyType: '', date: '' })

/** A memo without an amount stays without one, whatever else is changed. */
export function editCopyOf(memo: RemindRecord): RemindFormData {
  const money = isEmptyInput(memo.money) ? '' : toYuan(memo.money)
  return { ...memo, money, moneyType: moneyTypeOf(memo) ?? '', date: day(memo.date) }
}

/** The amount is sent even while its row is hidden. */
export function requestOf({ moneyType, project, ...memo }: RemindFormData): WrittenRemind {
  return { ...memo, project: project ?? '', ...(moneyType && { moneyType: moneyType.id }) }
}

export interface Cell {
  text?: string
  class?: string
}

/** Income is red and pay green, as in the books. */
function signed(memo: RemindRecord, amount: string | number): Cell | undefined {
  const type = moneyTypeOf(memo)
  if (type === MoneyType.income) return { text: `+${amount}`, class: 'text-red' }
  return type && { text: `-${amount}`, class: 'text-green' }
}

/** The calendar shows only what counts for the day's totals. */
export const amountInCalendar = (memo: RemindRecord): Cell => signed(memo, toYuan(memo.money)) ?? {}

export const amountInList = (memo: RemindRecord): Cell => signed(memo, yuan(memo.money)) ?? { text: yuan(memo.money) }

export function totalsOf(memos: readonly RemindRecord[] = []): Totals {
  const totalOf = (type: Reference) => sum(memos.filter((memo) => moneyTypeOf(memo) === type).map(({ money }) => money))
  return { inMoney: totalOf(MoneyType.income), outMoney: totalOf(MoneyType.pay) }
}

export function marksOf(month: MonthAnswer = []): DayMark[] {
  return Object.values(month).flatMap((entry): DayMark[] =>
    entry?.date ? [{ date: day(entry.date), dots: entry.alarm || entry.remind ? ['blue'] : [] }] : [],
  )
}
