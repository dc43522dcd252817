/*
 * Supplies the pick lists that storage forms offer: stores, plots, projects, begun orders, goods
 * in stock and the like. A common set is repeated under the init path of each document kind, and
 * some kinds then get lists of their own. Most lists go through searchIn, which adds keyword
 * search and paging to a function that yields rows.
 */
import type { Company } from '../../company'
import { idOf } from '../../ids'
import { ledgerOf } from '../../ledger'
import { pageOf } from '../../list'
import { type Call, type Operations, variants } from '../../operation'
import { ordersOf } from '../../orders'
import { catalogueOf, pageOfGoods } from '../../stock/catalogue'
import { stockOf } from '../../stock/stock'
import { storesOf } from '../../stock/stores'
import { suppliersOf } from '../../stock/suppliers'
import { store } from '../../uploads'

const documents = ['goodscode', 'applysheet', 'procurementsheet', 'offersheet', 'instore', 'outstore', 'delivery']
const init = (name: string) => `/v6/weixin.storage.${name}/init`

/** Forms name a record by its id, or by a reference. */
const idIn = (named?: string | { id?: string }) => (typeof named === 'string' ? named : named?.id)

/**
 * Takes a function instead of an array so that the rows are read anew at each request. Just the
 * keywords and the paging reach pageOf; other fields of the request have no effect here.
 */
const searchIn =
  (rows: () => readonly object[]) =>
  ({ data: { keywords, _page, _limit } }: Call) =>
    pageOf(rows(), { keywords, _page, _limit })

/** What the forms of all storage documents choose from, each at the `init` of its own. */
export default function choices(company: Company): Operations {
  const { categories, goods } = catalogueOf(company)
  const { stores, placesIn } = storesOf(company)
  const stock = stockOf(company)

  const customProjects = [
    { id: idOf('customProjects', 1), name: '老旧小区零星维修', remark: '街道办委托' },
    { id: idOf('customProjects', 2), name: '公司培训井道', remark: '' },
  ]

  // Orders whose startTime is 0 have not begun and are left out. The rest are cut down to the
  // fields a form needs and sorted with the latest start first.
  const begunOrders = (type: 'repair' | 'maintain') =>
    ordersOf(company)
      .ofType(type)
      .filter(({ startTime }) => startTime > 0)
      .map(({ id, orderid, elevator, clientgroup, startTime, endTime }) => ({
        id,
        orderid,
        elevator,
        clientgroup,
        startTime,
        endTime,
      }))
      .sort((a, b) => b.startTime - a.startTime)

  const forAll: Operations = {
    upload: ({ files }) => files.map(store),
    store: searchIn(() => stores.rows),
    plotList: searchIn(() => company.plots.rows.map(({ id, name, wygroup }) => ({ id, name, wygroup }))),
    v5ProjectList: searchIn(() =>
      ledgerOf(company).projects.rows.map(({ id, name, client }) => ({ id, name, client })),
    ),
    customProjectList: searchIn(() => customProjects),
    repairOrderList: searchIn(() => begunOrders('repair')),
    maintainOrderList: searchIn(() => begunOrders('maintain')),
    // A request without ids gets an empty list, since the optional call gives undefined and the
    // filter drops each row.
    fetchGoodsCodeList: ({ data }) => goods.rows.filter(({ id }) => data.ids?.includes(id)),
  }

  // The store is taken out of the request and used to narrow the stock itself; what remains
  // filters the goods, which pageOfGoods reaches through each position's goodsCode.
  const stockRows = ({ data: { store, ...request } }: Call) =>
    pageOfGoods(stock.held({ storeId: idIn(store) }), (position) => position.goodsCode, request)
  // The store has to be resolved here because searchIn ignores it, hence a new search is built for
  // each call.
  const storeShelf = (call: Call) => searchIn(() => placesIn(idIn(call.data.store)))(call)

  // The common set comes first and the special lists are laid over it. 'storestatistics' is not
  // among the documents, so it gets storeShelf alone.
  return Object.assign(
    {},
    ...documents.map((name) => variants(init(name), forAll)),
    variants(init('instore'), { storeShelf, supplier: searchIn(() => suppliersOf(company).suppliers.rows) }),
    variants(init('outstore'), {
      toStore: searchIn(() => stores.rows),
      goodsCategory: () => categories.rows,
      goodsList: stockRows,
      goodsSearch: stockRows,
      // Returns the stock positions of the chosen goods in the given store; without a list of
      // goods ids the result is empty.
      goodsStoreShelf: ({ data }) =>
        stock.held({ storeId: idIn(data.store) }).filter(({ goodsCode }) => data.list?.includes(goodsCode.id)),
    }),
    variants(init('delivery'), { goodsSearch: stockRows }),
    variants(init('storestatistics'), { storeShelf }),
  )
}
