import { ref, type ShallowRef } from 'vue'
import type { Gps } from '@/api/common'
import { type APIResult, dataOf, isGone } from '@/api/createAPI'
import type { OrderAnswer, OrderOutputs, SignedFields } from '@/api/order/calls'
import { writeOnce } from '@/api/writeOnce'
import { emptyPlaces, listedParts } from '@/features/orders/localCache'
import { hasEnded, type Step, stepOf } from '@/features/orders/orderStatus'
import type LocationModal from '@/features/places/LocationModal/LocationModal.vue'
import { broadcast } from '@/mixins/globalEventHandler'
import { askPermissionsAgain } from '@/mixins/permissionFlags'
import { uploadGroup } from '@/mixins/uploadGroup'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { closePage, holdPage, usePage } from '@/platform/shell'
import { showLoading } from '@/utils/helpers/common'
import { provideAutoSaveController } from './autoSave'
import type { OrderState } from './orderState'
import type { OrderScreen } from './useOrderScreen'

/** A cancel takes back the start and all that followed it. Of a repair, the way to the elevator may remain. */
const hasStarted = (step?: Step) => step !== undefined && step !== 'receive' && step !== 'go'

/** The steps that change the user's part in the order: cancelling it, leaving midway, and ending it. */
export function useOrderSteps(
  screen: OrderScreen,
  locationModal: Readonly<ShallowRef<InstanceType<typeof LocationModal> | null>>,
) {
  const page = usePage()
  const dialogs = usePageDialogs()
  const saves = provideAutoSaveController()
  const uploads = uploadGroup()
  /** What the sections have handed in */
  const outputs: OrderOutputs = {}
  /** Unix seconds up to which the order may be cancelled */
  const cancelDeadline = ref(0)

  async function confirmPlace(verb: string) {
    const answer = await locationModal.value?.selectLocation({ title: `确定使用以下信息${verb}吗？` })
    return answer?.status.confirm ? answer.state.selected.location : undefined
  }

  const stepIn = (seen: OrderAnswer | undefined, { type, staff }: OrderState) =>
    stepOf(type.id, seen?.orderInfo?.logs?.[staff.id]?.log?.at(-1))

  /** The last look has found no such order: it was cancelled on another phone. */
  let isMissing = false
  async function look() {
    const seen = await screen.look()
    isMissing = isGone(seen)
    return seen
  }

  const cancel = writeOnce(
    ({ api, order: { id } }: OrderState) => api.cancel({ id }),
    look,
    (seen, state) => !hasStarted(stepIn(seen, state)),
  )
  const pause = writeOnce(
    ({ api, order: { id } }: OrderState, gps: Gps) => api.pause!({ id, gps }),
    look,
    (seen, state) => stepIn(seen, state) === 'pause',
  )
  const end = writeOnce(
    ({ api, order: { id } }: OrderState, gps: Gps, signed?: SignedFields) =>
      api.end({ id, gps, ...outputs, ...signed }),
    look,
    (seen, state) => stepIn(seen, state) === 'end',
  )

  function announce({ elevator, type }: OrderState, orderInfo: object | null): void {
    broadcast('order_state_update', { elevatorId: elevator?.id ?? '', typeId: type.id, orderInfo })
  }

  function leave(state: OrderState): void {
    announce(state, null)
    closePage(page)
  }

  /** Shows and tells what has become of the order. False when the step has failed. */
  async function takeIn(state: OrderState, step: Step, result: APIResult<OrderAnswer | null>): Promise<boolean> {
    if (!result.status.success) {
      if (isMissing) leave(state)
      return false
    }
    const answered = dataOf(result)?.orderInfo
    if (answered) screen.merge(answered)
    else await screen.reload()
    askPermissionsAgain(page)
    cancelDeadline.value = 0
    const { order } = screen.data ?? state
    announce(state, step === 'end' && hasEnded(order) ? null : order)
    return true
  }

  return {
    outputs,
    cancelDeadline,
    /** Leaving now would put something at risk. */
    isUnsaved: () => saves.isUnsaved() || uploads.isAtRisk() || screen.data?.persistedState?.isKept === false,

    async cancel(state: OrderState): Promise<void> {
      const write = () => cancel(state)
      const { response } = await dialogs.confirm({ title: '确定要取消当前工单吗？', write, closeOnFailure: true })
      if (!response) return
      state.persistedState?.drop()
      // Nobody would ever see these photos again.
      void emptyPlaces(listedParts(state.order.id, state.staff.id))
      leave(state)
    },

    async pause(state: OrderState): Promise<void> {
      const gps = await confirmPlace('中途离开')
      if (gps) await takeIn(state, 'pause', await pause(state, gps))
    },

    /** What is not with the server by the end can't be added afterwards. False when something is not; the user knows. */
    async deliverAll(): Promise<boolean> {
      if (!(await uploads.haveArrived())) return false
      if (!saves.isUnsaved()) return true
      const hideLoading = showLoading({ title: '加载中', mask: true })
      return saves.sendNow().finally(hideLoading)
    },

    /** Answers whether the user's part has ended. */
    async end(state: OrderState, signed?: SignedFields): Promise<boolean> {
      const gps = await confirmPlace(`结束${state.type.str}`)
      if (!gps) return false
      // Who is back before the answer comes is on the same screen, and hears what follows from the end.
      return holdPage(page, async () => {
        const isOver = await takeIn(state, 'end', await end(state, gps, signed))
        if (isOver) state.persistedState?.drop()
        return isOver
      })
    },
  }
}

export type OrderSteps = ReturnType<typeof useOrderSteps>
