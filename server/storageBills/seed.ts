/*
 * Raises sample bills over existing deliveries and brings them into different states. Each bill
 * goes through the office as a draft from a form would, and payments are then settled in the
 * ledger. At least four deliveries and four members of staff are needed.
 */
import { toYuan } from '../../src/utils/amounts'
import { day, dayOf, timeOf } from '../clock'
import type { Company } from '../company'
import { ledgerOf } from '../ledger'
import { settle } from '../ledger/seedMoney'
import { documentsOf } from '../movements'
import type { Staff } from '../people'
import { refer } from '../reference'
import { worth } from '../stock/stock'
import { type BillOffice, belongingOf, groupIdOf } from './office'

/** The four oldest deliveries are billed: one bill is open, one half paid, one paid, one closed by force. */
export function seedStorageBills(company: Company, office: BillOffice): void {
  const ledger = ledgerOf(company)
  const [wang, li, chen, zhao] = company.staff.rows as [Staff, Staff, Staff, Staff]
  const deliveries = documentsOf(company).delivery.rows

  // A negative place counts from the end, so -1 is the last delivery.
  function bill(place: number, seller: Staff) {
    const { lines } = deliveries.at(place)!
    const first = lines[0]!
    const groupId = groupIdOf(first)
    // Each delivery line becomes its own bill line. Prices go back to yuan because the office
    // expects yuan and converts them to fen.
    const goodsList = lines.map(({ id, goodsCode, number }) => ({
      deliveryIds: [id],
      totalSellPrice: toYuan(worth(goodsCode.sellGuidePrice, number)),
      totalInstallPrice: toYuan(worth(goodsCode.installGuidePrice, number)),
    }))
    const draft = {
      groupId,
      goodsList,
      chargeMan: [refer(wang)],
      sellChargeMan: refer(seller),
      payer: belongingOf(first).client?.str,
      payOrReceiveTime: dayOf(first.date + 14 * day),
      storageRemark: { content: '已与客户核对更换清单', imageList: [] },
    }
    // Raised two days after the delivery and due fourteen days after it.
    return office.add(wang, draft, first.date + 2 * day)
  }

  office.close(bill(-1, zhao), wang, { content: '质保期内，协商免收' }, timeOf('15:00', 200))

  const paid = bill(-2, chen)
  settle(ledger, paid, paid.billMoney, paid.payOrReceiveTime)

  const halfPaid = bill(-3, li)
  const takeOver = { chargeMan: [refer(wang), refer(li)], remark: '李明协助跟进收款' }
  office.change('chargeMan', halfPaid, wang, takeOver, timeOf('11:00', 100))
  // Rounded to whole fen: half of 1001 is settled as 501.
  settle(ledger, halfPaid, Math.round(halfPaid.billMoney / 2), halfPaid.payOrReceiveTime)

  bill(-4, li)
}
