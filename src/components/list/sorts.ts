import type { SortOption } from './ListView/useList'

/** "默认排序", which sends nothing, and these `_sort`s by their names. The control shows a chosen one after the `prefix`. */
export function defaultOr(sorts: Record<string, string>, prefix = ''): SortOption[] {
  const named = Object.entries(sorts).map(([name, value]) => ({ name, str: prefix + name, value }))
  return [{ name: '默认排序', str: '默认排序' }, ...named]
}
