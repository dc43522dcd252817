import { several } from '@/components/dialog/pickLists'
import { servingStaff, staffList, withAvatar } from '@/features/staff/staffLists'

type Ids = readonly (string | undefined)[]

/** Picks who is to decide, or nobody. */
export function approverList(title: string, without: Ids) {
  return staffList(servingStaff, { title, without, paged: true, enableClearButton: true, value: withAvatar })
}

/** Picks who gets a copy. Those who know the sheet already are ticked for good. */
export function recipientList(lockedIds: Ids) {
  return several(staffList(servingStaff, { title: '选择抄送人员', lockedIds, paged: true, enableClearButton: false }))
}
