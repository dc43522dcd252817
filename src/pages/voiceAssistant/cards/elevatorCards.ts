/*
 * Turns the answers about elevators into cards. `elevatorCards` maps the kind of an answer to the
 * function that builds its card from `scope`, `params` and the figures sent along. `scope`
 * supplies the words of the sentence, while `params` supplies the filters for the page behind the
 * link. The sentences go through `stating`, so what is shown and what is spoken come from the same
 * pieces.
 */
import dayjs from 'dayjs'
import type { ElevatorRecord } from '@/api/basic/elevator'
import type { Period, PlotGroup, ResultParams, ResultScope } from '@/api/voiceAssistant'
import type { InitializePayload } from '@/mixins/pageRecord'
import { finiteNumber } from '@/utils/amounts'
import { day } from '@/utils/formats'
import { openPage } from '@/utils/helpers/openPage'
import { openResult } from '../results/entry'
import { type Card, type CardRow, details, narrowedTo, plotRow, type Result, red, spaced, stating, words } from './card'
import { referenceTo } from './presets'

/**
 * Partial data is possible, so the readers of these totals fall back to 0.
 */
type Totals = { total: { plotCount?: number; elevatorCount?: number } }

const openElevator = ({ id }: ElevatorRecord) => openPage('pages/basic/elevator/info', { id })

/** One plot has been named already, several are counted. */
const amongPlots = ({ plot }: ResultScope, plotCount = 0) => `${plot ? ',' : `有${plotCount}个项目，`}共涉及`

function overview({
  scope,
  params,
  count = 0,
  stopMaintainCount,
}: Result<{ count: number; stopMaintainCount: number }>): Card {
  // With a member of staff the sentence runs "张三负责共 12 台电梯", without one "共有 12 台电梯", each after
  // the group and plot if there are any.
  const prefix = words(scope.wygroup, scope.plot, scope.staff ? `${scope.staff}负责共` : '共有')
  // An empty array adds nothing when it is spread into the sentence, so a count of zero leaves out
  // the whole clause and not just its number.
  const stopped = finiteNumber(stopMaintainCount) ? ['，其中停保', red(stopMaintainCount), '台'] : []
  const filter = {
    plot: referenceTo(params.plot),
    wygroup: referenceTo(params.wygroup),
    ...(params.staff && { 'clientgroup.staff': [params.staff] }),
  }
  // The filter travels in an event to the page that opens and not in its address, as a path within
  // that page's data and the value to put there.
  const data: InitializePayload = { setData: [['filter.data', filter]] }
  return {
    ...stating(prefix, red(count), '台电梯', ...stopped),
    link: details(() =>
      openPage(
        'pages/basic/elevator/index',
        { initializeAfterNavigationEvent: 1 },
        { emits: [{ name: 'initialize', data }] },
      ),
    ),
  }
}

/**
 * A person without an id cannot be filtered by, so null is sent in that case.
 */
function planFilter({ plot, staff }: ResultParams) {
  return {
    emits: [{ name: 'initialize' as const, data: { plot: referenceTo(plot), staff: staff?.id ? staff : null } }],
  }
}

function maintenanceOverdue({ scope, params, total }: Result<Totals>): Card {
  return {
    ...stating(
      scope.plot,
      '当前',
      amongPlots(scope, total?.plotCount),
      red(total?.elevatorCount ?? 0),
      '台电梯超期未保',
    ),
    link: details(() => openPage('pages/maintain/index', { status: 'EXCEED' }, planFilter(params))),
  }
}

/** The table of the plan spans this month and the next. */
function isMonthOfPlan([start, end]: Period): boolean {
  // Both ends must match to the second: the first second of the month and its last. A single day,
  // a week or a missing period therefore fails.
  return [dayjs(), dayjs().add(1, 'month')].some(
    (month) => start === month.startOf('month').unix() && end === month.endOf('month').unix(),
  )
}

