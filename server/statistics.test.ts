// @vitest-environment node
import { expect, test } from 'vitest'
import dates from './areas/statistics/dates'
import faults from './areas/statistics/faults'
import reports from './areas/statistics/reports'
import { now, timeText } from './clock'
import { createCompany } from './company'
import type { Fields } from './request'

/**
 * The tests share this one company, and they only ask for figures and lists.
 */
const company = createCompany()
const operations = { ...reports(company), ...faults(company), ...dates(company) }
/**
 * Calls an operation directly by its path, as the first of the staff. An action that doesn't exist
 * fails at the call.
 */
const ask = (action: string, data: Fields = {}) =>
  operations[`/weixin/videru.statistics.${action}`]!({
    data,
    files: [],
    token: '',
    staff: company.staff.rows[0]!,
  }) as Fields

/**
 * No month has 45 days, so this day always falls in an earlier month, which is over and whose
 * figures no longer depend on today's date.
 */
const month = timeText(now() - 45 * 86400).slice(0, 7)
const rowsOf = (list: string, more?: Fields): Fields[] => ask(`reports/${list}_component`, { month, ...more }).data

test('the figures of a monthly report are the lengths of the lists behind them', () => {
  const ids = ask('reports/main_init?_activeType=orderCheck', { month })
  const [maintain, repair] = [ids.maintain, ids.repair].map((id) =>
    ask('reports/main_init?_activeType=main', { id, month }),
  )
  expect(rowsOf('maintain_difftime')).toHaveLength(maintain!.orderCount)
  expect(rowsOf('maintain_over')).toHaveLength(maintain!.overCount)
  expect(rowsOf('maintain_inspect')).toHaveLength(maintain!.inspectCount)
  // This list has a row for each elevator, so it is held against `elevatorCount` and not against a
  // count of orders.
  expect(rowsOf('repair_over')).toHaveLength(repair!.report.elevatorCount)

  for (const [list, _type, isStaff] of [
    ['maintain_staff', 'maintain', '1'],
    ['repair_staff', 'repair', '1'],
    ['repair_over', 'repair', '0'],
  ] as const) {
    // The first row stands for its list: its own `orderCount` must match the orders found under
    // its id. An empty list fails here.
    const { id, orderCount } = rowsOf(list)[0]!
    expect(rowsOf('orderlist', { id, _type, isStaff })).toHaveLength(orderCount)
  }
})

test.each(['rate', 'module', 'position'])(
  'each level below a fault of the kind %s adds up to the row above',
  (type) => {
    const fault = ask('fault/getFaultsList', { type }).list[0]
    // Checks one level and returns its first row, from which the next level goes down. A total of
    // 5 above may split into 3 and 2 below, but not into 3 and 1.
    const below = (above: Fields, fields: Fields): Fields => {
      const rows: Fields[] = ask('fault/getFaultsList', { type, id: fault._id, ...fields }).list
      expect(rows.reduce((sum, { total }) => sum + total, 0)).toBe(above.total)
      return rows[0]!
    }
    const wygroup = below(fault, { listType: 'wygroup' })
    const plot = below(wygroup, { listType: 'plot', wygroupId: wygroup._id })
    const elevator = below(plot, { listType: 'elevator', plotId: plot._id })
    // The order list names its fields differently: the fault's kind is `faultType` here, while
    // `type` tells what `id` belongs to.
    const request = { faultType: type, faultId: fault._id, type: 'elevator', id: elevator._id }
    expect(ask('fault/getOrderList', request).list).toHaveLength(elevator.total)
  },
)

test('every date reminder has elevators, as many as it counts', () => {
  for (const [_type, count] of Object.entries(ask('remind/init'))) {
    // The second argument names the reminder in the message when its count fails.
    expect(count, _type).toBeGreaterThan(0)
    expect(ask('remind/getList', { _type }).list).toHaveLength(count)
  }
})
