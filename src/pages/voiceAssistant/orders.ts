// What the cards and the result pages of work orders share.
import type { OrderRecord, OrderTypeId } from '@/api/order/records'
import type { Named, ResultParams } from '@/api/voiceAssistant'
import type { FilterValues } from '@/components/list/FilterPopup/filterItems'
import { openOrder } from '@/features/orders/openOrder'
import type { InitializePayload } from '@/mixins/pageRecord'
import { useStaffStore } from '@/stores/staff'
import { type Amount, finiteNumber } from '@/utils/amounts'
import { momentDurationFormat } from '@/utils/helpers/date'
import { openPage } from '@/utils/helpers/openPage'
import { type CardRow, words } from './cards/card'
import { rangeOf, referenceTo } from './cards/presets'

const durationFormat = (template: string, trim: 'both' | 'all') => (seconds: Amount) =>
  momentDurationFormat(Math.max(0, finiteNumber(seconds)), template, { trim, trunc: true, useGrouping: false })

/** 1天5分钟30秒 */
export const maintainDuration = durationFormat('D[天]h[小时]m[分钟]s[秒]', 'all')
/** 1天0小时5分钟30秒 */
export const repairDuration = durationFormat('D[天]h[小时]m[分钟]s[秒]', 'both')
/** 1天0小时5分钟 */
export const rankingDuration = durationFormat('D[天]h[小时]m[分钟]', 'both')

export const placeOf = ({ elevator }: OrderRecord) => words(elevator?.plot?.str, elevator?.info?.position)

/** Whoever is among an order's staff works on it, everybody else looks at it. */
export function openOwnOrView(order: OrderRecord, typeId: OrderTypeId): void {
  const staffId = useStaffStore().info?.id
  openOrder(order, typeId, Boolean(order.clientgroup?.staff?.some((staff) => staff?.id === staffId)))
}

export function openOrderList(typeId: OrderTypeId, filter: FilterValues, staff?: Named[]): void {
  const data: InitializePayload = { setData: [['filter.data', { ...filter }]] }
  if (staff) data.setData?.push(['staffFilter.data', staff])
  openPage(
    `pages/order/${typeId}/index`,
    { initializeAfterNavigationEvent: 1 },
    { emits: [{ name: 'initialize', data }] },
  )
}

export function orderFilterOf({ inTime, plot }: ResultParams = {}): FilterValues {
  return { inTime: rangeOf(inTime), 'elevator.plot': referenceTo(plot) }
}

export interface RankedStaff extends Named {
  count?: number
}

export function rankedStaffRow(staff: RankedStaff, typeId: OrderTypeId, params?: ResultParams): CardRow {
  const open = () => openOrderList(typeId, orderFilterOf(params), [staff])
  return { title: staff.name, figure: `${staff.count ?? 0} 次`, open }
}
