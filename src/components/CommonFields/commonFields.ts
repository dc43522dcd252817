import { type AreaChoice, getList, type ListSearch } from '@/api/common'
import type { Reference } from '@/api/createAPI'
import type { FilterPopupItem } from '../FilterPopup/filterItems'
import type { ListModalSettings } from '../ListModal/settings'

// Rows and pick lists that the filters and forms of many areas share.

interface Named {
  id: string
  name: string
}

/** Records are linked by reference. */
export const toReference = ({ id, name }: Named): Reference => ({ id, str: name })
export const toReferences = (picked: readonly Named[]): Reference[] => picked.map(toReference)

/** Lists want the official number of the area as its id. */
export const areaFilter: FilterPopupItem = {
  type: 'area',
  label: '地区',
  prop: 'area',
  convert: { custom: (area) => (area ? { ...(area as AreaChoice), id: (area as AreaChoice).aid } : undefined) },
}

/** Picks plots, of one property unit if wanted. */
export function plotList(wygroupId?: string): ListModalSettings {
  const filter = wygroupId ? { wygroup: { id: wygroupId } } : undefined
  return {
    title: '请选择项目',
    searchable: true,
    selectable: true,
    listItemText: 'name',
    dataSource: (search: ListSearch) => getList({ ...search, name: 'plot', filter }),
    resultFormatter: toReference,
  }
}
