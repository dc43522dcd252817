/*
 * Trades a plan day's request for an order id, then opens that order with the current page as its
 * origin, or shows the server's message when the answer holds no id.
 */
import { succeeded } from '@/api/createAPI'
import { getOrderId, type PlanOrderRequest } from '@/api/order/plan'
import { useAction } from '@/mixins/useAction'
import { usePage } from '@/platform/shell'
import { showToast } from '@/utils/helpers/common'
import { openPage } from '@/utils/helpers/openPage'

/** Looks up the order behind a day of the plan, and shows it. */
export function usePlanOrder() {
  const page = usePage()
  return useAction(async (request: PlanOrderRequest) => {
    const result = await getOrderId(request)
    // A failed call ends here, without a toast of its own.
    if (!succeeded(result)) return
    const { data: orderId, msg } = result.response
    if (orderId) openPage('pages/order/info/view', { orderId, typeId: 'maintain' }, { from: page })
    else showToast(msg || '操作失败')
  })
}
