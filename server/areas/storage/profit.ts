import { divide, multiply } from '../../../src/utils/amounts'
import { dayOf, now, spanOf } from '../../clock'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { sumOf, totalsOf } from '../../ledger/books'
import { pageOf, rangeInFen } from '../../list'
import { type Call, type Operations, variants } from '../../operation'
import { refer } from '../../reference'
import type { Fields } from '../../request'
import { storageBillsOf } from '../../storageBills'
import { groupsOf } from '../../storageBills/office'
import { priceOf, showStorageBill } from '../../storageBills/records'

const path = (action: string) => `/v6/weixin.storage.profit/${action}`
const amounts = ['billMoney', 'totalCostPrice', 'totalSellPrice', 'totalInstallPrice'] as const
const amountFilters = [...amounts, 'happenedMoney', 'overMoney', 'profit']

function spanOfPeriod({ __dateType, __index }: Fields) {
  const [year, part = 1] = __index ?? []
  const months = { year: 12, quarter: 3, month: 1 }[String(__dateType)]
  if (!months) return { first: 0, last: Infinity }
  return { first: spanOf(`${year}-${(part - 1) * months + 1}`)!.first, last: spanOf(`${year}-${part * months}`)!.last }
}

/** What the bills raised in a period have brought in against the cost of their goods. */
export default function profit(company: Company): Operations {
  const ledger = ledgerOf(company)
  const office = storageBillsOf(company)
  company.managersOnly.push(/^\/v6\/weixin\.storage\.profit\//)

  function linesIn(period: Fields) {
    const { first, last } = spanOfPeriod(period)
    return office
      .all()
      .filter(({ inTime }) => inTime >= first && inTime <= last)
      .flatMap((stored) => {
        const seller = company.staff.rows.find(({ id }) => id === stored.sellChargeMan?.id)
        const bill = { ...ledger.showBill(stored), clientTeam: seller && refer(seller.clientTeam) }
        return bill.goodsList.map((line) => ({ ...line, billMoney: priceOf(line), bill }))
      })
  }
  type Line = ReturnType<typeof linesIn>[number]

  function figuresOf(lines: Line[]) {
    const bills = [...new Set(lines.map(({ bill }) => bill))]
    const totals = totalsOf(lines, amounts)
    const profit = totals.billMoney - totals.totalCostPrice
    return {
      ...totals,
      ...totalsOf(bills, ['happenedMoney', 'overMoney']),
      profit,
      profitRate: divide(profit, totals.billMoney, 4),
      goodsCount: new Set(lines.map(({ goodsCode }) => goodsCode.id)).size,
      billCount: bills.length,
      billIds: bills.map(({ id }) => id),
    }
  }

  function unitPricesOf(lines: Line[]) {
    const number = sumOf(lines, (line) => line.number)
    const perUnit = (name: (typeof amounts)[number]) =>
      divide(
        sumOf(lines, (line) => line[name]),
        number / 10,
        0,
      )
    return {
      number,
      costPrice: perUnit('totalCostPrice'),
      sellPrice: perUnit('totalSellPrice'),
      installPrice: perUnit('totalInstallPrice'),
    }
  }

  /** What each breakdown has a row for */
  const subjects = {
    project: ({ bill: { project, client } }: Line) => ({ id: project?.id, project, client }),
    staff: ({ bill: { sellChargeMan } }: Line) => ({ id: sellChargeMan?.id, sellChargeMan }),
    team: ({ bill: { clientTeam } }: Line) => ({ id: clientTeam?.id, clientTeam }),
    goods: ({ goodsCode }: Line) => ({ id: goodsCode.id, goodsCode }),
  }

  function breakdown(type: keyof typeof subjects, lines: Line[]) {
    return groupsOf(lines, (line) => subjects[type](line).id).map((group) => ({
      ...subjects[type](group[0]),
      ...figuresOf(group),
      ...(type === 'goods' && unitPricesOf(group)),
    }))
  }

  function list({ data: { staffName, teamName, profitRate, _sort, ...request } }: Call) {
    const rows = breakdown(request.__type, linesIn(request))
    return pageOf(
      rows.map((row) => ({ ...row, percent: multiply(row.profitRate, 100) })),
      {
        ...request,
        ...Object.fromEntries(amountFilters.map((name) => [name, rangeInFen(request[name])])),
        'sellChargeMan.str': staffName,
        'clientTeam.str': teamName,
        percent: profitRate,
        _sort: _sort?.replace('costMoney', 'totalCostPrice'),
      },
    ).list
  }
  const rows = (call: Call) => ({ list: list(call) })

  return {
    [path('getInfo')]({ data }) {
      const lines = linesIn(data)
      return {
        ...figuresOf(lines),
        endDate: dayOf(Math.min(now(), spanOfPeriod(data).last)),
        projectCount: breakdown('project', lines).length,
        staffCount: breakdown('staff', lines).length,
        teamCount: breakdown('team', lines).length,
      }
    },
    ...variants(path('getList'), {
      project: rows,
      staff: rows,
      team: rows,
      goods: rows,
      bill({ data: { ids = [], _page, _limit } }) {
        const bills = office.all().filter(({ id }) => ids.includes(id))
        return { list: pageOf(bills.reverse(), { _page, _limit }).list.map((bill) => showStorageBill(ledger, bill)) }
      },
    }),
  }
}
