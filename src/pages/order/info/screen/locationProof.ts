// A company may want photos from the site within some minutes of each step, as proof that its staff are there.
import { computed, inject } from 'vue'
import type { LogEntry, OrderTypeId } from '@/api/order/records'
import type { ClientCustomConfig } from '@/api/staff'
import { stepOf } from '@/features/orders/orderStatus'
import { permissionFlags } from '@/mixins/permissionFlags'
import { useServiceStore } from '@/services'
import {
  OrderLocationProofDefaults,
  OrderLocationProofPermissionURL,
  OrderLocationProofProvideKey,
} from '@/utils/enums/order/constants'
import { momentDurationFormat } from '@/utils/helpers/date'

export interface ProofConfig {
  enabled: boolean
  /** Unknown until the server has said whether the user is bound by it */
  force?: boolean
  minimumImageCount: number
  /** Minutes */
  availableTimeout: number
}

export function proofConfigOf(
  { locationProof }: ClientCustomConfig,
  typeId: OrderTypeId,
  isBound?: boolean,
): ProofConfig {
  const { minimumImageCount, availableTimeout } = OrderLocationProofDefaults
  return {
    enabled: Boolean(locationProof?.options?.[typeId]),
    force: locationProof?.force ? isBound : false,
    minimumImageCount: locationProof?.minimumImageCount ?? minimumImageCount,
    availableTimeout: locationProof?.availableTimeout ?? availableTimeout,
  }
}

/** Seconds left for the proof of a position, 0 once it is too late. */
export function timeLeft(fixTime: number, { availableTimeout }: ProofConfig, now: number): number {
  return Math.max(0, Number(fixTime) + 60 * availableTimeout - now)
}

/** 04:59, 100:00 */
export const minutesAndSeconds = (seconds: number) =>
  momentDurationFormat(seconds, 'mm:ss', { trim: false, useGrouping: false })

/** Taking a report and setting out happen elsewhere. */
export const isOnTheWay = (entry: LogEntry) => ['receive', 'go'].includes(stepOf('repair', entry) ?? '')

export function requireLocationProof(entry: LogEntry, { enabled, force }: ProofConfig): boolean {
  return enabled && !isOnTheWay(entry) && (force || Boolean(entry.gps?.abnormal))
}

export function isProofDue(entry: LogEntry, config: ProofConfig, now: number): boolean {
  const { proof = [], time = 0 } = entry.gps ?? {}
  return (
    requireLocationProof(entry, config) && proof.length < config.minimumImageCount && timeLeft(time, config, now) > 0
  )
}

/** The rules that hold for the user, once the settings are there, and the clock to hold them against. */
export function orderLocationProof(typeId: OrderTypeId | undefined, settings: () => ClientCustomConfig | undefined) {
  const rights = permissionFlags({ __locationProof: OrderLocationProofPermissionURL })
  const services = useServiceStore()
  return {
    currentTime: computed(() => services.time.unix ?? Math.floor(Date.now() / 1000)),
    config: computed(() => {
      const company = settings()
      return company && typeId && proofConfigOf(company, typeId, rights.__locationProof)
    }),
  }
}

export interface ProofContext extends ReturnType<typeof orderLocationProof> {
  gotoProof(time: number): void
  /** A report has got no answer: it may still be repeated. */
  isTried(time?: number): boolean
}

/** Only the work screen offers proofs. */
export const injectLocationProof = () => inject<ProofContext | undefined>(OrderLocationProofProvideKey, undefined)
