// What the push messages tell of the company's money.
import { toYuan } from '../../../src/utils/amounts'
import { dayOf } from '../../clock'
import type { Company } from '../../company'
import { idOf } from '../../ids'
import { ledgerOf } from '../../ledger'
import type { CashRecord } from '../../ledger/records'
import { dueLoans } from './loans'
import { yesterday } from './periods'

/**
 * The amount is in yuan with two decimals: 123450 fen become "1234.50".
 */
export function aboutCash({ id, nature, money, cashTime, fundType, project, client }: CashRecord) {
  return {
    id,
    nature,
    money: toYuan(money).toFixed(2),
    date: dayOf(cashTime),
    unitName: fundType?.name,
    projectName: project?.str,
    clientName: client?.str,
  }
}

/** Of the first record that somebody is to be told about */
export function cashNotice(company: Company) {
  // An empty list of people is passed over like a missing one. If no record qualifies, the notice
  // is an empty object.
  const record = ledgerOf(company).cash.rows.find(({ remindStaff }) => remindStaff?.length)
  return record ? aboutCash(record) : {}
}

export function dailyReportNotice() {
  // The id is that of yesterday's report, so the message can lead to it, and the period's title
  // serves as the date.
  const { id, title } = yesterday()
  return { id, title: '昨日资金流水', dateStr: title }
}

/**
 * Counts at the moment of asking, with overdue loans included.
 */
export const loanNotice = (company: Company) => ({
  id: idOf('loan notices', 1),
  title: '即将到期的借款',
  num: dueLoans(company).length,
})
