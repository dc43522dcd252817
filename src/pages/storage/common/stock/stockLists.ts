// What the lists of stocktaking and of the stock's figures have in common.
import type { Goods, QuantityInTenths } from '@/api/storage/common'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { numberRangeFilter } from '@/components/list/filters'
import type { SortOption } from '@/components/list/ListView/useList'
import { withUnit } from '@/features/goods/goodsRows'
import { parseStorageNumber } from '@/utils/amounts'

const unsorted: SortOption = { name: '默认排序', str: '默认排序' }

/** "默认排序", then each name with what it sends. */
export function sortsOf(orders: Record<string, string>): SortOption[] {
  return [unsorted, ...Object.entries(orders).map(([name, value]) => ({ name, str: name, value }))]
}

export function rangeFilter(label: string, prop: string, decimals: number): FilterPopupItem {
  return numberRangeFilter(label, prop, '数量', decimals)
}

/** 2.5 米 */
export function inUnits(tenths: QuantityInTenths | undefined, goods?: Pick<Goods, 'unit'>): string {
  return withUnit(parseStorageNumber(tenths), goods?.unit)
}
