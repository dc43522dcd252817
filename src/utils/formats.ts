// How the fields of records are shown. Each format takes one value, so that it can stand in a field table as it is, and
// answers an empty text for an empty value.
import dayjs from 'dayjs'
import { parseStorageNumber, toYuan } from './amounts'
import { isEmptyInput } from './helpers/common'
import { momentDurationFormat } from './helpers/date'

type Value = number | string | null | undefined

/** Of unix seconds. The server sends 0 for a time that was never set. */
export const timeFormat = (pattern: string) => (time: Value) =>
  Number(time) > 0 ? dayjs.unix(Number(time)).format(pattern) : ''

export const month = timeFormat('YYYY-MM')
export const day = timeFormat('YYYY-MM-DD')
export const minute = timeFormat('YYYY-MM-DD HH:mm')
export const second = timeFormat('YYYY-MM-DD HH:mm:ss')
export const clockTime = timeFormat('HH:mm')

/** Of the start or end of an absence: 2026-06-02 上午 */
export function halfDay(moment?: { time?: Value; type?: string } | null): string {
  return [day(moment?.time), { AM: '上午', PM: '下午' }[moment?.type ?? '']].filter(Boolean).join(' ')
}

/** Of whole seconds: 1小时0分钟5秒. Anything else is no time that somebody measured. */
export function duration(seconds: Value): string {
  return /^\d+$/.test(String(seconds)) ? momentDurationFormat(Number(seconds)) : ''
}

/** What is no number, such as the mask of a hidden amount, stays as it is. */
const amountFormat = (convert: (amount: Value) => number | string) => (amount: Value) => {
  if (isEmptyInput(amount) || Number.isNaN(amount)) return ''
  return String(Number.isNaN(Number(amount)) ? amount : convert(amount))
}

/** Of fen: 12.5 */
export const yuan = amountFormat(toYuan)
/** Of fen, with its unit: 12.5 元. Here a missing amount is 0. */
export const inYuan = (fen: Value) => `${toYuan(fen)} 元`
/** Of tenths: 2.5 */
export const quantity = amountFormat(parseStorageNumber)

/** For a line in which 0 means that nothing was entered. */
export function unlessZero(value: Value): string {
  return String(value || '')
}

interface Named {
  name?: string
  str?: string
}

/** Of a linked record, or of a list of them. */
export function nameOf(linked: Named | readonly (Named | null)[] | string | null | undefined): string {
  if (Array.isArray(linked)) return joinNames(linked, ',')
  if (typeof linked === 'string') return linked
  const { str, name } = (linked ?? {}) as Named
  return str ?? name ?? ''
}

export function joinNames(linked: readonly (Named | null)[] | null | undefined, separator: string): string {
  return (linked ?? []).map(nameOf).filter(Boolean).join(separator)
}
