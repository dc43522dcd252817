// What the lists behind a monthly report have in common.
import type { APICall } from '@/api/createAPI'
import { orderlist, type ReportFilterName, type ReportKind, type ReportListRequest } from '@/api/statistics/reports'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { pickFilter, textFilter } from '@/components/list/filters'
import { type ListOptions, useList } from '@/components/list/ListView/useList'
import { plotList } from '@/features/elevators/fields'
import { usePage } from '@/platform/shell'
import { positionFilter } from '../../components/filters'

/** The report's id and its month, "YYYY-MM". `Figures` are those of the summary that stand above a list. */
export type ReportOpening<Figures extends string = never> = {
  query: { id: string; month: string } & { [Name in Figures]?: number }
}

/** `id` names a staff member or an elevator, `logId` the report. */
export type OrderListOpening = {
  query: { id: string; isStaff?: number; logId: string; month: string; _type: ReportKind }
}

export const nameFilter = textFilter('姓名', 'name')
export const plotFilter = pickFilter('项目名称', 'plot', { ...plotList(), title: '请选择项目名称' })
export const placeFilters = [plotFilter, positionFilter]

/** The rows of the report that the page was opened for. */
export function useReportList<Answer extends { list?: object[] }>(
  api: APICall<ReportListRequest, Answer>,
  filter: FilterPopupItem<ReportFilterName>[],
  sort?: ListOptions<ReportListRequest, Answer, never, never>['sort'],
) {
  const { id, month } = usePage<ReportOpening>().query
  return useList({ api, fields: () => ({ logId: id, month, _type: 'list' }), filter, sort })
}

/** The orders of one staff member or elevator. The query goes out as it came. */
export function useOrderList() {
  const { query } = usePage<OrderListOpening>()
  return useList({ api: orderlist, fields: () => ({ ...query, _sort: 'inTime desc' }) })
}
