// Turns what a speech engine would read badly into text that it reads well.
import { type Amount, finiteNumber } from '@/utils/amounts'
import { roundDecimal } from '@/utils/helpers/number'

/** Of yuan: 3.01 is "3元01分". */
export function digit2Voice(amount: Amount): string {
  const yuan = finiteNumber(amount)
  const [whole, decimals = ''] = String(roundDecimal(Math.abs(yuan), 2)).split('.')
  const parts = [whole, ...decimals].map((part, place) => (Number(part) ? `${part}${digit2Voice.levels[place]}` : '0'))
  const text = parts.join('').replace(/^0+/, '')
  if (!text) return '0元'
  return yuan < 0 ? `负${text}` : text
}
digit2Voice.levels = ['元', '角', '分']

/** Where a local number of such a length is broken up */
const pauses: Record<number, RegExp | undefined> = { 7: /(.{3})(.{4})/, 8: /(.{4})(.{4})/, 11: /(.{3})(.{4})(.{4})/ }

/** Digit by digit, with pauses unless `plain` */
export function phoneNumber2Voice(number?: string | number | null, plain = false): string {
  const text = String(number ?? '')
  const read = text.replace(/[\d-]/g, (sign) => phoneNumber2Voice.numbers[sign] ?? sign)
  if (plain) return read
  const localStart = text.indexOf('-') + 1
  const local = read.slice(localStart)
  return read.slice(0, localStart) + (pauses[local.length]?.exec(local)?.slice(1).join('，') ?? local)
}
phoneNumber2Voice.numbers = Object.fromEntries([...'零幺二三四五六七八九'].map((word, digit) => [digit, word]))
phoneNumber2Voice.numbers['-'] = '，'

export function normalizeVoiceText(text: string): string {
  return normalizeVoiceText.rules.reduce((read, { sign, word }) => read.replace(sign, word), text)
}
normalizeVoiceText.rules = [{ sign: /#/g, word: '号' }]
