import type { APICall, PagingReply, Reference } from '@/api/createAPI'
import type { KeywordRequest } from '@/api/storage/common'
import type {
  LinkableOrder,
  OrderSource,
  RelevancyLists,
  StorageCommonRelevancyOrderItem,
} from '@/api/storage/relevancy'
import type { ColorName } from '@/utils/enums/colors'
import { StorageRenderOrderSourceText } from '@/utils/enums/storage/relevancy'
import { day, joinNames } from '@/utils/formats'
import { openPage } from '@/utils/helpers/openPage'

type OrderLink = StorageCommonRelevancyOrderItem
type OrderList = APICall<KeywordRequest, PagingReply<LinkableOrder>>
export type OrderChoice = Record<OrderSource, OrderLink[]>

export interface OrderPickerConfig {
  /** One list for both tabs, or one for each */
  api?: OrderList | Partial<Record<OrderSource, OrderList>>
  selected?: Partial<OrderChoice>
  multipleSelect?: boolean
  /** With `clear` the page has the button "清空选择". */
  buttons?: { clear?: boolean }
}

function referenceOf({ id, str }: Partial<Reference> = {}): Partial<Reference> {
  return { ...(id !== undefined && { id }), ...(str !== undefined && { str }) }
}

/** What the order picker makes of an order. A form that is started from one makes its link by `submit` too. */
export const ValueParser = {
  text: ({ elevator }: LinkableOrder) => `${elevator?.info?.position ?? ''} - ${elevator?.plot?.str ?? ''}`,

  status:
    (word: string) =>
    ({ endTime }: LinkableOrder): { text: string; class: ColorName } =>
      Number(endTime) ? { text: `${word}完成`, class: 'green' } : { text: `正在${word}`, class: 'yellow' },

  date: day,

  /** Takes the id of the order's type. An inspection has no `source`. */
  submit:
    (typeId?: string) =>
    ({ id, orderid, elevator, clientgroup, startTime, endTime }: LinkableOrder): OrderLink =>
      Object.freeze({
        id,
        orderid,
        source: typeId === 'repair' || typeId === 'maintain' ? typeId : undefined,
        wygroup: referenceOf(elevator?.wygroup),
        plot: referenceOf(elevator?.plot),
        staff: clientgroup?.staff ?? [],
        elevator: { id: elevator?.id, info: { position: elevator?.info?.position } },
        startTime,
        endTime,
      }),
}

export const orderTitle = ({ source, staff }: OrderLink) =>
  `${StorageRenderOrderSourceText[source ?? ''] ?? ''}工单 - ${joinNames(staff, ',')}`

export const orderPlace = ({ elevator, plot }: OrderLink) => `${elevator?.info?.position ?? ''} - ${plot?.str ?? ''}`

/** Shows a linked order, to be looked at only. */
export function openLinkedOrder({ id, source }: Pick<OrderLink, 'id' | 'source'>): void {
  if (source) openPage('pages/order/info/view', { orderId: id, typeId: source })
}

type OrderCalls = Pick<RelevancyLists, 'getRepairOrderList' | 'getMaintainOrderList'>

function open(calls: OrderCalls, config: OrderPickerConfig, changed: (links: OrderLink[]) => void): void {
  const data = { api: { repair: calls.getRepairOrderList, maintain: calls.getMaintainOrderList }, ...config }
  const select = (reply: OrderLink[] | OrderChoice) =>
    changed(Array.isArray(reply) ? reply : [...reply.repair, ...reply.maintain])
  openPage(
    'pages/storage/common/relevancyOrderSelect',
    {},
    { events: { select }, emits: [{ name: 'initialize', data }] },
  )
}

/** Replies a list of one order, or after "清空选择" an empty one. */
export function pickOrder(calls: OrderCalls, picked: (links: OrderLink[]) => void): void {
  open(calls, { buttons: { clear: true } }, picked)
}

/** Each reply is the whole choice: the repairs, then the maintenance orders. */
export function pickOrders(
  calls: OrderCalls,
  chosen: readonly OrderLink[] | null | undefined,
  changed: (links: OrderLink[]) => void,
): void {
  const from = (wanted: OrderSource) => chosen?.filter(({ source }) => source === wanted) ?? []
  open(calls, { selected: { repair: from('repair'), maintain: from('maintain') }, multipleSelect: true }, changed)
}
