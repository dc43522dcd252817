/*
 * Sets up the lists of daily sets, papers and missed exams, with common filters for staff,
 * department and date. The paper and miss lists call the server as it is. The daily list goes
 * through a wrapper that takes the order out of the request and applies it to the page that comes
 * back.
 */
import dayjs from 'dayjs'
import { convertAPIResult } from '@/api/derivedCalls'
import { type DailyStatisticsRow, getDailyList, getMissList, getPaperList } from '@/api/exam/questionlog'
import { dateRangeFilter, textFilter } from '@/components/list/filters'
import { type SortOption, useList } from '@/components/list/ListView/useList'
import { bothOrders } from '@/components/list/sorts'

/** Both directions of each field, given by its label. The control leaves the direction to its mark. */
function orders(labels: Record<string, string>): SortOption[] {
  const directed = Object.entries(labels).flatMap(([field, str]) => bothOrders(str, field))
  // The first choice names no field, which lets the user go back to the unsorted list.
  return [{ name: '无排序' }, ...directed.map(({ order, ...choice }) => choice)]
}

export function sortedBy(rows: readonly DailyStatisticsRow[], order?: string): DailyStatisticsRow[] {
  const [field, direction] = order?.split(' ') ?? []
  // Without an order, or with another field, the rows come back as a copy in the order they had.
  if (field !== 'number' && field !== 'percentSort') return [...rows]
  const sign = direction === 'desc' ? -1 : 1
  // Sorting a copy leaves the given rows untouched. For 'desc' the sign turns the comparison
  // round, so 100 comes before 9.
  return [...rows].sort((a, b) => sign * (Number(a[field] ?? 0) - Number(b[field] ?? 0)))
}

/** The server doesn't sort this list: each page is ordered in itself. */
function getSortedDailyList({ _sort, ...request }: Parameters<typeof getDailyList>[0] = {}) {
  // `_sort` has been taken out of the request and is only used here, on the rows of the page
  // received.
  const sorted = convertAPIResult(
    getDailyList,
    (page) => page,
    (page) => ({ ...page, list: sortedBy(page?.list ?? [], _sort) }),
  )
  return sorted(request, 'passive')
}

/** 0:5:3 */
export function timeSpent(seconds = 0): string {
  // Put this way round, the test also catches NaN, which a check for `seconds <= 0` would let
  // through.
  if (!(seconds > 0)) return '暂无'
  // 3725 seconds give 1:2:5. The hours aren't cut at 24.
  return [seconds / 3600, (seconds % 3600) / 60, seconds % 60].map(Math.floor).join(':')
}

/** The three lists of figures. They begin with this month up to today. */
export function useStatistics() {
  const time = { min: dayjs().startOf('month').unix(), max: dayjs().startOf('day').unix() }
  // The lists keep the staff's name under different properties, so it is passed in. Each default
  // is a fresh copy of the range.
  const staffAndTime = <Prop extends string>(nameProp: Prop) => [
    textFilter('员工姓名', nameProp),
    textFilter('部门', 'team'),
    { ...dateRangeFilter('答题日期', 'time'), defaultValue: () => ({ ...time }) },
  ]

  const lists = {
    daily: useList({
      api: getSortedDailyList,
      size: 30,
      filter: staffAndTime('name'),
      sort: orders({ percentSort: '正确率', number: '总量' }),
    }),
    paper: useList({
      api: getPaperList,
      size: 30,
      filter: staffAndTime('staff'),
      sort: orders({ diffTime: '耗时', score: '成绩' }),
    }),
    miss: useList({
      api: getMissList,
      size: 30,
      filter: [textFilter('考卷名称', 'paperTitle'), ...staffAndTime('staff')],
    }),
  }
  for (const { filter } of Object.values(lists)) filter.data = { time }
  return lists
}
