import { toFen } from '../../../src/utils/amounts'
import { TicketKinds } from '../../../src/utils/enums/accountant/ticketFields'
import { EnumValues } from '../../../src/utils/enums/EnumMaker'
import type { Company } from '../../company'
import { pageOf, rangeInTenths } from '../../list'
import { documentsOf } from '../../movements'
import { type Call, type Operations, Reply, refuse, variants } from '../../operation'
import type { Fields } from '../../request'
import { type Article, type Supplier, suppliersOf } from '../../stock/suppliers'
import { store } from '../../uploads'

const path = (action: string) => `/v6/weixin.storage.supplier/${action}`

/** So many articles stand in a supplier's row of the list. */
const shownArticles = 4

/** Suppliers and their articles. What was bought from them stands in the log of stock-ins. */
export default function supplierArea(company: Company): Operations {
  const { suppliers, articles } = suppliersOf(company)
  const documents = documentsOf(company)
  company.managersOnly.push(/^\/v6\/weixin\.storage\.supplier\/(add|edit)$/)

  /** The latest first */
  function purchasesFrom(supplierId: string) {
    const lines = documents.instore.rows.flatMap((document) => document.lines)
    return lines
      .filter(({ supplier, isCancel }) => supplier?.id === supplierId && !isCancel)
      .sort((a, b) => b.date - a.date)
  }

  const purchasesOf = ({ supplierId, goodsCodeId }: Article) =>
    purchasesFrom(supplierId).filter(({ goodsCode }) => goodsCode.id === goodsCodeId)
  const showArticle = (article: Article) => ({ ...article, latestProcurementPrice: purchasesOf(article)[0]?.price })
  const offeredBy = (id: string) => articles.rows.filter(({ supplierId }) => supplierId === id).reverse()

  function rowOf({ id, name }: Supplier, keywords: string) {
    const offered = offeredBy(id)
    const found = keywords ? offered.filter((article) => article.name.includes(keywords)) : []
    const others = offered.filter((article) => !found.includes(article))
    const purchases = purchasesFrom(id)
    return {
      id,
      name,
      goodsNumber: offered.length,
      historyProcurement: purchases.length > 0,
      historyProcurementCount: purchases.length,
      latestProcurementDate: purchases[0]?.date ?? 0,
      matchGoodsList: found.slice(0, shownArticles),
      notMatchGoodsList: others.slice(0, Math.max(0, shownArticles - found.length)),
    }
  }

  function list({ data: { keywords = '', ...request } }: Call) {
    const rows = suppliers.rows.map((supplier) => rowOf(supplier, keywords))
    return pageOf(
      rows.filter(({ name, matchGoodsList }) => name.includes(keywords) || matchGoodsList.length > 0),
      request,
    )
  }

  /** The article that was tapped comes first. */
  function shop({ data: { id, clicked, keywords = '', _page, _limit } }: Call) {
    const found = offeredBy(id)
      .filter(({ name, specification }) => `${name} ${specification}`.includes(keywords))
      .sort((a, b) => Number(b.id === clicked) - Number(a.id === clicked))
    const { list, count } = pageOf(found, { _page, _limit })
    return { supplier: { name: suppliers.find(id).name }, list: list.map(showArticle), count }
  }

  function supplierOf({ id, name, address = '', linkMan = [], ...further }: Fields) {
    if (suppliers.rows.some((other) => other.name === name && other.id !== id)) refuse('供应商名称已存在')
    return { ...further, name: name || refuse('请填写供应商名称'), address, linkMan }
  }

  function saveArticle({ data }: Call) {
    const { id, code = '', images = [], supplierPrice = null, webUrl, remark } = data
    const fields = {
      name: data.name || refuse('请填写物料名称'),
      specification: data.specification || refuse('请填写规格型号'),
      unit: data.unit || refuse('请填写计量单位'),
      supplierPrice: supplierPrice === null ? null : toFen(supplierPrice),
      code,
      images,
      webUrl,
      remark,
    }
    const saved = id
      ? articles.edit({ ...fields, id })
      : articles.add({ ...fields, supplierId: suppliers.find(data.supplierId).id })
    return new Reply({ id: saved.id })
  }

  return {
    ...variants(path('init'), {
      upload: ({ files }) => files.map(store),
      ticketType: ({ data }) =>
        pageOf(
          TicketKinds[EnumValues].map(({ id, str }) => ({ id, title: str })),
          data,
        ),
    }),
    [path('getList')]: list,
    ...variants(path('getInfo'), {
      details: ({ data }) => suppliers.find(data.id),
      goods: shop,
      procurementHistory: ({ data: { id, number, ...request } }) =>
        pageOf(purchasesFrom(id), { ...request, number: rangeInTenths(number) }),
    }),
    [path('add')]: ({ data }) => new Reply({ id: suppliers.add(supplierOf(data)).id }),
    [path('edit')]: ({ data }) => void suppliers.edit({ ...supplierOf(data), id: data.id }),
    ...variants(path('goods'), {
      add: saveArticle,
      find: ({ data }) => showArticle(articles.find(data.id)),
      procurementHistory: ({ data }) => ({ list: purchasesOf(articles.find(data.id)).slice(0, data._limit) }),
    }),
  }
}
