// Pick lists and filter rows of the company's people and departments.
import type { AutoConfig } from '@/api/autoConfig'
import { getList, getTeamsInfo, type ListSearch, type TeamChoice, type TeamsInfoNode } from '@/api/common'
import { question } from '@/api/untilAnswered'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { namedList, toReference, wholeList } from '@/components/dialog/pickLists'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { severalFilter } from '@/components/list/filters'
import { StaffStatus } from '@/utils/enums/frame'
import { getDefaultValue } from '@/utils/helpers/value'

export type Person = NonNullable<TeamsInfoNode['staff']>[number]
type Whom = NonNullable<Parameters<typeof getTeamsInfo>[0]>
type Named = Partial<Pick<Person, 'name' | 'mobile'>>

// Whom a staff list asks for.
/** The departments that the user may look into */
export const staffInSight = { extra: 'lookContent' } satisfies Whom
export const wholeCompany = { filter: { _scope: 'all' } } satisfies Whom
export const servingStaff = { ...wholeCompany, staffStatus: [StaffStatus.normal] } satisfies Whom
/** Some areas name the state by its id alone. */
export const servingStaffById = { ...wholeCompany, staffStatus: [StaffStatus.normal.id] } satisfies Whom

// How a person is shown.
export const personText = ({ name = '', mobile }: Named): string => (mobile ? `${name}（${mobile}）` : name)
export const spacedPersonText = ({ name = '', mobile }: Named): string => (mobile ? `${name} （${mobile}）` : name)

// What a pick is, when a bare reference is too little.
export const withMobile = (person: Person) => ({ ...toReference(person), mobile: person.mobile })
export const withAvatar = (person: Person) => ({ ...withMobile(person), avatar: person.headimgurl })

interface StaffListSettings extends ListModalSettings {
  /** Asks page by page at every opening, and has no search box unless the question has the server search. */
  paged?: boolean
  /** Ids of people who aren't offered. Departments that are left with nobody go too. */
  without?: readonly (string | undefined)[] | (() => readonly (string | undefined)[])
  text?: (person: Person) => string | undefined
  /** What a pick is. By default a reference. */
  value?: (person: Person) => unknown
}

/** Picks somebody from the departments: `several(staffList(servingStaff, { title, paged: true, lockedIds }))`. */
export function staffList(whom: Whom = staffInSight, settings: StaffListSettings = {}): ListModalSettings {
  const { paged, without, text = personText, value = toReference, ...own } = settings
  return {
    title: '请选择',
    selectable: true,
    searchable: !paged || Boolean(whom.filter?.search),
    listItemChildren: 'staff',
    listItemText: (row: TeamsInfoNode & Person, isChild: boolean) => (isChild ? text(row) : wayTo(row)),
    // A department without staff is nobody.
    listItemDisabled: (_row: object, isChild: boolean) => !isChild,
    dataSource: paged
      ? (search: ListSearch) => getTeamsInfo({ ...search, ...whom })
      : wholeList(question(getTeamsInfo, whom)),
    arrange: without && ((teams: readonly TeamsInfoNode[]) => leaveOut(teams, getDefaultValue(without))),
    resultFormatter: value,
    ...own,
  }
}

const wayTo = ({ mergeName = [] }: { mergeName?: readonly string[] }) => mergeName.join(' > ')

/** The departments with those of their people whose id passes the test. One that is left with nobody goes. */
export function narrowedTo(departments: readonly TeamsInfoNode[], passes: (id: string) => boolean) {
  return departments
    .map(({ staff = [], ...department }) => ({ ...department, staff: staff.filter(({ id }) => passes(id)) }))
    .filter(({ staff }) => staff.length > 0)
}

function leaveOut(departments: readonly TeamsInfoNode[], ids: readonly unknown[]) {
  return narrowedTo(departments, (id) => !ids.includes(id))
}

export const departmentsInSight = (auto: AutoConfig) => getList({ name: 'team', ...staffInSight }, auto)

/**
 * Picks one of the departments that the user may look into, or of those of another question. Each stands under the path
 * of the one above it, and heads those below it.
 */
export function departmentList(departments: TeamChoice[] = wholeList(departmentsInSight)): ListModalSettings {
  return {
    ...namedList('请选择', departments),
    arrange: groupByParent,
    enableClearButton: true,
    listItemText: (row: TeamChoice, isChild: boolean) => (isChild ? row.name : wayTo(row)),
    resultFormatter: ({ id, fid, name }: TeamChoice) => ({ id, fid, str: name, name }),
  }
}

function groupByParent(departments: readonly TeamChoice[]) {
  const top = { id: '0', mergeName: ['顶级部门'], children: [] as TeamChoice[] }
  const groups = new Map([[top.id, top]])
  for (const department of departments) {
    const { fid, mergeName = [] } = department
    const id = String(fid)
    const group = groups.get(id) ?? { id, mergeName: mergeName.slice(0, -1), children: [] }
    groups.set(id, group)
    group.children.push(department)
  }
  return [...groups.values()].filter(({ children }) => children.length > 0)
}

/** Departments in charge, sent by their ids. The list may hold people too, who share names. */
export function departmentFilter(label = '负责部门', title = `请选${label}`): FilterPopupItem<'clientTeam'> {
  const list = { ...namedList(title, wholeList(departmentsInSight)), listItemText: personText }
  return severalFilter(label, 'clientTeam', list)
}

/** Several of the staff in sight, sent by their ids */
export function staffFilter<Prop extends string>(label: string, prop: Prop): FilterPopupItem<Prop> {
  return severalFilter(label, prop, staffList(staffInSight, { title: `请选${label}` }))
}
