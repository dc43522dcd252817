/*
 * Sets up three sample suppliers and, for each of them, articles drawn from the company's goods
 * catalogue. Suppliers are added first, since an article carries the id its supplier got from the
 * collection. An article copies the name, specification and unit of its goods and points back to
 * them by goodsCodeId.
 */
import { TicketKinds } from '../../src/utils/enums/accountant/ticketFields'
import { Collection } from '../collection'
import type { Reference } from '../reference'
import { shared } from '../shared'
import { catalogueOf } from './catalogue'

export interface Supplier {
  id: string
  name: string
  address: string
  linkMan: { name: string; mobile: string; weixin?: string; remark?: string; url?: string }[]
  webUrl?: string
  fit?: string
  ticket?: Record<string, string>
  ticketType?: Reference[] | null
  remark?: string
}

/** What a supplier offers, as a rule one of the company's goods codes. */
export interface Article {
  id: string
  supplierId: string
  goodsCodeId?: string
  code: string
  name: string
  specification: string
  unit: string
  images: { url: string }[]
  /** In fen */
  supplierPrice: number | null
  webUrl?: string
  remark?: string
}

export const suppliersOf = shared((company) => {
  const suppliers = new Collection<Supplier>('suppliers')
  const articles = new Collection<Article>('supplierArticles')

  const firms = [
    ['杭州恒驰电梯配件有限公司', '杭州市萧山区机电城3区12号', '马文斌'],
    ['湖州安捷机电有限公司', '湖州市南浔区工业园8号', '沈月'],
    ['宁波远望电气商行', '宁波市鄞州区五金市场B16', '何永康'],
  ] as const
  for (const [rank, [name, address, contact]] of firms.entries()) {
    const supplier = suppliers.add({
      name,
      address,
      linkMan: [{ name: contact, mobile: `1370000000${rank + 1}` }],
      webUrl: `shop${rank + 1}.example.com`,
      fit: '乘客电梯、载货电梯的常用配件',
      ticket: {
        name,
        address,
        tax: `91330109MA2B000${rank + 1}X`,
        bank: '钱塘银行',
        account: `330104016000008800${rank + 1}`,
      },
      ticketType: [TicketKinds.special],
    })
    for (const [place, goods] of catalogueOf(company).goods.rows.entries()) {
      // The place counts in the whole catalogue, goods that aren't physical included. The first
      // firm takes places 0, 2, 4, the second 0, 3, 6 and the third 0, 4, 8, so the ranges overlap
      // and some goods have several suppliers.
      if (!goods.isPhysical || place % (rank + 2) > 0) continue
      // A cost price of 1000 gives 1000 at the first firm and 1040 at the second. The third quotes
      // nothing, so readers must handle a null price.
      articles.add({
        supplierId: supplier.id,
        goodsCodeId: goods.id,
        code: goods.code.replace('WL', `G${rank + 1}-`),
        name: goods.name,
        specification: goods.specification,
        unit: goods.unit,
        images: goods.imageList,
        supplierPrice: rank === 2 ? null : Math.round(goods.costPrice * (1 + rank * 0.04)),
      })
    }
  }
  return { suppliers, articles }
})
