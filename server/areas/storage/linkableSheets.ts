/*
 * Lists the sheets that a stock-in, stock-out or delivery may be linked to, and adds to each of
 * their lines how much is available in the chosen store.
 */
import type { SheetKind } from '../../../src/api/storage/relevancy'
import { StorageOffersheetStatus } from '../../../src/utils/enums/storage/offersheet'
import type { Company } from '../../company'
import { type Operation, type Operations, variants } from '../../operation'
import { sheetsOf } from '../../sheets'
import { statusesOf } from '../../sheets/records'
import { stockOf } from '../../stock/stock'
import { pageOfSheets } from './sheets'

/** The approved sheets, whose lines a stock-in, a stock-out or a delivery can serve. */
export default function linkableSheets(company: Company): Operations {
  const approved =
    (kind: SheetKind): Operation =>
    ({ data: { store, ...request } }) => {
      const wanted = [statusesOf(kind).agreed, StorageOffersheetStatus.customerAgreed]
      // The status is set after the request is spread, so a status sent by the form cannot widen
      // the list.
      const page = pageOfSheets(company, sheetsOf(company)[kind].rows, { ...request, status: wanted })
      // Runs after paging, so stock is looked up just for the sheets on the page. Lines without a
      // goods code get 0. The number is written into the line itself, which is how it reaches the
      // returned page.
      for (const line of page.list.flatMap(({ goodsCodeList }) => goodsCodeList)) {
        const storeNumber = line.goodsCode ? stockOf(company).available(line.goodsCode.id, store?.id ?? store) : 0
        Object.assign(line, { storeNumber })
      }
      return page
    }

  return {
    ...variants('/v6/weixin.storage.instore/init', { procurementsheetList: approved('procurementsheet') }),
    ...variants('/v6/weixin.storage.outstore/init', {
      applysheetList: approved('applysheet'),
      offersheetList: approved('offersheet'),
    }),
    ...variants('/v6/weixin.storage.delivery/init', { offersheetList: approved('offersheet') }),
  }
}
