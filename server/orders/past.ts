// Four months of work, which follow from what each elevator says of its last maintenance, repair and inspection.
import type { InspectEntry, OrderTypeId } from '../../src/api/order/records'
import { ElevatorRunStatus } from '../../src/utils/enums/basic/elevator'
import { OrderInspectResult } from '../../src/utils/enums/order/inspect'
import { OrderInspectChangeHistoryStatus } from '../../src/utils/enums/order/inspectChange'
import { OrderRepairReportStatus } from '../../src/utils/enums/order/repair'
import type { Elevator } from '../buildings'
import { now, timeOf } from '../clock'
import type { Company } from '../company'
import machineRoom from '../files/machineRoom.svg?raw'
import { idOf } from '../ids'
import type { Staff } from '../people'
import { refer } from '../reference'
import { store } from '../uploads'
import type { OrderBook } from './book'
import { chosenFaultPoints, faultReasons, maintainTypes } from './catalogues'
import { logStep, type Order, plain, tickDefects, writeRemark } from './order'
import { voiceNote } from './voiceNote'

/**
 * In seconds, like the times of the orders.
 */
const [minute, hour, day] = [60, 3600, 86400]

const { id: photoId, url } = store(new File([machineRoom], '现场.svg', { type: 'image/svg+xml' }))
const photo = { id: photoId, url }

/** What was reported and written down, with the places of the fault point and the reason in their catalogues */
const faults = (
  [
    ['电梯停在5楼不关门', '层门门锁触点氧化', '打磨触点并调整啮合深度', 0, 0],
    ['轿门反复开关', '光幕表面积尘', '清洁光幕并重新对光', 4, 2],
    ['运行中急停，有人被困', '变频器过流保护', '救出乘客，更换变频器风扇', 7, 3],
    ['开关门有异响', '门机皮带老化松弛', '更换门机皮带', 3, 0],
    ['1楼外呼按钮无反应', '外呼板进水', '更换外呼板', 10, 4],
    ['平层不准，高出约3厘米', '平层感应器被撞移位', '校正感应器位置', 9, 1],
    ['启动时抖动', '制动器间隙过小', '调整制动器间隙', 11, 0],
  ] as const
).map(([fault, reason, resolve, point, cause]) => ({
  repairHistory: { fault, reason, resolve, result: '试运行正常，已恢复使用' },
  faultpoints: [chosenFaultPoints[point]!],
  faultReason: { id: faultReasons[cause]!.id, str: faultReasons[cause]!.title! },
  isParts: Number(resolve.includes('更换')),
}))

/** The places of the defects found in the sheet. The last inspection is a bad one. */
const findings = [[], [3], [6, 10], [2, 7], [], [1, 5, 13], [9, 12, 3], [4, 12, 3]]

/**
 * Wraps round: seed 9 takes place 2 of seven faults. The seed has to be a whole number from 0 up
 * and the list not empty, or the result is undefined in spite of its type.
 */
const pick = <Value>(values: readonly Value[], seed: number) => values[seed % values.length]!

/**
 * Nothing here is random: what varies follows from a seed, mostly made of the elevator's place and
 * how far back the order lies. The sequence of the calls matters too, as `open` builds `orderid`
 * from the count of rows and `knownOrders` goes by number.
 */
