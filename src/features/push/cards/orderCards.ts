/*
 * Builds the cards for inspections, work orders and repair reports from one loosely filled payload
 * shape. Which page a card opens depends on its message: order cards go to an order page in view
 * or work mode and need a type id besides the order id, while the repair assignment cards go to
 * the report page by id alone. Small helpers supply the links and the elevator row, so a change in
 * one of them reaches many cards.
 */
import { OrderInspectChangeHistoryStatus } from '@/utils/enums/order/inspectChange'
import { OrderTypes } from '@/utils/enums/order/order'
import { nameOf } from '@/utils/formats'
import {
  type CardMaker,
  linkTo,
  type Person,
  type PushMessageContent,
  type Reference,
  resultRow,
  row,
  type Sent,
  timeRow,
} from './card'

interface OrderMessage {
  id: string
  orderType: string
  /** The type in words */
  type: string
  /** Where the elevator is */
  position: string
  /**
   * Either a list of people or a ready text, so cards pass it through `nameOf` instead of reading
   * a name from it.
   */
  staff: Person[] | string
  status: Reference
  wygroup: Reference
  time: number
  diffTime: Sent
  score: Sent
}

type Info = Partial<OrderMessage>

/**
 * `typeId` is a separate argument because most makers know it from the message type and the
 * payload need not carry it. The payload's `id` travels as `orderId`.
 */
const orderPage = (mode: 'view' | 'work', typeId: string, { id }: Info) =>
  linkTo(`pages/order/info/${mode}`, { typeId, orderId: id })
const reportPage = ({ id }: Info) => linkTo('pages/repair/report/info', { id })
const place = ({ position }: Info) => row('电梯位置', position)

/**
 * Repairs and maintenance differ only in title and type id here, so both completion cards keep the
 * same rows.
 */
function completed(title: string, typeId: string, info: Info): PushMessageContent {
  return {
    title,
    url: orderPage('view', typeId, info),
    rows: [place(info), row('维保人员', nameOf(info.staff)), row('工单耗时', info.diffTime)],
  }
}

/** Inspections, work orders and repair reports */
export const orderCards = {
  user_inspect_changehistory_result: (info) => ({
    title: '整改检查完成通知',
    url: orderPage('view', OrderTypes.inspect.id, info),
    rows: [
      place(info),
      row('巡查员', nameOf(info.staff)),
      resultRow('检查结果', info.status, OrderInspectChangeHistoryStatus.agreed),
      timeRow('检查时间', info.time),
    ],
  }),
  // The one card here that opens the order in work mode; the neighbouring inspection cards open it
  // in view mode.
  user_inspect_changehistory_create: (info) => ({
    title: '整改完成通知',
    url: orderPage('work', OrderTypes.inspect.id, info),
    rows: [place(info), row('整改人', nameOf(info.staff)), timeRow('整改时间', info.time)],
  }),
  user_inspect_changehistory_require: (info) => ({
    title: '电梯巡查结果通知',
    url: orderPage('view', OrderTypes.inspect.id, info),
    rows: [place(info), row('巡查分数', info.score), row('巡查员', nameOf(info.staff)), timeRow('巡查时间', info.time)],
  }),
  // A signature can belong to various order types, so the type id has to come from the payload.
  // Without it no order link can be built, and the maker returns undefined: the message then has
  // no card and a tap opens no page.
  user_order_signature_complete: (info) =>
    info.orderType
      ? {
          title: '安全管理员签字完成',
          url: orderPage('view', info.orderType, info),
          rows: [row('工单类型', info.type), place(info), timeRow('签字时间', info.time)],
        }
      : undefined,
  user_order_repair_complete: (info) => completed('维修工单完成', OrderTypes.repair.id, info),
  user_order_maintain_complete: (info) => completed('保养工单完成', OrderTypes.maintain.id, info),
  // For the assignment messages, `id` is used as the id of the repair report, not of a work order.
  user_order_repairassign_back: (info) => ({
    title: '维修退单提醒',
    url: reportPage(info),
    rows: [place(info), row('退单人', nameOf(info.staff)), timeRow('退单时间', info.time)],
  }),
  user_order_repairassign_cancel: (info) => ({
    title: '取消报修提醒',
    url: reportPage(info),
    rows: [place(info), row('操作人', nameOf(info.staff)), timeRow('操作时间', info.time)],
  }),
  user_order_repairassign_assign: (info) => ({
    title: '维修指派提醒',
    url: reportPage(info),
    rows: [place(info), row('指派人', nameOf(info.staff)), timeRow('指派时间', info.time)],
  }),
  user_order_repairassign_create: (info) => ({
    title: '维修提醒',
    url: reportPage(info),
    rows: [place(info), timeRow('报修时间', info.time)],
  }),
  user_order_repairassign_wygroup: (info) => ({
    title: '维修提醒',
    url: reportPage(info),
    rows: [
      place(info),
      row('使用单位', info.wygroup?.str),
      row('安全管理员', nameOf(info.staff)),
      timeRow('报修时间', info.time),
    ],
  }),
} satisfies Record<string, CardMaker<OrderMessage>>
