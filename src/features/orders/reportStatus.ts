/*
 * Chooses the display status of a repair report from its stored status and pairs it with the time
 * that belongs to that stage.
 */
import type { OrderRecord } from '../../api/order/records'
import { OrderRepairReportStatus as Status } from '../../utils/enums/order/repair'
import { OrderRepairReportDisplayStatus as Shown } from '../../utils/enums/order/report'

/** The status that is shown for a report, with its time. None without a status, or for times that can't be. */
export function displayStatusOf(report: OrderRecord) {
  const { status, manager, receive, cancel, inTime, startTime = 0, endTime = 0 } = report
  switch (status?.id) {
    case undefined:
      return undefined
    case Status.waiting_go.id:
      return { ...Shown.haveOrder, time: receive?.time }
    case Status.cancel.id:
      return { ...Shown.cancel, time: cancel?.time }
    case Status.handle.id:
      // A missing or null time counts as 0 here. Start 0 shows the go time, start 100 with end 0
      // shows the start, and both above 0 show the end.
      if (Number(startTime) === 0) return { ...Shown.go, time: receive?.go }
      if (startTime > 0 && Number(endTime) === 0) return { ...Shown.repairStart, time: startTime }
      return startTime > 0 && endTime > 0 ? { ...Shown.repairEnd, time: endTime } : undefined
    default:
      return {
        ...(status?.id === Status.waiting_receive.id && manager ? Shown.receive : Shown.notAssigned),
        time: inTime,
      }
  }
}
