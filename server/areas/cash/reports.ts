/*
 * Builds fund reports from the ledger on demand, so no report is stored. A request names a period
 * type or a period id, which becomes a period with a first and last second. From these reportOn
 * works out balances and movements, and the handlers wrap them with what the viewer may see.
 * accountsOf is the gate that they share: the account figures, the name lists and the record lists
 * pass through it, while company-wide sums are added for managers alone.
 */
import { AccountantCashNature } from '../../../src/utils/enums/accountant/cash'
import { now, timeText } from '../../clock'
import type { Company } from '../../company'
import machineRoom from '../../files/machineRoom.svg?raw'
import { idOf } from '../../ids'
import { ledgerOf } from '../../ledger'
import { moneyOf, sumOf } from '../../ledger/books'
import { pageOf } from '../../list'
import { type Operations, Reply, refuse, variants } from '../../operation'
import type { Staff } from '../../people'
import { refer } from '../../reference'
import { store } from '../../uploads'
import { type Period, periodKeys, periodsOf, yesterday } from './periods'

const path = '/v6/weixin.count.cash/'
const { receive, pay, borrow, repay } = AccountantCashNature
/**
 * Pairs the words used in requests and answers with the ledger's natures. The same keys name the
 * sums in a report's total and are matched against tabType in cashList.
 */
const kinds = Object.entries({ income: receive, pay, lend: borrow, back: repay })
const checkId = idOf('report checks', 1)
const picture = store(new File([machineRoom], '对账单.svg', { type: 'image/svg+xml' }))

/**
 * Searches the periods of every type at once, so an id must be unique across types, not just
 * within one. An id that matches no period ends the request with a refusal.
 */
const periodOf = (id: unknown) => periodKeys.flatMap(periodsOf).find((one) => one.id === id) ?? refuse('报表不存在')

/** The fund reports. Who is no manager is sent the accounts in their charge, and no other figure. */
export default function reports(company: Company): Operations {
  const ledger = ledgerOf(company)

  // An account with nobody in charge is visible to managers alone.
  const accountsOf = (staff: Staff) =>
    ledger.accounts.rows.filter(({ chargeMan }) => staff.isManager || chargeMan.some(({ id }) => id === staff.id))
  const namesFor = (staff: Staff) => accountsOf(staff).map(({ id, accountName }) => ({ id, name: accountName }))
  const limited = (staff: Staff, data: unknown) =>
    new Reply({ data, appLimit: { isLimit: !staff.isManager, selfTotalConfig: namesFor(staff) } })
  // Both ends are inclusive, which is why the balance before a period is taken at first - 1 and
  // not at first.
  const recordsIn = ({ first, last }: Period) =>
    ledger.cash.rows.filter(({ cashTime }) => cashTime >= first && cashTime <= last)

  // The opening balance is never looked up as such; it follows from the closing balance and the
  // change. If an account holds 500 at first - 1 and 800 at last, money_change is 300, and a
  // manager's money_start_total is 800 - 300 = 500.
  function reportOn(period: Period, staff: Staff) {
    const { id, type, title, first, last } = period
    const totalConfigList = accountsOf(staff).map((account) => {
      const money_end_total = ledger.balanceOf(account, last)
      const money_change = money_end_total - ledger.balanceOf(account, first - 1)
      return { id: account.id, name: account.accountName, money_end_total, money_change }
    })
    const end = sumOf(totalConfigList, (account) => account.money_end_total)
    const change = sumOf(totalConfigList, (account) => account.money_change)
    // Sums the records of all accounts, not just the viewer's, so it may leave this function in
    // the managers' part of the answer alone.
    const total = Object.fromEntries(kinds.map(([kind, nature]) => [kind, moneyOf(recordsIn(period), nature)]))
    // For a period still running, last + 1 lies in the future, so inTime falls back to the
    // present. For staff who are no managers the spread of false adds no keys, which keeps the
    // company's sums out of their answer.
    return {
      id,
      type,
      dateStr: { [type]: title },
      timeRange: [first, last],
      timeRangeStr: [`${timeText(first)}:00`, `${timeText(last)}:59`],
      inTime: Math.min(last + 1, now()),
      checkResId: id === yesterday().id ? checkId : '',
      totalConfigList,
      ...(staff.isManager && { money_start_total: end - change, money_end_total: end, money_change: change, total }),
    }
  }

  function check() {
    const { title, last } = yesterday()
    return {
      dataDay: title,
      wbgroup: { staff: refer(company.staff.rows[0]!) },
      inTime: last + 1,
      content: '基本户与银行对账单一致。\n备用金已盘点，账实相符。',
      remark: '预收的维保费待补账单',
      images: [picture],
    }
  }

  return {
    [`${path}lists`]({ data: { type, _page, _limit }, staff }) {
      // Pages the periods before reporting on them, so balances are worked out just for the page
      // shown.
      const { list } = pageOf(periodsOf(type), { _page, _limit })
      return limited(staff, { list: list.map((period) => reportOn(period, staff)) })
    },
    ...variants(`${path}lists`, {
      chartData({ staff }) {
        const series = periodKeys.map((type) => [type, periodsOf(type).map((period) => reportOn(period, staff))])
        return limited(staff, { ...Object.fromEntries(series), titleMsg: namesFor(staff) })
      },
      cashList({ data: { id, tabType, pageType, _page, _limit }, staff }) {
        const period = periodOf(id)
        // Narrows the viewer's own accounts, so a pageType naming an account outside their charge
        // yields an empty list instead of its records.
        const accounts = namesFor(staff).filter((account) => !pageType || account.id === pageType)
        const [, nature] = kinds.find(([kind]) => kind === tabType) ?? refuse('流水类型有误')
        // A record without a cash account is dropped too, since an undefined id equals none of the
        // accounts.
        const lines = recordsIn(period).filter(
          (record) => record.nature.id === nature.id && accounts.some(({ id }) => id === record.cashAccount?.id),
        )
        // Keyed by account id here, and spread after reportOn below so that it replaces the array
        // of the same name. The total next to it covers all matching lines, not just the page.
        const totalConfigList = Object.fromEntries(accounts.map((account) => [account.id, account]))
        return new Reply({
          data: { list: pageOf(lines, { _page, _limit, _sort: 'inTime desc' }).list },
          total: moneyOf(lines, nature),
          config: { ...reportOn(period, staff), totalConfigList },
        })
      },
    }),
    [`${path}find`]: ({ data, staff }) => limited(staff, reportOn(periodOf(data.id), staff)),
    ...variants(
      `${path}find`,
      { checkInfo: ({ data }) => (data.id === checkId ? check() : refuse('记录不存在')) },
      '__pageType',
    ),
  }
}
