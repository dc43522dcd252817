// Which points of a work class are shown, which of them is to be signed now, and how a sign is judged.
import dayjs from 'dayjs'
import type { SignClass, SignConfigRecord, SignDayRecord, SignDays, SignLogEntry } from '@/api/office/signRecords'

const SignTimelineConstants = {
  /** A sign-in within the minute of its point is on time. */
  fullMinutePadding: 59,
  timezoneFix: dayjs().utcOffset() * 60,
  nextDay: 86400,
}

export const SignSlotState = {
  /** Nothing can be done about it any more. */
  IMMUTABLE: 1,
  /** A sign can be changed, a missed point still be signed. */
  UPDATE: 2,
  UNSIGNED_BUTTON: 3,
  /** Still to come */
  UNSIGNED_UNABLE: 4,
  /** The last sign of an earlier day */
  SIGNED_PENDING: 5,
  REMOVE: 6,
} as const

interface SignSlotLabel {
  css: 'bg-yellow'
  text: string
  buttonText?: string
}

const SignSlotLabels = {
  EARLY: { css: 'bg-yellow', text: '早退', buttonText: '早退' },
  LATE_1: { css: 'bg-yellow', text: '一级迟到', buttonText: '迟到' },
  LATE_2: { css: 'bg-yellow', text: '二级迟到', buttonText: '迟到' },
  LATE_3: { css: 'bg-yellow', text: '三级迟到', buttonText: '迟到' },
  MISSING: { css: 'bg-yellow', text: '缺卡' },
} satisfies Record<string, SignSlotLabel>

/** One point of one day */
export interface SignTimelineSlot {
  id: string
  /** The day whose class it belongs to, also when it lies after midnight */
  date: number
  /** Of that day against today: -1, 0 or 1 */
  direction: number
  unix: number
  /** Seconds on each side of the point */
  window: number
  inDateIndex: number
  isSignIn: boolean
  isMust: boolean
  lateLevel: SignClass['lateLevel']
  signConfig?: SignConfigRecord
  log: SignLogEntry
  state?: (typeof SignSlotState)[keyof typeof SignSlotState]
  specialType?: SignSlotLabel
  /** What signing it now would count as */
  buttonSpecialType?: SignSlotLabel
}

export interface SignCursor {
  prev?: SignTimelineSlot
  /** The one to sign now */
  current?: SignTimelineSlot
  /** Ids of the signs that can still be changed */
  availableUpdate: string[]
  /** The second that all this holds for */
  baseline: number
}

export interface SignTimeline {
  timeline: SignTimelineSlot[]
  /** Today's record */
  current?: SignDayRecord
  /** Only today has one. */
  cursor?: SignCursor
}

export const startOfDay = (time = dayjs().unix()) => dayjs.unix(time).startOf('day').unix()
export const isSigned = ({ log }: SignTimelineSlot) => Boolean(log.time)

export function buildSignTimeline(answer: SignDays, date: number, now: number): SignTimeline {
  const today = startOfDay(now)
  const days = Object.values(answer).flatMap((day) => (day?.date ? day : []))
  const slots = days.flatMap((day) => slotsOf(day, today)).sort((a, b) => a.unix - b.unix)

  const timeline = date === today ? aroundToday(slots, today) : slots
  const cursor = date === today ? computeSignCursor(now, timeline) : undefined
  updateSignSlots(timeline, cursor, now)
  return { timeline, current: days.find((day) => day.date === today), cursor }
}

function slotsOf({ date = 0, signClass = {}, signConfig, log }: SignDayRecord, today: number): SignTimelineSlot[] {
  const { timezoneFix, nextDay, fullMinutePadding } = SignTimelineConstants
  return (signClass.signTime ?? []).map(({ time, isNextDay, isMust }, index) => {
    const isSignIn = index % 2 === 0
    return {
      id: `${date} ${index}`,
      date,
      direction: Math.sign(date - today),
      unix: date + timezoneFix + Number(time ?? 0) + (isNextDay ? nextDay : 0) + (isSignIn ? fullMinutePadding : 0),
      window: (signClass.space ?? 0) * 60,
      inDateIndex: index,
      isSignIn,
      isMust: Boolean(isMust),
      lateLevel: signClass.lateLevel,
      signConfig,
      log: log?.[index] ?? {},
    }
  })
}

