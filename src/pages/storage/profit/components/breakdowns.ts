/*
 * Sets out the four breakdowns of the profit summary, by project, goods, staff and team: the
 * title, the count with its unit, the filters and, for some, the sort orders. The filters are put
 * together from shared groups of ranges, so a change to a group reaches every breakdown that uses
 * it. `layoutOf` turns a loose string into a key of this table.
 */
import type { ProfitCount, ProfitFilterName } from '@/api/storage/profit'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { numberRangeFilter, pickFilter, textFilter } from '@/components/list/filters'
import type { SortOption } from '@/components/list/ListView/useList'
import { defaultOr } from '@/components/list/sorts'
import { plotList } from '@/features/elevators/fields'

export type BreakdownType = 'project' | 'goods' | 'staff' | 'team'

/**
 * `sort` is left out where a breakdown offers no choice of order, as with staff and team.
 */
interface Breakdown {
  title: string
  /** The field of the summary that counts its rows, and what they are counted in */
  count: ProfitCount
  unit: string
  filter: FilterPopupItem<ProfitFilterName>[]
  sort?: SortOption[]
}

/**
 * Two ends of a range for one field; the label names the unit where there is one.
 */
const range = (label: string, prop: ProfitFilterName) => numberRangeFilter(label, prop, '值', 2)
const profits = [range('预估利润（单位：元）', 'profit'), range('预估利润率（单位：%）', 'profitRate')]
/**
 * Kept apart from the received and the closed amounts, because the goods breakdown filters by
 * these four but not by those two.
 */
const totals = [
  range('账单总额', 'billMoney'),
  range('成本总价', 'totalCostPrice'),
  range('销售总价', 'totalSellPrice'),
  range('安装总价', 'totalInstallPrice'),
]
const allRanges = [...profits, range('已收款', 'happenedMoney'), range('已终结', 'overMoney'), ...totals]

/**
 * Label to sort order, the latter as a field and a direction. Project and goods put these first
 * and add their own.
 */
const byProfitOrTotal = { '按 利润 从高到低': 'profit desc', '按 账单总额 从高到低': 'billMoney desc' }

/** In the order of the summary's cards */
export const breakdowns: Record<BreakdownType, Breakdown> = {
  project: {
    title: '项目&客户利润表',
    count: 'projectCount',
    unit: '家',
    filter: [pickFilter('项目名称', 'project', plotList()), textFilter('客户名称', 'client.str'), ...allRanges],
    sort: defaultOr({
      ...byProfitOrTotal,
      '按 已终结额 从高到低': 'overMoney desc',
      '按 已收款额 从高到低': 'happenedMoney desc',
    }),
  },
  goods: {
    title: '物料利润表',
    count: 'goodsCount',
    unit: '种',
    filter: [textFilter('物料名称', 'goodsCode.name'), ...profits, ...totals],
    sort: defaultOr({ ...byProfitOrTotal, '按 成本总额 从高到低': 'costMoney desc' }),
  },
  staff: {
    title: '人员利润表',
    count: 'staffCount',
    unit: '人',
    filter: [textFilter('姓名', 'staffName'), ...allRanges],
  },
  team: {
    title: '部门利润表',
    count: 'teamCount',
    unit: '个',
    filter: [textFilter('部门名称', 'teamName'), ...allRanges],
  },
}

/** A type that is unknown is drawn like that of goods. */
export function layoutOf(type?: string): BreakdownType {
  // The comparisons narrow the string without a cast. A new breakdown must be added here too, or
  // it is drawn as goods.
  return type === 'project' || type === 'staff' || type === 'team' ? type : 'goods'
}
