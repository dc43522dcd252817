import {
  type AreaChoice,
  getList,
  getTeamsInfo,
  type ListSearch,
  type TeamChoice,
  type TeamsInfoNode,
} from '@/api/common'
import { type APIResult, askOnce, type Reference } from '@/api/createAPI'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { type ListReply, pagingAnswer } from '@/components/list/PagingList/pagingAnswer'
import { ElevatorRunStatus, ElevatorType } from '@/utils/enums/basic/elevator'
import { EnumValues } from '@/utils/enums/EnumMaker'
import { nameOf } from '@/utils/formats'

// Rows and pick lists that the filters and forms of many areas share.

interface Named {
  id: string
  name: string
}

/** Records are linked by reference. */
export const toReference = ({ id, name }: Named): Reference => ({ id, str: name })
const toReferences = (picked: readonly Named[]): Reference[] => picked.map(toReference)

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

/** Only rows without a class are cut to one line. Long names often differ at their end. */
const uncut = () => 'uncut'

/** Picks one of the records that are shown by their names. */
export function namedList(title: string, dataSource: ListModalSettings['dataSource']): ListModalSettings {
  return {
    title,
    searchable: true,
    selectable: true,
    listItemText: 'name',
    listItemClass: uncut,
    dataSource,
    resultFormatter: toReference,
  }
}

/** Picks plots, of one property unit if wanted. */
export function plotList(wygroupId?: string): ListModalSettings {
  const filter = wygroupId ? { wygroup: { id: wygroupId } } : undefined
  return namedList('请选择项目', (search: ListSearch) => getList({ ...search, name: 'plot', filter }))
}

/** Picks property units. */
export const wygroupList = namedList('请选择使用单位', (search: ListSearch) => getList({ ...search, name: 'wygroup' }))

/**
 * Picks one of the departments that the user may look into, or of those of another question. Each stands under the path
 * of the one above it, and heads those below it.
 */
export function departmentList(
  ask: () => Promise<APIResult<ListReply<TeamChoice>>> = () => getList({ name: 'team', extra: 'lookContent' }),
): ListModalSettings {
  return {
    title: '请选择',
    searchable: true,
    selectable: true,
    enableClearButton: true,
    listItemText: ({ name, mergeName }: TeamChoice, isChild: boolean) => (isChild ? name : mergeName?.join(' > ')),
    listItemClass: uncut,
    ...askedOnce(ask, groupByParent),
    resultFormatter: ({ id, fid, name }: TeamChoice) => ({ id, fid, str: name, name }),
  }
}

function groupByParent(departments: readonly TeamChoice[]) {
  const top = { id: '0', mergeName: ['顶级部门'], children: [] as TeamChoice[] }
  const groups = new Map([[top.id, top]])
  for (const department of departments) {
    const id = String(department.fid)
    const group = groups.get(id) ?? { id, mergeName: department.mergeName?.slice(0, -1) ?? [], children: [] }
    groups.set(id, group)
    group.children.push(department)
  }
  return [...groups.values()].filter(({ children }) => children.length > 0)
}

/** Picks somebody from the departments that the user may look into, or from those of another question. */
export function staffList(question: Parameters<typeof getTeamsInfo>[0] = { extra: 'lookContent' }): ListModalSettings {
  return {
    title: '请选择',
    searchable: true,
    selectable: true,
    listItemChildren: 'staff',
    listItemText: (row: TeamsInfoNode & Person, isChild: boolean) =>
      isChild ? personText(row) : row.mergeName?.join(' > '),
    // A department without staff is nobody.
    listItemDisabled: (_row: object, isChild: boolean) => !isChild,
    ...askedOnce(() => getTeamsInfo(question)),
    resultFormatter: toReference,
  }
}

interface Person {
  name: string
  mobile?: string
}

export const personText = ({ name, mobile }: Person): string => (mobile ? `${name}（${mobile}）` : name)

/** What makes a pick list one of several choices. */
export const severalChoices: ListModalSettings = {
  multipleSelect: true,
  selectRequireConfirm: true,
  enableSelectConfirmButton: true,
  enableClearButton: true,
  resultFormatter: toReferences,
}

/** A list that the server sends whole: the phone asks until there is an answer, and searches it itself. */
function askedOnce<Row, Shown extends object>(
  ask: () => Promise<APIResult<ListReply<Row>>>,
  arrange?: (rows: readonly Row[]) => Shown[],
): Pick<ListModalSettings, 'answersAll' | 'dataSource'> {
  async function load() {
    const result = await ask()
    const rows = pagingAnswer(result)?.rows ?? []
    const data = (arrange ? arrange(rows) : rows) as object[]
    return { ...result, response: { ...result.response, data } }
  }
  return { answersAll: true, dataSource: askOnce(load) }
}

// Ready rows of filters. What an area calls otherwise, or keeps elsewhere, it lays over them:
// { ...plotFilter, prop: 'elevator.plot' }

export const wygroupFilter = pickFilter('使用单位', 'wygroup', wygroupList)
export const plotFilter = pickFilter('项目名称', 'plot', plotList())

/** Departments in charge */
export function departmentFilter(): FilterPopupItem {
  return severalFilter('负责部门', 'clientTeam', {
    title: '请选负责部门',
    searchable: true,
    selectable: true,
    listItemText: personText,
    ...askedOnce(() => getList({ name: 'team', extra: 'lookContent' })),
  })
}

/** Staff in charge */
export function staffFilter(): FilterPopupItem {
  return severalFilter('负责人员', 'clientgroup.staff', { ...staffList(), title: '请选负责人员' })
}

export const elevatorTypeFilter = checkerFilter('电梯类型', 'info.type.id', ElevatorType[EnumValues])
export const runStatusFilter = checkerFilter('电梯状态', 'status.run.id', ElevatorRunStatus[EnumValues])
export const positionFilter: FilterPopupItem = textFilter('电梯位置', 'info.position')

/** An emptied text is not sent. */
export function textFilter(label: string, prop: string): FilterPopupItem {
  return { type: 'text', label, prop, convert: { path2Object: true, custom: (text) => text || undefined } }
}

/** Picks one record, which is sent as a reference. */
function pickFilter(label: string, prop: string, options: ListModalSettings): FilterPopupItem {
  return { type: 'select', label, prop, options, valueRender: nameOf, convert: { path2Object: true } }
}

/** Picks several records, which are sent by their ids. Null asks for all. */
function severalFilter(label: string, prop: string, options: ListModalSettings): FilterPopupItem {
  return {
    type: 'select',
    label,
    prop,
    options: { ...options, ...severalChoices },
    valueRender: nameOf,
    convert: { path2Object: true, custom: (picked) => idsOf(picked) ?? null },
  }
}

function checkerFilter(label: string, prop: string, items: readonly Reference[]): FilterPopupItem {
  return {
    type: 'checker',
    label,
    prop,
    options: { items, multiple: true, theme: 'button', valueRender: 'str' },
    convert: { path2Object: true, custom: idsOf },
  }
}

/** Of the picked records. An empty list could mean "in none of them". */
export function idsOf(picked: unknown): string[] | undefined {
  const records = picked as Reference[] | null | undefined
  return records?.length ? records.map(({ id }) => id) : undefined
}
