import { sum, toStorageNumber } from '../../../src/utils/amounts'
import { StorageStoreTypes } from '../../../src/utils/enums/storage/goods'
import type { Company } from '../../company'
import { pageOf, rangeInFen, rangeInTenths } from '../../list'
import { type Call, type Operations, refuse, variants } from '../../operation'
import { refer } from '../../reference'
import { catalogueOf, pageOfGoods } from '../../stock/catalogue'
import { holdings } from '../../stock/holdings'
import { stockOf } from '../../stock/stock'
import { storesOf } from '../../stock/stores'

const shelfStock = '/v6/weixin.storage.storeshelfgoods/'
const statistics = '/v6/weixin.storage.storestatistics/'

type Kind = 'company' | 'staff'

function figuresOf(rows: ReturnType<typeof holdings>) {
  return {
    count: new Set(rows.map(({ goodsCode }) => goodsCode)).size,
    totalNumber: sum(rows.map(({ totalNumber }) => totalNumber)),
    costPrice: sum(rows.map(({ totalCostPrice }) => totalCostPrice)),
    sellGuidePrice: sum(rows.map(({ totalSellGuidePrice }) => totalSellGuidePrice)),
  }
}

/** The one stock by shelf, by store and in sums, and moves from shelf to shelf. */
export default function stockFigures(company: Company): Operations {
  const { categories } = catalogueOf(company)
  const { stores, shelfIn } = storesOf(company)
  const stock = stockOf(company)

  const storesOfKind = (kind: Kind) => stores.rows.filter(({ type }) => type.id === StorageStoreTypes[kind].id)

  function summary(kind: Kind) {
    const rows = holdings(company).filter(({ store }) => store.type.id === StorageStoreTypes[kind].id)
    const { totalNumber, ...figures } = figuresOf(rows)
    return { ...figures, number: totalNumber, storeCount: storesOfKind(kind).length }
  }

  function storeList({ data: { v6StorageGoods: wanted, ...request } }: Call) {
    const rows = storesOfKind(request.__storeType === 'store' ? 'company' : 'staff').map((store) => ({
      ...store,
      v6StorageGoods: figuresOf(holdings(company, { storeId: store.id })),
    }))
    const v6StorageGoods = {
      count: wanted?.count,
      totalNumber: rangeInTenths(wanted?.totalNumber),
      costPrice: rangeInFen(wanted?.costPrice),
      sellGuidePrice: rangeInFen(wanted?.sellGuidePrice),
    }
    return pageOf(rows, { ...request, v6StorageGoods })
  }

  function goodsList({ data: { storeId, goodsCodeId, type: _, ...request } }: Call) {
    const rows = holdings(company, { storeId: stores.find(storeId).id, goodsId: goodsCodeId })
    return pageOfGoods(rows, ({ goodsCode }) => goodsCode, {
      ...request,
      totalNumber: rangeInTenths(request.totalNumber),
      totalCostPrice: rangeInFen(request.totalCostPrice),
      totalSellGuidePrice: rangeInFen(request.totalSellGuidePrice),
    })
  }

  function shelfLines({ data: { store, ...request } }: Call) {
    const rows = holdings(company, { storeId: stores.find(store?.id).id }).flatMap((row) => row.storeShelfGoods)
    return pageOfGoods(rows, ({ goodsCode }) => goodsCode, { ...request, number: rangeInTenths(request.number) })
  }

  /** Only those of which the store holds something */
  function category({ data }: Call) {
    const held = stock.held({ storeId: data.store?.id }).flatMap(({ goodsCode }) => goodsCode.category.top)
    return categories.rows
      .filter(({ id }) => held.some((one) => one.id === id))
      .map(({ id, fid, title, thumbnail }) => ({ id, fid, name: title, thumbnail }))
  }

  function move({ data, staff }: Call): void {
    const { id, store, goodsCode, storeShelf } = stock.positions.find(data.shelfGoodsId)
    const isInCharge = stores.find(store.id).chargeMan.some((keeper) => keeper.id === staff.id)
    if (!isInCharge && !staff.isManager) refuse('只有库房负责人可以移动位置')
    if (!(data.number > 0)) refuse('请填写移动数量')
    const shelf = shelfIn(store.id, data.shelfTo) ?? refuse('请填写目标货架位置')
    if (storeShelf && storeShelf.id === shelf.id) refuse('物料已在该货架位置')
    stock.book({
      kind: 'shelve',
      goodsId: goodsCode.id,
      staff: refer(staff),
      source: [{ id, number: toStorageNumber(data.number) }],
      target: { storeId: store.id, shelfId: shelf.id },
    })
  }

  return {
    ...variants(`${shelfStock}init`, { store: ({ data }) => pageOf(storesOfKind('company'), data) }),
    ...variants(`${shelfStock}getList`, { category, list: shelfLines, search: shelfLines }),
    ...variants(`${statistics}getInfo`, {
      main: () => ({ company: summary('company'), staff: summary('staff') }),
      storeList,
      goodsList,
    }),
    [`${statistics}storeShelfGoodsTransfer`]: move,
  }
}
