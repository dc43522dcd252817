/*
 * Serves the goods catalogue: searching it with live stock numbers, showing where one item is
 * held, who offers it and how it moved, and adding, editing or deleting it. Stock figures are not
 * read from the goods record but asked from the stock at each request. Both add and edit pass the
 * form through written, which checks it and builds the record to keep.
 */
import { sum, toFen } from '../../../src/utils/amounts'
import { ElevatorType } from '../../../src/utils/enums/basic/elevator'
import { EnumValues } from '../../../src/utils/enums/EnumMaker'
import type { Company } from '../../company'
import { pageOf, rangeInTenths } from '../../list'
import { type Call, type Operations, Reply, refuse, variants } from '../../operation'
import type { Fields } from '../../request'
import { catalogueOf, filedUnder, type Goods, pageOfGoods } from '../../stock/catalogue'
import { holdings } from '../../stock/holdings'
import { type Movement, stockOf } from '../../stock/stock'
import { suppliersOf } from '../../stock/suppliers'

const path = '/v6/weixin.storage.goodscode/'

/** The catalogue: its lists, what the tabs of a goods code show, and its upkeep. */
export default function goodsCode(company: Company): Operations {
  const { categories, labels, goods } = catalogueOf(company)
  const { suppliers, articles } = suppliersOf(company)
  const stock = stockOf(company)
  company.managersOnly.push(/^\/v6\/weixin\.storage\.goodscode\/(add|edit|del)$/)

  function list({ data: { store, number, remindTitle, remindTime, checkStoreId: _, ...request } }: Call) {
    // The copy's number is what is available in the chosen store, or without a store whatever
    // available gives for no store id. Goods with nothing available are dropped only when a store
    // was chosen, so the plain catalogue still lists them.
    const rows = goods.rows
      .map((one) => ({ ...one, number: stock.available(one.id, store?.id) }))
      .filter((row) => !store || row.number > 0)
    // The range for number is converted before it meets the rows, and the two remind fields are
    // nested to match the shape of the goods record.
    const filter = { number: rangeInTenths(number), remind: { title: remindTitle, time: remindTime } }
    return pageOfGoods(rows, (row) => row, { ...request, ...filter })
  }
  // The same handlers are used under several paths below, so a change here reaches each of them.
  const lists = { category: () => categories.rows, list, search: list }

  function suppliersOffering(goodsCodeId: string) {
    // A supplier without an article for this goods code yields an empty array, which flatMap
    // removes. For one with five articles, one of them this code, and three purchases of which one
    // was cancelled, goodsCount is 5 and historyProcurementCount is 2.
    return suppliers.rows.flatMap(({ id, name }) => {
      const offered = articles.rows.filter(({ supplierId }) => supplierId === id)
      const purchases = log('instore', goodsCodeId).filter(({ supplier, isCancel }) => supplier?.id === id && !isCancel)
      // The log is sorted newest first, so the first purchase left gives the latest price. With no
      // purchases the count is 0 and the price undefined.
      const history = { historyProcurementCount: purchases.length, latestProcurementPrice: purchases[0]?.price }
      const goodsList = offered.filter((one) => one.goodsCodeId === goodsCodeId).map((one) => ({ ...one, ...history }))
      return goodsList.length ? [{ id, name, goodsCount: offered.length, goodsList }] : []
    })
  }

  function distribution(goodsId: string) {
    const list = holdings(company, { goodsId })
    // Adds up one column over the holdings, so the totals agree with the rows sent beside them.
    const total = (name: 'number' | 'waitConfirmOutstoreNumber' | 'totalCostPrice') => sum(list.map((row) => row[name]))
    return {
      list,
      number: total('number'),
      waitConfirmOutstoreNumber: total('waitConfirmOutstoreNumber'),
      totalCostPrice: total('totalCostPrice'),
    }
  }

  // The descending sort is relied on by callers: suppliersOffering takes the first entry as the
  // latest, and the tabs below show the first ten.
  function log(kind: Movement['kind'], id: string): Movement[] {
    return stock.movements.list({ kind, goodsCode: { id }, _sort: 'date desc' }).list
  }
  const latest = (kind: Movement['kind']) => (call: Call) => pageOf(log(kind, call.data.id), { _limit: 10 })

  /** What a form has sent, as it is kept. The price to sell for changes only on request. */
  function written({ id, editSellGuidePrice, ...data }: Fields, before?: Goods): Omit<Goods, 'id'> {
    const required = { name: '物料名称', specification: '规格型号', unit: '计量单位', category: '物料分类' }
    // Stops at the first empty field in the order above, so the user is told of one at a time. The
    // category check also protects the read of data.category.id further down.
    for (const [name, label] of Object.entries(required)) if (!data[name]) refuse(`请填写${label}`)
    // The code is optional and several goods may lack one. Leaving out the record with the same id
    // lets an edit keep its own code.
    if (data.code && goods.rows.some((one) => one.code === data.code && one.id !== id)) refuse('物料号已存在')
    // Fields are copied one by one, so extra ones in the form are not stored. costPrice and
    // latestInstorePrice are carried over from the earlier record, or start at 0, whatever the
    // form says. An edit without editSellGuidePrice keeps the old selling price.
    return {
      code: data.code ?? '',
      name: data.name,
      specification: data.specification,
      unit: data.unit,
      isPhysical: Number(data.isPhysical),
      imageList: data.imageList ?? [],
      category: filedUnder(categories.find(data.category.id)),
      brand: data.brand ?? '',
      elevatorType: data.elevatorType ?? [],
      elevatorBrand: data.elevatorBrand ?? '',
      label: data.label ?? [],
      project: data.project ?? [],
      remind: data.remind,
      sellGuidePrice: before && !editSellGuidePrice ? before.sellGuidePrice : toFen(data.sellGuidePrice),
      installGuidePrice: toFen(data.installGuidePrice),
      costPrice: before?.costPrice ?? 0,
      latestInstorePrice: before?.latestInstorePrice ?? 0,
    }
  }

  return {
    ...variants(`${path}getList`, lists),
    ...variants('/v6/weixin.storage.common/getGoodsCode', lists),
    ...variants('/v6/weixin.storage.checkstore/init', {
      goodsCategory: lists.category,
      goodsList: list,
      goodsSearch: list,
    }),
    ...variants(`${path}getInfo`, {
      details: ({ data }) => goods.find(data.id),
      supplier: ({ data }) => suppliersOffering(data.id),
      storeGoods: ({ data }) => distribution(data.id),
      instore: latest('instore'),
      outstore: latest('outstore'),
      delivery: latest('delivery'),
    }),
    [`${path}init`]: () => ({ elevatorType: ElevatorType[EnumValues].map(({ id, str }) => ({ id, title: str })) }),
    ...variants(`${path}init`, { categoryList: lists.category, labelList: ({ data }) => labels.list(data) }),
    [`${path}add`]: ({ data }) => new Reply({ id: goods.add(written(data)).id }),
    // The stored record is handed to written as before; without it the edit would be treated as a
    // new item and its cost would fall back to 0.
    [`${path}edit`]: ({ data }) => void goods.edit({ id: data.id, ...written(data, goods.find(data.id)) }),
    // Refuses as long as the stock has a position for these goods, and removes the record
    // otherwise.
    [`${path}del`]: ({ data }) =>
      stock.held({ goodsId: data.id }).length ? refuse('该物料还有库存，不能删除') : goods.remove(data.id),
  }
}
