/*
 * Turns the answers about repair, maintenance and inspection orders into cards. Many answers
 * differ only in the type of order, so functions such as `times` or `staffRanking` take the type
 * first and return the card function, and the table at the end binds them to the kinds of answers.
 * Rows open a single order, a person or a plot, and links open the order list with a filter or a
 * result page. The rankings rely on the order in which the server sends the rows, as nothing is
 * sorted here.
 */
import { h } from 'vue'
import type { OrderRecord, OrderTypeId } from '@/api/order/records'
import type { PlotGroup, ResultParams } from '@/api/voiceAssistant'
import { finiteNumber } from '@/utils/amounts'
import { EnumValues } from '@/utils/enums/EnumMaker'
import { OrderTypes } from '@/utils/enums/order/order'
import { day } from '@/utils/formats'
import { firstRows } from '../firstRows'
import {
  maintainDuration,
  openOrderList,
  openOwnOrView,
  orderFilterOf,
  placeOf,
  type RankedStaff,
  rankedStaffRow,
  rankingDuration,
  repairDuration,
} from '../orders'
import { openResult, type ResultPage } from '../results/entry'
import {
  type Card,
  type CardRow,
  details,
  found,
  more,
  narrowedTo,
  plotRow,
  type Result,
  red,
  spaced,
  staffAndOther,
  stating,
  words,
} from './card'
import InspectFigures from './InspectFigures.vue'
import { rangeOf, referenceTo } from './presets'

type Orders = { count: number; list: OrderRecord[] }

/**
 * Takes the place of a name where the question was not about one person.
 */
const everybody = '您查看范围内'
/**
 * Used for the overview of unfinished orders and for the link of the cards of one type, so both
 * lead to the same selection.
 */
const unfinished = { completeStatus: { id: '0' } }

/**
 * The order list takes its staff as an array, in which an empty one stands for no restriction to a
 * person.
 */
const staffOf = ({ staff }: ResultParams) => (staff ? [staff] : [])

function orderRow(order: OrderRecord, typeId: OrderTypeId, figure: string): CardRow {
  // An order may come without an elevator. The row then has no title or position but can still be
  // opened.
  const { plot, info } = order.elevator ?? {}
  return { title: plot?.str, note: [info?.position, ' ', red(figure)], open: () => openOwnOrView(order, typeId) }
}

/**
 * Takes the type first so that the result can be handed straight to `map`.
 */
const timedRow = (typeId: OrderTypeId) => (order: OrderRecord) =>
  orderRow(order, typeId, `耗时: ${rankingDuration(order.diffTime)}`)

const overview =
  (state: string, filter: Record<string, { id: string }>) =>
  ({ scope, params, total }: Result<{ total: Partial<Record<OrderTypeId, { count?: number }>> }>): Card => {
    // Starts from the known types and not from the answer, so a type that the server left out
    // still gets a row, with 0.
    const types = OrderTypes[EnumValues].map((type) => ({ ...type, count: total?.[type.id]?.count ?? 0 }))
    return {
      header: [scope.staff || everybody, `的${state}的工单如下`],
      rows: types.map(({ id, str, count }) => ({
        title: str,
        figure: `${count} 个`,
        // The filter is the one given when the card function was made, so the list shows the state
        // that the header names.
        open: () => openOrderList(id, filter, staffOf(params)),
      })),
      spoken: found(scope.staff, `${state}工单有`, types.map(({ str, count }) => `${str}${count}个`).join('，')),
    }
  }

/** `spokenForEverybody` is said in the place of a name. */
const incomplete =
  (typeId: OrderTypeId, spokenForEverybody: string) =>
  ({ scope, params, count = 0, list = [] }: Result<Orders>): Card => {
    // One sentence for both uses: the header keeps the red mark, while `found` reduces it to plain
    // text. With 3 repairs it reads "有3个未完成的维修工单" if the type is called 维修.
    const finding = ['有', red(count), `个未完成的${OrderTypes[typeId].str}工单`]
    return {
      header: [scope.staff || everybody, ...finding],
      rows: list.map((order) => orderRow(order, typeId, `开始时间：${day(order.startTime)}`)),
      link: details(() => openOrderList(typeId, unfinished, staffOf(params))),
      spoken: found(scope.staff || spokenForEverybody, ...finding),
    }
  }

