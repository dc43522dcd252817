/*
 * Checks which buttons a repair report offers, depending on its state, its receiver and the user's
 * rights. The table sets the displayed status beside the buttons of a manager with all rights and
 * of a mechanic with none. Further tests cover giving a report back and finding its position.
 */
import { expect, test } from 'vitest'
import type { RepairReportRecord } from '@/api/order/report'
import { displayStatusOf } from '@/features/orders/reportStatus'
import { OrderRepairReportStatus as Status } from '@/utils/enums/order/repair'
import { buttonsOf, mayReturn, positionOf } from './reportActions'

/**
 * A report dispatched to one person; both `manager` and `receive` matter to the buttons, but in
 * different states.
 */
const to = (id: string) => ({ wbstaff: [{ id }] })
const untaken = { status: Status.waiting_receive }
const takenBy = (id: string) => ({ status: Status.waiting_go, receive: { id } })
/**
 * This status covers several stages, and the rows add times to tell them apart: start 0 is 已出发,
 * start 3 with end 0 is 开始维修, with end 5 结束维修.
 */
const handled = { status: Status.handle, receive: { id: 'me' } }

// A button that can't be tapped stands in brackets.
test.each<[string | undefined, Omit<RepairReportRecord, 'id'>, string, string]>([
  ['未指派', untaken, 'cancel assign receive', 'back receive receiveAndGo'],
  ['已派单', { ...untaken, manager: to('me') }, 'cancel assign receive', 'back receive receiveAndGo'],
  ['已派单', { ...untaken, manager: to('li') }, 'cancel assign (receive)', ''],
  ['已接单', takenBy('me'), 'cancel (assign) go', 'back go (receiveAndGo)'],
  ['已接单', takenBy('li'), 'cancel (assign) go', ''],
  ['已出发', { ...handled, startTime: 0, endTime: 5 }, 'cancel (assign)', ''],
  ['开始维修', { ...handled, startTime: 3, endTime: 0 }, '(cancel) (assign)', ''],
  ['结束维修', { ...handled, startTime: 3, endTime: 5 }, '(cancel) (assign)', ''],
  ['已取消', { status: Status.cancel }, '', ''],
  [undefined, { ...handled, startTime: -1 }, 'back', 'back'],
  [undefined, {}, 'back', 'back'],
])('%s: %j', (shown, fields, ofManager, ofMechanic) => {
  const report = { id: 'r', ...fields }
  // Writes the buttons as one text, so that their order is checked along with their presence.
  const bar = (rights: object) =>
    buttonsOf(report, 'me', rights)
      .map(({ action, enabled }) => (enabled ? action : `(${action})`))
      .join(' ')
  // A report whose stage can't be told, such as one with a start of -1, shows no status and leaves
  // just 'back'.
  expect(displayStatusOf(report)?.str).toBe(shown)
  expect([bar({ assign: true, cancel: true, receive: true }), bar({})]).toEqual([ofManager, ofMechanic])
})

test('who may dispatch needs further rights to cancel and to receive', () => {
  // With no rights this same report offers back, receive and receiveAndGo; the right to assign
  // replaces those instead of adding to them.
  expect(buttonsOf({ id: 'r', ...untaken }, 'me', { assign: true })).toEqual([{ action: 'assign', enabled: true }])
})

test('only the receiver gives a report back, and only before setting out', () => {
  // Mine before setting out, someone else's, and mine after the work has moved on.
  const reports = [takenBy('me'), takenBy('li'), handled]
  expect(reports.map((fields) => mayReturn({ id: 'r', ...fields }, 'me'))).toEqual([true, false, false])
})

test('a position without a location gives way to that of the plot', () => {
  const gps = { location: { lat: 30, lng: 120 } }
  // The elevator's `gps` has an address but no `location`, so it doesn't count as a position.
  const elevator = { id: 'e', gps: { formatted_address: '翠湖路' } }
  expect(positionOf({ id: 'r', elevator: { ...elevator, plot: { id: 'p', str: '', gps } } })).toBe(gps)
  // Without a plot to fall back on, the address alone gives no position.
  expect(positionOf({ id: 'r', elevator })).toBeUndefined()
})
