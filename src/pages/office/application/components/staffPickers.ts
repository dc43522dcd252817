/*
 * Sets up two staff pickers that turn a person into the `OfficeStaff` an application keeps, with
 * the name as `str`. The approver's list is loaded whole, while the colleagues' list is paged and
 * sends its keywords to the server.
 */
import { getTeamsInfo } from '@/api/common'
import type { OfficeStaff } from '@/api/office/applicationRecords'
import { question } from '@/api/untilAnswered'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { several, wholeList } from '@/components/dialog/pickLists'
import { type Person, servingStaff, spacedPersonText, staffList } from '@/features/staff/staffLists'

const title = '选择人员'

/** Picks one approver. The tree is asked for at once, and searched on the phone. */
export function approverList(): ListModalSettings {
  return staffList(servingStaff, {
    title,
    dataSource: wholeList(question(getTeamsInfo, servingStaff), { ahead: true }),
    text: spacedPersonText,
    // The mobile is kept here, unlike in `colleagueList`.
    value: ({ id, name, mobile, headimgurl }): OfficeStaff => ({ id, str: name, mobile, headimgurl }),
  })
}

/** Picks several colleagues, whom the server searches for. */
export function colleagueList(without?: readonly (string | undefined)[]): ListModalSettings {
  // Hides the imported `question` within this function.
  const question = { ...servingStaff, filter: { _scope: 'all', search: 'keywords' } } as const
  const value = ({ id, name, headimgurl = '' }: Person): OfficeStaff => ({ id, str: name, headimgurl })
  return several(staffList(question, { title, paged: true, without, text: ({ name }) => name, value }))
}
