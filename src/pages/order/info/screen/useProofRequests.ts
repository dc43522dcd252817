/*
 * Decides when the user is asked to prove a position, and takes reported proofs into the screen's
 * data. A change of that data or of `force` only raises a flag; the check runs once the screen is
 * free, so several changes in between end in one check. The check picks one log entry and, after a
 * question or at once when forced, opens the proof page. The event handler writes the images back
 * through `screen.merge`, which changes the data and so starts the next check.
 */
import { provide, ref, watch } from 'vue'
import { globalEventHandler } from '@/mixins/globalEventHandler'
import { sharedRef } from '@/mixins/sharedRef'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { usePage } from '@/platform/shell'
import { OrderLocationProofProvideKey } from '@/utils/enums/order/constants'
import { openPage } from '@/utils/helpers/openPage'
import { isOnTheWay, isProofDue, orderLocationProof, type ProofContext, timeLeft } from './locationProof'
import { unsentProofs } from './unsentProofs'
import type { OrderOpening, OrderScreen } from './useOrderScreen'

/** For the work screen: asks for the proof of the user's latest position, and takes in what was reported. */
export function useProofRequests(screen: OrderScreen, isBusy: () => boolean): ProofContext {
  const page = usePage<OrderOpening>()
  const dialogs = usePageDialogs()
  const alertModal = sharedRef({ injectRef: 'alertModal' })
  const proof = orderLocationProof(screen.type?.id, () => screen.data?.clientCustomConfig)

  const unsent = unsentProofs(page.query.orderId)
  /** Positions of which the user knows. What they have declined, or left for later, a reload doesn't bring up again. */
  const asked = new Set<number>()

  function gotoProof(time: number): void {
    asked.add(time)
    const query = { typeId: screen.type?.id, orderId: screen.data?.order.id, time }
    openPage('pages/order/info/actions/locationProof', query, { from: page })
  }

  async function tryRedirect2Proof(): Promise<void> {
    const config = proof.config.value
    const log = screen.data?.staffLog?.log
    if (!log || !config?.enabled || config.force === undefined) return
    const now = proof.currentTime.value
    unsent.tidy(log, (time) => timeLeft(time, config, now) > 0)

    const latest = log.at(-1)
    // A proof that was tried but not reported comes before the latest position. With tried entries
    // at 100 and 200 and a new one at 300, 100 is taken first.
    const repeated = log.find(({ gps }) => unsent.isTried(gps?.time) && !asked.has(Number(gps?.time)))
    const isDue = latest && !unsent.isTried(latest.gps?.time) && isProofDue(latest, config, now)
    const time = (repeated ?? (isDue ? latest : undefined))?.gps?.time
    // `force` overrides `asked` for the latest position only: `repeated` has already left out the
    // times that were asked.
    if (!time || (asked.has(time) && !config.force)) return
    // Noted before the dialog opens, so that a check running meanwhile doesn't ask about the same
    // time again.
    asked.add(time)
    const question = repeated
      ? '现场认证照片尚未上报成功，是否重新上报？'
      : '系统发现定位异常且偏移量超过预警值，是否进行现场认证？'
    if (config.force || (await dialogs.ask(question))) gotoProof(time)
  }

  // The app's own question must not take the place of one that the user is answering, nor come up below another page.
  const isWaiting = ref(false)
  const isFree = () => !isBusy() && !alertModal.value?.config && page.isInSight
  watch([() => screen.data, () => proof.config.value?.force], () => {
    isWaiting.value = true
  })
  watch(
    [isWaiting, isFree],
    ([waits, free]) => {
      if (!waits || !free) return
      // Lowered before the check starts: data that changes while the question is open raises it
      // again.
      isWaiting.value = false
      void tryRedirect2Proof()
    },
    { flush: 'post' },
  )

  globalEventHandler({
    order_location_proof_update({ typeId, orderId, time, images }) {
      const { type, order, staff, staffLog } = screen.data ?? {}
      if (!staff || !staffLog || type?.id !== typeId || order?.id !== orderId) return
      // Entries are copied, not changed in place. One that is still on the way keeps its state
      // even if its time matches.
      const log = staffLog.log?.map((entry) =>
        entry.gps?.time === time && !isOnTheWay(entry) ? { ...entry, gps: { ...entry.gps, proof: images } } : entry,
      )
      screen.merge({ logs: { ...order.logs, [staff.id]: { ...staffLog, log } } })
    },
  })

  const context = { ...proof, gotoProof, isTried: unsent.isTried }
  provide(OrderLocationProofProvideKey, context)
  return context
}
