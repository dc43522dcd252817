// The pick lists that the pages of projects share.
import { getTeamsInfo, type ListSearch } from '@/api/common'
import type { Reference } from '@/api/createAPI'
import type { Lookup, LookupRow, ProjectCalls } from '@/api/saleService/projectCalls'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { askedAhead, namedList, optionList, several } from '@/components/dialog/pickLists'
import { servingStaff, spacedPersonText, staffList, type wholeCompany, withMobile } from '@/features/staff/staffLists'

export const titleReference = ({ id, title = '' }: LookupRow): Reference => ({ id, str: title })

/** The same list with "清空选择" and "确定" */
export function withButtons(list: ListModalSettings): ListModalSettings {
  return { ...list, enableClearButton: true, enableSelectConfirmButton: true }
}

/** Clients and templates */
export function lookupList(title: string, { init }: ProjectCalls, lookup: Lookup): ListModalSettings {
  return namedList(title, (search: ListSearch) => init({ ...search, ...lookup }))
}

/** Levels and reasons */
export function titledList(title: string, dataSource: ListModalSettings['dataSource']): ListModalSettings {
  return { ...optionList(title, dataSource), listItemText: 'title', resultFormatter: titleReference }
}

/** One person from the departments */
export function staffTree(question: typeof wholeCompany, value?: typeof withMobile): ListModalSettings {
  const dataSource = askedAhead(() => getTeamsInfo(question, 'muted'))
  return staffList(question, { title: '选择人员', text: spacedPersonText, value, dataSource })
}

/** Several of the staff in service, with their numbers */
export const chargeManList = (): ListModalSettings => several(staffTree(servingStaff, withMobile))
