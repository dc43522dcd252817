// A plan notes the books when it is made. Completing it books what the counts differ by.
import { StorageCheckStoreItemCheckType, StorageCheckStoreStatus } from '../../src/utils/enums/storage/checkStore'
import { now } from '../clock'
import type { Reference } from '../reference'
import type { Fields } from '../request'
import type { Goods } from '../stock/catalogue'
import type { StoreReference } from '../stock/stores'

const { consistent, inconsistent } = StorageCheckStoreItemCheckType

/**
 * The flags, not the ids, steer which positions a plan covers: isStoreShelf is looked at first,
 * then isNValue, and without either the whole store is taken.
 */
export const planTypes = {
  all: { id: 'all', str: '全面盘库', isAll: true },
  some: {
    id: 'some',
    str: '随机抽查',
    isAll: false,
    isNValue: true,
    nValue: { min: 1, max: 50, default: 5 },
    format: ['随机抽查', { isNValue: true }, '种物料'],
  },
  shelves: { id: 'shelves', str: '按库位盘点', isAll: false, isNValue: false, isStoreShelf: true },
}

interface Count {
  number: number
  time: number
  staff: Reference
}

export interface Line {
  id: string
  goodsCode: Goods
  storeShelf: Reference | ''
  /**
   * What the books held when the plan was made. Corrections are measured against this, not against
   * the present stock.
   */
  number: number
  /** The position of the stock. Goods that were found have none. */
  storeShelfGoodsId?: string
  /**
   * Null until the line is counted, then the latest count.
   */
  mark: (Count & { type: Reference; remark?: Fields; history: Count[] }) | null
  process: { staff: Reference; remark?: Fields } | null
  end?: { realtimeNumber: number }
}

export interface Plan {
  id: string
  status: Reference
  store: StoreReference & { imageList: { url: string }[] }
  type: Fields
  typeNValue?: number
  typeStoreShelf?: string[]
  isBlindMode: number
  staff: Reference
  extraStaff: Reference[]
  inconsistentConfirm?: boolean
  remark?: Fields
  inTime: number
  /**
   * Unset until the first count.
   */
  startTime?: number
  end?: { time: number; remark?: Fields }
  lines: Line[]
}

/**
 * An uncounted line is no anomaly. Comparing ids lets a type object built elsewhere match too.
 */
export const isAnomaly = ({ mark }: Line) => mark?.type.id === inconsistent.id

/** A line that is counted again must be handled again. */
export function markLine(plan: Plan, line: Line, count: Count, agrees: boolean, remark?: Fields): void {
  // The new count goes into the history as well, so after three counts it has three entries and
  // the last equals the mark.
  const history = [...(line.mark?.history ?? []), count]
  line.mark = { ...count, type: agrees ? consistent : inconsistent, remark, history }
  line.process = null
  plan.status = StorageCheckStoreStatus.progress
  plan.startTime ??= count.time
}

/**
 * Serves completed and canceled plans alike. It books nothing, so corrections must be booked
 * before it is called.
 */
export function endPlan(plan: Plan, status: Reference, remark?: Fields, time = now()): void {
  Object.assign(plan, { status, end: { time, remark } })
}

/** The plan with its counts, and without its lines */
export function showPlan({ lines, ...plan }: Plan) {
  // Of 10 lines with 7 counted, 2 of them anomalies and 1 of those handled, 3 wait, 5 are
  // consistent, 2 inconsistent and 1 processed. Anomalies are always counted lines, so the
  // subtraction can't go below zero.
  const markNumber = lines.filter(({ mark }) => mark).length
  const anomalies = lines.filter(isAnomaly)
  return {
    ...plan,
    storeShelfGoodsNumber: lines.length,
    markNumber,
    waitMarkNumber: lines.length - markNumber,
    consistentMarkNumber: markNumber - anomalies.length,
    inconsistentMarkNumber: anomalies.length,
    inconsistentMarkProcessNumber: anomalies.filter(({ process }) => process).length,
  }
}
