import { ref, type ShallowRef } from 'vue'
import { type APIResult, dataOf, isRefused, isUnanswered } from '@/api/createAPI'
import type { OrderAnswer, OrderOutputs, SignedFields } from '@/api/order/calls'
import { emptyPlaces, listedParts } from '@/features/orders/localCache'
import { lookAgain } from '@/features/orders/lookAgain'
import { hasEnded, type Step, stepOf } from '@/features/orders/orderStatus'
import type LocationModal from '@/features/places/LocationModal/LocationModal.vue'
import { broadcast } from '@/mixins/globalEventHandler'
import { askPermissionsAgain } from '@/mixins/permissionFlags'
import { uploadGroup } from '@/mixins/uploadGroup'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { closePage, usePage } from '@/platform/shell'
import { hideLoading, showLoading, showToast } from '@/utils/helpers/common'
import { provideAutoSaveController } from './autoSave'
import type { OrderState } from './orderState'
import type { OrderScreen } from './useOrderScreen'

type Result = APIResult<OrderAnswer>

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
  /** A write has got no answer, so the server may be further than the screen. */
  let isInDoubt = false

  async function confirmPlace(verb: string) {
    const answer = await locationModal.value?.selectLocation({ title: `确定使用以下信息${verb}吗？` })
    return answer?.status.confirm ? answer.state.selected.location : undefined
  }

  /** After a failure that may be none, looks at the order again. Answers nothing when the step has not happened. */
  async function secondLook(state: OrderState, failed: APIResult<unknown>, hasHappened: (look: Result) => boolean) {
    isInDoubt ||= isUnanswered(failed)
    if (!isInDoubt || failed.status.tokenExpired) return undefined
    const look = await lookAgain(state.type.id, state.order.id, state.sequencer.next())
    if (!hasHappened(look)) return undefined
    isInDoubt = false
    showToast('操作成功')
    return look
  }

  const ownStep = ({ type, staff }: OrderState, look: Result) =>
    stepOf(type.id, dataOf(look)?.orderInfo?.logs?.[staff.id]?.log?.at(-1))

  function announce({ elevator, type }: OrderState, orderInfo: object | null): void {
    broadcast('order_state_update', { elevatorId: elevator?.id ?? '', typeId: type.id, orderInfo })
  }

  /** Shows and tells what has become of the order. False when the step has failed. */
  async function takeIn(state: OrderState, step: Step, result: Result): Promise<boolean> {
    const answer = result.status.success
      ? result
      : await secondLook(state, result, (look) => ownStep(state, look) === step)
    if (!answer) return false
    const answered = dataOf(answer)?.orderInfo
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
      if (!(await dialogs.ask('确定要取消当前工单吗？'))) return
      const result = await state.api.cancel({ id: state.order.id })
      const isGone = (look: Result) => (look.status.success ? !hasStarted(ownStep(state, look)) : isRefused(look))
      if (!result.status.success && !(await secondLook(state, result, isGone))) return
      state.persistedState?.drop()
      // Nobody would ever see these photos again.
      void emptyPlaces(listedParts(state.order.id, state.staff.id))
      announce(state, null)
      closePage(page)
    },

    async pause(state: OrderState): Promise<void> {
      const gps = await confirmPlace('中途离开')
      if (gps && state.api.pause) await takeIn(state, 'pause', await state.api.pause({ id: state.order.id, gps }))
    },

    /** What is not with the server by the end can't be added afterwards. False when something is not; the user knows. */
    async deliverAll(): Promise<boolean> {
      if (!(await uploads.haveArrived())) return false
      if (!saves.isUnsaved()) return true
      showLoading({ title: '加载中', mask: true })
      return saves.sendNow().finally(hideLoading)
    },

    /** Answers whether the user's part has ended. */
    async end(state: OrderState, signed?: SignedFields): Promise<boolean> {
      const gps = await confirmPlace(`结束${state.type.str}`)
      if (!gps) return false
      const result = await state.api.end({ id: state.order.id, gps, ...outputs, ...signed })
      const isOver = await takeIn(state, 'end', result)
      if (isOver) state.persistedState?.drop()
      return isOver
    },
  }
}

export type OrderSteps = ReturnType<typeof useOrderSteps>
