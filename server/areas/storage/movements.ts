/*
 * Handles stock-ins, stock-outs and deliveries, which share one set of operations built per kind,
 * with the extra steps of each laid on top. Documents come from the office, and each has lines
 * that are also listed singly as a log. A stock-out has a further stage, in which someone at the
 * receiving end confirms it, and messages go out as it is sent and confirmed. Orders also get
 * their linked documents from here, through a callback registered at start.
 */
import type { MovementKind } from '../../../src/api/storage/movement'
import type { Company } from '../../company'
import { pageOf } from '../../list'
import { tell } from '../../messages'
import { documentsOf, showDocument } from '../../movements'
import { aboutOutstore } from '../../movements/pushed'
import { type Document, isWaiting, mayEdit, mayVoid } from '../../movements/records'
import { type Call, type Operations, variants } from '../../operation'
import { ordersOf } from '../../orders'
import type { Fields } from '../../request'
import { stockOf } from '../../stock/stock'

const kinds: MovementKind[] = ['instore', 'outstore', 'delivery']
const path = (kind: MovementKind, action: string) => `/v6/weixin.storage.${kind}/${action}`

/** A list's request as a filter of the log. */
function entryFilter({ __context, customer, goodsList, goodsCodeList, ...request }: Fields): Fields {
  // The order of the keys matters: what follows the spread replaces fields of the same name in the
  // request. Project text is therefore wrapped as str, customer becomes client, and the sort is
  // fixed as newest first.
  return {
    goodsCode: goodsList ?? goodsCodeList,
    ...request,
    'goodsCode.id': __context?.goodsCodeId,
    project: { str: request.project },
    client: customer,
    _sort: 'date desc',
  }
}

/**
 * A project's wygroup is preferred as the client, with customer as the fallback; a line without a
 * project gets undefined.
 */
const withClient = (line: Fields) => ({ ...line, client: line.project?.wygroup ?? line.project?.customer })

/** A document is listed when one of its lines passes the filter. */
function pageOfDocuments(documents: Document[], { _page, _limit, ...request }: Fields) {
  // Paging is taken off beforehand, since it applies to documents and not to lines. One passing
  // line is enough, and the document is then shown whole: with three lines of which one matches,
  // it still counts once.
  const passing = documents.filter(({ lines }) => pageOf(lines.map(withClient), entryFilter(request)).count > 0)
  return pageOf(passing.map(showDocument).reverse(), { _page, _limit, _sort: 'date desc' })
}

/**
 * A document may be linked as a whole or through single lines, so both places are searched. A
 * missing link or orderList counts as no match.
 */
function concerns({ relevancy, lines }: Document, orderId: string): boolean {
  const links = [relevancy, ...lines.map((line) => line.relevancy)]
  return links.some((one) => one?.orderList?.some(({ id }: Fields) => id === orderId))
}

/** Stock-ins, stock-outs and deliveries with their logs. */
export default function movements(company: Company): Operations {
  const office = documentsOf(company)
  const log = stockOf(company).movements

  // The callback reads the rows when it is called, so it reflects later bookings too. It returns
  // instoreList, outstoreList and deliveryList, without cancelled documents.
  ordersOf(company).documentSources.push((order) => {
    const linked = (kind: MovementKind) =>
      office[kind].rows.filter((one) => !one.head.isCancel && concerns(one, order.id))
    return Object.fromEntries(kinds.map((kind) => [`${kind}List`, linked(kind).map(showDocument)]))
  })

  // The three flags depend on the staff member who asks, so the same document can come with
  // different ones for different people.
  function details(kind: MovementKind, { data, staff }: Call) {
    const document = office[kind].find(data.id)
    return {
      ...showDocument(document),
      __allowEdit: mayEdit(document, staff),
      __allowCancel: mayVoid(document, staff),
      __allowConfirm: office.canReceive(document, staff),
    }
  }

  // flatMap makes a new array, so reversing it does not disturb the stored documents.
  const entries = (kind: MovementKind) => office[kind].rows.flatMap(({ lines }) => lines.map(withClient)).reverse()

  /** Whoever may take over the goods of a stock-out is told of them, its sender that they have arrived. */
  function announce(document: Document): void {
    // Serves both after adding and after confirming, and picks the message by the document's
    // state. A document that is neither waiting nor confirmed causes no message.
    if (isWaiting(document)) {
      const takers = company.staff.rows.filter((one) => office.canReceive(document, one))
      tell(company, takers, 'user_v6_storage_outstore_require', aboutOutstore(document))
    } else if (document.head.isConfirm) {
      tell(company, [document.head.staff], 'user_v6_storage_outstore_result', aboutOutstore(document))
    }
  }

  const operationsOf = (kind: MovementKind): Operations => ({
    [path(kind, 'add')]: ({ data, staff }) => announce(office.add(kind, staff, data)),
    [path(kind, 'edit')]: ({ data, staff }) => office.edit(office[kind].find(data.id), staff, data),
    ...variants(path(kind, 'getList'), {
      [kind]: ({ data }) => pageOfDocuments(office[kind].rows, data),
      [`${kind}Log`]: ({ data }) => pageOf(entries(kind), entryFilter(data)),
    }),
    ...variants(path(kind, 'getInfo'), {
      [kind]: (call) => details(kind, call),
      [`${kind}Log`]: ({ data }) => log.find(data.id),
    }),
  })

  const cancel =
    (kind: MovementKind) =>
    ({ data, staff }: Call) =>
      office.cancel(office[kind].find(data.id), staff, data.reason)

  // Without a project no elevator matches, and the list is empty.
  function elevatorList({ data: { project, ...search } }: Call) {
    const elevators = company.elevators.rows.filter(({ plot }) => plot.id === project?.id)
    return pageOf(
      elevators.map(({ id, info }) => ({ id, info: { position: info.position } })),
      search,
    )
  }

  return Object.assign({}, ...kinds.map(operationsOf), {
    [path('instore', 'init')]: () => ({ instoreDateSwitch: 1, instore_storeShelf_must: 0 }),
    [path('outstore', 'init')]: () => ({ outstoreDateSwitch: 1 }),
    [path('delivery', 'init')]: () => ({ deliveryDateSwitch: 1, deliveryGoodsLinkOffersheet: 0 }),
    ...variants(path('delivery', 'init'), { elevatorList }),
    ...variants(path('instore', 'getList'), {
      // Shows the stock-outs this staff member may receive, whereas the list of the same name
      // under outstore shows each one still waiting.
      pendingOutstore: ({ data, staff }) =>
        pageOfDocuments(
          office.outstore.rows.filter((one) => office.canReceive(one, staff)),
          data,
        ),
    }),
    ...variants(path('outstore', 'getList'), {
      pendingOutstore: ({ data }) => pageOfDocuments(office.outstore.rows.filter(isWaiting), data),
    }),
    ...variants(path('outstore', 'process'), {
      cancel: cancel('outstore'),
      confirm({ data, staff }) {
        // The receipt has to come before announce, which looks at the document's state to tell the
        // sender instead of the takers.
        const document = office.outstore.find(data.id)
        office.receive(document, staff, data.goodsList)
        announce(document)
      },
    }),
    [path('instore', 'cancel')]: cancel('instore'),
    [path('delivery', 'cancel')]: cancel('delivery'),
  })
}
