import dayjs, { type Dayjs } from 'dayjs'
import { getDefaultValue } from '@/utils/helpers/value'
import type { PickerSettings } from '../UPickerCustom/picker'

export type DateMode = 'date' | 'year-month' | 'datetime' | 'time'
export type TimeUnit = 'year' | 'month' | 'day' | 'hour' | 'minute'

export interface TimeLimits {
  mode?: DateMode
  /** In milliseconds, or a function like `Date.now`; ten years back and ahead when not given */
  minDate?: number | (() => number)
  maxDate?: number | (() => number)
  /** For the mode "time" */
  minHour?: number
  maxHour?: number
  minMinute?: number
  maxMinute?: number
  /** Leaves out some of the values of a wheel */
  filter?(unit: TimeUnit, values: number[]): number[]
  /** The place at which each wheel begins when there is no value */
  defaultIndex?: readonly number[]
}

export interface DatetimePickerSettings extends PickerSettings, TimeLimits {
  formatter?(unit: TimeUnit, value: number): string
}

interface Wheel {
  unit: TimeUnit
  options: number[]
  value: number
}

const units: Record<DateMode, TimeUnit[]> = {
  date: ['year', 'month', 'day'],
  'year-month': ['year', 'month'],
  datetime: ['year', 'month', 'day', 'hour', 'minute'],
  time: ['hour', 'minute'],
}

const partsOf = (time: Dayjs) => [time.year(), time.month() + 1, time.date(), time.hour(), time.minute()]
const earliest = ({ minDate }: TimeLimits) =>
  dayjs(getDefaultValue(minDate) ?? dayjs().subtract(10, 'year').startOf('year'))
const latest = ({ maxDate }: TimeLimits) => dayjs(getDefaultValue(maxDate) ?? dayjs().add(10, 'year').endOf('year'))

function clamp(value: number, min: number, max: number): number {
  return Math.max(min, Math.min(value, max))
}

/** Where the wheels are to stand for a time in milliseconds, a date as text or, in the mode "time", a text like "08:30". */
export function toParts(value: number | string | null | undefined, limits: TimeLimits): number[] {
  const isTime = limits.mode === 'time'
  const given = dayjs(isTime && value ? `1970-01-01 ${value}` : (value ?? undefined))
  const time = given.isValid() ? given : dayjs()
  if (isTime) return [time.hour(), time.minute()]
  return partsOf(dayjs(clamp(time.valueOf(), earliest(limits).valueOf(), latest(limits).valueOf())))
}

/**
 * The wheels with what each of them offers. What a wheel offers depends on where the ones before it stand, and one that
 * would stand at a value that isn't offered goes to the nearest: 31 January becomes 28 February.
 */
export function makeWheels(wanted: readonly number[], limits: TimeLimits): Wheel[] {
  const { mode = 'date', minHour = 0, maxHour = 23, minMinute = 0, maxMinute = 59 } = limits
  const isTime = mode === 'time'
  const [first, last] = [partsOf(earliest(limits)), partsOf(latest(limits))]
  // As long as all wheels before stand at the earliest or latest time, that limits the next one too.
  let [isFirst, isLast] = [!isTime, !isTime]
  const chosen: number[] = []

  return units[mode].map((unit, index) => {
    const ranges: Record<TimeUnit, [min: number, max: number]> = {
      year: [first[0]!, last[0]!],
      month: [1, 12],
      day: [1, dayjs(new Date(chosen[0]!, chosen[1]!, 0)).date()],
      hour: isTime ? [minHour, maxHour] : [0, 23],
      minute: isTime ? [minMinute, maxMinute] : [0, 59],
    }
    const min = isFirst ? first[index]! : ranges[unit][0]
    const max = isLast ? last[index]! : ranges[unit][1]
    const all = Array.from({ length: Math.max(1, max - min + 1) }, (_, step) => min + step)
    const left = limits.filter?.(unit, all) ?? []
    const options = left.length ? left : all
    const value = nearest(options, wanted[index] ?? options[limits.defaultIndex?.[index] ?? 0] ?? min)
    chosen.push(value)
    isFirst &&= value === first[index]
    isLast &&= value === last[index]
    return { unit, options, value }
  })
}

function nearest(options: readonly number[], wanted: number): number {
  return options.reduce((best, option) => (Math.abs(option - wanted) < Math.abs(best - wanted) ? option : best))
}

/** The time at which the wheels stand, in milliseconds, or in the mode "time" as text. */
export function toValue(wheels: readonly Wheel[], limits: TimeLimits): number | string {
  const values = wheels.map((wheel) => wheel.value)
  if (limits.mode === 'time') return values.map((value) => String(value).padStart(2, '0')).join(':')
  const [year = 0, month = 1, day = 1, hour = 0, minute = 0] = values
  const time = new Date(year, month - 1, day, hour, minute).getTime()
  // The earliest day that can be chosen may begin before the earliest moment.
  return clamp(time, earliest(limits).valueOf(), latest(limits).valueOf())
}
