/*
 * Turns paid deliveries into bills in the ledger and looks after those bills. The unbilled
 * deliveries of one project are prepared as lines per goods code, and add joins these with the
 * prices from the form. The link is the billId on each delivery line: add sets it, remove clears
 * it, and unbilled goes by it. Changes to a bill are logged on the bill itself.
 */
import { toFen } from '../../src/utils/amounts'
import { BillNature, BillTypes } from '../../src/utils/enums/accountant/bill'
import { StorageBillFromTypes } from '../../src/utils/enums/storage/bill'
import { StorageDeliveryIsFreeTypes } from '../../src/utils/enums/storage/delivery'
import { now, timeOn } from '../clock'
import type { Company } from '../company'
import { ledgerOf } from '../ledger'
import { sumOf } from '../ledger/books'
import { documentsOf } from '../movements'
import { refuse } from '../operation'
import type { Staff } from '../people'
import { refer } from '../reference'
import type { Fields } from '../request'
import type { Movement } from '../stock/stock'
import { isStorageBill, priceOf, type StorageBill, totalOf } from './records'

export type BillOffice = ReturnType<typeof billOffice>

/**
 * Groups come in the order in which their keys first appear, and rows keep their order within a
 * group: keys a, b, a give the first and third row, then the second. A group is created with its
 * first row, so none is empty. Object keys match by identity.
 */
export function groupsOf<Row>(rows: readonly Row[], keyOf: (row: Row) => unknown): [Row, ...Row[]][] {
  const groups = new Map<unknown, [Row, ...Row[]]>()
  for (const row of rows) {
    const group = groups.get(keyOf(row))
    if (group) group.push(row)
    else groups.set(keyOf(row), [row])
  }
  return [...groups.values()]
}

/**
 * The wygroup takes precedence over the customer as the client. Without a project there is no
 * client and the type is 'other'.
 */
export function belongingOf({ project }: Movement) {
  return {
    project: project && { id: project.id, str: project.str },
    client: project?.wygroup ?? project?.customer,
    projectType: project?.source === 'plot' ? 'videru' : 'other',
  }
}

/** Deliveries are billed by project. */
export const groupIdOf = ({ project }: Movement): string => project?.id || project?.str || ''

/**
 * Takes yuan and gives fen, so 12.5 becomes 1250. Zero is accepted; a missing price, a negative
 * one or a number sent as text is refused.
 */
function pricesOf({ totalSellPrice, totalInstallPrice }: Fields) {
  if (![totalSellPrice, totalInstallPrice].every((yuan) => Number.isFinite(yuan) && yuan >= 0)) refuse('物料报价有误')
  return { totalSellPrice: toFen(totalSellPrice), totalInstallPrice: toFen(totalInstallPrice) }
}

const someone = (chargeMan?: StorageBill['chargeMan']) => (chargeMan?.length ? chargeMan : refuse('请选择账单负责人'))

