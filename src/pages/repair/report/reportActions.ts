// Who may do what with a report. The server decides; this spares the user a refusal.
import type { PositionRecord, RepairReportRecord } from '@/api/order/report'
import { displayStatusOf } from '@/features/orders/reportStatus'
import { OrderRepairReportStatus as Status } from '@/utils/enums/order/repair'

export type ReportAction = 'back' | 'cancel' | 'assign' | 'receive' | 'go' | 'receiveAndGo'

export interface ReportButton {
  action: ReportAction
  enabled: boolean
}

export interface ReportRights {
  assign?: boolean
  cancel?: boolean
  receive?: boolean
}

const button = (action: ReportAction, enabled = true): ReportButton => ({ action, enabled })

/** The buttons at the foot of the page. None means no bar. */
export function buttonsOf(report: RepairReportRecord, myId: string | undefined, rights: ReportRights): ReportButton[] {
  if (!displayStatusOf(report)) return [button('back')]
  const { status, manager, receive, startTime } = report
  if (status?.id === Status.cancel.id) return []
  const isUntaken = status?.id === Status.waiting_receive.id
  const isForMe = !manager || Boolean(manager.wbstaff?.some((member) => member?.id === myId))

  if (!rights.assign) {
    if (status?.id === Status.handle.id || (receive && receive.id !== myId) || !isForMe) return []
    return [button('back'), button(isUntaken ? 'receive' : 'go'), button('receiveAndGo', isUntaken)]
  }

  const buttons = rights.cancel ? [button('cancel', !(Number(startTime) > 0))] : []
  buttons.push(button('assign', isUntaken))
  if (!isForMe) buttons.push(button('receive', false))
  else if (isUntaken && rights.receive) buttons.push(button('receive'))
  else if (status?.id === Status.waiting_go.id) buttons.push(button('go'))
  return buttons
}

/** Whoever has received a report may give it back until they set out. */
export function mayReturn({ status, receive }: RepairReportRecord, myId: string | undefined): boolean {
  return status?.id === Status.waiting_go.id && Boolean(myId) && receive?.id === myId
}

/** The elevator's own, or else its plot's */
export function positionOf({ elevator }: RepairReportRecord): PositionRecord | undefined {
  return [elevator?.gps, elevator?.plot?.gps].find((gps) => Number(gps?.location?.lat) && Number(gps?.location?.lng))
}
