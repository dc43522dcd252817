import { getTeamsInfo } from '@/api/common'
import { dataOf } from '@/api/createAPI'
import type { OfficeStaff } from '@/api/office/applicationRecords'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { several } from '@/components/dialog/pickLists'
import { type Person, servingStaff, spacedPersonText, staffList } from '@/features/staff/staffLists'
import { asyncArray } from '@/utils/helpers/value'

const title = '选择人员'

/** Picks one approver. The tree is asked for at once, and searched on the phone. */
export function approverList(feedback: 'passive' | 'muted'): ListModalSettings {
  const teams = getTeamsInfo(servingStaff, feedback).then(dataOf)
  return staffList(servingStaff, {
    title,
    dataSource: asyncArray(teams, (data) => (Array.isArray(data) ? data : data?.list)),
    text: spacedPersonText,
    value: ({ id, name, mobile, headimgurl }): OfficeStaff => ({ id, str: name, mobile, headimgurl }),
  })
}

/** Picks several colleagues, whom the server searches for. */
export function colleagueList(without?: readonly (string | undefined)[]): ListModalSettings {
  const question = { ...servingStaff, filter: { _scope: 'all', search: 'keywords' } } as const
  const value = ({ id, name, headimgurl = '' }: Person): OfficeStaff => ({ id, str: name, headimgurl })
  return several(staffList(question, { title, paged: true, without, text: ({ name }) => name, value }))
}
