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

/** One of several choices, sent by its id. At first it is "全部", whose id is empty. */
export function choiceFilter(label: string, prop: string, choices: readonly Reference[]): FilterPopupItem {
  const all = { id: '', str: '全部' }
  return {
    type: 'checker',
    label,
    prop,
    options: { items: [all, ...choices], theme: 'button', valueRender: 'str' },
    defaultValue: all,
    convert: { custom: (choice) => (choice as Reference | null)?.id ?? '' },
  }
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
