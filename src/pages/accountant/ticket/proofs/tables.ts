// What the picker shows of the bills of each business line, and of applications.

import type { Direction } from '@/api/accountant/finance'
import { type ProofFilterName, partsBillDecimals } from '@/api/accountant/ticket'
import type { TicketProofCandidate } from '@/api/accountant/ticketRecords'
import type { Column } from '@/components/list/ColumnList/useColumns'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { moneyRangeFilter, monthsFilter, textFilter } from '@/components/list/filters'
import type { LineField } from '@/components/record/RecordLines.vue'
import { natureText } from '@/features/contracts/nature'
import { dayColumn, moneyColumn, nameColumn, textColumn } from '@/features/finance/columns'
import { billDetails, billFilters, projectFilter } from '@/features/finance/proofBills'
import { day, inYuan, joinNames } from '@/utils/formats'
import { shiftDecimal } from '@/utils/helpers/number'
import type { Path } from '@/utils/helpers/value'

/**
 * Each path in `shownAtFirst` repeats the `prop` of one of the `columns`; whoever renames one has
 * to rename the other. `filter` admits null for the sake of `emptyFilter`.
 */
interface ProofTable {
  columns: Column<TicketProofCandidate>[]
  shownAtFirst: Path<TicketProofCandidate>[]
  filter: (FilterPopupItem<ProofFilterName> | null)[]
  details: LineField<TicketProofCandidate>[]
}

/** The button "筛选" stays, and its "确定" loads the list again. */
const emptyFilter = [null]

/**
 * Column and filter take their label from here, so both name the date alike.
 */
const planDate = (nature: Direction) => `预${natureText(nature)}日期`

/**
 * Serves "sell", "project" and "maintain". The nature is that of the bills: one to pay waits for
 * an invoice to be received, one to receive for an invoice to be issued, hence the two labels of
 * the open amount.
 */
function contractBills(nature: Direction): ProofTable {
  const { project, number, ticketStatus, billType, contractType, status } = billFilters(nature)
  return {
    columns: [
      nameColumn('账单类型', 'type'),
      nameColumn('项目名称', 'project'),
      nameColumn('客户名称', 'client'),
      moneyColumn('账单金额', 'billMoney'),
      moneyColumn(nature === 'pay' ? '未收票金额' : '未开票金额', 'notHappenedTicketMoney'),
      textColumn('合同编号', 'contract.number'),
      nameColumn('合同类型', 'contract.type'),
      dayColumn(planDate(nature), 'payOrReceiveTime'),
    ],
    shownAtFirst: ['type', 'project', 'notHappenedTicketMoney'],
    filter: [project, number, ticketStatus, billType, contractType, status],
    details: billDetails,
  }
}

/**
 * Accepts whatever the row holds: undefined or a text without a number becomes NaN and then 0, and
 * a fraction is cut off, not rounded. Only then does the decimal point move by
 * `partsBillDecimals`.
 */
const partsYuan = (amount: unknown) => shiftDecimal(Math.trunc(Number(amount)) || 0, -partsBillDecimals)
/**
 * The details show the unit next to the amount; the columns use the bare number of `partsYuan`.
 */
const partsInYuan = (amount: unknown) => `${partsYuan(amount)} 元`

/**
 * These bills don't count in fen, so their amounts need `partsYuan` in place of `moneyColumn` and
 * `inYuan`. Project and client both hang on `customerName`, the client as its `wygroup`. The
 * details read `notHappenedMoney`, a different property from the `notHappenedTicketMoney` of the
 * column.
 */
