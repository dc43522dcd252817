/** Moves the decimal point, exactly: 0.29 by 2 places is 29, which 0.29 * 100 isn't. */
export function shiftDecimal(value: number | string, places: number): number {
  const [digits, exponent] = String(Number(value)).split('e')
  return Number(`${digits}e${Number(exponent ?? 0) + places}`)
}

/** The point may come from a Chinese keyboard and the whole from another app: "1。5" is 1.5, and "1,200" is 1200. */
export const typedNumber = (typed: string) => typed.replace(/[。．]/g, '.').replace(/(\d),(?=\d{3}(?!\d))/g, '$1')

/** Halves go up. */
export function roundDecimal(value: number | string, decimals: number): number {
  return shiftDecimal(Math.round(shiftDecimal(value, decimals)), -decimals)
}

/**
 * Money as text, from the smallest unit (fen) or, when `isUnscaled`, from yuan. Whole amounts keep one decimal place:
 * 12.0, but 12.50.
 */
export function digit2Price(value?: number | string | null, decimals = 2, isUnscaled = false): string {
  const amount = isUnscaled ? (value ?? 0) : shiftDecimal(value ?? 0, -decimals)
  const rounded = roundDecimal(amount, decimals)
  const places = String(rounded).split('.')[1]?.length ?? 0
  return rounded.toFixed(Math.min(places + 1, decimals))
}

/** Groups the digits of the whole number by three: 1,234,567.891. */
export function digitReadable(value: number | string, separator = ','): string {
  const [whole = '', ...decimals] = String(value).split('.')
  return [whole.replace(/\B(?=(\d{3})+(?!\d))/g, separator), ...decimals].join('.')
}

const numerals = '零壹贰叁肆伍陆柒捌玖'
const units: [name: string, size: number][] = [
  ['京', 1e16],
  ['兆', 1e12],
  ['亿', 1e8],
  ['万', 1e4],
  ['仟', 1000],
  ['佰', 100],
  ['拾', 10],
]

/** An amount of yuan as banks write it: 1005.5 is 壹仟零伍元伍角. */
export function digitUppercase(amount: number | string): string {
  const value = Number(amount)
  const fen = Math.floor(shiftDecimal(Math.abs(value), 2))
  const yuan = Math.floor(fen / 100)
  const tenths = Math.floor(fen / 10) % 10
  const hundredths = fen % 10

  let text = yuan > 0 ? `${toNumerals(yuan)}元` : ''
  if (fen % 100 === 0) text = `${text || '零元'}整`
  if (tenths > 0) text += `${numerals[tenths]}角`
  if (hundredths > 0) text += `${tenths > 0 ? '' : '零'}${numerals[hundredths]}分`
  return value < 0 ? `欠${text}` : text
}

function toNumerals(value: number): string {
  const unit = units.find(([, size]) => value >= size)
  if (!unit) return value > 0 ? numerals.charAt(value) : ''
  const [name, size] = unit
  const rest = value % size
  const skipsPlaces = rest > 0 && rest < size / 10
  return toNumerals(Math.floor(value / size)) + name + (skipsPlaces ? '零' : '') + toNumerals(rest)
}
