/*
 * Books cash records that carry no `proofs`, so they move account balances but leave the amounts
 * of bills and contracts as they were. All go through `book`, which fills in the common fields and
 * uses the second account unless another is passed. The staff, the plots, two accounts and the
 * trees of fund types and payways must be filled before this runs.
 */
import { AccountantCashNature } from '../../src/utils/enums/accountant/cash'
import { timeOf } from '../clock'
import type { Company } from '../company'
import { refer } from '../reference'
import type { Ledger } from './books'
import type { Account, CashRecord } from './records'

/** The money of the last weeks that settles no bill: running costs, a receipt without a proof, advances to staff. */
export function seedCash(ledger: Ledger, { staff, plots }: Company): void {
  const { fundTypes, payways } = ledger
  const [wang, , , , sun] = staff.rows.map(refer)
  const [main, petty] = ledger.accounts.rows as [Account, Account]
  petty.chargeMan = [wang!, sun!]

  const typeNamed = (name: string) => fundTypes.refer(fundTypes.rows.find(({ title }) => title === name)?.id)
  const travel = fundTypes.plant('差旅&补贴', typeNamed('经营支出'))
  const office = fundTypes.plant('办公费', typeNamed('经营支出'))
  const [transfer, notes] = payways.rows.map(({ id }) => payways.refer(id))

  // `own` is spread last, so a caller can replace the defaults. `money` is in fen and stays
  // positive, since `changeBy` takes the sign from the nature.
  function book(
    nature: CashRecord['nature'],
    daysAgo: number,
    money: number,
    own: Partial<CashRecord>,
    account = petty,
  ) {
    ledger.cash.add({
      nature,
      money,
      cashTime: timeOf('00:00', daysAgo),
      payway: account === petty ? notes : transfer,
      cashAccount: { id: account.id, str: account.accountName },
      wbgroup: { staff: wang! },
      inTime: timeOf('15:30', daysAgo),
      ...own,
    })
  }

  const { receive, pay, borrow, repay } = AccountantCashNature
  // Counts down so that older weeks are booked first: week 8 gives 40000 fen 56 days ago and 19960
  // fen 54 days ago.
  for (let week = 8; week > 0; week -= 1) {
    const handler = sun!.str
    book(pay, week * 7, 30000 + week * 1250, {
      fundType: travel,
      unitName: '维保一部',
      handler,
      remark: '夜间抢修车费',
    })
    book(pay, week * 7 - 2, 12000 + week * 995, { fundType: office, unitName: '文汇办公用品商行', handler })
  }

  const advance = { fundType: typeNamed('往来借款'), unitName: '恒力机电安装工程队' }
  book(borrow, 20, 3000000, { ...advance, planTime: timeOf('00:00', -40), remark: '进场周转' }, main)
  // `borrowTime` repeats the day of the advance above. Together the two records lower the main
  // account by 2000000 fen.
  book(repay, 3, 1000000, { ...advance, borrowTime: timeOf('00:00', 20), remark: '归还第一笔' }, main)
  book(receive, 2, 8000, { fundType: office, unitName: '文汇办公用品商行', remark: '退回多付的货款' })

  const plot = plots.rows[0]!
  const payer = { unitName: plot.wygroup.str, project: refer(plot), client: plot.wygroup }
  const notice = { handler: sun!.str, remindStaff: [wang!], remark: '预收维保费，账单待补' }
  book(receive, 1, 1280000, { fundType: typeNamed('维保费'), ...payer, ...notice }, main)
}