const partsBills = (nature: Direction): ProofTable => ({
  columns: [
    { name: '账单金额', prop: 'billMoney', parser: partsYuan },
    nameColumn('项目名称', 'customerName'),
    nameColumn('客户名称', 'customerName.wygroup'),
    { name: '未开金额', prop: 'notHappenedTicketMoney', parser: partsYuan },
    dayColumn(planDate(nature), 'billPlanDate'),
  ],
  shownAtFirst: ['customerName', 'customerName.wygroup', 'notHappenedTicketMoney'],
  filter: [
    projectFilter,
    moneyRangeFilter('账单金额', 'billMoney'),
    moneyRangeFilter('未开金额', 'notHappenedTicketMoney'),
    monthsFilter(planDate(nature), 'billPlanDate'),
  ],
  details: [
    { name: '编号：', prop: 'relevancyApply.orderid' },
    { name: '单位名称：', prop: 'customerName.str' },
    { name: '账单金额：', prop: 'billMoney', parser: partsInYuan },
    { name: '未发生额：', prop: 'notHappenedMoney', parser: partsInYuan },
    { name: '预收付日期：', prop: 'billPlanDate', parser: day },
  ],
})

/**
 * Takes no nature, as its labels are fixed to bills that are to be received; the argument that
 * `proofTable` passes is ignored. The details are those of a contract bill without the contract
 * type.
 */
const goodsBills = (): ProofTable => ({
  columns: [
    nameColumn('项目名称', 'project'),
    nameColumn('客户名称', 'client'),
    moneyColumn('账单金额', 'billMoney'),
    moneyColumn('未开票金额', 'notHappenedTicketMoney'),
    dayColumn('预收日期', 'payOrReceiveTime'),
  ],
  shownAtFirst: ['project', 'client', 'notHappenedTicketMoney'],
  filter: emptyFilter,
  details: billDetails.filter(({ prop }) => prop !== 'contract.type.str'),
})

/**
 * Applications share the picker with the bills but not their properties: the amounts lie under
 * `ticket`, in fen, and `orderid` identifies the row to the user. The nature plays no part here
 * either.
 */
const applications = (): ProofTable => ({
  columns: [
    textColumn('编号', 'orderid'),
    textColumn('申请人员', 'client.staff.name'),
    moneyColumn('申请开票金额', 'ticket.money'),
    moneyColumn('未开票金额', 'ticket.notHappenedMoney'),
    {
      name: '票据单位',
      prop: 'ticketName',
      // Name and tax number share one cell, the number after a line break. `ticketName` only names
      // the column, since the text is made here.
      source: ({ ticket }) => `${ticket?.name ?? ''}\n${ticket?.taxNumber ?? ''}`,
      class: 'with-note',
    },
    nameColumn('票据类型', 'ticket.type'),
    nameColumn('状态', 'status'),
  ],
  shownAtFirst: ['orderid', 'client.staff.name', 'ticket.money'],
  filter: [
    textFilter('票据单位', 'ticketNameTaxNumber'),
    textFilter('申请人', 'client.staff'),
    moneyRangeFilter('开票金额', 'ticket.money'),
  ],
  details: [
    { name: '票据单位：', prop: 'ticket.name' },
    { name: '票据类型：', source: ({ types }) => joinNames(types, '-') },
    { name: '申请人员：', prop: 'client.staff.name' },
    { name: '申请金额：', prop: 'ticket.money', parser: inYuan },
    { name: '申请日期：', prop: 'inTime', parser: day },
    { name: '未开金额：', prop: 'ticket.notHappenedMoney', parser: inYuan },
    { name: '备注：', prop: 'remark' },
  ],
})

/**
 * Holds functions, not finished tables, because labels and filters depend on the nature, which is
 * known only at the call. A new business line needs an entry here, or the picker gets empty lists
 * for it.
 */
const tables = new Map([
  ['sell', contractBills],
  ['project', contractBills],
  ['maintain', contractBills],
  ['v5Store', partsBills],
  ['v6Storage', goodsBills],
  ['ticketApplication', applications],
])

/** A line that the app doesn't know has no columns. */
export function proofTable(line: string, nature: Direction): ProofTable {
  // The lists are empty rather than undefined, so callers can go through them without a check. A
  // `Map` also finds no inherited names such as "toString", as a plain object would.
  return tables.get(line)?.(nature) ?? { columns: [], shownAtFirst: [], filter: [], details: [] }
}
