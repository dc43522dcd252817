import type { SheetKind } from '../../src/api/storage/relevancy'
import type { Company } from '../company'
import { sheetsOf, showSheet } from '.'
import type { Sheet } from './records'

/** What a push message tells of the first, second … sheet of a kind. */
export const pushedSheet = (kind: SheetKind, place: number) => (company: Company) => {
  const sheet = sheetsOf(company)[kind].rows[place - 1]!
  const { staff, approval, send } = sheet
  const concerns = [staff, ...approval.currentState.history, ...send.currentState.history]
  return { ...aboutSheet(company, sheet), concerns }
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
