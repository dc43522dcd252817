import type { SortOption } from './ListView/useList'

/** The same record in all tables: a list that gets another table has not been sorted anew, and doesn't load again. */
const unsorted: SortOption = { name: '默认排序', str: '默认排序' }

/** "默认排序", which sends nothing, and these `_sort`s by their names. The control shows a chosen one after the `prefix`. */
export function defaultOr(sorts: Record<string, string>, prefix = ''): SortOption[] {
  const named = Object.entries(sorts).map(([name, value]) => ({ name, str: prefix + name, value }))
  return [unsorted, ...named]
}

/** Down and up by a field. The control names it, and leaves the order to its mark. */
export const markedOrders = (str: string, field: string): SortOption[] => [
  { name: `${str} 降序`, str, value: `${field} desc`, renderClass: 'icon-daoxu1' },
  { name: `${str} 升序`, str, value: `${field} asc`, renderClass: 'icon-zhengxu' },
]

/** The same, with the order in words too: "按 录入时间 降序" */
export function bothOrders(str: string, field: string): SortOption[] {
  return markedOrders(str, field).map((choice, place) => ({ ...choice, order: place === 0 ? '降序' : '升序' }))
}
