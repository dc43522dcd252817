// The pick lists that the pages of projects share.
import { getTeamsInfo, type ListSearch } from '@/api/common'
import type { Lookup, ProjectCalls } from '@/api/saleService/projectCalls'
import { question } from '@/api/untilAnswered'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { namedList, several, wholeList } from '@/components/dialog/pickLists'
import { servingStaff, spacedPersonText, staffList, type wholeCompany, withMobile } from '@/features/staff/staffLists'

/** Clients and templates */
export function lookupList(title: string, { init }: ProjectCalls, lookup: Lookup): ListModalSettings {
  return namedList(title, (search: ListSearch) => init({ ...search, ...lookup }))
}

/** One person from the departments */
export function staffTree(whom: typeof wholeCompany, value?: typeof withMobile): ListModalSettings {
  const dataSource = wholeList(question(getTeamsInfo, whom), { ahead: true })
  return staffList(whom, { title: '选择人员', text: spacedPersonText, value, dataSource })
}

/** Several of the staff in service, with their numbers */
export const chargeManList = (): ListModalSettings => several(staffTree(servingStaff, withMobile))
