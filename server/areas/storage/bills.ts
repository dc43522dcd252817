/*
 * Answers the requests about storage bills: listing them, gathering the deliveries not yet billed,
 * adding, changing, closing and removing. The office holds the bills and carries out the changes,
 * while the ledger supplies the money figures shown with them. Handlers that work on an existing
 * bill look it up by the request's id first, and several pass it through running before the office
 * may touch it.
 */
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { sumOf, totalsOf } from '../../ledger/books'
import { pageOf, rangeInFen } from '../../list'
import { type Call, type Operations, variants } from '../../operation'
import { storageBillsOf } from '../../storageBills'
import { belongingOf, groupIdOf, groupsOf } from '../../storageBills/office'
import { showStorageBill } from '../../storageBills/records'
import { store } from '../../uploads'
import { running } from '../finance/common'

const path = (action: string) => `/v6/weixin.storage.bill/${action}`

/** Bills over delivered goods. */
export default function bills(company: Company): Operations {
  const ledger = ledgerOf(company)
  const office = storageBillsOf(company)
  // Adds to a list shared by the whole company. The pattern is anchored at both ends, so add,
  // init, getList and getInfo stay outside it.
  company.managersOnly.push(/^\/v6\/weixin\.storage\.bill\/(edit|over|del)$/)

  function billList({ data: { _page, _limit, receiveStatus, notHappenedMoney, ...request } }: Call) {
    // Bills are turned into their shown form before filtering, because the filter and the totals
    // work on fields of that form. The map also makes a new array, so the later reverse leaves the
    // office's own order alone.
    const rows = office.all().map((bill) => showStorageBill(ledger, bill))
    const filter = { ...request, status: receiveStatus, notHappenedMoney: rangeInFen(notHappenedMoney) }
    // Filter and paging are two separate steps: total is summed over the filtered list before it
    // is cut to one page, so it does not change from page to page.
    const { list } = pageOf(rows.reverse(), filter)
    const total = totalsOf(list, ['billMoney', 'happenedMoney', 'notHappenedMoney', 'ticketMoney', 'overMoney'])
    return { ...pageOf(list, { _page, _limit }), total }
  }

  /** The filter and the sort are those of the deliveries, which are then put into groups. */
  function unbilledGroups({ data: { _page, _limit, ...request } }: Call) {
    const deliveries = office.unbilled().map((line) => ({
      ...line,
      ...belongingOf(line),
      money: { costPrice: line.price, totalCostPrice: line.totalPrice },
    }))
    // Filtering comes before grouping, so a group's total covers just the lines that passed.
    // Paging comes last and counts groups: five lines in two groups make two rows. The first line
    // speaks for its group, which requires that lines with the same groupIdOf share project and
    // client.
    const groups = groupsOf(pageOf(deliveries, { _sort: 'date desc', ...request }).list, groupIdOf).map((lines) => ({
      id: groupIdOf(lines[0]),
      group: { project: lines[0].project, client: lines[0].client },
      totalCostPrice: sumOf(lines, ({ totalPrice }) => totalPrice),
      deliveryList: lines,
    }))
    return pageOf(groups, { _page, _limit })
  }

  // The kind is the name of the ledger method that lists the entries. The totals come from the
  // bill itself, not from the page shown.
  function bookings(kind: 'cashOf' | 'invoicesOf', { data: { id, _page, _limit } }: Call) {
    const bill = office.find(id)
    const { happenedMoney, notHappenedMoney, ticketMoney } = ledger.showBill(bill)
    return {
      ...pageOf<object>(ledger[kind](bill), { _page, _limit }),
      total: { happenedMoney, notHappenedMoney, ticketMoney },
    }
  }

  // Takes the kind now and the request later, so that one function serves the three editable
  // fields below.
  const change =
    (kind: Parameters<typeof office.change>[0]) =>
    ({ data, staff }: Call) =>
      office.change(kind, running(office.find(data.id)), staff, data)
  const upload = ({ files }: Call) => files.map(store)

  return {
    ...variants(path('init'), {
      prepareAdd: ({ data }) => ({ id: data.id, goodsList: office.prepare(data.id, data.selected) }),
      uploadImage: upload,
      uploadFile: upload,
    }),
    [path('add')]: ({ data, staff }) => void office.add(staff, data),
    ...variants(path('getList'), { bill: billList, notBilledDelivery: unbilledGroups }),
    ...variants(path('getInfo'), {
      details: ({ data }) => showStorageBill(ledger, office.find(data.id)),
      cashList: (call) => bookings('cashOf', call),
      ticketList: (call) => bookings('invoicesOf', call),
    }),
    ...variants(path('edit'), {
      chargeMan: change('chargeMan'),
      sellChargeMan: change('sellChargeMan'),
      goodsPrice: change('goodsPrice'),
      // Appends to the files the bill already has, and does so without passing the bill through
      // running.
      file: (call) => void office.find(call.data.id).files.push(...upload(call)),
    }),
    [path('over')]: ({ data, staff }) => office.close(running(office.find(data.id)), staff, data.reason ?? {}),
    [path('del')]: ({ data }) => office.remove(office.find(data.id)),
  }
}
