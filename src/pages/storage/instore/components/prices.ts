// The quantity, the unit price and the total of a line, kept in step. All is in units and yuan.
import type { InstoreLineDraft } from '@/api/storage/instore'
import { divide, multiply } from '@/utils/amounts'

type Prices = Pick<InstoreLineDraft, 'price' | 'totalPrice'>
type Priced = Prices & { number: number }

const none: Prices = { price: null, totalPrice: null }

export function byUnitPrice(number: number, price: number | null): Prices {
  return price === null ? none : { price, totalPrice: multiply(price, number) }
}

/** The unit price is whole fen, so the total may move a little: 10 for three make 9.99. */
export function byTotal(number: number, totalPrice: number | null): Prices {
  return totalPrice === null || totalPrice < 0 ? none : byUnitPrice(number, divide(totalPrice, number))
}

/** Another quantity keeps the total. */
export function byQuantity({ number, price, totalPrice }: Priced): Prices {
  return price === null ? none : byTotal(number, totalPrice)
}

/** Of a line that was loaded: prices that fit stay as they are. */
export function reconciled(line: Priced): Prices {
  const { number, price, totalPrice } = line
  const fits = byUnitPrice(number, price).totalPrice === totalPrice
  if (fits || (number === 1 && price === null)) return { price, totalPrice }
  return number === 1 ? byUnitPrice(number, price) : byQuantity(line)
}
