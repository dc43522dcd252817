// The company's approval types and detailed types, as the menu and the pick lists show them.
import type { ListSearch } from '@/api/common'
import { convertAPIResult } from '@/api/derivedCalls'
import { searchTypeList } from '@/api/office/application'
import type { DetailedTypes, OfficeApplicationTypeNode as TypeNode } from '@/api/office/applicationRecords'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { toReference } from '@/components/dialog/pickLists'
import type { FormKind } from '@/features/approvals/applicationSummary'
import { EnumValues } from '@/utils/enums/EnumMaker'
import { OfficeApplicationTemplate } from '@/utils/enums/office/applicationDisplay'

const largerFirst = <Entry extends { sort?: number }>(entries: readonly Entry[] = []) =>
  [...entries].sort((a, b) => (b.sort ?? 0) - (a.sort ?? 0))

function grouped(entries: readonly TypeNode[]) {
  const below = (id: string) => largerFirst(entries.filter(({ fid }) => String(fid) === id))
  return below('0').map((group) => ({ ...group, children: below(group.id) }))
}

/** Every group, with those of its types that have a form. */
export function menuGroups(entries: readonly TypeNode[] = []) {
  return grouped(entries).map((group) => ({ ...group, children: group.children.filter(({ type }) => type?.id) }))
}

/** Only the groups in which there is something to choose. */
export function typeGroups(entries: readonly TypeNode[] = []) {
  return grouped(entries.map((entry) => ({ ...entry, fid: entry.fid ?? '0' }))).filter(hasChildren)
}

const hasChildren = ({ children }: { children: unknown[] }) => children.length > 0

export function groupNextLevelTypes({ custom, costType }: DetailedTypes = {}) {
  return [
    { id: 'custom', name: '自定义', children: largerFirst(custom) },
    { id: 'costType', name: '公开费用类型', children: largerFirst(costType) },
  ].filter(hasChildren)
}

export function typeList(title: string, dataSource: ListModalSettings['dataSource']): ListModalSettings {
  return {
    title,
    selectable: true,
    selectItemTheme: 'checker',
    listItemText: 'name',
    resultFormatter: toReference,
    dataSource,
  }
}

/** Picks one of the approval types that have the same form. */
export function approvalTypeList(kind?: FormKind): ListModalSettings {
  const type = OfficeApplicationTemplate[EnumValues].filter(({ template }) => template === kind).map(({ id }) => id)
  return typeList('请选择审批类型', (search) =>
    searchTypeList({ ...search, name: 'applicationType', filter: { type } }),
  )
}

/** Picks one of the detailed types of the approval type that is chosen by then. */
export function detailedTypeList(title: string, typeId: () => string | undefined): ListModalSettings {
  const ask = (search?: ListSearch) =>
    searchTypeList({ ...search, name: 'applicationNextLevelInfo', filter: { id: typeId() } })
  return typeList(
    title,
    convertAPIResult(ask, (data) => data, groupNextLevelTypes),
  )
}
