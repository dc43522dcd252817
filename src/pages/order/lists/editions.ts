// How the three order lists differ.

import type { Reference } from '@/api/createAPI'
import type { OrderFilterName } from '@/api/order/calls'
import type { OrderRecord, OrderTypeId } from '@/api/order/records'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { flat, optionalChoiceFilter } from '@/components/list/filters'
import { elevatorFilters } from '@/features/elevators/fields'
import { progressFilter } from '@/features/orders/orderFilters'
import {
  durationLine,
  marksOf,
  type OrderLine,
  positionLine,
  progressOf,
  staffLine,
} from '@/features/orders/orderSummary'
import type { Tag } from '@/utils/enums/colors'
import { getEnumById } from '@/utils/enums/EnumMaker'
import { OrderInspectResult } from '@/utils/enums/order/inspect'
import { OrderInspectChangeHistoryStatus } from '@/utils/enums/order/inspectChange'
import { OrderTypes } from '@/utils/enums/order/order'
import { OrderRepairReportStatus } from '@/utils/enums/order/repair'
import { joinNames, timeFormat } from '@/utils/formats'
import * as rows from './filters'

/**
 * One list's share of the differences: `filter` feeds the popup, `lines` the text of an order,
 * `status` and `marks` its tags.
 */
export interface OrderListEdition {
  type: Reference & { id: OrderTypeId }
  icon: string
  filter: FilterPopupItem<OrderFilterName>[]
  lines: OrderLine[]
  /**
   * Null means no status tag, as for an inspection without an `endTime`.
   */
  status(order: OrderRecord): Tag | null
  marks(order: OrderRecord): Tag[]
  /** Orders with photos that are still on the phone are marked. */
  showsCache: boolean
}

const year = timeFormat('YYYY')
const moment = timeFormat('MM-DD HH:mm')

/**
 * The fixed text takes over when `year` yields nothing for the start time.
 */
export const startYear = ({ startTime }: OrderRecord) => year(startTime) || '尚未开始'

/**
 * Builds the lines common to the three lists. `moreStaff` lands between the staff line and the
 * period, and the type's name goes into the staff label.
 */
function linesOf(type: Reference, notStarted: string, ...moreStaff: OrderLine[]): OrderLine[] {
  return [
    positionLine,
    { name: '使用单位:', prop: 'elevator.wygroup.str' },
    staffLine(`${type.str}人员:`),
    ...moreStaff,
    {
      name: '工单时间:',
      class: 'period',
      // Either side can be open: a started, unfinished order reads like "05-01 08:30 ~ 尚未结束".
      source: ({ startTime, endTime }) => `${moment(startTime) || notStarted} ~ ${moment(endTime) || '尚未结束'}`,
    },
    durationLine(type),
  ]
}

const serviceMarks = (order: OrderRecord) => marksOf(order, 'noSheet', 'unsigned', 'parts', 'late', 'farAway')
/**
 * Maintenances and repairs both end their filter with these rows, in this order.
 */
const lastServiceRows = [rows.signature, rows.parts, rows.start, rows.end, rows.farAway, rows.completion]

export const maintenances: OrderListEdition = {
  type: OrderTypes.maintain,
  icon: 'icon-gongzuotai-baoyang',
  filter: [...elevatorFilters, progressFilter(OrderTypes.maintain), rows.sheetPhoto, rows.lateness, ...lastServiceRows],
  lines: linesOf(OrderTypes.maintain, ''),
  status: (order) => progressOf(order, OrderTypes.maintain),
  marks: serviceMarks,
  showsCache: true,
}

/**
 * States of a repair before the work begins. They serve both as filter options and as tags in
 * `repairs.status`, so a change here affects both.
 */
const waitingStates: (Reference & Tag)[] = [
  { ...OrderRepairReportStatus.waiting_receive, class: 'orange' },
  { ...OrderRepairReportStatus.waiting_go, class: 'yellow' },
]
/**
 * The four options share the field `isOrderStatus`, so the ids of the waiting states must differ
 * from 0 and 1.
 */
const repairProgress = optionalChoiceFilter('工单状态', 'isOrderStatus', [
  ...waitingStates,
  { id: 0, str: '正在维修' },
  { id: 1, str: '维修完成' },
])

/**
 * `flat` keeps the photo's key 'image.gdList' in one piece, whereas the maintenance list sends it
 * nested as `image: { gdList }`.
 */
export const repairs: OrderListEdition = {
  type: OrderTypes.repair,
  icon: 'icon-gongzuotai-weixiu',
  filter: [...elevatorFilters, repairProgress, flat(rows.sheetPhoto), ...lastServiceRows],
  lines: linesOf(OrderTypes.repair, '尚未开始'),
  // A waiting state wins over the times: with `waiting_go` and an `endTime` of 5 the tag is still
  // 待出发. The ids are compared strictly, and every other status is left to `progressOf`.
  status: (order) => waitingStates.find(({ id }) => id === order.status?.id) ?? progressOf(order, OrderTypes.repair),
  marks: serviceMarks,
  showsCache: true,
}

/** The last rectification counts. */
function rectificationOf({ status, changeHistory = [] }: OrderRecord): Tag | undefined {
  // Relies on the history being in order of time: denied, then agreed, gives 整改已通过.
  const last = changeHistory.at(-1)
  // Without any history, a bad result alone calls for rectification; other results get no mark.
  if (!last) return status?.id === OrderInspectResult.bad.id ? { str: '待整改', class: 'red' } : undefined
  const state = getEnumById(OrderInspectChangeHistoryStatus, last.status?.id)
  // A state that the enum doesn't know yields undefined, which `marks` filters out.
  return state && { str: `整改${state.str}`, class: state.class }
}

export const inspections: OrderListEdition = {
  type: OrderTypes.inspect,
  icon: 'icon-gongzuotai-xuncha',
  filter: [
    ...elevatorFilters,
    progressFilter(OrderTypes.inspect),
    rows.start,
    rows.farAway,
    rows.completion,
    rows.rectification,
  ],
  lines: linesOf(OrderTypes.inspect, '尚未开始', {
    name: '整改人员:',
    // These people come from the linked `lastOrder`, not from the inspection's own staff.
    source: ({ lastOrder }) => joinNames(lastOrder?.clientgroup?.staff, '，'),
  }),
  // A missing `endTime` becomes NaN, fails the comparison and gives no status; 0 passes and shows
  // as 正在巡查.
  status: (order) => (Number(order.endTime) >= 0 ? progressOf(order, OrderTypes.inspect) : null),
  // Result, rectification, then distance. The first two may be undefined and have to go, since
  // callers expect tags alone.
  marks: (order) =>
    [getEnumById(OrderInspectResult, order.status?.id), rectificationOf(order), ...marksOf(order, 'farAway')].filter(
      (mark) => mark !== undefined,
    ),
  showsCache: false,
}
