import type { LineMark, PlanCounts, StorageCheckStoreInfo, StorageCheckStoreType } from '@/api/storage/checkStore'
import { divide } from '@/utils/amounts'
import type { Tag } from '@/utils/enums/colors'
import { getEnumById } from '@/utils/enums/EnumMaker'
import { StorageCheckStoreItemCheckType, StorageCheckStoreStatus } from '@/utils/enums/storage/checkStore'
import { duration } from '@/utils/formats'

type Plan = Partial<StorageCheckStoreInfo>

const { pending, progress, done, canceled } = StorageCheckStoreStatus

export const isOpen = ({ status }: PlanCounts) => status?.id === pending.id || status?.id === progress.id
export const isDone = ({ status }: PlanCounts) => status?.id === done.id
export const isClosed = (plan: PlanCounts) => isDone(plan) || plan.status?.id === canceled.id

/** Who has made the plan, then those who were named to count too */
export const peopleOf = ({ staff, extraStaff = [] }: Plan) => (staff ? [staff, ...extraStaff] : extraStaff)

export function mayCount(plan: Plan, staffId: string | undefined): boolean {
  return !isClosed(plan) && peopleOf(plan).some(({ id }) => id === staffId)
}

/** 随机抽查20种物料 */
export function spotCheckText({ format = [] }: StorageCheckStoreType, size?: number | null): string {
  return format.map((piece) => (typeof piece !== 'object' ? piece : piece?.isNValue ? size : '')).join('')
}

/** The store and what is counted in it. A type that doesn't say what it is counts as a spot check. */
export function planTitle({ store, type = {}, typeNValue, typeStoreShelf = [] }: Plan): string {
  const isSpotCheck = type.isNValue ?? !type.isAll
  const parts = [
    store?.str,
    type.isAll && type.str,
    isSpotCheck && spotCheckText(type, typeNValue),
    type.isStoreShelf && `${typeStoreShelf.length}个货架`,
  ]
  return parts.filter(Boolean).join(' - ')
}

export const progressText = (plan: PlanCounts) => `${plan.markNumber ?? 0}/${plan.storeShelfGoodsNumber ?? 0}`

export function percentMarked({ markNumber = 0, storeShelfGoodsNumber = 0 }: PlanCounts): number {
  if (markNumber <= 0) return 0
  return markNumber >= storeShelfGoodsNumber ? 100 : divide(markNumber * 100, storeShelfGoodsNumber)
}

export function timeTaken({ startTime, end }: Plan): string {
  return startTime && end?.time ? duration(Math.round(end.time - startTime)) : ''
}

export function completionQuestion({ inconsistentMarkNumber = 0, inconsistentMarkProcessNumber = 0 }: PlanCounts) {
  const unhandled = Math.round(inconsistentMarkNumber - inconsistentMarkProcessNumber)
  return `${unhandled ? `您本次计划中尚有${unhandled}项异常尚未处理，` : ''}确定要完结盘点吗？`
}

/** "一致" or "异常". Nothing for a line that is still to be counted. */
export function verdictOf(mark?: LineMark): Tag | undefined {
  const type = getEnumById(StorageCheckStoreItemCheckType, mark?.type?.id)
  return type === StorageCheckStoreItemCheckType.none ? undefined : type
}

export const isAnomaly = (mark?: LineMark) => mark?.type?.id === StorageCheckStoreItemCheckType.inconsistent.id
