import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { several } from '@/components/dialog/pickLists'
import { servingStaff, staffList, withAvatar } from '@/features/staff/staffLists'
import { useStaffStore } from '@/stores/staff'

/** Picks those who count beside the user. */
export function colleagueList(settings: ListModalSettings): ListModalSettings {
  const without = [useStaffStore().info?.id]
  return several(staffList(servingStaff, { ...settings, paged: true, without, value: withAvatar }))
}
