/*
 * Checks the map's markers in two steps: first the picture and text that an elevator's maintenance
 * state leads to, then which records get a marker, in which order and with which ids. Latitudes
 * serve as labels for the records, so the expected lists stay short.
 */
import { expect, test } from 'vitest'
import type { PlacedElevator } from '@/api/statistics/location'
import { ElevatorRunStatus, ElevatorType } from '@/utils/enums/basic/elevator'
import { maintenanceOf, markersOf } from './markers'

const today = 1_780_000_000
/**
 * The extra first entry lies one second after `today` and must not count, so `logs(2)` has three
 * entries but counts as two.
 */
const logs = (count: number) => [{ time: today + 1 }, ...Array.from({ length: count }, () => ({ time: today }))]
const inRepair = { run: ElevatorRunStatus.in_repair }

// Several rows satisfy more than one condition, to fix which one wins: a stopped elevator under
// repair shows as stopped, and one being maintained is not shown as overdue although its
// `nextMaintain` has passed.
test.each<[Partial<PlacedElevator>, string, string]>([
  [{ stopMaintain: 1, status: inRepair }, 'elevator_dead', '正常保养'],
  [{ status: { run: ElevatorRunStatus.in_maintain }, nextMaintain: 1 }, 'elevator_rapair', '正常保养'],
  [{ status: inRepair, info: { type: ElevatorType.fu_ti } }, 'escalator_repair', '正常保养'],
  [{ servicelog: logs(2), exceedlog: logs(1) }, 'elevator_maintain_done', '正常保养'],
  [{ servicelog: logs(1), exceedlog: logs(1) }, 'elevator_exceed_done', '超期已保'],
  [{ servicelog: logs(1), nextMaintain: today - 1 }, 'elevator_exceed_uninsured', '超期未保'],
  [{ nextMaintain: today }, 'elevator_uninsured', '待保养'],
  [{ nextMaintain: 0, info: { type: ElevatorType.zi_dong_ren_xing_dao } }, 'elevator_defaul', '正常保养'],
])('elevator %# shows its state', (elevator, picture, text) => {
  expect(maintenanceOf({ id: '1', ...elevator }, today)).toEqual({ picture: `map_${picture}.png`, text })
})

const at = (lat: number, time?: number) => ({ location: { lat, lng: 120 }, time })
const company = { name: '青禾', gps: at(1) }
const ids = (...list: string[]) => list.map((id) => ({ id }))
/**
 * The filter holds each case that must not add a marker: "nowhere" has no position, "unknown" is
 * not among the records, and "b" comes twice. That leaves b and a, with the latitudes 3 and 2.
 */
const positions = {
  all: {
    elevator: [{ id: 'a', gps: at(2) }, { id: 'b', gps: at(3) }, { id: 'nowhere' }],
    staff: [
      { id: 's', name: '李明', gps: at(4) },
      { id: 't', gps: at(5, today) },
      { id: 'u', gps: at(6, today + 1) },
    ],
  },
  filter: { elevator: ids('b', 'nowhere', 'unknown', 'a', 'b'), staff: ids('s', 't', 'u') },
}

// `lats.entries()` yields pairs of index and latitude, so the ids must run from 0 without gaps
// even where records were dropped. The empty owner in the last row gets no pin.
test.each([
  ['all', company, [1, 3, 2, 4, 5, 6]],
  ['staff', company, [1, 4, 5, 6]],
  ['elevator', {}, [3, 2]],
])('the range %s marks each placed record once, in the order of the filter', (range, owner, lats) => {
  const markers = markersOf(owner, positions, range, today)
  expect(markers.map(({ id, lat }) => [id, lat])).toEqual([...lats.entries()])
})

// A fix exactly at `today` is not active yet, nor is a member without a time.
test('staff are active with a fix after the start of the day', () => {
  const markers = markersOf({}, positions, 'staff', today)
  expect(markers.map(({ icon }) => icon.includes('active'))).toEqual([false, false, true])
  expect(markers[0]?.text).toBe('姓名：李明\n电话：\n部门：\n更新时间：暂无')
})
