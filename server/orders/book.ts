import type { LinkedDocuments, LogEntry, OrderElevator, OrderTypeId } from '../../src/api/order/records'
import { ElevatorRunStatus } from '../../src/utils/enums/basic/elevator'
import { OrderMaintainItemSelectTypes } from '../../src/utils/enums/order/maintain'
import { OrderRepairReportStatus } from '../../src/utils/enums/order/repair'
import type { Elevator } from '../buildings'
import { dayOf } from '../clock'
import { Collection } from '../collection'
import type { Company } from '../company'
import { refuse } from '../operation'
import { inspectTemplates, maintainItems, sitePhotoItems, videoItems } from './catalogues'
import { type Order, plain } from './order'

const letters = { maintain: 'BY', repair: 'WX', inspect: 'XC' }
/** Metres from the elevator beyond which a position is abnormal */
const warningDistance = 500

const allDone = maintainItems.map((item) => ({
  ...item,
  mark: item.isable ? OrderMaintainItemSelectTypes.done : OrderMaintainItemSelectTypes.none,
}))

/** All orders of the company. */
export class OrderBook extends Collection<Order> {
  /** An area that makes documents for orders adds a function that finds those of one order. */
  readonly documentSources: ((order: Order) => LinkedDocuments)[] = []

  constructor(private readonly company: Company) {
    super('orders')
  }

  ofType(typeId: OrderTypeId): Order[] {
    return this.rows.filter((order) => order.typeId === typeId)
  }

  findOfType(typeId: OrderTypeId, id: unknown): Order {
    return this.rows.find((order) => order.id === id && order.typeId === typeId) ?? refuse('工单不存在')
  }

  /** The order of this type that goes on at an elevator. */
  current(elevator: Elevator, typeId: OrderTypeId): Order | undefined {
    const id = elevator.orderStatus[typeId]?.id
    return id ? this.find(id) : undefined
  }

  /** A new order in which nobody takes part yet. After its steps, `settle` it. */
  open(typeId: OrderTypeId, elevator: Elevator, time: number, more: Partial<Order> = {}): Order {
    const day = dayOf(time).replaceAll('-', '')
    return this.add({
      typeId,
      orderid: letters[typeId] + day + String(this.rows.length + 1).padStart(4, '0'),
      elevator: summaryOf(elevator),
      logs: {},
      clientgroup: { staff: [] },
      inTime: time,
      startTime: 0,
      endTime: 0,
      diffTime: 0,
      wysign: 0,
      wbExceed: 0,
      isParts: 0,
      gpsAbnormal: 0,
      ...(typeId === 'inspect' && {
        version: 2,
        score: 100,
        inspectitems: { item: inspectTemplates[0]!.items, critical: 90, middle: 80 },
        changeHistory: [],
      }),
      ...more,
    })
  }

  /** Brings the elevator in line with an order that was opened, changed, ended, cancelled or removed. */
  settle(order: Order): void {
    const elevator = this.company.elevators.find(order.elevator.id)
    const isOver = order.endTime || order.status?.id === OrderRepairReportStatus.cancel.id || !this.rows.includes(order)
    elevator.orderStatus[order.typeId] = isOver ? null : order
    if (order.typeId === 'inspect') return
    const { repair, maintain } = elevator.orderStatus
    const repairing = repair?.startTime ? ElevatorRunStatus.in_repair : ElevatorRunStatus.need_repair
    const run = (repair && repairing) || (maintain && ElevatorRunStatus.in_maintain) || ElevatorRunStatus.normal
    elevator.status = { run: plain(run) }
  }

  /** The position of a step as the logs hold it. */
  placeOf(order: Order, gps?: { lat: number; lng: number }): LogEntry['gps'] {
    const plot = this.company.plots.find(order.elevator.plot?.id)
    const { lat = 0, lng = 0 } = this.company.elevators.find(order.elevator.id).gps?.location ?? plot.gps.location ?? {}
    const metres = gps ? Math.round(Math.hypot((gps.lat - lat) * 111_000, (gps.lng - lng) * 96_000)) : 0
    const abnormal = Number(metres > warningDistance)
    return { formatted_address: plot.gps.formatted_address, abnormal, toElevatorDistance: metres }
  }

  /** The order with all that its screens show. Old orders get their sheets when they are first looked at. */
  inFull(order: Order): Order {
    order.image ??= { gdList: [], xcList: [] }
    order.configVideo ??= videoItems.map((item) => ({ ...item, videos: [] }))
    if (order.typeId !== 'inspect') {
      order.configImage ??= { xc: sitePhotoItems.map((item) => ({ ...item, before: [], after: [] })) }
    }
    if (order.typeId === 'maintain') order.maintainitems ??= { item: order.endTime ? allDone : maintainItems }
    const plot = this.company.plots.rows.find(({ id }) => id === order.elevator.plot?.id)
    order.plotUnitPhoneBox = plot?.unitPhoneBox ?? []
    order.v6StorageInfo = Object.assign({}, ...this.documentSources.map((find) => find(order)))
    return order
  }
}

/** Every second elevator is paperless, and most have their run counter read. */
function summaryOf({ id, plot, wygroup, info, contract }: Elevator): OrderElevator {
  const number = Number.parseInt(id.slice(-6), 16)
  return {
    id,
    plot,
    wygroup,
    info: { position: info.position, type: info.type },
    eorder: 1 - (number % 2),
    contract: contract && { endDate: contract.endDate, arrange: number % 3 === 0 ? 0 : 30000 },
    runCountConfig: number % 5 === 0 ? 'hide' : 'show',
    realtimeRunCount: Number(info.runCount) || undefined,
  }
}
