import type { RepairReportRecord } from '@/api/order/report'
import type { LineField } from '@/components/record/RecordLines.vue'
import { personText } from '@/features/staff/staffLists'
import { joinNames, second } from '@/utils/formats'

type Line = LineField<RepairReportRecord>
type Person = Parameters<typeof personText>[0]

const person = (unknown: string) => (who?: Person) => personText({ name: who?.name || unknown, mobile: who?.mobile })

export const elevatorLines: Line[] = [
  { name: '工单单号:', prop: 'orderid', empty: '未知工单单号' },
  { name: '电梯位置:', prop: 'elevator' },
  { name: '电梯类型:', source: ({ elevator }) => elevator?.info?.type?.str, empty: '未知电梯类型' },
  { name: '使用单位:', prop: 'elevator.wygroup.str', empty: '未知使用单位' },
  { name: '负责人:', prop: 'wyinfo.chargeMan', empty: '暂无负责人' },
  { name: '联系电话:', prop: 'wyinfo.phone' },
]

export const reportLines: Line[] = [
  { name: '报修人:', prop: 'report', parser: person('未知报修人') },
  { name: '报修时间:', prop: 'inTime', parser: second, empty: '未知报修时间' },
  { name: '报修备注:', prop: 'report.remark', empty: '无备注' },
  { name: '报修图片:', prop: 'report.info.images', ifSet: true },
  { name: '报修语音:', prop: 'report.info.voice', ifSet: true },
]

const cancelLines: Line[] = [
  { name: '操作人:', prop: 'cancel', parser: person('未知操作人') },
  { name: '操作时间:', prop: 'cancel.time', parser: second, empty: '未知操作时间' },
  { name: '备注:', prop: 'cancel.remark', empty: '无' },
]

const dispatchLines: Line[] = [
  { name: '派单人:', prop: 'manager.staff', parser: person('未知派单人') },
  { name: '派单时间:', prop: 'manager.time', parser: second, empty: '未知派单时间' },
  { name: '指派维保员:', source: ({ manager }) => joinNames(manager?.wbstaff, ' , '), empty: '暂无维保员' },
]

const receiptLines: Line[] = [
  { name: '接单人:', prop: 'receive', parser: person('未知接单人') },
  { name: '接单时间:', prop: 'receive.time', parser: second, empty: '未知接单时间' },
  { name: '出发时间:', prop: 'receive.go', parser: second, ifSet: true },
]

export function stateLines({ cancel, manager, receive }: RepairReportRecord): Line[] {
  const status: Line = { name: '报修状态:', prop: 'status' }
  if (cancel) return [status, ...cancelLines]
  return [status, ...(manager ? dispatchLines : []), ...(receive ? receiptLines : [])]
}
