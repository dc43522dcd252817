/*
 * Fills a new company with a history of documents by sending requests through the office, so
 * seeded records pass the same checks as those from the app. Small helpers build the lines and the
 * requests, with prices in yuan. The order of the calls matters: the purchases come first, because
 * later lines look up what the main store holds at that moment. The dates are passed in separately
 * and do not follow that order.
 */
import type { SheetKind } from '../../src/api/storage/relevancy'
import { multiply, toYuan } from '../../src/utils/amounts'
import { EnumValues } from '../../src/utils/enums/EnumMaker'
import { StorageDeliveryIsFreeTypes, StorageDeliveryTypes } from '../../src/utils/enums/storage/delivery'
import { StorageInstoreGoodsCodePaymentType } from '../../src/utils/enums/storage/instore'
import { timeOf } from '../clock'
import type { Company } from '../company'
import { ledgerOf } from '../ledger'
import type { Staff } from '../people'
import { refer } from '../reference'
import type { Fields } from '../request'
import { sheetsOf } from '../sheets'
import { catalogueOf } from '../stock/catalogue'
import { stockOf } from '../stock/stock'
import { storesOf } from '../stock/stores'
import { suppliersOf } from '../stock/suppliers'
import type { MovementOffice } from './office'

const note = (content: string) => ({ content, imageList: [] })
const at = (daysAgo: number) => timeOf('10:20', daysAgo)

/** A year of buying and delivering. Of the stock-outs the first waits, the second is received, the third voided. */
export function seedMovements(company: Company, office: MovementOffice): void {
  // The fourth member is skipped. The others act as buyers, senders and receivers below.
  const [wang, li, chen, , sun] = company.staff.rows as [Staff, Staff, Staff, Staff, Staff]
  const { named } = catalogueOf(company)
  const { main, branch, personalStoreOf } = storesOf(company)
  const suppliers = suppliersOf(company).suppliers.rows
  const rope = '限速器钢丝绳'

  /** The link to the first line of the approved sheet of a kind */
  function serving(kind: SheetKind, number: number) {
    // The second sheet of the kind is used, and `number` is the share of the line that serves it.
    // For a stock-in or stock-out that share may not exceed the line's quantity.
    const { id, goodsCodeList } = sheetsOf(company)[kind].rows[1]!
    return { relevancy: { [`${kind}Info`]: { list: [{ id: goodsCodeList[0]!.id, [kind]: { id }, number }] } } }
  }

  // `turn` picks the supplier and the payment type together. Ten at 6.8 yuan make a `totalPrice`
  // of 68.
  function bought(name: string, number: number, turn: number, price = toYuan(named(name).costPrice)) {
    const supplier = refer(suppliers[turn]!)
    const paymentType = StorageInstoreGoodsCodePaymentType[EnumValues][turn]
    return { goodsCode: named(name), number, price, totalPrice: multiply(price, number), supplier, paymentType }
  }

  function taken(name: string, number: number, more?: Fields) {
    // Only the first position held in the main store is used, so it has to cover the whole number,
    // or the booking is refused.
    const [{ id } = {}] = stockOf(company).held({ goodsId: named(name).id, storeId: main.id })
    return { goodsCode: named(name), source: [{ id, number }], ...more }
  }

  const buy = (staff: Staff, daysAgo: number, goodsCodeList: Fields[], remark?: Fields) =>
    office.add('instore', staff, { store: main, buyStaff: refer(sun), goodsCodeList, remark }, at(daysAgo))
  const send = (to: unknown, daysAgo: number, goodsList: Fields[], remark?: Fields) =>
    office.add('outstore', wang, { from: main, to, goodsList, remark }, at(daysAgo))

  function deliver(staff: Staff, daysAgo: number, target: Fields, goodsList: Fields[]) {
    const head = { store: main, isFree: StorageDeliveryIsFreeTypes.notFree, type: StorageDeliveryTypes.install }
    // `target` is spread after the defaults, so it can replace `isFree` or `type`, as the free
    // delivery and those to the project do.
    return office.add('delivery', staff, { ...head, relevancy: { orderList: [] }, ...target, goodsList }, at(daysAgo))
  }

  function toPlot(place: number) {
    const plot = company.plots.rows[place]!
    // The plot needs at least one elevator. Without one the destructuring throws.
    const { id, info } = company.elevators.rows.find((one) => one.plot.id === plot.id)!
    return {
      project: { ...refer(plot), source: 'plot', wygroup: plot.wygroup },
      elevator: [{ id, str: info.position }],
    }
  }

  const cups = { ...bought('油杯', 10, 1, 6.8), ...serving('procurementsheet', 10), remark: note('余下20个下周到') }
  // The last line overrides its supplier with null, which gives a stock-in line without one.
  buy(wang, 1, [cups, bought('平层感应器', 2, 0), { ...bought('楼层按钮', 6, 2), supplier: null }], note('常用件补库'))
  office.cancel(buy(wang, 7, [bought('熔断器', 20, 2)]), wang, note('型号买错，已退货'), at(6))
  // Runs from the oldest purchase to the latest, with the price rising from 420 fen (432 - 12) to
  // 431. The twelve purchases bring in 240 of the rope, from which the lines below draw.
  for (let month = 12; month > 0; month--) buy(sun, month * 30, [bought(rope, 20, 0, toYuan(432 - month))])

  send(branch, 2, [taken(rope, 12.5), taken('门滑块', 4)], note('分库备货'))
  // The empty list leaves the planned shelves as they are. The receiver has to be a manager or in
  // charge of the branch store, or `receive` refuses.
  office.receive(send(branch, 20, [taken(rope, 12.5)]), sun, [], at(19))
  office.cancel(send(branch, 9, [taken(rope, 12.5)]), wang, note('分库还有存货'), at(8))
  office.receive(send(personalStoreOf(li), 1, [taken('靴衬', 4, serving('applysheet', 4))]), li, [], at(1))

  const site = ledgerOf(company).projects.rows[0]!
  const project = { ...refer(site), source: 'project', customer: site.client }
  const toSite = { project, type: StorageDeliveryTypes.project }
  // The 1 has no effect on what is kept: a delivery serves its quotation with the line's full
  // quantity, here 2.
  deliver(chen, 1, toPlot(0), [taken('层门门锁', 2, serving('offersheet', 1))])
  deliver(wang, 5, toPlot(0), [taken(rope, 12.5)])
  deliver(li, 8, { ...toPlot(1), isFree: StorageDeliveryIsFreeTypes.isFree }, [taken('油杯', 2)])
  office.cancel(deliver(li, 11, toPlot(1), [taken('门挂轮', 2)]), li, note('录错项目'), at(10))
  // Turns 3 and 7, which are 45 and 230 days ago, go to the project and the rest to the first
  // three plots in rotation. The rope grows by one each turn, from 4 to 11, which makes 60 in all.
  for (const [turn, daysAgo] of [3, 14, 26, 45, 70, 110, 160, 230].entries()) {
    const target = turn % 4 === 3 ? toSite : toPlot(turn % 4)
    const goodsList = [taken(rope, 4 + turn), taken(['门滑块', '楼层按钮', '熔断器'][turn % 3]!, 2)]
    deliver([li, chen, wang][turn % 3]!, daysAgo, target, goodsList)
  }
}
