import type { ElevatorRecord } from '@/api/basic/elevator'
import type { SortOption } from '@/components/list/ListView/useList'
import { bothOrders } from '@/components/list/sorts'
import type { LineField } from '@/components/record/RecordLines.vue'
import { ElevatorRunStatus } from '@/utils/enums/basic/elevator'
import { colouredBy } from '@/utils/enums/EnumMaker'
import { day, joinNames } from '@/utils/formats'

// Tables that the pages of elevators, plots and property units share.

/** Of the elevators only those count that the company serves. */
export function sortOptions(companyId: string): SortOption[] {
  return [
    { name: '无排序', value: '' },
    ...bothOrders('录入时间', 'inTime'),
    ...bothOrders('电梯数量', `elevator.${companyId}.count`),
  ]
}

/** Lines of an elevator in lists */
export const elevatorLines = {
  wygroup: { name: '使用单位:', prop: 'wygroup.str' },
  lastRepair: { name: '最后维修:', prop: 'lastRepair.time', parser: day, empty: '尚未维修' },
  lastMaintain: { name: '最后保养:', prop: 'lastMaintain.time', parser: day, empty: '尚未保养' },
  staff: {
    name: '负责人员:',
    source: ({ clientgroup }) => joinNames(clientgroup?.staff, '，'),
    empty: '暂无负责人员',
  },
} satisfies Record<string, LineField<ElevatorRecord>>

/** The run status as a coloured word */
export const runStatusTag = ({ status }: Partial<ElevatorRecord>) => colouredBy(ElevatorRunStatus, status?.run)