/** Raises bills over paid deliveries, and changes them. A billed delivery names its bill. */
export function billOffice(company: Company) {
  const ledger = ledgerOf(company)
  const documents = documentsOf(company)

  const all = () => ledger.bills.rows.filter(isStorageBill)
  const find = (id: unknown) => all().find((bill) => bill.id === id) ?? refuse('账单不存在')
  const deliveries = () => documents.delivery.rows.flatMap(({ lines }) => lines)

  function unbilled(): Movement[] {
    // A line without isFree counts as paid.
    const isPaid = ({ isFree }: Movement) => isFree?.id !== StorageDeliveryIsFreeTypes.isFree.id
    return deliveries().filter((line) => isPaid(line) && !line.isCancel && !line.billId)
  }

  // One id that is unknown, billed, canceled or of another group refuses the whole choice. The
  // result follows the order of the ids.
  function chosen(groupId: string, ids: string[] = []): Movement[] {
    const open = unbilled().filter((line) => groupIdOf(line) === groupId)
    if (ids.length === 0) refuse('请选择流转记录')
    return ids.map((id) => open.find((line) => line.id === id) ?? refuse('流转记录已生成账单或已作废'))
  }

  /** One line for each goods code among the deliveries */
  function prepare(groupId: string, ids?: string[]) {
    return groupsOf(chosen(groupId, ids), ({ goodsCode }) => goodsCode.id).map((lines) => ({
      deliveryIds: lines.map(({ id }) => id),
      goodsCode: lines[0].goodsCode,
      number: sumOf(lines, ({ number }) => number),
      totalCostPrice: sumOf(lines, ({ totalPrice }) => totalPrice),
    }))
  }

  function add(staff: Staff, draft: Fields, inTime = now()): StorageBill {
    const { groupId, payer, sellChargeMan, storageRemark, files = [] } = draft
    const typed: Fields[] = draft.goodsList ?? []
    // Checks the deliveries of all lines together, before anything is written.
    const covered = chosen(
      groupId,
      typed.flatMap(({ deliveryIds }) => deliveryIds),
    )
    // Goods, quantity and cost come from the deliveries, and only the selling and installation
    // prices from the form. The deliveries of one line must share a goods code, as just the first
    // prepared group is used.
    const goodsList = typed.map((line) => ({ ...prepare(groupId, line.deliveryIds)[0]!, ...pricesOf(line) }))
    const first = covered[0]!
    // The refusals among these fields happen before addBill runs, so a refused draft leaves no
    // bill. The quotation is kept only if all deliveries agree: 7 and 7 give 7, while 7 and 8 give
    // none.
    const bill = ledger.addBill({
      ...belongingOf(first),
      line: 'v6Storage',
      nature: BillNature.receive,
      type: ledger.billTypes.refer(BillTypes.repair.id),
      from: StorageBillFromTypes.freeDeliveryAutoBuild,
      offersheetId: covered.every(({ offersheetId }) => offersheetId === first.offersheetId)
        ? first.offersheetId
        : undefined,
      chargeMan: someone(draft.chargeMan),
      payOrReceiveTime: timeOn(draft.payOrReceiveTime) || refuse('请选择应收日期'),
      billMoney: totalOf(goodsList),
      goodsList,
      payer,
      sellChargeMan,
      storageRemark,
      files,
      editLog: [],
      wbgroup: { staff: refer(staff) },
      inTime,
    })
    // Needs the id of the new bill, and takes the deliveries out of unbilled.
    for (const line of covered) line.billId = bill.id
    return bill
  }

  /** Each makes a change, and answers what the log says of it. */
  const changes = {
    chargeMan(bill: StorageBill, { chargeMan }: Fields) {
      const beforeChargeMan = bill.chargeMan
      // An empty choice is refused before the assignment, so the bill keeps the people it had.
      bill.chargeMan = someone(chargeMan)
      return { beforeChargeMan, afterChargeMan: chargeMan }
    },
    sellChargeMan(bill: StorageBill, { sellChargeMan }: Fields) {
      const beforeSellChargeMan = bill.sellChargeMan
      bill.sellChargeMan = sellChargeMan
      return { beforeSellChargeMan, afterSellChargeMan: sellChargeMan }
    },
    // The old price is read before the line is overwritten. If selling 1000 and installing 200
    // become 900 and 200, the log shows 1200 and 1100, and the bill's total is summed anew from
    // its lines.
    goodsPrice(bill: StorageBill, request: Fields) {
      const line = bill.goodsList[request.goodsIndex] ?? refuse('物料不存在')
      const beforeGoodsPrice = priceOf(line)
      Object.assign(line, pricesOf(request))
      bill.billMoney = totalOf(bill.goodsList)
      return { goodsCode: { name: line.goodsCode.name }, beforeGoodsPrice, afterGoodsPrice: priceOf(line) }
    },
  }

  function change(kind: keyof typeof changes, bill: StorageBill, staff: Staff, request: Fields, time = now()): void {
    const { remark = '' } = request
    if (remark.trim().length < 5) refuse('请填写说明，至少5个字')
    const author = { ...refer(staff), mobile: staff.mobile, headimgurl: staff.headimgurl }
    // The change runs while the entry is being built, so a refused change leaves no entry. The
    // newest entry comes first.
    bill.editLog.unshift({ type: { id: kind }, staff: author, time, remark, ...changes[kind](bill, request) })
  }

  // Only notes the ending and its reason. The deliveries keep their billId, so they can't be
  // billed again.
  function close(bill: StorageBill, staff: Staff, { content, imageList = [] }: Fields, time = now()): void {
    bill.overMsg = { staff: refer(staff), time, reason: content || refuse('请填写终结原因'), imageList }
  }

  /** Its deliveries can be billed again. */
  function remove(bill: StorageBill): void {
    const { id } = bill
    // Checked first, so that a refusal leaves the bill and its deliveries linked.
    if (ledger.cashOf(bill).length || ledger.invoicesOf(bill).length) refuse('账单已收款或已开票，不能删除')
    for (const line of deliveries()) if (line.billId === id) line.billId = undefined
    ledger.removeBill(id)
  }

  return { all, find, unbilled, prepare, add, change, close, remove }
}
