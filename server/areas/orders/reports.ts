/*
 * Takes a reported repair from its entry to the moment somebody sets out. The status carries the
 * flow: create leaves it at waiting_receive, receive moves it to waiting_go and setOut to handle,
 * while giveBack returns it to waiting_receive and cancel closes it. The steps that depend on the
 * status check it first, and those of the receiver also check who is calling. Dispatching names
 * the people who may receive the report and sends them a message.
 */
import { displayStatusOf } from '../../../src/features/orders/reportStatus'
import { OrderRepairReportStatus as Status } from '../../../src/utils/enums/order/repair'
import { now, timeOn } from '../../clock'
import type { Company } from '../../company'
import { pageOf } from '../../list'
import { tell } from '../../messages'
import { type Call, type Operations, Reply, refuse } from '../../operation'
import { ordersOf } from '../../orders'
import { inList, logStep, type Order, plain } from '../../orders/order'
import { aboutReport } from '../../orders/pushed'
import type { Staff } from '../../people'
import type { Reference } from '../../reference'
import type { Fields } from '../../request'
import { forTypes } from './paths'

const daysOf: Record<string, number> = { week: 7, month: 30, season: 90 }

const descriptions = [
  '电梯困人',
  '电梯停运，按键无反应',
  '电梯不关门',
  '电梯不开门',
  '运行中有异响',
  '运行中抖动',
  '平层不准',
  '轿厢照明或风扇损坏',
  '楼层显示异常',
  '底坑进水',
].map((content) => ({ content }))

const named = ({ id, name, mobile }: Staff) => ({ id, name, mobile })

/** A reported fault, until somebody sets out to repair it. */
export default function reports(company: Company): Operations {
  const { elevators, plots, wygroups, staff } = company
  const orders = ordersOf(company)
  company.managersOnly.push(/^\/weixin\/videru\.repair\/assign(Staff|Cancel)$/)

  function show(order: Order) {
    // Searching the rows lets an elevator, plot or unit that is not found leave gaps in the
    // answer. The positions come from these records, not from the order.
    const elevator = elevators.rows.find(({ id }) => id === order.elevator.id)
    const plot = plots.rows.find(({ id }) => id === order.elevator.plot?.id)
    const unit = wygroups.rows.find(({ id }) => id === order.elevator.wygroup?.id)
    return {
      ...inList(order),
      elevator: { ...order.elevator, gps: elevator?.gps ?? [], plot: { ...order.elevator.plot, gps: plot?.gps } },
      wyinfo: { chargeMan: unit?.chargeMan, phone: unit?.phone },
      clientgroup: { staff: elevator?.clientgroup.staff.map(({ id }) => named(staff.find(id))) },
    }
  }

  function list({ wygroup, manager, status, inTimeArea, ...request }: Fields) {
    // With 'week' the limit lies 7 * 86400 = 604800 seconds back. Without a period it is 0, which
    // lets every report through.
    const since = inTimeArea ? now() - (daysOf[inTimeArea] ?? 0) * 86400 : 0
    const found = orders
      .ofType('repair')
      .filter((order) => order.report && order.inTime >= since)
      .filter((order) => !manager || Boolean(order.manager) === (manager === '1'))
      .filter((order) => !status || displayStatusOf(order)?.id === status)
    // The sort order comes last, so a request cannot change it. Just the orders on the page are
    // passed to show, which spares its lookups for the rest.
    return { list: pageOf(found, { ...request, 'elevator.wygroup': wygroup, _sort: 'inTime desc' }).list.map(show) }
  }

  // Guards against acting on an outdated view: if two people receive the same report, the second
  // finds it at waiting_go and is told to refresh.
  function reportIn(status: Reference, { data }: Call): Order {
    const order = orders.findOfType('repair', data.id)
    return order.status?.id === status.id ? order : refuse('报修状态已变化，请刷新后重试')
  }

  // Setting out and giving back are open just to the person who received the report, and just
  // before the status moves on to handle.
  function ownReport(call: Call): Order {
    const order = reportIn(Status.waiting_go, call)
    return order.receive?.id === call.staff.id ? order : refuse('该报修已由其他人接单')
  }

  // Adds to the people named earlier instead of replacing them, but records the latest dispatcher
  // and time. The message goes just to those added in this call.
  function dispatch(order: Order, by: Staff, added: { id: string }[] = []): void {
    const wbstaff = [...(order.manager?.wbstaff ?? []), ...added.map(({ id }) => named(staff.find(id)))]
    order.manager = { staff: named(by), time: now(), wbstaff }
    const info = { ...aboutReport(order), staff: by.name, time: now() }
    tell(company, added, 'user_order_repairassign_assign', info)
  }

  function create({ data, staff: reporter }: Call) {
    const elevator = elevators.find(data.elevator?.id)
    // An elevator has at most one current repair, so a second report is refused before anything is
    // opened.
    if (orders.current(elevator, 'repair')) refuse('该电梯已有未完成的维修工单')
    const time = timeOn(data.time) || now()
    // Name and mobile are taken together from the form if it gives a name, otherwise from the
    // reporter. A mobile sent without a name still replaces the reporter's number in the report
    // below.
    const { name, mobile } = data.name ? data : reporter
    const order = orders.open('repair', elevator, time, {
      report: { type: 'wb', name, mobile: data.mobile || mobile, time, remark: data.remark },
      status: plain(Status.waiting_receive),
    })
    dispatch(order, reporter, data.staff)
    orders.settle(order)
    return new Reply({ id: order.id })
  }

  function receive(call: Call): void {
    const order = reportIn(Status.waiting_receive, call)
    // Without a manager record anybody may receive the report; with one, just the people listed in
    // it.
    if (order.manager && !order.manager.wbstaff?.some(({ id }) => id === call.staff.id)) refuse('该报修未指派给您')
    order.receive = { ...named(call.staff), time: now(), go: 0 }
    order.status = plain(Status.waiting_go)
    logStep(order, call.staff, 'receive', now(), orders.placeOf(order))
    // This has to come last: setOut looks the order up again and requires both the status
    // waiting_go and the receiver set above.
    if (call.data.go) setOut(call)
  }

  function setOut(call: Call): void {
    const order = ownReport(call)
    order.receive!.go = now()
    order.status = plain(Status.handle)
    logStep(order, call.staff, 'go', now(), orders.placeOf(order))
  }

  function giveBack(call: Call): void {
    // The manager record is not reset, so the people named for the report can receive it again.
    const untaken = { receive: undefined, logs: {}, clientgroup: { staff: [] }, status: plain(Status.waiting_receive) }
    Object.assign(ownReport(call), untaken)
  }

  function cancel({ data, staff: { name, mobile } }: Call): void {
    const order = orders.findOfType('repair', data.id)
    // What counts is the start of the work, not the status, so a report can still be cancelled
    // after somebody has received it or set out.
    if (order.startTime || order.cancel) refuse('该报修已无法取消')
    order.cancel = { name, mobile, time: now(), remark: data.remark }
    order.status = plain(Status.cancel)
    orders.settle(order)
  }

  return forTypes(['repair'], () => ({
    assignGetList: ({ data }) => list(data),
    assignFind: ({ data }) => show(orders.findOfType('repair', data.id)),
    assignRepair: create,
    assignStaff: (call) => dispatch(reportIn(Status.waiting_receive, call), call.staff, call.data.wbstaff),
    assignReceive: receive,
    assignGo: setOut,
    assignBack: giveBack,
    assignCancel: cancel,
    getFaultDescriptionList: ({ data }) => pageOf(descriptions, data),
  }))
}
