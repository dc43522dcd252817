/*
 * Makes stocktaking plans from the stock that a store holds, and completes them by booking what
 * the counts differ by. A new plan gets a line for each chosen position, with the quantity held at
 * that moment. Counts are put on the lines through markLine. Completing needs a count on every
 * line; it then books the corrections together, notes the resulting stock on the lines and ends
 * the plan.
 */
import { StorageCheckStoreStatus } from '../../src/utils/enums/storage/checkStore'
import { now } from '../clock'
import { Collection } from '../collection'
import { documentsOf } from '../movements'
import { refuse } from '../operation'
import type { Reference } from '../reference'
import type { Fields } from '../request'
import { shared } from '../shared'
import { type Booking, type Position, stockOf } from '../stock/stock'
import { referToStore, storesOf } from '../stock/stores'
import { endPlan, type Line, type Plan, planTypes } from './plans'

/** The stocktaking plans, on the one stock. */
export const stocktakingOf = shared((company) => {
  // The documents book their past first.
  documentsOf(company)
  const stock = stockOf(company)
  const { stores } = storesOf(company)
  const plans = new Collection<Plan>('checkStores')
  const lines = new Collection<Line>('checkStoreLines')

  // The line starts uncounted and unhandled. It isn't attached to a plan here: the caller must put
  // it among the plan's lines.
  function addLine(fields: Pick<Line, 'goodsCode' | 'storeShelf' | 'number' | 'storeShelfGoodsId'>): Line {
    return lines.add({ ...fields, mark: null, process: null })
  }

  /** A spot check takes goods from all over the catalogue, the same ones each time. */
  function positionsFor({ store, type, typeNValue, typeStoreShelf }: Fields): Position[] {
    const held = stock.held({ storeId: store.id })
    if (type.isStoreShelf) return held.filter(({ storeShelf }) => storeShelf && typeStoreShelf?.includes(storeShelf.id))
    if (!type.isNValue) return held
    const kinds = [...new Set(held.map(({ goodsCode }) => goodsCode))]
    // With 20 kinds and 8 wanted the stride is 2: places 0, 2, 4 and so on give ten, cut to eight.
    // With 5 kinds the division gives 0, and the floor of 1 lets all five through; a stride of 0
    // would draw none. Kinds are told apart by object identity.
    const stride = Math.max(1, Math.floor(kinds.length / typeNValue))
    const drawn = kinds.filter((_, place) => place % stride === 0).slice(0, typeNValue)
    return held.filter(({ goodsCode }) => drawn.includes(goodsCode))
  }

  // A given inTime dates only the plan. The quantities are still those held when this is called.
  function add(staff: Reference, request: Fields, inTime = now()): Plan {
    const store = stores.find(request.store?.id ?? refuse('请选择库房'))
    const type = request.type ?? planTypes.all
    if (type.isStoreShelf && !request.typeStoreShelf?.length) refuse('请选择库位')
    const positions = positionsFor({ ...request, type })
    if (positions.length === 0) refuse('没有可盘点的物料')
    return plans.add({
      status: StorageCheckStoreStatus.pending,
      store: { ...referToStore(store), imageList: store.imageList },
      type,
      typeNValue: request.typeNValue,
      typeStoreShelf: request.typeStoreShelf,
      isBlindMode: Number(request.isBlindMode ?? 0),
      staff,
      extraStaff: request.extraStaff ?? [],
      inTime,
      lines: positions.map(({ id, goodsCode, storeShelf, number }) =>
        addLine({ goodsCode, storeShelf, number, storeShelfGoodsId: id }),
      ),
    })
  }

  const placeOf = ({ store }: Plan, { storeShelf }: Line) => ({
    storeId: store.id,
    shelfId: storeShelf ? storeShelf.id : undefined,
  })
  // Looks the stock up by goods and place, not by storeShelfGoodsId, which found goods lack.
  const positionOf = (plan: Plan, line: Line) => stock.positionAt(line.goodsCode.id, placeOf(plan, line))

  /** By the difference, so that what has come and gone since the plan was made still counts. */
  function correction(plan: Plan, line: Line, staff: Reference): Booking[] {
    const { id, number: available } = positionOf(plan, line)
    // A line noted at 50 and counted at 48 gives -2, even if only 30 are left by now, which makes
    // 28. The second bound keeps a loss from exceeding what is there: noted 50, counted 30, with
    // 10 left, books -10.
    const surplus = Math.max((line.mark?.number ?? line.number) - line.number, -available)
    if (surplus === 0) return []
    const booking = { kind: 'check', goodsId: line.goodsCode.id, staff, sheetId: plan.id } as const
    if (surplus > 0) return [{ ...booking, number: surplus, target: placeOf(plan, line) }]
    return [{ ...booking, source: [{ id, number: -surplus }] }]
  }

  function complete(plan: Plan, staff: Reference, remark?: Fields, time?: number): void {
    if (plan.lines.some(({ mark }) => !mark)) refuse('还有物料未盘点')
    stock.book(...plan.lines.flatMap((line) => correction(plan, line, staff)))
    // Read after the booking, so that the noted number includes the correction.
    for (const line of plan.lines) line.end = { realtimeNumber: positionOf(plan, line).number }
    endPlan(plan, StorageCheckStoreStatus.done, remark, time)
  }

  return { plans, add, addLine, positionOf, complete }
})
