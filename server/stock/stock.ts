// The one stock. Quantities are in tenths and money in fen: convert what a request sends with `toStorageNumber` and `toFen`.
import { multiply, sum } from '../../src/utils/amounts'
import { StorageInstoreTypes } from '../../src/utils/enums/storage/instore'
import { now, timeOf } from '../clock'
import { Collection } from '../collection'
import type { Company } from '../company'
import { refuse } from '../operation'
import type { Reference } from '../reference'
import type { Fields } from '../request'
import { shared } from '../shared'
import { catalogueOf, type Goods } from './catalogue'
import { referToStore, type StoreReference, storesOf } from './stores'

/** One goods code on one shelf of one store: the stock row of the pickers. */
export interface Position {
  id: string
  store: StoreReference
  /** Empty where the goods lie on no shelf */
  storeShelf: Reference | ''
  goodsCode: Goods
  /** What can be taken */
  number: number
  /** What has left by a stock-out that nobody has confirmed yet */
  waitConfirmOutstoreNumber: number
  firstInstoreTime: number
}

interface Place {
  storeId: string
  shelfId?: string
}

export interface Booking {
  /** `check` corrects the books after a stocktaking, `shelve` moves goods within a store. */
  kind: 'instore' | 'outstore' | 'delivery' | 'check' | 'shelve'
  goodsId: string
  staff: Reference
  /** The positions that the goods leave, all of one store. None for goods that come from outside. */
  source?: { id: string; number: number }[]
  /** Where they go. None for goods that leave the company. A stock-out arrives only by `confirm`. */
  target?: Place
  /** Of goods that come from outside */
  number?: number
  /** What a unit was bought for, which changes the goods' cost. Without it they move at their cost. */
  price?: number
  date?: number
  /** The document that it is a line of */
  sheetId?: string
  /** What else the line says: `type`, `project`, `supplier`, `buyStaff`, `relevancy` … */
  details?: Fields
}

/** A line of the log, in the shape that the lists of stock-ins, stock-outs and deliveries send. */
export interface Movement extends Fields {
  id: string
  kind: Booking['kind']
  sheetId?: string
  goodsCode: Goods
  number: number
  price: number
  totalPrice: number
  staff: Reference
  date: number
  from?: StoreReference
  to?: StoreReference
  /** Where the goods came in, or for what leaves the company where they left */
  store?: StoreReference
  source: { id: string; number: number; storeShelf: Position['storeShelf'] }[]
  /** The position that the goods were put on */
  positionId?: string
  isConfirm: boolean
  isCancel: boolean
}

/** What so many tenths are worth at a price for the unit. */
export const worth = (price: number, tenths: number) => multiply(price, tenths / 10, 0)

export const isPending = ({ kind, isConfirm, isCancel }: Movement) => kind === 'outstore' && !isConfirm && !isCancel

