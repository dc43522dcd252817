// What the tabs of the contract list and of the bill list have in common.

import type { Direction } from '@/api/accountant/finance'
import type { Column } from '@/components/list/ColumnList/useColumns'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { choiceFilter, yesOrNo } from '@/components/list/filters'
import type { TotalLine } from '@/features/finance/useFinanceList'
import { EnumValues } from '@/utils/enums/EnumMaker'
import type { Path } from '@/utils/helpers/value'
import { natureText, statusesOf } from './nature'

export interface TabTable<Row, FilterName extends string> {
  columns: Column<Row>[]
  shownAtFirst?: Path<Row>[]
  filter: FilterPopupItem<FilterName>[]
  totals: TotalLine[]
}

export function statusFilter<Prop extends string>(
  label: string,
  prop: Prop,
  direction: Direction,
): FilterPopupItem<Prop> {
  return choiceFilter(label, prop, statusesOf[direction][EnumValues])
}

export const forcedEndFilter = choiceFilter('强制终结', 'isOver', yesOrNo)

/** The headings of what is settled and of what is still open */
export function amountHeadings(direction?: Direction) {
  const text = natureText(direction)
  return direction
    ? { happened: `已${text}金额`, open: `应${text}金额` }
    : { happened: '已发生金额', open: '未发生金额' }
}

/** The totals of one direction, or those of both, which the server then names with the direction before them. */
export function totalLines(subject: string, amount: string, direction?: Direction): TotalLine[] {
  const linesOf = (side: Direction): TotalLine[] => {
    const text = natureText(side)
    return [
      { name: `${direction ? '' : `${text}款`}${subject}总额`, prop: amount },
      { name: `已${text}总额`, prop: 'happenedMoney' },
      { name: `未${text}总额`, prop: 'notHappenedMoney' },
      { name: side === 'receive' ? '已开票总额' : '已收票总额', prop: 'ticketMoney' },
      { name: direction === 'pay' ? '付款终结金额' : `${text}款终结总额`, prop: 'overMoney' },
    ]
  }
  if (direction) return linesOf(direction)
  return (['receive', 'pay'] as const).flatMap((side) =>
    linesOf(side).map(({ name, prop }) => ({ name, prop: side + prop.charAt(0).toUpperCase() + prop.slice(1) })),
  )
}
