/*
 * Turns requests into stock-ins, stock-outs and deliveries and books their lines in the stock. The
 * lines of a document are the log's own entries, so `record` has to copy each change of the head
 * into them. What differs between the kinds comes from the editions, while the links of a line are
 * checked against its quantity. Only a stock-out has a second step: its receipt creates a
 * stock-in. Editing, receiving and voiding first ask whether the person may do so.
 */
import type { MovementKind } from '../../src/api/storage/movement'
import { StorageInstoreTypes } from '../../src/utils/enums/storage/instore'
import { now, timeOn } from '../clock'
import { Collection } from '../collection'
import type { Company } from '../company'
import { refuse } from '../operation'
import type { Staff } from '../people'
import { refer } from '../reference'
import type { Fields } from '../request'
import { quantityOf, stockOf } from '../stock/stock'
import { storesOf } from '../stock/stores'
import { editionsOf } from './editions'
import { keptLinks } from './links'
import { type Document, mayEdit, mayReceive, mayVoid } from './records'

export type MovementOffice = ReturnType<typeof movementOffice>

/** Keeps the documents, and moves the stock by them. It takes requests as the app sends them. */
export function movementOffice(company: Company) {
  const documents = {
    instore: new Collection<Document>('instores'),
    outstore: new Collection<Document>('outstores'),
    delivery: new Collection<Document>('deliveries'),
  }
  const editions = editionsOf(company)
  const stock = stockOf(company)
  const { stores, shelfIn } = storesOf(company)

  /** Writes into the head of a document, and so into each of its entries in the log. */
  function record(document: Document, fields: Fields = {}): Document {
    // The head is updated first, because the whole of it is then copied into the lines. `sheetId`
    // comes last, so no field of the head can replace it.
    Object.assign(document.head, fields)
    for (const line of document.lines) Object.assign(line, document.head, { sheetId: document.id })
    return document
  }

  const detailsOf = (kind: MovementKind, line: Fields, head: Fields, quantity: number) => ({
    remark: line.remark,
    ...editions[kind].details(line, head),
    ...keptLinks(company, kind, line.relevancy, quantity),
  })

  function add(kind: MovementKind, staff: Staff, request: Fields, inTime = now()): Document {
    const edition = editions[kind]
    // A falsy result of `timeOn` falls back to `inTime`, so the document is then dated when it was
    // entered.
    const head = { ...edition.head(request), staff: refer(staff), date: timeOn(request.date) || inTime, inTime }
    const sent: Fields[] = request[edition.lines]?.length ? request[edition.lines] : refuse('请至少选择一种物料')
    // All lines are worked out before anything is booked, so a refusal in the last one leaves the
    // stock untouched. The quantity comes from the booking, since the links may not claim more
    // than that.
    const bookings = sent.map((line) => {
      const booking = { ...edition.booking(line, head), kind, goodsId: line.goodsCode?.id }
      return {
        ...booking,
        staff: head.staff,
        date: head.date,
        details: detailsOf(kind, line, head, quantityOf(booking)),
      }
    })
    const { remark = null, relevancy } = request
    // `stock.book` is an argument, so it runs before the document is added, and if it throws, no
    // document is kept. `record` follows because the lines need the id that the collection gives.
    return record(documents[kind].add({ kind, head, remark, relevancy, lines: stock.book(...bookings) }))
  }

  /** Goods, quantities and stores stay as they are. */
  function edit(document: Document, staff: Staff, request: Fields): void {
    if (!mayEdit(document, staff)) refuse('该单据不能编辑')
    const { kind, lines } = document
    const head = editions[kind].head(request)
    // The changes to all lines are collected before the first is written, so a missing line or a
    // bad link refuses the edit as a whole. Links are checked against the booked number, not one
    // in the request.
    const changes = lines.map(({ id, number }) => {
      const line = request[editions[kind].lines]?.find((one: Fields) => one.id === id) ?? refuse('不能删除物料')
      return detailsOf(kind, line, head, number)
    })
    for (const [place, line] of lines.entries()) Object.assign(line, changes[place])
    record(Object.assign(document, { remark: request.remark, relevancy: request.relevancy }), head)
  }

  // The kind is tested first, since the other kinds have no `head.to` to read the store from.
  const canReceive = (document: Document, staff: Staff) =>
    document.kind === 'outstore' && mayReceive(document, staff, stores.find(document.head.to.id).chargeMan)

  /** Lets a stock-out arrive. Answers the stock-in that this makes. */
  function receive(document: Document, staff: Staff, goodsList: Fields[] = [], time = now()): Document {
    if (!canReceive(document, staff)) refuse('该出库单不能接收')
    const { from, to, staff: sender, date } = document.head
    // A line that `goodsList` does not mention keeps the shelf planned when the goods were sent.
    const lines = document.lines.map((line) => {
      const { toStoreShelf } = goodsList.find(({ id }) => id === line.id) ?? line
      line.toStoreShelf = shelfIn(to.id, toStoreShelf) ?? null
      return stock.confirm(line, { staff: refer(staff), date: time, shelfId: line.toStoreShelf?.id })
    })
    // From here on the stock-out no longer waits, so it cannot be received twice, edited or
    // voided.
    record(document, { isConfirm: true, confirm: { staff: refer(staff), time } })
    const outstore = { id: document.id, from, staff: sender, date }
    const head = {
      type: StorageInstoreTypes.outstore,
      store: to,
      outstore,
      staff: refer(staff),
      date: time,
      inTime: time,
    }
    // The type `outstore` in this head bars the stock-in from being edited or voided by itself.
    return record(documents.instore.add({ kind: 'instore', head, remark: null, lines }))
  }

  function cancel(document: Document, staff: Staff, reason: Fields, time = now()): void {
    if (!mayVoid(document, staff)) refuse('该单据不能作废')
    // The stock goes first: if it throws, the document is not marked as voided.
    stock.cancel(...document.lines)
    record(document, { isCancel: true, cancel: { staff: refer(staff), time, reason } })
  }

  return { ...documents, add, edit, canReceive, receive, cancel }
}
