// Money and quantities. The server counts in fen and in tenths of a unit, people in yuan and in units. Everything here
// is exact, where `0.29 * 100` and `0.1 + 0.2` are not.
import { digit2Price, roundDecimal, shiftDecimal } from './helpers/number'

export type Amount = number | string | null | undefined

/** What is missing or no number counts as 0. */
export function finiteNumber(amount: Amount): number {
  return Math.max(-Number.MAX_VALUE, Math.min(Number(amount) || 0, Number.MAX_VALUE))
}

/** 1250 fen are 12.5 yuan. */
export function toYuan(fen: Amount): number {
  return roundDecimal(shiftDecimal(finiteNumber(fen), -2), 2)
}

/** 9.95 yuan are 995 fen. Half a fen goes up. */
export function toFen(yuan: Amount): number {
  return roundDecimal(shiftDecimal(finiteNumber(yuan), 2), 0)
}

/** Typed yuan as a number. A text that is more than that is left to the server to refuse: "1,200" must not become 1. */
export function sentAmount(typed: Amount): Amount {
  return typeof typed === 'string' && /^\s*-?(\d+\.?\d*|\.\d+)\s*元?\s*$/.test(typed) ? Number.parseFloat(typed) : typed
}

/** 25 tenths are 2.5 pieces. */
export function parseStorageNumber(tenths: Amount): number {
  return roundDecimal(shiftDecimal(tenths ?? 0, -1), 1)
}

/** 2.5 pieces are 25 tenths. */
export function toStorageNumber(quantity: Amount): number {
  return shiftDecimal(quantity ?? 0, 1)
}

/** Fen as the price of goods: 12.50, but 12.0. A text is a price already, or the mask of one that must not be seen. */
export function parseStoragePrice(fen: Amount): string {
  return typeof fen === 'string' ? fen : digit2Price(fen)
}

/** Fen as the number that a price input starts with. */
export const parseStoragePriceNumber = toYuan

export const priceMask = '****'

/** The price of goods after its sign, such as "￥", or the mask alone while the right to see it is missing or unknown. */
export function guardedPrice(fen: Amount, maySee: boolean | undefined, sign = ''): string {
  return maySee ? sign + parseStoragePrice(fen) : priceMask
}

function decimalsOf(number: number): number {
  const [digits = '', exponent] = number.toExponential().split('e')
  return Math.max(0, (digits.split('.')[1]?.length ?? 0) - Number(exponent))
}

/** Of amounts in one unit. A difference is `sum([total, -paid])`. */
export function sum(amounts: readonly Amount[]): number {
  return amounts
    .map(finiteNumber)
    .reduce((total, one) => roundDecimal(total + one, Math.max(decimalsOf(total), decimalsOf(one))), 0)
}

/** A price times a quantity or a rate, rounded to so many decimals: 2 for yuan, 0 for fen. */
export function multiply(amount: Amount, factor: Amount, decimals = 2): number {
  const [a, b] = [finiteNumber(amount), finiteNumber(factor)]
  return roundDecimal(roundDecimal(a * b, decimalsOf(a) + decimalsOf(b)), decimals)
}

/** A total by a quantity, rounded likewise. By nothing it is 0. */
export function divide(amount: Amount, divisor: Amount, decimals = 2): number {
  const [a, b] = [finiteNumber(amount), finiteNumber(divisor)]
  if (b === 0) return 0
  const places = Math.max(decimalsOf(a), decimalsOf(b))
  return shiftDecimal(Math.round(shiftDecimal(a, places + decimals) / shiftDecimal(b, places)), -decimals)
}