/** An answer about one plot lists its orders, any other the plots. */
const times =
  (typeId: OrderTypeId, duration: typeof repairDuration) =>
  ({ scope, params, count: sent, list = [] }: Result<{ count: number; list: (OrderRecord & PlotGroup)[] }>): Card => {
    // `spaced` drops empty parts together with their blanks, so a question without staff or plot
    // leaves no gap.
    const prefix = spaced(scope.time || '本月', staffAndOther(scope), params.plot?.name)
    const deed = `一共${OrderTypes[typeId].str}过`
    // Made a number before use, because it is shown, spoken and also decides whether there is a
    // link.
    const count = finiteNumber(sent)
    // Decides three things at once: how the rows are read, which page the link opens and, through
    // that, what the page lists. They have to change together.
    const isPlot = Boolean(params.plot?.id)
    // The duration is formatted by the function given for this type of order, as repair and
    // maintenance each bring their own.
    const ofOrder = (order: OrderRecord): CardRow => ({
      title: words('电梯位置：', order.elevator?.info?.position),
      note: [red(`耗时：${duration(order.diffTime)}`)],
      open: () => openOwnOrView(order, typeId),
    })
    // Leads to the orders of this plot alone, with the period and staff of the question kept.
    const ofPlot = (plot: PlotGroup) =>
      plotRow(plot, '次', () => openResult('orderTimes', { scope, params: narrowedTo(params, plot) }))
    // Four rows at most are shown and the rest is reached through the link. With a count of 0
    // there is no link, as there would be nothing to list.
    return {
      header: [prefix, deed, ' ', red(count), ' 次电梯'],
      rows: list.slice(0, 4).map(isPlot ? ofOrder : ofPlot),
      link: count
        ? details(() => openResult(isPlot ? 'orderTimes' : 'orderTimesGroupByPlot', { scope, params }))
        : undefined,
      spoken: found(prefix, deed, count, '次电梯'),
    }
  }

const staffRanking =
  (typeId: OrderTypeId, page: ResultPage) =>
  ({ scope, params, list = [] }: Result<{ list: RankedStaff[] }>): Card => {
    const prefix = words(scope.time, scope.plot)
    const work = OrderTypes[typeId].str
    // Taken as the person with the most orders, whom the spoken sentence names. Without one the
    // card says that no such work was done.
    const [first] = list
    if (!first) return stating(prefix, `没有进行过${work}`)
    // The page behind the link gets the list that is already loaded, and the link is left out when
    // all rows fit.
    const { shown, hasMore } = firstRows(list)
    return {
      header: [prefix, `${work}次数最多的人：`],
      rows: shown.map((staff) => rankedStaffRow(staff, typeId, params)),
      link: hasMore ? more(() => openResult(page, { list, params })) : undefined,
      spoken: found(prefix, first.name, `${work}的最多`),
    }
  }

const durationRanking =
  (typeId: OrderTypeId, page: ResultPage) =>
  ({ scope, params, list = [] }: Result<Orders>): Card => {
    const subject = words(scope.time, scope.plot, OrderTypes[typeId].str, '用时最长的电梯')
    // Assumed to be the longest. For an empty list it is undefined, and the checks below keep
    // `placeOf` and `rankingDuration` from being called with nothing.
    const [first] = list
    return {
      header: [subject, '为'],
      rows: list.map(timedRow(typeId)),
      link: details(() => openResult(page, { scope, params })),
      spoken: found(subject, '是', first && placeOf(first), '，耗时', first && rankingDuration(first.diffTime)),
    }
  }

