import { several } from '@/components/dialog/pickLists'
import { servingStaff, staffList } from '@/features/staff/staffLists'

export const chargeManList = several(staffList(servingStaff, { title: '选择账单负责人', paged: true }))
export const sellChargeManList = staffList(servingStaff, {
  title: '选择销售负责人',
  paged: true,
  enableClearButton: true,
})
