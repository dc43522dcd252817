import type { ContractFilterName, ContractRecord, ElevatorTally } from '@/api/accountant/contract'
import type { Direction } from '@/api/accountant/finance'
import type { Reference } from '@/api/createAPI'
import { optionList } from '@/components/dialog/pickLists'
import type { Column } from '@/components/list/ColumnList/useColumns'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import {
  choiceFilter,
  dateRangeFilter,
  moneyRangeFilter,
  numberRangeFilter,
  pickFilter,
  textFilter,
} from '@/components/list/filters'
import {
  amountHeadings,
  forcedEndFilter,
  statusFilter,
  type TabTable,
  totalLines,
} from '@/features/contracts/listTables'
import { natureText } from '@/features/contracts/nature'
import { clamped, dayColumn, moneyColumn, nameColumn, textColumn } from '@/features/finance/columns'
import { finiteNumber } from '@/utils/amounts'

const talliesShown = 2

/** The types or brands with the most elevators, one a line */
function largestTallies(tallies: readonly ElevatorTally[] = []): string {
  return tallies
    .map(({ str = '', num }) => ({ str, num: finiteNumber(num) }))
    .sort((a, b) => b.num - a.num)
    .slice(0, talliesShown)
    .map(({ str, num }) => `${str} ${num}台`)
    .join('\n')
}

function tallyColumn(name: string, prop: string, by: 'type' | 'brand'): Column<ContractRecord> {
  return {
    name,
    prop,
    source: ({ elevatorInfo }) => largestTallies(elevatorInfo?.[by]),
    class: (_column, { elevatorInfo }) => ['clamped', { 'has-more': (elevatorInfo?.[by]?.length ?? 0) > talliesShown }],
  }
}

function columnsOf(direction?: Direction): Column<ContractRecord>[] {
  const { happened, open } = amountHeadings(direction)
  const columns: Column<ContractRecord>[] = [
    textColumn('合同名称', 'name'),
    textColumn('合同编号', 'number'),
    clamped(nameColumn<ContractRecord>('合同类型', 'type')),
    nameColumn(direction ? `${natureText(direction)}款状态` : '收付状态', 'status'),
    nameColumn('关联项目', 'project'),
    nameColumn('关联客户', 'client'),
    moneyColumn('合同金额', 'totalMoney'),
    moneyColumn(happened, 'happenedMoney'),
    moneyColumn(open, 'notHappenedMoney'),
    moneyColumn('发票金额', 'ticketMoney'),
    dayColumn('签订日期', 'signTime'),
    { name: '电梯台量', prop: 'elevatorCount', source: ({ elevatorInfo }) => finiteNumber(elevatorInfo?.num) },
    tallyColumn('类型台量', 'elevatorTypes', 'type'),
    tallyColumn('品牌台量', 'elevatorBrands', 'brand'),
  ]
  return direction ? columns : [nameColumn('性质', 'nature'), ...columns]
}

const elevatorTypes = ['客梯', '扶梯', '货梯', '其它'].map((str) => ({ id: str, str }))

function filterOf(types: readonly Reference[], direction?: Direction): FilterPopupItem<ContractFilterName>[] {
  // The server reads the status and the open amount of either direction under the names of receivables.
  const statuses = direction
    ? [statusFilter(`${natureText(direction)}款状态`, 'receiveStatus', direction)]
    : [statusFilter('收款状态', 'receiveStatus', 'receive'), statusFilter('付款状态', 'payStatus', 'pay')]
  return [
    textFilter('合同名称', 'name'),
    textFilter('合同编号', 'number'),
    pickFilter('合同类型', 'type', optionList('选择合同类型', types)),
    ...statuses,
    textFilter('关联项目', 'project'),
    moneyRangeFilter(amountHeadings(direction).open, 'receiveNotHappenedMoney'),
    dateRangeFilter('签订日期', 'signTime'),
    textFilter('甲方负责人', 'partyA'),
    textFilter('乙方负责人', 'partyB'),
    choiceFilter('电梯类型', 'elevatorType', elevatorTypes),
    numberRangeFilter('电梯台量', 'num', '数量'),
    forcedEndFilter,
    textFilter('电梯品牌', 'brand.str'),
    numberRangeFilter('品牌台量', 'brand.num', '数量'),
  ]
}

export function contractTable(
  types: readonly Reference[],
  direction?: Direction,
): TabTable<ContractRecord, ContractFilterName> {
  return {
    columns: columnsOf(direction),
    shownAtFirst: [direction ? 'status' : 'nature', 'client', 'totalMoney'],
    filter: filterOf(types, direction),
    totals: totalLines('合同', 'totalMoney', direction),
  }
}