function unsigned(data: Result<{ count: number; maintainorderCount: number; repairorderCount: number }>): Card {
  const { scope, params, count = 0, maintainorderCount = 0, repairorderCount = 0 } = data
  const prefix = words(scope.time, scope.plot, scope.staff, '涉及')
  // Spread into both texts, for example "其中维保3条，维修2条" after a total of 5. The total is sent on its
  // own and not added up from these two.
  const shares = ['其中维保', red(`${maintainorderCount}条`), '，维修', red(repairorderCount), '条']
  return {
    header: [prefix, red(count), ' 个未签字的工单, ', ...shares],
    link: details(() => openResult('orderUnsigned', { scope, params })),
    spoken: found(prefix, count, '个未签字的工单，', ...shares),
  }
}

function overdue({ scope, params, count = 0 }: Result<{ count: number }>): Card {
  const prefix = words(scope.time, scope.plot, scope.staff, '涉及')
  // The conditions as the order list knows them. The person is not among them but goes along as a
  // separate argument.
  const filter = {
    isExceed: { str: '超期保养', id: '1' },
    'elevator.plot': referenceTo(params.plot),
    inTime: rangeOf(params.time),
  }
  return {
    header: [prefix, red(count), ' 个超期工单'],
    link: details(() => openOrderList('maintain', filter, staffOf(params))),
    spoken: found(prefix, count, '个超期工单'),
  }
}

function runningRepairs(data: Result<{ elevatorCount: number; time: number; list: OrderRecord[] }>): Card {
  // Here `time` is a single moment in seconds, unlike the period of other answers.
  const { scope, time = 0 } = data
  // The group wins over the plot if both are given. Without either the phrase is left out, since
  // `words` skips what is missing.
  const place = scope.wygroup || scope.plot
  const prefix = words(staffAndOther(scope) || '当前', place && `在${place}`, '有')
  // Counts elevators, so it can differ from the number of orders in the list.
  const count = finiteNumber(data.elevatorCount)
  // How long each had taken when the server answered
  const list = (data.list ?? []).map((order) => ({ ...order, diffTime: order.startTime ? time - order.startTime : 0 }))
  // Cut only after the durations are filled in, since the rows read `diffTime` and the result page
  // receives the same prepared list.
  const { shown, hasMore } = firstRows(list)
  return {
    header: [prefix, ' ', red(count), ' 台电梯正在维修中'],
    rows: shown.map(timedRow('repair')),
    link: hasMore ? more(() => openResult('orderRepair', { list })) : undefined,
    spoken: found(prefix, count, '台电梯正在维修中'),
  }
}

type InspectCount = Partial<Record<'total' | 'excellent' | 'fine' | 'bad', number>>

function inspections({ scope, params, inspectCount = {} }: Result<{ inspectCount: InspectCount }>): Card {
  const prefix = words(scope.time, scope.plot)
  // The server's `excellent` and `fine` are renamed to the names that the component expects.
  // Missing counts become 0.
  const { total = 0, excellent: good = 0, fine: normal = 0, bad = 0 } = inspectCount
  return {
    // The total is not passed to the component and is mentioned only in the spoken sentence.
    body: () => h(InspectFigures, { title: `${prefix}的巡查情况`, figures: { good, normal, bad } }),
    link: details(() => openOrderList('inspect', orderFilterOf(params))),
    spoken: found(prefix, '已完成', total, '个巡查工单，其中：好', good, '中', normal, '差', bad),
  }
}

export const orderCards = {
  order_working_overview: overview('未结束', { isOrderStatus: { id: '0' } }),
  order_incomplete_overview: overview('未完成', unfinished),
  order_incomplete_maintain: incomplete('maintain', ''),
  order_incomplete_repair: incomplete('repair', everybody),
  order_incomplete_inspect: incomplete('inspect', everybody),
  order_maintain_times: times('maintain', maintainDuration),
  order_repair_times: times('repair', repairDuration),
  order_maintain_staff_ranking: staffRanking('maintain', 'orderMaintainStaffRanking'),
  order_repair_staff_ranking: staffRanking('repair', 'orderRepairStaffRanking'),
  order_maintain_duration_ranking: durationRanking('maintain', 'orderMaintainDurationRanking'),
  order_repair_duration_ranking: durationRanking('repair', 'orderRepairDurationRanking'),
  order_unsigned: unsigned,
  order_maintain_exceed: overdue,
  order_repair: runningRepairs,
  order_inspect_overview: inspections,
}
