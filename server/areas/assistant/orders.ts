/*
 * Defines the assistant's questions about maintenance, repair and inspection orders. Nearly all of
 * them start from the orders that have begun. The questions about recent work narrow these to the
 * last 30 days and turn them into list rows, while those about open work look at orders of any
 * age. Each builder below makes the same question for several order types.
 */
import type { OrderTypeId } from '../../../src/api/order/records'
import { OrderInspectResult } from '../../../src/utils/enums/order/inspect'
import { OrderTypes } from '../../../src/utils/enums/order/order'
import { now, timeOf } from '../../clock'
import type { Company } from '../../company'
import { ordersOf } from '../../orders'
import { inList, type Order } from '../../orders/order'
import { lacksOf, runningRepairs } from '../../orders/unfinished'
import { isIn, ranked, type Topics, topic } from './topic'

/** Whole days, as the lists of orders filter by them */
const period = () => [timeOf('00:00', 29), timeOf('00:00', -1) - 1]
/**
 * Label for the period above: 29 earlier days plus today make 30. A change to one needs the other
 * changed too.
 */
const scope = { time: '最近30天' }

export function orderTopics(company: Company): Topics {
  // Orders without a startTime have not begun and are left out here, and so from everything built
  // on this. The newest start comes first.
  const started = (typeId: OrderTypeId) =>
    ordersOf(company)
      .ofType(typeId)
      .filter(({ startTime }) => startTime)
      .sort((a, b) => b.startTime - a.startTime)
  // The period is tested against inTime, although the order of the rows comes from startTime.
  const recent = (typeId: OrderTypeId) =>
    started(typeId)
      .filter(({ inTime }) => isIn(inTime, period()))
      .map(inList)
  // Needs the order itself and not its list row, so it has to run before inList.
  const isIncomplete = (order: Order) => lacksOf(order).length > 0

  const overview = (question: string, counts: (order: Order) => boolean) =>
    topic({
      question,
      // There is no limit in time here: an order left open months ago still counts.
      answer() {
        const of = (typeId: OrderTypeId) => ({ count: started(typeId).filter(counts).length })
        return { total: { maintain: of('maintain'), repair: of('repair'), inspect: of('inspect') } }
      },
    })

  const incomplete = (typeId: OrderTypeId) =>
    topic({
      question: `未完成的${OrderTypes[typeId].str}工单`,
      // The filter stands before inList because isIncomplete works on the full order.
      rows: () => started(typeId).filter(isIncomplete).map(inList),
      answer: (rows) => ({ count: rows.length }),
    })

  const times = (typeId: OrderTypeId) =>
    topic({
      question: `最近${OrderTypes[typeId].str}了多少次`,
      // Joins the type to a fixed ending, so maintain gives maintainorder.
      params: () => ({ tableName: `${typeId}order` }),
      rows: () => recent(typeId),
      placeOf: ({ elevator }) => elevator,
      answer: (rows) => ({ scope, count: rows.length }),
    })

  const staffRanking = (typeId: OrderTypeId) =>
    topic({
      question: `谁${OrderTypes[typeId].str}得最多`,
      wholeQuestion: `全员${OrderTypes[typeId].str}排名`,
      params: () => ({ inTime: period() }),
      rows({ isWhole }) {
        // Puts the crews of all recent orders into one list, in which a person appears once for
        // each order. Crews of A and B, then A alone, give A, B, A, so A counts 2 and B counts 1.
        // An order done by two people counts for both.
        const crews = recent(typeId).flatMap(({ clientgroup }) => clientgroup.staff)
        return ranked(company.staff.rows, 'count', ({ id }) => crews.filter((one) => one.id === id).length, isWhole)
      },
      // Returning the list replaces the card's first four rows with the full ranking.
      answer: (list) => ({ scope, list }),
    })

  const durationRanking = (typeId: OrderTypeId) =>
    topic({
      question: `哪台电梯${OrderTypes[typeId].str}最久`,
      // Only finished orders are compared, as one still running has no final duration. Each row is
      // an order, so an elevator may appear more than once.
      rows: () =>
        recent(typeId)
          .filter(({ endTime }) => endTime)
          .sort((a, b) => b.diffTime - a.diffTime),
      answer: () => ({ scope }),
    })

  // An order counts as unsigned when its wysign is empty or absent.
  const unsigned = (typeId: OrderTypeId) => recent(typeId).filter(({ wysign }) => !wysign)

  return {
    order_working_overview: overview('未结束的工单', ({ endTime }) => !endTime),
    order_incomplete_overview: overview('未完成的工单', isIncomplete),
    order_incomplete_maintain: incomplete('maintain'),
    order_incomplete_repair: incomplete('repair'),
    order_incomplete_inspect: incomplete('inspect'),
    order_maintain_times: times('maintain'),
    order_repair_times: times('repair'),
    order_maintain_staff_ranking: staffRanking('maintain'),
    order_repair_staff_ranking: staffRanking('repair'),
    order_maintain_duration_ranking: durationRanking('maintain'),
    order_repair_duration_ranking: durationRanking('repair'),
    order_unsigned: topic({
      question: '未签字工单',
      // The type is chosen only when the full list is opened. The card's own params have none, so
      // its rows are empty.
      rows: ({ _type }) => (_type ? unsigned(_type) : []),
      total: (rows) => rows.length,
      // Counts both types by itself, because the rows passed to it are empty on the card. With 3
      // unsigned maintenance orders and 2 repairs, the count is 5.
      answer() {
        const [maintainorderCount, repairorderCount] = [unsigned('maintain').length, unsigned('repair').length]
        return { scope, count: maintainorderCount + repairorderCount, maintainorderCount, repairorderCount }
      },
    }),
    order_maintain_exceed: topic({
      question: '超期工单',
      params: () => ({ time: period() }),
      // Only maintenance orders are looked at, within the same 30 days that the params give.
      answer: () => ({ scope, count: recent('maintain').filter(({ wbExceed }) => wbExceed).length }),
    }),
    order_repair: topic({
      question: '哪些电梯正在维修',
      answer() {
        // Takes the repairs under way now, whatever their age, and returns all of them in place of
        // the card's empty list.
        const list = runningRepairs(ordersOf(company)).map(inList)
        return { elevatorCount: list.length, time: now(), list }
      },
    }),
    order_inspect_overview: topic({
      question: '巡查情况',
      params: () => ({ inTime: period() }),
      answer() {
        // Inspections still under way are left out of the total as well as of the grades.
        const done = recent('inspect').filter(({ endTime }) => endTime)
        // Compares by status id. With 5 finished, 3 good and 1 normal, the total is 5, excellent
        // 3, fine 1 and bad 0: one without a status shows only in the total.
        const graded = ({ id }: { id: string }) => done.filter(({ status }) => status?.id === id).length
        const { good, normal, bad } = OrderInspectResult
        return {
          scope,
          inspectCount: { total: done.length, excellent: graded(good), fine: graded(normal), bad: graded(bad) },
        }
      },
    }),
  }
}
