// The columns, filters and totals of the four tabs of the invoice list.

import type { TicketFilterName, TicketTab } from '@/api/accountant/ticket'
import type { TicketListRow } from '@/api/accountant/ticketRecords'
import type { TitledRow } from '@/api/common'
import { withButtons } from '@/components/dialog/pickLists'
import type { Column } from '@/components/list/ColumnList/useColumns'
import { moneyRangeFilter, monthsFilter, pickFilter, textFilter } from '@/components/list/filters'
import type { TabTable } from '@/features/contracts/listTables'
import { dayColumn, moneyColumn, nameColumn, textColumn } from '@/features/finance/columns'
import { ticketKindList } from '@/features/finance/ticketKinds'
import type { TotalLine } from '@/features/finance/useFinanceList'
import { day, nameOf } from '@/utils/formats'

type Columns = Column<TicketListRow>[]

/**
 * These open the columns of the "pay", "receive" and "cancel" tabs and follow the nature in "all",
 * so a change here reaches all four.
 */
const commonColumns: Columns = [
  moneyColumn('票面金额', 'money'),
  textColumn('票据单位', 'name'),
  nameColumn('票据类型', 'type'),
  dayColumn('开票日期', 'ticketTime'),
  {
    name: '关联项目',
    prop: 'project',
    // The text comes from all entries of `projectAndClient`; `prop` only names the column. An
    // entry without a project is passed on as null.
    source: ({ projectAndClient }) => nameOf(projectAndClient?.map((entry) => entry?.project ?? null)),
  },
]

/**
 * A tab that holds one nature needs no column for it. The person and the day of adding share one
 * cell here, where the "all" tab gives each its own.
 */
const columnsOfOneNature: Columns = [
  ...commonColumns,
  textColumn('摘要备注', 'remark'),
  {
    name: '添加人&添加日期',
    prop: 'staffAndTime',
    // The line break stays even if the person or the day is missing.
    source: ({ wbgroup, inTime }) => `${nameOf(wbgroup?.staff)}\n${day(inTime)}`,
  },
]

/**
 * The `Record` type makes the compiler ask for an entry here, and in `totals`, when a tab is
 * added.
 */
const columns: Record<TicketTab, Columns> = {
  all: [
    nameColumn('性质', 'nature'),
    ...commonColumns,
    textColumn('摘要备注', 'remark'),
    nameColumn('添加人', 'wbgroup.staff'),
    dayColumn('添加日期', 'inTime'),
  ],
  pay: columnsOfOneNature,
  receive: columnsOfOneNature,
  cancel: [...commonColumns, nameColumn('作废原因', 'cancelBox.reason')],
}

/**
 * "pay" and "receive" read the plain `money` and `taxMoney`. The two tabs that mix both natures
 * read separate sums for each, so the property names can't be swapped between the tabs.
 */
const totals: Record<TicketTab, TotalLine[]> = {
  all: [
    { name: '开票总金额', prop: 'payMoney' },
    { name: '开票总税额', prop: 'payTaxMoney' },
    { name: '收票总金额', prop: 'receiveMoney' },
    { name: '收票总税额', prop: 'receiveTaxMoney' },
  ],
  pay: [
    { name: '开票金额', prop: 'money' },
    { name: '开票税额', prop: 'taxMoney' },
  ],
  receive: [
    { name: '收票金额', prop: 'money' },
    { name: '收票税额', prop: 'taxMoney' },
  ],
  cancel: [
    { name: '开票作废金额', prop: 'payMoney' },
    { name: '开票作废税额', prop: 'payTaxMoney' },
    { name: '收票作废金额', prop: 'receiveMoney' },
    { name: '收票作废税额', prop: 'receiveTaxMoney' },
  ],
}

/**
 * Columns and totals are shared constants, so a caller must not change them in place. The filter
 * is built anew on each call, because it carries the kinds passed in.
 */
export function ticketTable(tab: TicketTab, kinds: TitledRow[]): TabTable<TicketListRow, TicketFilterName> {
  const kindList = withButtons({ ...ticketKindList, dataSource: kinds })
  // The first six filters are the same on every tab. "cancel" then asks for the reason, the others
  // for the remark, the person and the months of adding.
  const filter = [
    textFilter('票据单位', 'name'),
    textFilter('关联客户', 'client'),
    textFilter('关联项目', 'project'),
    pickFilter('票据类型', 'type', kindList),
    moneyRangeFilter('票面金额', 'money'),
    monthsFilter('开票时间', 'ticketTime'),
    ...(tab === 'cancel'
      ? [textFilter('作废原因', 'cancelBox.reason')]
      : [textFilter('摘要备注', 'remark'), textFilter('添加人', 'wbgroup.staff'), monthsFilter('添加时间', 'inTime')]),
  ]
  return { columns: columns[tab], totals: totals[tab], filter }
}