/** Today's points, the last one before them until today's first is signed, and the first one after them. */
function aroundToday(slots: SignTimelineSlot[], today: number): SignTimelineSlot[] {
  let kept: SignTimelineSlot[] = []
  let walkDay = 0
  let isChecked = false
  for (const slot of slots) {
    const isOfWalkDay = slot.date === walkDay
    if (slot.date < walkDay || (slot.direction > 0 && isOfWalkDay)) continue
    if (slot.direction < 0 || (slot.direction === 0 && !isOfWalkDay && isSigned(slot))) kept = []

    const last = kept.at(-1)
    if (slot.direction === 0 && isOfWalkDay && !isChecked && last) {
      isChecked = true
      const beganBeforeMidnight = today > slot.unix - slot.window || today > last.unix + last.window
      if (beganBeforeMidnight && kept[0]?.direction === -1) kept.shift()
    }
    kept.push(slot)
    walkDay = slot.date
  }
  return kept
}

export function computeSignCursor(now: number, timeline: readonly SignTimelineSlot[]): SignCursor | undefined {
  if (timeline.length === 0) return undefined
  const place = currentPlace(now, timeline)
  return {
    prev: timeline[place - 1],
    current: timeline[place],
    availableUpdate: timeline.filter((slot) => isSigned(slot) && changeableUntil(slot) > now).map(({ id }) => id),
    baseline: now,
  }
}

/** Before any point has come it is the first, also when that is the end of yesterday's night shift. */
function currentPlace(now: number, timeline: readonly SignTimelineSlot[]): number {
  const come = timeline.filter(({ unix }) => unix <= now).length
  const [last, next] = [timeline[come - 1], timeline[come]]
  if (!last) return 0
  const isOver = isSigned(last) || last.unix + last.window < now
  const hasNextBegun = next && (isSigned(next) || next.unix - next.window <= now)
  return isOver || hasNextBegun ? come : come - 1
}

function changeableUntil({ unix, log, signConfig }: SignTimelineSlot): number {
  return Math.max(log.time ?? 0, unix) + (signConfig?.signLimit?.photoMinute ?? 0) * 60
}

/** Changes the slots in place. A label is always the same record, so only slots that change are drawn anew. */
export function updateSignSlots(timeline: SignTimelineSlot[], cursor: SignCursor | undefined, now: number): void {
  for (const slot of timeline) {
    if (slot.state !== SignSlotState.IMMUTABLE) slot.state = cursor ? stateOf(slot, cursor) : SignSlotState.IMMUTABLE
    if (!slot.isMust) continue
    slot.specialType = labelOf(slot, cursor)
    if (!isSigned(slot)) slot.buttonSpecialType = judge(slot, now)
  }
}

function stateOf(slot: SignTimelineSlot, { prev, current, availableUpdate, baseline }: SignCursor) {
  const [isCurrent, isPrevious] = [slot.id === current?.id, slot.id === prev?.id]
  if (slot.direction < 0 && !isCurrent && !isPrevious) return SignSlotState.REMOVE
  if (isSigned(slot)) {
    if (isCurrent || availableUpdate.includes(slot.id)) return SignSlotState.UPDATE
    return slot.direction < 0 ? SignSlotState.SIGNED_PENDING : SignSlotState.IMMUTABLE
  }
  if (isCurrent) return SignSlotState.UNSIGNED_BUTTON
  if (isPrevious) return SignSlotState.UPDATE
  return slot.unix > baseline ? SignSlotState.UNSIGNED_UNABLE : SignSlotState.IMMUTABLE
}

function labelOf(slot: SignTimelineSlot, cursor?: SignCursor): SignSlotLabel | undefined {
  if (slot.log.time) return judge(slot, slot.log.time)
  if (slot.id === cursor?.current?.id) return judge(slot, cursor.baseline)
  return !cursor || slot.unix < cursor.baseline ? SignSlotLabels.MISSING : undefined
}

const lateLabels = [SignSlotLabels.LATE_1, SignSlotLabels.LATE_2, SignSlotLabels.LATE_3]

/** What is wrong with a sign at this time */
function judge({ unix, isSignIn, lateLevel = [] }: SignTimelineSlot, time: number): SignSlotLabel | undefined {
  if (!isSignIn) return time < unix ? SignSlotLabels.EARLY : undefined
  const reached = lateLevel.map(({ isMust, space = 0 }) => Boolean(isMust) && time > unix + space * 60)
  return lateLabels[reached.lastIndexOf(true)]
}
