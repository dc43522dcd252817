import type { SheetKind } from '../../src/api/storage/relevancy'
import type { Company } from '../company'
import { sheetsOf, showSheet } from '.'
import type { Sheet } from './records'

/** What a push message tells of the first, second … sheet of a kind: its author, or those who got a copy. */
export const pushedSheet = (kind: SheetKind, place: number, whom: 'author' | 'copied') => (company: Company) => {
  const sheet = sheetsOf(company)[kind].rows[place - 1]!
  return {
    ...aboutSheet(company, sheet),
    concerns: whom === 'copied' ? sheet.send.currentState.history : [sheet.staff],
  }
}

export function aboutSheet(company: Company, sheet: Sheet) {
  const { id, staff, status, project, totalPrice, goodsCodeList, approval, inTime } = sheet
  return {
    id,
    staff,
    status,
    project,
    totalPrice,
    approvalStaff: approval.currentState.history.at(-1),
    clientProcessInfo: sheet.clientProcessInfo && { staff },
    goodsCodeCount: goodsCodeList.length,
    totalNumber: showSheet(company, sheet).totalNumber,
    time: inTime,
  }
}