export const stockOf = shared((company) => {
  const { goods } = catalogueOf(company)
  const { stores, shelves } = storesOf(company)
  const positions = new Collection<Position>('stockPositions')
  const movements = new Collection<Movement>('stockMovements')

  /** It is made when the goods have never lain there. */
  function positionAt(goodsId: string, { storeId, shelfId }: Place, firstInstoreTime = now()): Position {
    const isIt = ({ goodsCode, store, storeShelf }: Position) =>
      goodsCode.id === goodsId && store.id === storeId && (storeShelf ? storeShelf.id === shelfId : !shelfId)
    return (
      positions.rows.find(isIt) ??
      positions.add({
        store: referToStore(stores.find(storeId)),
        storeShelf: shelfId ? { id: shelfId, str: shelves.find(shelfId).mergeName } : '',
        goodsCode: goods.find(goodsId),
        number: 0,
        waitConfirmOutstoreNumber: 0,
        firstInstoreTime,
      })
    )
  }

  /** The positions on which something lies or waits. */
  function held({ goodsId, storeId }: { goodsId?: string; storeId?: string } = {}): Position[] {
    return positions.rows.filter(
      ({ goodsCode, store, number, waitConfirmOutstoreNumber }) =>
        number + waitConfirmOutstoreNumber > 0 &&
        (!goodsId || goodsCode.id === goodsId) &&
        (!storeId || store.id === storeId),
    )
  }

  /** What can be taken of a goods code, in one store or in all. */
  const available = (goodsId: string, storeId?: string) => sum(held({ goodsId, storeId }).map(({ number }) => number))

  function demand({ goodsCode, number }: Position, wanted: number): void {
    if (wanted > number) refuse(`${goodsCode.name}库存不足`)
  }

  function buy(goodsCode: Goods, number: number, price: number): void {
    const before = available(goodsCode.id)
    goodsCode.costPrice = Math.round((goodsCode.costPrice * before + price * number) / (before + number))
    goodsCode.latestInstorePrice = price
  }

  /** Books all lines of a document, or none when the stock doesn't suffice for one. */
  function book(...bookings: Booking[]): Movement[] {
    const taken = bookings.flatMap(({ source = [] }) => source)
    for (const { id } of taken) {
      demand(positions.find(id), sum(taken.filter((one) => one.id === id).map(({ number }) => number)))
    }
    for (const booking of bookings) {
      goods.find(booking.goodsId)
      if (booking.target) stores.find(booking.target.storeId)
      if (!(quantityOf(booking) > 0)) refuse('物料数量必须大于0')
    }
    return bookings.map(bookLine)
  }

  function bookLine(booking: Booking): Movement {
    const { kind, goodsId, staff, source = [], target, price, date = now(), sheetId, details } = booking
    const goodsCode = goods.find(goodsId)
    const number = quantityOf(booking)
    if (price !== undefined) buy(goodsCode, number, price)

    for (const part of source) {
      const position = positions.find(part.id)
      position.number -= part.number
      if (kind === 'outstore') position.waitConfirmOutstoreNumber += part.number
    }
    const arrival = target && kind !== 'outstore' ? positionAt(goodsId, target, date) : undefined
    if (arrival) arrival.number += number

    const from = source[0] && positions.find(source[0].id).store
    const to = target && referToStore(stores.find(target.storeId))
    return movements.add({
      kind,
      sheetId,
      goodsCode,
      number,
      price: price ?? goodsCode.costPrice,
      totalPrice: worth(price ?? goodsCode.costPrice, number),
      staff,
      date,
      from,
      to,
      store: to ?? from,
      source: source.map(({ id, number }) => ({ id, number, storeShelf: positions.find(id).storeShelf })),
      positionId: arrival?.id,
      storeShelf: arrival?.storeShelf,
      isConfirm: false,
      isCancel: false,
      ...details,
    })
  }

  /** Lets the goods of a stock-out arrive. Answers the line of the stock-in that this makes. */
  function confirm(line: Movement, arrival: Pick<Booking, 'staff' | 'date' | 'sheetId'> & { shelfId?: string }) {
    if (!isPending(line) || !line.to) refuse('该出库单已处理')
    for (const { id, number } of line.source) positions.find(id).waitConfirmOutstoreNumber -= number
    line.isConfirm = true
    return bookLine({
      ...arrival,
      kind: 'instore',
      goodsId: line.goodsCode.id,
      number: line.number,
      target: { storeId: line.to.id, shelfId: arrival.shelfId },
      details: { type: StorageInstoreTypes.outstore, outstore: { id: line.sheetId, from: line.from } },
    })
  }

  /** Takes lines back, all or none. They stay in the log as cancelled; for an edit, remove them from it afterwards. */
  function cancel(...lines: Movement[]): void {
    for (const { isCancel, isConfirm, positionId } of lines) {
      if (isCancel) refuse('该记录已作废')
      if (isConfirm) refuse('已确认的出库不能作废')
      const arrived = lines.filter((line) => line.positionId === positionId).map(({ number }) => number)
      if (positionId) demand(positions.find(positionId), sum(arrived))
    }
    for (const line of lines) {
      if (line.positionId) positions.find(line.positionId).number -= line.number
      for (const { id, number } of line.source) {
        positions.find(id).number += number
        if (line.kind === 'outstore') positions.find(id).waitConfirmOutstoreNumber -= number
      }
      line.isCancel = true
    }
  }

  for (const { goodsId, place, number } of openingStock(company)) {
    positionAt(goodsId, place, timeOf('09:00', 200 + (number % 90))).number = number
  }
  return { positions, movements, positionAt, held, available, book, confirm, cancel }
})

export function quantityOf({ source, number = 0 }: Pick<Booking, 'source' | 'number'>): number {
  return source ? sum(source.map((part) => part.number)) : number
}

/** What lay in the stores before the log begins. Every eleventh goods code is out of stock. */
function openingStock(company: Company) {
  const { main, branch, placesIn, personalStoreOf } = storesOf(company)
  const shelf = (storeId: string, turn: number) => {
    const places = placesIn(storeId)
    return { storeId, shelfId: places[turn % places.length]?.id }
  }
  return catalogueOf(company).goods.rows.flatMap(({ id: goodsId, isPhysical, costPrice, unit }, turn) => {
    if (!isPhysical || turn % 11 === 10) return []
    const pieces = costPrice > 50_000 ? 4 + (turn % 3) : 12 + ((turn * 7) % 40)
    const number = pieces * 10 + (/[米升克]/.test(unit) ? 1005 : 0)
    const holder = personalStoreOf(company.staff.rows[turn % 4]!)!
    return [
      { goodsId, place: shelf(main.id, turn), number },
      ...(turn % 5 === 0 ? [{ goodsId, place: { storeId: main.id }, number: 20 }] : []),
      ...(turn % 3 === 0 ? [{ goodsId, place: shelf(branch.id, turn / 3), number: 30 }] : []),
      ...(turn % 5 === 1 ? [{ goodsId, place: { storeId: holder.id }, number: 20 }] : []),
    ]
  })
}
