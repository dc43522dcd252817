import type { SheetKind } from '../../../src/api/storage/relevancy'
import { toStorageNumber } from '../../../src/utils/amounts'
import { now } from '../../clock'
import type { Company } from '../../company'
import { pageOf, rangeInFen } from '../../list'
import { tell } from '../../messages'
import { type Call, type Operations, refuse, variants } from '../../operation'
import { ordersOf } from '../../orders'
import { refer } from '../../reference'
import type { Fields } from '../../request'
import { sheetsOf, showSheet } from '../../sheets'
import { copyTo, flowsFor, personOf } from '../../sheets/flows'
import { amountOf } from '../../sheets/office'
import { printQuotation } from '../../sheets/printing'
import { aboutSheet } from '../../sheets/pushed'
import { type Sheet, statusesOf } from '../../sheets/records'
import { catalogueOf } from '../../stock/catalogue'

export const sheetPath = (kind: SheetKind, action: string) => `/v6/weixin.storage.${kind}/${action}`

/** A page of sheets, the latest first. */
export function pageOfSheets(company: Company, sheets: readonly Sheet[], request: Fields) {
  return pageOf(sheets.map((sheet) => showSheet(company, sheet)).reverse(), {
    ...request,
    totalPrice: rangeInFen(request.totalPrice),
    _sort: 'inTime desc',
  })
}

/** Whom each tab of the lists shows a sheet to */
const tabs: Record<string, (sheet: Sheet) => { id: string }[]> = {
  mine: ({ staff }) => [staff],
  apply: ({ approval }) => approval.currentState.staff,
  send: ({ send }) => send.currentState.history,
  related: ({ staff, approval: { currentState } }) => [staff, ...currentState.history, ...currentState.staff],
}

/** What requisitions, procurement requests and quotations have in common, and the unknown goods of requisitions. */
export default function sheets(company: Company): Operations {
  const office = sheetsOf(company)

  ordersOf(company).documentSources.push((order) => {
    const concerns = ({ relevancy }: Fields) => relevancy?.orderList?.some(({ id }: Fields) => id === order.id)
    const linked = (kind: SheetKind) =>
      office[kind].rows
        .filter((sheet) => [sheet, ...sheet.goodsCodeList].some(concerns))
        .map((sheet) => ({ ...showSheet(company, sheet), project: sheet.project ?? undefined }))
    return {
      offersheetList: linked('offersheet'),
      applysheetList: linked('applysheet'),
      procurementsheetList: linked('procurementsheet'),
    }
  })

  function edition(kind: SheetKind): Operations {
    const path = (action: string) => sheetPath(kind, action)
    const sheetIn = ({ data }: Call) => office[kind].find(data.id)

    /** Whoever has to decide is told, after the last decision its submitter and whoever gets a copy. */
    function announce(sheet: Sheet): void {
      const info = aboutSheet(company, sheet)
      const { staff: asked } = sheet.approval.currentState
      if (asked.length) {
        tell(company, asked, `user_v6_storage_${kind}_require`, info)
      } else {
        const answer = kind === 'offersheet' ? 'offersheet_result_client' : (`${kind}_result` as const)
        tell(company, [sheet.staff], `user_v6_storage_${answer}`, info)
        tell(company, sheet.send.currentState.history, `user_v6_storage_${kind}_sent`, info)
      }
    }

    return {
      ...variants(path('init'), {
        config: ({ data, staff }) => flowsFor(company, kind, staff, amountOf(data.goodsCodeList)),
      }),
      [path('add')]: ({ data, staff }) => announce(office.submit(kind, staff, data)),
      [path('getList')]: ({ data, staff }) => {
        const peopleOf = tabs[data.__type] ?? refuse('没有这个列表')
        const own = office[kind].rows.filter((sheet) => peopleOf(sheet).some(({ id }) => id === staff.id))
        return pageOfSheets(company, own, data)
      },
      [path('getInfo')]: (call) => showSheet(company, sheetIn(call)),
      ...variants(path('proceed'), {
        agree(call) {
          const sheet = sheetIn(call)
          office.decide(sheet, call.staff, 'agreed', call.data)
          if (kind === 'offersheet' && sheet.status === statusesOf(kind).agreed) printQuotation(sheet)
          announce(sheet)
        },
        refuse(call) {
          const sheet = sheetIn(call)
          office.decide(sheet, call.staff, 'refused', call.data)
          announce(sheet)
        },
      }),
      [path('send')]: (call) =>
        copyTo(
          sheetIn(call).send,
          call.data.staff.map(({ id }: Fields) => personOf(company.staff.find(id))),
        ),
      [path('cancel')]: (call) => office.cancel(sheetIn(call), call.staff, call.data.reason),
    }
  }

  function mapUnknownGoods({ data, staff }: Call): void {
    const sheet = office.applysheet.find(data.id)
    if (sheet.status !== statusesOf('applysheet').pending) refuse('该申请已处理')
    for (const [place, line] of sheet.goodsCodeList.entries()) {
      const mapping = data.goodsCodeList[place]
      if (!line.unknown || !mapping) continue
      const goodsCode = mapping.goodsCode ? catalogueOf(company).goods.find(mapping.goodsCode) : null
      const number = goodsCode ? toStorageNumber(mapping.number) : (line.unknown.history[0]?.from ?? line).number
      if (goodsCode === line.goodsCode && number === line.number) continue
      const to = { goodsCode, number }
      line.unknown.history.push({ staff: refer(staff), time: now(), from: { number: line.number }, to })
      Object.assign(line, to)
    }
  }

  return {
    ...edition('applysheet'),
    ...edition('procurementsheet'),
    ...edition('offersheet'),
    ...variants(sheetPath('applysheet', 'proceed'), { unknown: mapUnknownGoods }),
    ...variants(sheetPath('applysheet', 'getInfo'), {
      unknownHistory({ data }) {
        const sheet = office.applysheet.find(data.id)
        const corrections = sheet.goodsCodeList.flatMap(({ unknown }) => unknown?.history ?? [])
        return { ...showSheet(company, sheet), goodsCodeUnknownFixTimes: corrections.length }
      },
    }),
  }
}
