/*
 * Carries an order from preparation through start, pause and resume to its end, separately for
 * each person working on it. Everyone has a log of their own on the order: isAt reads from it what
 * a person may do next, and step adds the entry and then settles the order. What people report
 * when they end is merged into the shared order. Only when the order as a whole has an end time
 * are the dates of the elevator moved on.
 */
import type { OrderTypeId } from '../../../src/api/order/records'
import { OrderMaintainItemSelectTypes } from '../../../src/utils/enums/order/maintain'
import { OrderRepairReportStatus } from '../../../src/utils/enums/order/repair'
import type { Elevator } from '../../buildings'
import { day, dayOf, now, timeOf, timeOn } from '../../clock'
import type { Company } from '../../company'
import { type Call, type Operations, Reply, refuse } from '../../operation'
import { ordersOf } from '../../orders'
import { faultPoints, faultReasons, inspectTemplates, maintainTypes } from '../../orders/catalogues'
import { isAt, logStep, type Order, plain } from '../../orders/order'
import type { Fields } from '../../request'
import { store } from '../../uploads'
import { placesAround } from '../common'
import { allTypes, forTypes } from './paths'

/** Seconds after their start in which somebody may take it back */
const cancelWindow = 300

/** From the start of an order to its end. */
export default function steps(company: Company): Operations {
  const { elevators } = company
  const orders = ordersOf(company)

  function planOf({ nextMaintain = now() }: Elevator) {
    // Counted in days from today's midnight: a date yesterday is below 0 and 'exceed', today at
    // 15:00 gives 0.625 and 'normal', and tomorrow's midnight gives 1 and 'before'. A missing date
    // counts as now, hence 'normal'.
    const daysAhead = (nextMaintain - timeOf('00:00')) / day
    const status = (daysAhead < 0 && 'exceed') || (daysAhead >= 1 && 'before') || 'normal'
    return {
      status,
      type: maintainTypes,
      planType: maintainTypes[0]!.id,
      nextPlandate: dayOf(nextMaintain),
    }
  }

  function prepare(typeId: OrderTypeId, { data, staff }: Call) {
    const elevator = elevators.find(data.id)
    // Somebody at work on a repair is sent back to it with code 2 instead of preparing another. A
    // paused repair does not block them.
    const unfinished =
      typeId === 'repair' && orders.ofType(typeId).find((one) => isAt(one, staff.id, 'start', 'resume'))
    if (unfinished) return new Reply({ code: 2, data: { id: unfinished.id, orderid: unfinished.orderid } })
    const places = { ...placesAround(company, data), gps: data.gps }
    // Just an order that has begun can be joined; a reported repair without a start time is still
    // prepared as 'normal'.
    if (orders.current(elevator, typeId)?.startTime) return { ...places, status: 'join' }
    // Spreading false adds nothing, so each type gets just its own part. The inspection templates
    // go out without their items.
    return {
      ...places,
      status: 'normal',
      ...(typeId === 'maintain' && planOf(elevator)),
      ...(typeId === 'inspect' && { inspectitems: inspectTemplates.map(({ items, ...template }) => template) }),
    }
  }

  function lastEnded({ id }: Elevator, typeId: OrderTypeId) {
    const ended = orders.ofType(typeId).filter(({ elevator, endTime }) => elevator.id === id && endTime)
    // The latest is chosen by its start, not its end. Sorting in place is harmless, since filter
    // has made a new array.
    const last = ended.sort((a, b) => b.startTime - a.startTime)[0]
    return last && { startTime: last.startTime, clientgroup: last.clientgroup }
  }

  function open(typeId: OrderTypeId, elevator: Elevator, data: Fields): Order {
    const order = orders.open(typeId, elevator, now())
    if (typeId === 'maintain') {
      // Lateness is fixed when the order is opened, because nextMaintain can be changed later and
      // the order must keep what was true at its start.
      const exceed = Number(planOf(elevator).status === 'exceed')
      Object.assign(order, { type: data.type, oldplandate: elevator.nextMaintain, space: 15, exceed, wbExceed: exceed })
    }
    if (typeId === 'inspect') {
      // An unknown template id falls back to the first template, so the order gets items in any
      // case.
      const { items } = inspectTemplates.find(({ id }) => id === data.inspectitems) ?? inspectTemplates[0]!
      order.inspectitems = { ...order.inspectitems, item: items }
      order.lastOrder = lastEnded(elevator, 'maintain')
      order.lastRepairorder = lastEnded(elevator, 'repair')
    }
    return order
  }

  // The one way in which entries are added here. A person's entries keep rising in time: if the
  // last one is at second 1000 and it is still 1000, the new one gets 1001. The position is
  // required before anything is logged.
  function step(order: Order, name: Parameters<typeof logStep>[2], { data, staff }: Call) {
    if (!data.gps?.lat) refuse('缺少位置')
    // The proof of location knows an entry by its second.
    const time = Math.max(now(), (order.logs[staff.id]?.log.at(-1)?.time ?? 0) + 1)
    logStep(orders.inFull(order), staff, name, time, orders.placeOf(order, data.gps))
    // Settling must follow the log entry, so that it works on the order with this step included.
    orders.settle(order)
    return { orderInfo: order }
  }

  function start(typeId: OrderTypeId, call: Call) {
    const elevator = elevators.find(call.data.id)
    // The first person opens the order and later ones join it, so two people starting on one
    // elevator share one record.
    const order = orders.current(elevator, typeId) ?? open(typeId, elevator, call.data)
    // A repeated start adds no second entry but answers with the order as it is. Someone who has
    // already ended is not started again either.
    if (isAt(order, call.staff.id, 'start', 'resume', 'end')) return { orderInfo: orders.inFull(order) }
    if (order.report) order.status = plain(OrderRepairReportStatus.handle)
    return step(order, 'start', call)
  }

  // The gate for pausing, cancelling and ending. A paused person fails it and has to resume first.
  function atWork(typeId: OrderTypeId, { data, staff }: Call): Order {
    const order = orders.inFull(orders.findOfType(typeId, data.id))
    return isAt(order, staff.id, 'start', 'resume') ? order : refuse('您当前没有在进行此工单')
  }

  function cancel(order: Order, { staff }: Call): void {
    delete order.logs[staff.id]
    order.clientgroup.staff = order.clientgroup.staff.filter(({ id }) => id !== staff.id)
    // Others at work keep the order going. When the last person leaves, an order opened by
    // starting is removed, but a reported fault still needs repair, so it goes back to
    // waiting_receive with no start and no receiver.
    if (order.clientgroup.staff.length === 0) {
      if (!order.report) orders.remove(order.id)
      else
        Object.assign(order, {
          startTime: 0,
          receive: undefined,
          status: plain(OrderRepairReportStatus.waiting_receive),
        })
    }
    orders.settle(order)
  }

  /** Everybody sends what they have done themselves. */
  function takeOver(order: Order, { maintainitems, elevatorRunCount, eorder, changeParts, ...data }: Fields): void {
    if (maintainitems) {
      // A mark sent now wins over the earlier one, which wins over none, so one person's marks
      // survive when a second sends others. The isable flag, in contrast, is set anew from the
      // latest list: 0 if disabled, otherwise 1.
      const item = order.maintainitems?.item?.map((one) => ({
        ...one,
        isable: Number(!maintainitems.disabled.includes(one.id)),
        mark: maintainitems.selected[one.id] ?? one.mark ?? OrderMaintainItemSelectTypes.none,
      }))
      order.maintainitems = { item }
    }
    if (elevatorRunCount) {
      // The count is written to the order and to the elevator's own record, so that both show it.
      order.elevator.runCount = elevatorRunCount
      elevators.find(order.elevator.id).info.runCount = elevatorRunCount
    }
    if (eorder) {
      // The signature is a data URL, and the part after the comma is the base64 content. The sheet
      // is added to those already signed.
      const sheet = new File([Buffer.from(eorder.signature.split(',')[1], 'base64')], '工单.png', { type: 'image/png' })
      order.image = { ...order.image, signList: [...(order.image?.signList ?? []), store(sheet)] }
      // Adds the named colleagues who have no log on this order, so that they appear in its group
      // without having logged a step.
      const signedFor = company.staff.rows.filter(
        ({ id }) => !order.logs[id] && eorder.staffs?.some((one: Fields) => one.id === id),
      )
      order.clientgroup.staff.push(...signedFor.map(({ id, name }) => ({ id, name })))
    }
    if (changeParts?.status) order.isParts = 1
    if (data.faultpoints) {
      const points = [...(order.faultpoints ?? []), ...data.faultpoints]
      // The map keeps one point per id, with the later version in the earlier place: 3, 5 and then
      // 5 again gives 3 and the newer 5.
      order.faultpoints = [...new Map(points.map((point) => [point.id, point])).values()]
    }
    order.faultReason = data.faultReason ?? order.faultReason
    if (data.repairHistory) order.repairHistory = { ...order.repairHistory, ...data.repairHistory }
  }

  function end(order: Order, call: Call) {
    // The work is merged before the step, so settling and the answer already include it.
    takeOver(order, call.data)
    const answer = step(order, 'end', call)
    // Without an end time the order is still running for others, and the elevator must keep its
    // old dates.
    if (!order.endTime) return answer
    const elevator = elevators.find(order.elevator.id)
    const time = order.startTime
    if (order.typeId === 'inspect') elevator.lastInspectTime = time
    else if (order.typeId === 'repair') elevator.lastRepair = { time }
    else Object.assign(elevator, { lastMaintain: { time }, nextMaintain: timeOf('00:00', -15) })
    return answer
  }

  function getInfo(typeId: OrderTypeId, { data, staff }: Call) {
    const order = orders.inFull(orders.findOfType(typeId, data.id))
    // Just a fresh start can be taken back: 100 seconds after it, 200 remain. After a pause or
    // resume the 0 here makes the remaining time 0.
    const started = isAt(order, staff.id, 'start') ? (order.logs[staff.id]?.log.at(-1)?.time ?? 0) : 0
    return {
      orderInfo: order,
      cancelTime: Math.max(0, started + cancelWindow - now()),
      ...(typeId === 'repair' && { faultpoint: faultPoints, faultReason: faultReasons }),
    }
  }

  return {
    ...forTypes(allTypes, (typeId) => ({
      prepare: (call) => prepare(typeId, call),
      start: (call) => start(typeId, call),
      cancel: (call) => cancel(atWork(typeId, call), call),
      end: (call) => end(atWork(typeId, call), call),
      getInfo: (call) => getInfo(typeId, call),
      getOrderInfo: ({ data }) => orders.inFull(orders.findOfType(typeId, data.id)),
    })),
    ...forTypes(['maintain', 'repair'], (typeId) => ({
      pause: (call) => step(atWork(typeId, call), 'pause', call),
      resume(call) {
        const order = orders.findOfType(typeId, call.data.id)
        // Resuming needs both an order that has not ended and a person whose state is paused.
        return !order.endTime && isAt(order, call.staff.id, 'pause')
          ? step(order, 'resume', call)
          : refuse('工单无法继续')
      },
    })),
    '/weixin/videru.maintain/setNextmaintain': ({ data }) => {
      const { elevator } = orders.findOfType('maintain', data.id)
      // A date that yields no time is refused before the assignment, so the elevator keeps its
      // previous one.
      elevators.find(elevator.id).nextMaintain = timeOn(data.date) || refuse('请选择日期')
    },
  }
}