function openPlan(params: ResultParams): void {
  const { time = [] } = params
  // A period that is exactly this month or the next opens the table. Any other opens the calendar
  // at its first day, and without a period at the start of the current month.
  if (isMonthOfPlan(time)) openPage('pages/maintain/index', {}, planFilter(params))
  else openPage('pages/maintain/calendar', { date: time[0] ?? dayjs().startOf('month').unix() }, planFilter(params))
}

function maintenanceDue({ scope, params, total }: Result<Totals>): Card {
  // Without a period in the answer the sentence speaks of tomorrow.
  const prefix = words(scope.plot, scope.staff, scope.time || '明日')
  return {
    ...stating(prefix, amongPlots(scope, total?.plotCount), red(total?.elevatorCount ?? 0), '台电梯保养'),
    link: details(() => openPlan(params)),
  }
}

function expiringContracts(
  data: Result<{ count: number; plotCount: number; remindContract: number; list: ElevatorRecord[] }>,
): Card {
  // The defaults apply to undefined only. The 45 days appear in the sentence alone and do not
  // filter the list.
  const { scope, params, count = 0, plotCount, remindContract = 45, list = [] } = data
  return {
    ...stating(scope.plot, `近${remindContract}天`, amongPlots(scope, plotCount), red(count), '台电梯维保合同即将到期'),
    rows: list.map((elevator) => ({
      title: elevator.plot?.str,
      note: [elevator.info?.position, ' ', red(`结束日期: ${day(elevator.contract?.endDate)}`)],
      open: () => openElevator(elevator),
    })),
    link: details(() => openResult('elevatorContractWillExpire', { scope, params })),
  }
}

/**
 * The rows are typed as elevator and plot at once, since the same field carries either, depending
 * on whether the question named a plot.
 */
type Tests = Result<{
  count: number
  plotCount: number
  remindAnnualInspection: number
  list: (ElevatorRecord & PlotGroup)[]
}>

/** An answer about one plot lists its elevators, any other the plots. `within` says how soon they are due. */
function annualTests({ scope, params, count, plotCount, list = [] }: Tests, state: string, within = ''): Card {
  // The id in `params` picks the rows, the page and the closing word, while the name in `scope`
  // picks the wording before the count. The two have to come together for the sentence to name the
  // state once.
  const isPlot = Boolean(params.plot?.id)
  // For one plot and 30 days this gives "某小区30天内有", and the state follows the count. For several
  // it gives "30天内即将年检涉及3个项目，共计", with the state already said.
  const place = scope.plot ? `${scope.plot}${within}有` : `${within}${state}涉及${finiteNumber(plotCount)}个项目，共计`
  const ofElevator = (elevator: ElevatorRecord): CardRow => ({
    title: words('电梯位置：', elevator.info?.position),
    note: [red(`年检日期：${day(elevator.check?.nextTestdate)}`)],
    open: () => openElevator(elevator),
  })
  // Opens the elevators of this one plot, keeping the other conditions of the question.
  const ofPlot = (plot: PlotGroup) =>
    plotRow(plot, '台', () => openResult('elevatorTest', { scope, params: narrowedTo(params, plot) }))
  return {
    ...stating(spaced(scope.staff, place), red(finiteNumber(count)), '台电梯', isPlot ? state : ''),
    rows: list.map(isPlot ? ofElevator : ofPlot),
    link: details(() => openResult(isPlot ? 'elevatorTest' : 'elevatorTestGroupByPlot', { scope, params })),
  }
}

export const elevatorCards = {
  elevator_overview: overview,
  elevator_maintain_exceed: maintenanceOverdue,
  elevator_maintain_plan: maintenanceDue,
  elevator_contract_will_expire: expiringContracts,
  elevator_test_over: (data: Tests) => annualTests(data, '超期未检'),
  // The number of days comes with the data, so it is put into words here before the shared
  // function is called.
  elevator_next_test: (data: Tests) => annualTests(data, '即将年检', words(data.remindAnnualInspection, '天内')),
}
