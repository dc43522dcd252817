import { provide, ref, watch } from 'vue'
import { globalEventHandler } from '@/mixins/globalEventHandler'
import { sharedRef } from '@/mixins/sharedRef'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { openPages, usePage } from '@/platform/shell'
import { OrderLocationProofProvideKey } from '@/utils/enums/order/constants'
import { openPage } from '@/utils/helpers/openPage'
import { isOnTheWay, isProofDue, orderLocationProof, type ProofContext } from './locationProof'
import type { OrderScreen } from './useOrderScreen'

/** For the work screen: asks for the proof of the user's latest position, and takes in what was reported. */
export function useProofRequests(screen: OrderScreen, isBusy: () => boolean): ProofContext {
  const page = usePage()
  const dialogs = usePageDialogs()
  const alertModal = sharedRef({ injectRef: 'alertModal' })
  const proof = orderLocationProof(screen.type?.id, () => screen.data?.clientCustomConfig)

  function gotoProof(time: number): void {
    const query = { typeId: screen.type?.id, orderId: screen.data?.order.id, time }
    openPage('pages/order/info/actions/locationProof', query, { from: page })
  }

  /** The time of the position that the user won't prove. A reload of the order doesn't ask for it again. */
  let declined: number | undefined

  async function tryRedirect2Proof(): Promise<void> {
    const entry = screen.data?.staffLog?.log?.at(-1)
    const config = proof.config.value
    if (!entry?.gps?.time || !config || !isProofDue(entry, config, proof.currentTime.value)) return
    const { time } = entry.gps
    const isWanted =
      config.force ||
      (time !== declined && (await dialogs.ask('系统发现定位异常且偏移量超过预警值，是否进行现场认证？')))
    if (isWanted) gotoProof(time)
    else declined = time
  }

  // The app's own question must not take the place of one that the user is answering, nor come up below another page.
  const isWaiting = ref(false)
  const isFree = () => !isBusy() && !alertModal.value?.config && openPages().at(-1)?.id === page.id
  watch([() => screen.data, () => proof.config.value?.force], () => {
    isWaiting.value = true
  })
  watch(
    [isWaiting, isFree],
    ([waits, free]) => {
      if (!waits || !free) return
      isWaiting.value = false
      void tryRedirect2Proof()
    },
    { flush: 'post' },
  )

  globalEventHandler({
    order_location_proof_update({ typeId, orderId, time, images }) {
      const { type, order, staff, staffLog } = screen.data ?? {}
      if (!staff || !staffLog || type?.id !== typeId || order?.id !== orderId) return
      const log = staffLog.log?.map((entry) =>
        entry.gps?.time === time && !isOnTheWay(entry) ? { ...entry, gps: { ...entry.gps, proof: images } } : entry,
      )
      screen.merge({ logs: { ...order.logs, [staff.id]: { ...staffLog, log } } })
    },
  })

  const context = { ...proof, gotoProof }
  provide(OrderLocationProofProvideKey, context)
  return context
}
