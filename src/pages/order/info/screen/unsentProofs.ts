import type { LogEntry } from '@/api/order/records'
import {
  type CacheParts,
  getStorageDataWithCheck,
  listedParts,
  removeStorageData,
  saveFileAtLocal,
} from '@/features/orders/localCache'
import { useDraft } from '@/mixins/useDraft'
import { useStaffStore } from '@/stores/staff'

/** A user's proofs of location that the server doesn't have yet, each by the time of its position. */
export function unsentProofs(orderId = '') {
  const staffId = useStaffStore().info?.id ?? ''
  /** Of each report that was tried: how many photos the server has once it has arrived */
  const tried = useDraft<Record<number, number>>(`pages/order/proof/${orderId}/${staffId}`)
  const placeOf = (time: number): CacheParts => ({ mainId: orderId, itemId: String(time), typeId: 'proof', staffId })
  const setTried = (time: number, count?: number) => tried.change({ [time]: count })

  const isTried = (time?: number) => time !== undefined && tried.state[time] !== undefined

  /** The answer to the report was lost. */
  function hasArrived({ gps: { time, proof = [] } = {} }: LogEntry = {}): boolean {
    const count = time && tried.state[time]
    return Boolean(count) && proof.length >= Number(count)
  }

  async function forget(time: number): Promise<void> {
    setTried(time)
    const { cached, vanished } = await getStorageDataWithCheck<string>(placeOf(time))
    await removeStorageData(placeOf(time), [...cached.map(({ entry }) => entry), ...vanished])
  }

  return {
    placeOf,
    setTried,
    isTried,
    hasArrived,
    forget,

    /** Answers those for which the phone has no room. */
    async keep(time: number, photos: string[]): Promise<string[]> {
      const refused: string[] = []
      for (const photo of photos) if (!(await saveFileAtLocal(placeOf(time), photo))) refused.push(photo)
      return refused
    },

    async photosOf(time: number): Promise<string[]> {
      const { cached } = await getStorageDataWithCheck<string>(placeOf(time))
      return cached.map(({ source }) => source)
    },

    /** Forgets what has arrived, and what can't be reported any more. Only the server refuses one that was tried in time. */
    tidy(log: LogEntry[], isOpen: (time: number) => boolean): void {
      const kept = listedParts(orderId, staffId).flatMap(({ itemId, typeId }) => (typeId === 'proof' ? itemId : []))
      for (const time of new Set([...kept, ...Object.keys(tried.state)].map(Number))) {
        const entry = log.find(({ gps }) => gps?.time === time)
        const mayBeSent = isOpen(time) || (isTried(time) && kept.includes(String(time)))
        if (!mayBeSent || (entry && hasArrived(entry))) void forget(time)
      }
    },
  }
}
