// Pick lists and filter rows of plots, property units and elevators. What an area calls otherwise, or keeps elsewhere,
// it lays over them: { ...plotFilter, prop: 'elevator.plot' }
import { getList, type ListSearch } from '@/api/common'
import type { Reference } from '@/api/createAPI'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { namedList } from '@/components/dialog/pickLists'
import { buttonsFilter, idOf, optionalTextFilter, pickFilter, sentAs } from '@/components/list/filters'
import { ElevatorRunStatus, ElevatorType } from '@/utils/enums/basic/elevator'
import { EnumValues } from '@/utils/enums/EnumMaker'

/** Picks plots, of one property unit if wanted. */
export function plotList(wygroupId?: string): ListModalSettings {
  const filter = wygroupId ? { wygroup: { id: wygroupId } } : undefined
  return namedList('请选择项目', (search: ListSearch) => getList({ ...search, name: 'plot', filter }))
}

/** Picks property units. */
export const wygroupList = namedList('请选择使用单位', (search: ListSearch) => getList({ ...search, name: 'wygroup' }))

export const wygroupFilter = pickFilter('使用单位', 'wygroup', wygroupList)
export const plotFilter = pickFilter('项目名称', 'plot', plotList())
export const elevatorTypeFilter = buttonsFilter('电梯类型', 'info.type.id', ElevatorType[EnumValues])
export const runStatusFilter = buttonsFilter('电梯状态', 'status.run.id', ElevatorRunStatus[EnumValues])
export const positionFilter = optionalTextFilter('电梯位置', 'info.position')

/** These go into one record `elevator`, also when they are empty. A row that an opener has left out sends nothing. */
export const elevatorFilters = [
  wygroupFilter,
  plotFilter,
  sentAs(elevatorTypeFilter, (types?: Reference[] | null) => (types === null ? [] : types?.map(idOf))),
  sentAs(positionFilter, (text) => (text === '' ? null : text)),
].map((row) => ({ ...row, prop: `elevator.${row.prop}` as const }))
