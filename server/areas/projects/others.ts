/*
 * Answers the detail blocks of a project under both the sales and the installation prefix, from
 * one shared set of functions. Each block filters another collection by the project's id, and
 * `others` joins four of them in one answer. Transfers, notices, cash and log are paged newest
 * first. Cash alone depends on who asks: the same right guards it inside the joint answer and on
 * its own.
 */
import { sum } from '../../../src/utils/amounts'
import { AccountantCashNature } from '../../../src/utils/enums/accountant/cash'
import type { Company } from '../../company'
import { handoversOf } from '../../handovers'
import { ledgerOf } from '../../ledger'
import { pageOf } from '../../list'
import { type Call, type Operations, refuse, variants } from '../../operation'
import { projectWorkOf } from '../../projects'
import { installPrefix, progressOf, salesPrefix } from '../../projects/records'

const profitRight = `${salesPrefix}project/getInfo_others_profit`

/** What other areas know of a project: its elevators, transfers, notices and money, and its log. */
export default function others(company: Company): Operations {
  const work = projectWorkOf(company)
  const { transfers, notices } = handoversOf(company)
  company.managersOnly.push(/getInfo_others_profit$/)

  const paging = ({ data: { _page, _limit } }: Call) => ({ _page, _limit, _sort: 'inTime desc' })
  const transfer = (call: Call) => transfers.list({ project: { id: call.data.id }, ...paging(call) })
  const notice = (call: Call) => notices.list({ project: { id: call.data.id }, ...paging(call) })
  const log = (call: Call) => work.log.list({ projectId: call.data.id, ...paging(call) })

  /** Whoever may not see the profit isn't sent it either. */
  function cash(call: Call) {
    // Undefined rather than a refusal, so that `others` can still send its other three blocks. The
    // separate `cash` block turns the same undefined into a 403.
    if (!company.mayUse(call.staff, profitRight)) return undefined
    const records = ledgerOf(company).cash.rows.filter(({ project }) => project?.id === call.data.id)
    // Adds up all the project's records, not just the page that is sent, so the totals stay the
    // same from page to page.
    const totalOf = ({ id }: { id: string }) =>
      sum(records.filter(({ nature }) => nature.id === id).map(({ money }) => money))
    return {
      ...pageOf(records, { ...paging(call), _sort: 'cashTime desc' }),
      total: { receiveMoney: totalOf(AccountantCashNature.receive), payMoney: totalOf(AccountantCashNature.pay) },
    }
  }

  const blocks: Operations = {
    others: (call) => ({ transfer: transfer(call), notice: notice(call), cash: cash(call), log: log(call) }),
    transfer,
    notice,
    cash: (call) => cash(call) ?? refuse('权限不足', 403),
    log,
    elevator: ({ data }) =>
      work.elevators.list({ projectId: data.projectId }).list.map((elevator) => {
        const item = work.itemWith(elevator)
        // An elevator without an item comes back with `selected` false and no progress, since
        // spreading undefined adds nothing.
        return { ...elevator, selected: Boolean(item), ...(item && progressOf(item)) }
      }),
  }
  return {
    ...variants(`${salesPrefix}project/getInfo`, blocks),
    ...variants(`${installPrefix}project/getInfo`, blocks),
  }
}
