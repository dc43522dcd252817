import { digit2Price, roundDecimal, shiftDecimal } from './number'

type StorageValue = number | string | null | undefined

/** The server counts goods in tenths: 25 are 2.5 pieces. */
export function parseStorageNumber(tenths: StorageValue): number {
  return roundDecimal(shiftDecimal(tenths ?? 0, -1), 1)
}

/** Fen as a price in yuan. A text is a price already, or the mask of one that must not be seen. */
export function parseStoragePrice(fen: StorageValue): string {
  return typeof fen === 'string' ? fen : digit2Price(fen)
}
