// What the three kinds of document make of a request, which comes in units and yuan.
import type { MovementKind } from '../../src/api/storage/movement'
import { toFen, toStorageNumber } from '../../src/utils/amounts'
import { StorageInstoreTypes } from '../../src/utils/enums/storage/instore'
import type { Company } from '../company'
import { refuse } from '../operation'
import { type Reference, refer } from '../reference'
import type { Fields } from '../request'
import type { Booking } from '../stock/stock'
import { referToStore, storesOf } from '../stock/stores'
import { suppliersOf } from '../stock/suppliers'

/**
 * The order matters: `head` runs first and checks the request, and its result is passed to the
 * other two, which can then rely on its stores. An edit uses `head` and `details` but never
 * `booking`.
 */
interface Edition {
  /** The field of the request that holds the lines */
  lines: string
  head(request: Fields): Fields
  /** What a line says, all of which an edit may change */
  details(line: Fields, head: Fields): Fields
  /** How a new line moves the stock */
  booking(line: Fields, head: Fields): Pick<Booking, 'source' | 'target' | 'number' | 'price'>
}

export function editionsOf(company: Company): Record<MovementKind, Edition> {
  const { stores, shelfIn } = storesOf(company)
  const { suppliers } = suppliersOf(company)

  const storeOf = (named: Reference | null, label: string) =>
    named ? referToStore(stores.find(named.id)) : refuse(`请选择${label}`)

  /** A typed name that is unknown makes a new supplier. */
  function supplierOf(named?: Reference | string | null): Reference | null {
    // An empty name ends here too, so it never becomes a supplier.
    if (!named) return null
    if (typeof named !== 'string') return named
    const known = suppliers.rows.find(({ name }) => name === named)
    // The new supplier is added at once, so a second line with the same typed name finds it
    // instead of adding another.
    return refer(known ?? suppliers.add({ name: named, address: '', linkMan: [] }))
  }

  const sourceOf = ({ source = [] }: Fields) =>
    source.map(({ id, number }: Fields) => ({ id, number: toStorageNumber(number) }))

  return {
    instore: {
      lines: 'goodsCodeList',
      head: ({ store, buyStaff }) => ({
        type: StorageInstoreTypes.procurement,
        store: storeOf(store, '入库库房'),
        buyStaff: buyStaff ?? refuse('请选择采购人'),
      }),
      // Only a missing price is refused. A price of 0 passes, because `??` lets it through.
      details: ({ price, totalPrice, supplier, paymentType }) => ({
        price: toFen(price ?? refuse('请填写物料价格')),
        totalPrice: toFen(totalPrice),
        supplier: supplierOf(supplier),
        paymentType,
      }),
      booking: ({ number, price, storeShelf }, { store }) => ({
        number: toStorageNumber(number),
        price: toFen(price),
        target: { storeId: store.id, shelfId: shelfIn(store.id, storeShelf)?.id },
      }),
    },
    outstore: {
      lines: 'goodsList',
      head({ from, to }) {
        // Without `from` the comparison is skipped, and `storeOf` below asks for the missing
        // store. Otherwise two empty fields would count as the same store.
        if (from && from.id === to?.id) refuse('去向不能与出库库房相同')
        return { from: storeOf(from, '出库库房'), to: storeOf(to, '去向') }
      },
      // The shelf is looked up in the receiving store. It is only planned here: the arrival may
      // name another.
      details: ({ toStoreShelf }, { to }) => ({ toStoreShelf: shelfIn(to.id, toStoreShelf) ?? null }),
      booking: (line, { to }) => ({ source: sourceOf(line), target: { storeId: to.id } }),
    },
    delivery: {
      lines: 'goodsList',
      head: ({ store, isFree, type, project, elevator }) => ({
        store: storeOf(store, '流转来源'),
        isFree: isFree ?? refuse('请选择是否有偿'),
        type,
        project: project ?? refuse('请选择项目'),
        elevator,
      }),
      // Only the first linked quotation is noted. Without links the id is undefined.
      details: ({ relevancy }) => ({ offersheetId: relevancy?.offersheetInfo?.list[0]?.offersheet.id }),
      // A delivery has a source but no target, whereas a stock-out names both.
      booking: (line) => ({ source: sourceOf(line) }),
    },
  }
}
