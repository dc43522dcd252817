// The way from a kind of faults down to their orders. Each level hands on all that it was given, and adds its own.
import type { DrillDownFields, FaultStatisticsRow, LevelFilterName } from '@/api/statistics/fault'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { dateRangeFilter, flat, textFilter } from '@/components/list/filters'
import { plotFilter, wygroupFilter } from '@/features/elevators/fields'
import { staffFilter } from '@/features/staff/staffLists'
import type { QueryTexts } from '@/platform/shell/opening'
import { positionFilter } from '../components/filters'
import type { LevelPath } from './kinds'

export interface KindQuery {
  type: string
  title: string
  icon?: string
  pagePath?: string
  isFaultList?: string
}

interface FaultDrillDownQuery extends Omit<KindQuery, 'title'> {
  /** The kind's title and the names of the rows that were tapped */
  title: string[]
  /** Of the fault */
  id?: string
  wygroupId?: string
  plotId?: string
  /** The elevator or the staff member whose orders are listed */
  listId?: string
  listType?: string
}

export type DrillDownOpening = { query: FaultDrillDownQuery }
type Query = QueryTexts<FaultDrillDownQuery>

export interface Level {
  firstColumn: string
  filter(): FilterPopupItem<LevelFilterName>[]
  fields(query: Query): DrillDownFields
  next: LevelPath | 'pages/statistics/fault/orderList'
  /** What the tapped row adds to the query */
  adds(id?: string): Omit<Query, 'title'>
}

export const timeFilter = flat(dateRangeFilter('时间', 'time'))
export const crewFilter = () => staffFilter('维保人员', '_staff')

/** Below a fault each level sends the kind, else its own name. */
function levelFields(listType: string, { isFaultList, type, id }: Query): DrillDownFields {
  return { type: isFaultList === '1' ? type : listType, listType, id }
}

export const levels = {
  fault: {
    firstColumn: '名称',
    filter: () => [textFilter('故障名称', 'name'), timeFilter],
    fields: ({ type }) => ({ type }),
    next: 'pages/statistics/fault/wygroupList',
    adds: (id) => ({ id }),
  },
  wygroup: {
    firstColumn: '名称',
    filter: () => [wygroupFilter, plotFilter, timeFilter],
    fields: (query) => levelFields('wygroup', query),
    next: 'pages/statistics/fault/plotList',
    adds: (wygroupId) => ({ wygroupId }),
  },
  plot: {
    firstColumn: '名称',
    filter: () => [plotFilter, timeFilter],
    fields: (query) => ({ ...levelFields('plot', query), wygroupId: query.wygroupId }),
    next: 'pages/statistics/fault/elevatorList',
    adds: (plotId) => ({ plotId }),
  },
  elevator: {
    firstColumn: '电梯位置',
    filter: () => [wygroupFilter, plotFilter, positionFilter, timeFilter],
    fields: (query) => ({ ...levelFields('elevator', query), plotId: query.plotId }),
    next: 'pages/statistics/fault/orderList',
    adds: (listId) => ({ listId, listType: 'elevator' }),
  },
  staff: {
    firstColumn: '姓名',
    filter: () => [crewFilter()],
    fields: ({ id }) => ({ type: 'repair', id }),
    next: 'pages/statistics/fault/orderList',
    adds: (listId) => ({ listId }),
  },
} satisfies Record<string, Level>

export const rowName = ({ name }: FaultStatisticsRow) => (typeof name === 'object' ? name.name : name) ?? ''

/** A title that is no list is the only step. */
export function trailOf(title?: string): string[] {
  if (!title) return []
  try {
    const steps: unknown = JSON.parse(title)
    return Array.isArray(steps) ? steps.map(String) : [title]
  } catch {
    return [title]
  }
}
