/*
 * Sums up the positions of the stock into one row for each pair of store and goods code. `held`
 * supplies only positions where something lies or waits, so sold-out goods have no row, and each
 * group has at least one position to read the store and the earliest time from.
 */
import { sum } from '../../src/utils/amounts'
import { StorageStoreTypes } from '../../src/utils/enums/storage/goods'
import type { Company } from '../company'
import { isPending, type Position, stockOf, worth } from './stock'

/** The company's stores want three of everything. */
const safetyStock = 30

/** The stock by store and goods code, each with its shelves and the stock-outs that wait. */
export function holdings(company: Company, of: { goodsId?: string; storeId?: string } = {}) {
  const { held, movements } = stockOf(company)
  const groups = new Map<string, Position[]>()
  for (const position of held(of)) {
    // The joined ids also become the `id` of the row.
    const key = position.store.id + position.goodsCode.id
    groups.set(key, [...(groups.get(key) ?? []), position])
  }

  return [...groups].map(([id, positions]) => {
    const { store, goodsCode } = positions[0]!
    const number = sum(positions.map((one) => one.number))
    const waitConfirmOutstoreNumber = sum(positions.map((one) => one.waitConfirmOutstoreNumber))
    const totalNumber = number + waitConfirmOutstoreNumber
    // Only company stores have a safety stock. Goods waiting for confirmation don't count towards
    // it: 30 tenths free and 10 waiting raise the alert, 31 free don't.
    const safeNumber = store.type.id === StorageStoreTypes.company.id ? safetyStock : 0
    return {
      id,
      store,
      goodsCode,
      number,
      waitConfirmOutstoreNumber,
      totalNumber,
      totalCostPrice: worth(goodsCode.costPrice, totalNumber),
      totalSellGuidePrice: worth(goodsCode.sellGuidePrice, totalNumber),
      safeNumber,
      isAlert: safeNumber > 0 && number <= safeNumber,
      firstInstoreTime: Math.min(...positions.map((one) => one.firstInstoreTime)),
      storeShelfGoods: positions.map((one) => ({ ...one, totalNumber: one.number + one.waitConfirmOutstoreNumber })),
      waitConfirmOutstoreLogList: movements.rows.filter(
        (line) => isPending(line) && line.from?.id === store.id && line.goodsCode === goodsCode,
      ),
    }
  })
}
