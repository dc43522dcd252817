import { shallowRef } from 'vue'
import type { APICall, APIResult } from '@/api/createAPI'
import { loadedAs } from '@/api/derivedCalls'
import { orderAPIs } from '@/api/order'
import type { OrderAnswer } from '@/api/order/calls'
import type { OrderRecord } from '@/api/order/records'
import { findClient } from '@/api/staff'
import { globalEventHandler } from '@/mixins/globalEventHandler'
import { askPermissionsAgain } from '@/mixins/permissionFlags'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { type LoadedRecord, useRecord } from '@/mixins/useRecord'
import { closePage, usePage } from '@/platform/shell'
import { useStaffStore } from '@/stores/staff'
import { getEnumById } from '@/utils/enums/EnumMaker'
import { OrderTypes } from '@/utils/enums/order/order'
import { getSequencer } from '@/utils/helpers/common'
import {
  buildOrderState,
  checkOrderIsOutdated,
  mergeOrderState,
  type OrderMode,
  type OrderState,
  orderDraft,
} from './orderState'

export type OrderOpening = { query: { orderId: string; typeId: string } }

export interface OrderScreen extends Readonly<LoadedRecord<OrderState>> {
  /** None when the address names no type of order */
  readonly type?: OrderState['type']
  /** Lays fields over the order as it is now. */
  merge(changes: Partial<OrderRecord>): void
  /** What is so by now, for `writeOnce`. An answer is shown, too. */
  look(): Promise<APIResult<OrderAnswer | null>>
}

/** Loads an order with the company's settings, and follows what becomes of it. */
export function useOrderScreen(
  mode: OrderMode,
  onLoaded?: (state: OrderState, answer: OrderAnswer) => void,
): OrderScreen {
  const page = usePage<OrderOpening>()
  const dialogs = usePageDialogs()
  const { orderId = '', typeId } = page.query
  const type = getEnumById(OrderTypes, typeId)
  if (!type) {
    const never = () => new Promise<never>(() => {})
    return { data: undefined, state: 'failed', reload: never, merge() {}, look: never }
  }

  const api = orderAPIs[type.id]
  const staff = useStaffStore().info ?? { id: '' }
  const state = shallowRef<OrderState>()
  const sequencer = getSequencer()
  /** What the server has confirmed since the latest load was asked for, which may not know it yet */
  let confirmed: Partial<OrderRecord> = {}

  const load: APICall<{ id: string; initialSequence?: number }, OrderAnswer | null> =
    mode === 'work'
      ? loadedAs(api.getInfo, (answer) => (answer.orderInfo ? answer : null))
      : loadedAs(api.getOrderInfo, (orderInfo) => ({ orderInfo }))

  function request() {
    confirmed = {}
    return { id: orderId, initialSequence: sequencer.next() }
  }

  /** Called as the order arrives, and as the company's settings do: it takes both. */
  const draw = async (): Promise<void> => {
    const { data: found } = answer
    const { data: clientCustomConfig } = settings
    if (!found?.orderInfo || !clientCustomConfig) return
    const { orderInfo: order, faultpoint: faultPoints, faultReason: faultReasons } = found
    if (checkOrderIsOutdated(type.id, order)) {
      await dialogs.alert({ title: '当前工单为旧版本创建的工单，请在微信公众号中进行操作。' })
      return closePage(page)
    }
    const persistedState = mode === 'work' ? orderDraft(type.id, order.id, staff.id) : undefined
    const fields = { sequencer, persistedState, mode, type, api, staff, clientCustomConfig }
    state.value = mergeOrderState(buildOrderState({ ...fields, order, faultPoints, faultReasons }), confirmed)
    askPermissionsAgain(page)
    onLoaded?.(state.value, found)
  }

  const answer = useRecord(load, request, { follows: true, onLoaded: draw })
  const settings = useRecord(findClient, undefined, {
    empty: {},
    follows: true,
    onLoaded: () => state.value || draw(),
  })

  function merge(changes: Partial<OrderRecord>): void {
    Object.assign(confirmed, changes)
    state.value &&= mergeOrderState(state.value, changes)
  }
  globalEventHandler({
    order_data_update: (event) => event.typeId === type.id && event.orderId === orderId && merge(event.data),
  })

  return {
    type,
    merge,
    look: answer.look,
    get data() {
      return state.value
    },
    get state() {
      if (state.value) return answer.state
      const states = [answer.state, settings.state]
      // Where both are there, the order is an outdated one.
      return states.includes('loading') ? 'loading' : 'failed'
    },
    async reload() {
      await Promise.all([settings.data || settings.reload(), answer.reload()])
    },
  }
}
