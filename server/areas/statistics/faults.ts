/*
 * Counts the repairs that weren't cancelled by place, staff or fault, and lists the orders behind
 * such a count. Each operation draws its orders from `repairs`. The type in the request picks a
 * function that tells which groups an order belongs to, and `groupOrders` collects them. Grouping
 * and narrowing may use different types, which lets a list go from one level of faults down to the
 * next.
 */
import { OrderRepairReportStatus } from '../../../src/utils/enums/order/repair'
import type { Company } from '../../company'
import { pageOf } from '../../list'
import { type Operations, refuse } from '../../operation'
import { ordersOf } from '../../orders'
import { inList, type Order } from '../../orders/order'
import type { Reference } from '../../reference'
import type { Fields } from '../../request'
import { byElevator, byStaff, groupOrders, type Named } from './groups'

const path = '/weixin/videru.statistics.fault/'

/**
 * An order may yield several keys, one for each fault point or staff member. Undefined stands for
 * a key that it lacks, and groupOrders skips it.
 */
type KeysOf = (order: Order) => (Named | undefined)[]

const named = (reference?: Reference) => [reference && { id: reference.id, name: reference.str }]

/** A fault point knows its way through the catalogue: part, module, point. */
const faultsAt =
  (depth: number): KeysOf =>
  ({ faultpoints = [] }) =>
    faultpoints.map(({ info }) => info?.[depth] && { id: info[depth].id, name: info[depth].name ?? '' })

/**
 * Kept apart from the other kinds because answers wrap the name of a fault in an object, while
 * other names are sent as they are.
 */
const faultKinds: Record<string, KeysOf | undefined> = { position: faultsAt(0), module: faultsAt(1), rate: faultsAt(2) }

const kinds: Record<string, KeysOf | undefined> = {
  ...faultKinds,
  wygroup: ({ elevator }) => named(elevator.wygroup),
  plot: ({ elevator }) => named(elevator.plot),
  elevator: byElevator,
  elevatorType: ({ elevator }) => named(elevator.info?.type),
  repair: byStaff,
}

/**
 * A missing type turns into the text 'undefined' and is refused like an unknown one.
 */
const kindOf = (type: unknown) => kinds[String(type)] ?? refuse('统计类型不存在')
const periodOf = (data: Fields) => ({ inTime: { min: data['time-min'], max: data['time-max'] } })

/** The pie shows the largest groups. */
const slices = 10

export default function faults(company: Company): Operations {
  /** The repairs that pass a filter, and have the fault with this id if one is given */
  function repairs(filter: Fields, type?: unknown, faultId?: unknown): Order[] {
    // The type is looked up only when a fault id is given, so without one it may be missing.
    const orders = ordersOf(company)
      .ofType('repair')
      .filter(({ status }) => status?.id !== OrderRepairReportStatus.cancel.id)
      .filter((order) => !faultId || kindOf(type)(order).some((fault) => fault?.id === faultId))
    return pageOf(orders, filter).list
  }

  return {
    // groupOrders puts the largest group first, so the slice keeps the largest ones.
    [`${path}getFaultInfo`]: ({ data: { type, time } }) => ({
      list: groupOrders(repairs({ inTime: { min: time, max: time } }), kindOf(type))
        .slice(0, slices)
        .map(({ name, orders }) => ({
          ...(faultKinds[type] ? { faultpoints: { name } } : { name }),
          total: orders.length,
        })),
    }),

    [`${path}getFaultsList`]: ({ data }) => {
      const { _page, _limit, _sort, wygroup, plot, info } = data
      const place = {
        'elevator.wygroup.id': data.wygroupId,
        'elevator.plot.id': data.plotId,
        elevator: { wygroup, plot, info },
      }
      // `listType` decides what the rows are, `type` and `id` which orders count. Type 'position'
      // with an id and `listType` 'module' gives the modules found in orders that have a fault in
      // that part.
      const level = data.listType ?? data.type
      const groups = groupOrders(repairs({ ...place, ...periodOf(data) }, data.type, data.id), kindOf(level))
      // Summed before paging and the search by name, so percentages don't depend on what is shown:
      // groups of 6, 3 and 1 give 60.00, 30.00 and 10.00. An order in two groups counts twice, so
      // this can exceed the number of orders.
      const all = groups.reduce((sum, { orders }) => sum + orders.length, 0)
      const rows = groups.map(({ id, name, orders }) => ({ id, name, fault: orders.length }))
      const { list } = pageOf(rows, { _page, _limit, _sort, name: data.name, id: data._staff })
      return {
        list: list.map(({ id, name, fault }) => ({
          _id: id,
          name: faultKinds[level] ? { name } : name,
          total: fault,
          percent: ((fault / all) * 100).toFixed(2),
        })),
      }
    },

    [`${path}getOrderList`]: ({ data }) => {
      const { _page, _limit, _sort, elevator, wysign } = data
      // The id is an elevator's for the type 'elevator' and a staff member's for any other.
      const owner = { [data.type === 'elevator' ? 'elevator.id' : 'clientgroup.staff.id']: data.id }
      const filter = { ...owner, ...periodOf(data), elevator, wysign, 'clientgroup.staff': data._staff }
      const orders = repairs(filter, data.faultType, data.faultId).map(inList)
      // Progress is filtered in a second pass because it is matched on the form that `inList`
      // gives an order.
      return pageOf(orders, { _page, _limit, _sort, progress: data.isOrderStatus })
    },
  }
}