export function writePast(orders: OrderBook, { elevators, staff, plots }: Company): void {
  const manager = staff.rows[0]!
  // An elevator that nobody looks after gets the second person of the staff, since work without a
  // crew would neither start nor end.
  const crewOf = ({ clientgroup }: Elevator) =>
    clientgroup.staff.length > 0 ? clientgroup.staff.map(({ id }) => staff.find(id)) : [staff.rows[1]!]

  /** Without a length the work still goes on. */
  function work(order: Order, crew: Staff[], start: number, length?: number, whileAtWork?: () => void): Order {
    // The order is already in the book, so the 22nd, 45th, 68th and so on are done from too far
    // away. `placeOf` without a position answers 0 metres, hence both values are replaced; 860
    // lies beyond `warningDistance`.
    const isFar = orders.rows.length % 23 === 22
    const gps = { ...orders.placeOf(order), abnormal: Number(isFar), toElevatorDistance: isFar ? 860 : 12 }
    // The whole crew starts before anybody ends, because `logStep` closes the order as soon as
    // nobody is at work on it.
    for (const member of crew) logStep(order, member, 'start', start, gps)
    // Remarks and ticked defects need the log that the start has made, and the score must stand
    // before the end, when `logStep` grades an inspection.
    whileAtWork?.()
    // Only running work is settled. Ended orders leave the elevator's status alone, which decides
    // further down what is still running.
    if (!length) orders.settle(order)
    else for (const member of crew) logStep(order, member, 'end', start + length, gps)
    return order
  }

  const papers = (seed: number) => ({
    wysign: Number(seed % 11 !== 1),
    image: { gdList: seed % 13 === 5 ? [] : [photo] },
  })

  function maintenance(elevator: Elevator, start: number, seed: number, isRunning = false): Order {
    // One seed in nine is late: the plan date lies three days before the start, and
    // `lateOrdersFor` finds the order by it.
    const isLate = seed % 9 === 4
    const { id, title } = maintainTypes[seed % 6 === 5 ? 1 : 0]!
    const order = orders.open('maintain', elevator, start, {
      type: { id, str: title },
      oldplandate: start - (isLate ? 3 * day : 0),
      space: 15,
      wbExceed: Number(isLate),
      exceed: Number(isLate),
      ...(!isRunning && papers(seed)),
    })
    // Takes 25 to 94 minutes and some seconds: seed 3 gives 25 + 51 = 76 minutes and 3 seconds.
    return work(
      order,
      crewOf(elevator),
      start,
      isRunning ? undefined : (25 + ((seed * 17) % 70)) * minute + (seed % 60),
    )
  }

  // Does not settle the order, so the caller decides whether the elevator changes with it.
  function report(elevator: Elevator, time: number, seed: number): Order {
    const { name, mobile } = plots.find(elevator.plot.id).wystaff[0]!
    const { fault } = pick(faults, seed).repairHistory
    const info = seed % 2 === 0 ? { images: [photo], voice: [voiceNote] } : undefined
    return orders.open('repair', elevator, time, {
      report: { type: pick(['wy', 'wb', 'yz', 'pc'], seed), name, mobile, time, remark: fault, info },
      status: plain(OrderRepairReportStatus.waiting_receive),
    })
  }

  function dispatch(order: Order, crew: Staff[]): void {
    const named = ({ id, name, mobile }: Staff) => ({ id, name, mobile })
    order.manager = { staff: named(manager), time: order.inTime + 2 * minute, wbstaff: crew.map(named) }
  }

  // Five minutes after the report, and so after the two minutes of `dispatch`. `go` stays 0 until
  // the mechanic sets out.
  function receive(order: Order, member: Staff): void {
    const time = order.inTime + 5 * minute
    order.receive = { id: member.id, name: member.name, mobile: member.mobile, time, go: 0 }
    order.status = plain(OrderRepairReportStatus.waiting_go)
    logStep(order, member, 'receive', time, orders.placeOf(order))
  }

  /** Two of three were reported, the others found by the mechanics. */
  function repair(elevator: Elevator, start: number, seed: number, isRunning = false): Order {
    const crew = crewOf(elevator)
    // A reported repair is received 25 minutes before the start and set out for 20 before it. A
    // found one is opened at the start itself and has neither `report` nor `receive`.
    const order = seed % 3 === 2 ? orders.open('repair', elevator, start) : report(elevator, start - 30 * minute, seed)
    if (order.report) {
      receive(order, crew[0]!)
      logStep(order, crew[0]!, 'go', start - 20 * minute, orders.placeOf(order))
      order.status = plain(OrderRepairReportStatus.handle)
      order.receive!.go = start - 20 * minute
    }
    if (isRunning) return work(order, crew, start)
    // The same seed chose the words of the report, so both tell of the same fault.
    Object.assign(order, pick(faults, seed), papers(seed))
    // Put off until the work has started: without a report, the mechanic has no log to write in
    // before that.
    const remark = () => writeRemark(order, crew[0]!, `${order.repairHistory?.resolve}，试运行正常。`)
    const waitForParts = seed % 60 === 6 ? day : 0
    // Seed 6 waits for parts: one day, 20 + 222 % 220 = 22 minutes and 6 seconds.
    return work(order, crew, start, waitForParts + (20 + ((seed * 37) % 220)) * minute + (seed % 60), remark)
  }

  function inspection(elevator: Elevator, start: number, seed: number): Order {
    const clientgroup = { staff: crewOf(elevator).map(({ id, name }) => ({ id, name })) }
    const order = orders.open('inspect', elevator, start, { lastOrder: { startTime: start - day, clientgroup } })
    // The last finding, 4, 12 and 3, costs 15 + 5 + 2 points and leaves 78, below the 80 of
    // `middle` and so bad. Places 9, 12 and 3 leave 88, which is normal.
    const entries = pick(findings, seed).map((place): [string, InspectEntry] => {
      const { id, name } = order.inspectitems!.item![place]!
      return [id, { id, remark: `${name}，请尽快处理`, images: [photo.url] }]
    })
    return work(order, [manager], start, (20 + (seed % 25)) * minute, () =>
      tickDefects(order, manager, Object.fromEntries(entries)),
    )
  }

  function rectify(order: Order, member: Staff, isAgreed: boolean): void {
    const status = plain(OrderInspectChangeHistoryStatus[isAgreed ? 'agreed' : 'pending'])
    const defects = order.inspectitems!.item!.filter(({ isSelect }) => isSelect)
    // These rows are copies made by `tickDefects`, so the shared catalogue stays unchanged. The
    // inspection has to be ticked and ended before it comes here.
    for (const defect of defects) defect.change = { status }
    order.changeHistory!.push({
      id: idOf('pastRectifications', orders.rows.length),
      time: order.endTime + 3 * hour,
      staff: refer(member),
      status,
      inspectitems: Object.fromEntries(
        defects.map(({ id }) => [id, { id, remark: '已处理', images: [photo.url], status }]),
      ),
      handle: isAgreed ? { time: order.endTime + 6 * hour, staff: refer(manager) } : undefined,
    })
  }

  // In the order of `knownOrders`
  const [first, second] = [elevators.rows[0]!, elevators.rows[1]!]
  const isIn = (run: { id: string }) => (elevator: Elevator) => elevator.status?.run?.id === run.id
  // Listed before an order is written, because `settle` changes the run status that is read here.
  const [firstReported, ...reported] = elevators.rows.filter(isIn(ElevatorRunStatus.need_repair))
  const bad = findings.length - 1
  first.lastRepair = { time: timeOf('14:10', 2) }
  maintenance(first, first.lastMaintain!.time!, 0)
  repair(first, first.lastRepair.time!, 0)
  inspection(first, first.lastInspectTime!, bad)
  rectify(inspection(second, second.lastInspectTime!, bad), crewOf(second)[0]!, false)
  orders.settle(report(firstReported!, now() - 25 * minute, 0))

  // By turns a fault is left untouched, dispatched, or dispatched and received.
  reported.forEach((elevator, place) => {
    const order = report(elevator, now() - (1 + place) * hour, place + 1)
    if (place % 3 > 0) dispatch(order, crewOf(elevator))
    if (place % 3 > 1) receive(order, crewOf(elevator)[0]!)
    orders.settle(order)
  })

  elevators.rows.forEach((elevator, place) => {
    /** The times of an elevator's orders, back from its last one, without those that were made above */
    const times = (typeId: OrderTypeId, last = 0, count = 1, days = 0) =>
      Array.from({ length: last ? count : 0 }, (_, back) => ({
        time: last - back * days * day,
        seed: place * 5 + back,
      })).slice(elevator === first || (elevator === second && typeId === 'inspect') ? 1 : 0)
    for (const { time, seed } of times('maintain', elevator.lastMaintain?.time, 8, 15))
      maintenance(elevator, time, seed)
    // A few elevators are seen to once more in each month.
    for (const { time, seed } of times('maintain', elevator.lastMaintain?.time, place % 60 === 59 ? 4 : 0, 30))
      maintenance(elevator, time - 7 * day, seed)
    // `times` drops the newest repair of the first elevator, which was written above, so five of
    // its six are left.
    const repairs = elevator === first ? 6 : 1 + (place % 4 === 1 ? 2 : 0)
    for (const { time, seed } of times('repair', elevator.lastRepair?.time, repairs, 19)) repair(elevator, time, seed)
    for (const { time, seed } of times('inspect', elevator.lastInspectTime)) {
      const order = inspection(elevator, time, seed)
      const isBad = order.status?.id === OrderInspectResult.bad.id
      // A bad inspection is rectified once it is over 10 days old, and agreed to once over 20.
      if (isBad && now() - time > 10 * day) rectify(order, crewOf(elevator)[0]!, now() - time > 20 * day)
    }

    if (isIn(ElevatorRunStatus.in_maintain)(elevator))
      maintenance(elevator, now() - (20 + (place % 50)) * minute, place, true)
    if (isIn(ElevatorRunStatus.in_repair)(elevator)) repair(elevator, now() - (1 + (place % 5) * 9) * hour, place, true)
  })

  // Never settled, so this cancelled report does not replace the repair that the first elevator
  // may have going on.
  const mistaken = report(first, timeOf('11:05', 1), 3)
  mistaken.cancel = {
    name: manager.name,
    mobile: manager.mobile,
    time: mistaken.inTime + 10 * minute,
    remark: '物业误报',
  }
  mistaken.status = plain(OrderRepairReportStatus.cancel)
}
