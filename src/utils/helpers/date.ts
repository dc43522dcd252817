import dayjs, { type Dayjs } from 'dayjs'
import 'dayjs/locale/zh-cn'
import relativeTime from 'dayjs/plugin/relativeTime'
import { deprecatedAlert } from './common'
import { digitReadable } from './number'

dayjs.locale('zh-cn')
dayjs.extend(relativeTime)

/** The time relative to now, such as "3 天前", of a date or of unix seconds. */
export function dateFromNow(time: Dayjs | number): string {
  return (dayjs.isDayjs(time) ? time : dayjs.unix(time)).fromNow()
}

/** In seconds. A year of durations has twelve months of 30 days. */
const unitSizes: Record<string, number> = { Y: 31_104_000, M: 2_592_000, D: 86_400, h: 3600, m: 60, s: 1 }

interface DurationPart {
  value: number
  text: string
}

/**
 * One part for each unit named in the template, with the words after it. The first part holds the words before them
 * all. The largest unit takes in what larger ones would count; doubled letters are filled up with zeros.
 */
function splitDuration(seconds: number, template: string): DurationPart[] {
  const parts = [{ value: 0, text: '' }]
  let rest = seconds
  for (const [token] of template.matchAll(/\[[^\]]*\]|([YMDhms])\1*|./g)) {
    const size = unitSizes[token.charAt(0)]
    if (size) {
      const value = Math.floor(rest / size)
      rest %= size
      parts.push({ value, text: String(value).padStart(token.length, '0') })
    } else {
      parts[parts.length - 1]!.text += token.replace(/^\[|\]$/g, '')
    }
  }
  return parts
}

const isUsed = (part: DurationPart) => part.value > 0
const joinParts = (parts: DurationPart[]) => parts.map((part) => part.text).join('')

const warnOfDurationFormat = deprecatedAlert('[durationFormat] is deprecated, use momentDurationFormat instead.')

/** Empty for anything but a whole number of seconds. */
export function durationFormat(
  seconds?: number | string | null,
  template = 'Y年M个月D天h小时m分钟s秒',
  keepsAll = false,
): string {
  warnOfDurationFormat()
  if (!/^\d+$/.test(String(seconds))) return ''
  if (Number(seconds) === 0) return '0秒'
  const parts = splitDuration(Number(seconds), template)
  return joinParts(keepsAll ? parts : parts.slice(parts.findIndex(isUsed)))
}

interface DurationOptions {
  /** Which units without a value are left out: none, those at both ends, or all. Not given, the leading ones. */
  trim?: false | 'both' | 'all'
  /** Cuts the smallest unit down instead of rounding it. */
  trunc?: boolean
  /** Groups the digits of large numbers: 1,234. */
  useGrouping?: boolean
}

/** Words in brackets are taken as they stand. The given options replace the default ones as a whole. */
export function momentDurationFormat(
  seconds: number,
  template = 'Y[年]M[个月]D[天]h[小时]m[分钟]s[秒]',
  { trim, trunc = false, useGrouping = true }: DurationOptions = { useGrouping: false },
): string {
  const smallest = smallestUnitSize(template)
  const count = Math.abs(seconds) / smallest
  const total = (trunc ? Math.floor(count) : Math.round(count)) * smallest
  const text = joinParts(trimParts(splitDuration(total, template), trim))
  return (seconds < 0 && total > 0 ? '-' : '') + (useGrouping ? digitReadable(text) : text)
}

function smallestUnitSize(template: string): number {
  const units = template.replace(/\[[^\]]*\]/g, '').match(/[YMDhms]/g) ?? []
  return Math.min(...units.map((unit) => unitSizes[unit]!))
}

/** A duration of zero keeps its smallest unit, unless all units without a value go. */
function trimParts(parts: DurationPart[], trim: DurationOptions['trim']): DurationPart[] {
  if (trim === false) return parts
  if (trim === 'all') return parts.filter(isUsed)
  const first = parts.findIndex(isUsed)
  if (first === -1) return parts.slice(-1)
  return trim === 'both' ? parts.slice(first, parts.map(isUsed).lastIndexOf(true) + 1) : parts.slice(first)
}
