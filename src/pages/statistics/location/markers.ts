/*
 * Turns the company, the elevators and the staff into markers for the map. The filter's ids pick
 * the records and set their order, each record becomes a pin with a picture and a text of several
 * lines, and pins without a position are dropped before the ids are given out. An elevator's
 * picture and maintenance text come from one chain of checks, in which the first match wins.
 */
import type { ClientCustomConfig } from '@/api/staff'
import type { PlacedElevator, PlacedStaff, Positions } from '@/api/statistics/location'
import type { MapMarker } from '@/components/map/marks'
import { ElevatorRunStatus, ElevatorType } from '@/utils/enums/basic/elevator'
import { joinNames, second } from '@/utils/formats'

type Pin = Omit<MapMarker, 'id'>

/**
 * Typed as `unknown[]` so that `includes` accepts the id of a missing status, which simply does
 * not match.
 */
const atWork: unknown[] = [ElevatorRunStatus.in_repair.id, ElevatorRunStatus.in_maintain.id]

/** `today` is the start of the day, as the times of the logs are. */
export function maintenanceOf(elevator: PlacedElevator, today: number): { picture: string; text: string } {
  const { stopMaintain, status, nextMaintain, servicelog, exceedlog, info } = elevator
  const isEscalator = info?.type?.id === ElevatorType.fu_ti.id
  const state = (name: string, text = '正常保养') => ({
    picture: `map_${isEscalator ? 'escalator' : 'elevator'}_${name}.png`,
    text,
  })
  // Times are compared for equality, so only an entry stamped exactly with the start of the day
  // counts; one second later does not.
  const countToday = (logs: PlacedElevator['servicelog'] = []) => logs.filter(({ time }) => time === today).length
  const [serviced, exceeded] = [countToday(servicelog), countToday(exceedlog)]

  // The order of the checks matters. A stopped elevator shows as such whatever its status, and
  // work in progress hides whether maintenance is due.
  if (stopMaintain) return state('dead')
  if (atWork.includes(status?.run?.id)) return state(isEscalator ? 'repair' : 'rapair')
  // Two services today with at most one exceeded log read as done. One of each falls through to
  // the next check and reads 超期已保.
  if (exceeded <= 1 && serviced > 1) return state('maintain_done')
  if (exceeded >= 1 && serviced === 1) return state('exceed_done', '超期已保')
  // A `nextMaintain` of 0 or none is not overdue; it ends in the default state below.
  if (nextMaintain && nextMaintain < today) return state('exceed_uninsured', '超期未保')
  return nextMaintain === today ? state('uninsured', '待保养') : state('defaul')
}

function pin(gps: PlacedStaff['gps'], picture: string, lines: Record<string, string | undefined>): Pin {
  // The lines follow the order in which the caller wrote the labels, and a missing value leaves
  // its label standing alone.
  const text = Object.entries(lines).map(([label, value = '']) => label + value)
  // Without a fix both coordinates become 0, which `markersOf` takes as having no position.
  const { lat = 0, lng = 0 } = gps?.location ?? {}
  return { lat, lng, icon: `/static/imgs/location/${picture}`, width: 28, height: 35, text: text.join('\n') }
}

function elevatorPin(elevator: PlacedElevator, today: number): Pin {
  const { picture, text } = maintenanceOf(elevator, today)
  return pin(elevator.gps, picture, {
    '使用单位：': elevator.wygroup?.str,
    '项目名称：': elevator.plot?.str,
    '电梯位置：': elevator.info?.position,
    '运行状态：': elevator.status?.run?.str,
    '维保状态：': text,
  })
}

function staffPin({ gps, name, mobile, clientTeam }: PlacedStaff, today: number): Pin {
  // A missing time becomes NaN, and the comparison is then false, so the member gets the normal
  // picture.
  return pin(gps, Number(gps?.time) > today ? 'map_staff_active.png' : 'map_staff_normal.png', {
    '姓名：': name,
    '电话：': mobile,
    '部门：': joinNames(clientTeam?.top, ' - '),
    '更新时间：': second(gps?.time) || '暂无',
  })
}

function companyPin({ name, gps }: ClientCustomConfig): Pin {
  const text = [name, gps?.formatted_address].filter(Boolean).join('\n')
  const { lat = 0, lng = 0 } = gps?.location ?? {}
  return { lat, lng, icon: '/static/imgs/marker.png', width: 19, height: 31, text }
}

/** Each once, in the order of the filter */
function matching<Row extends { id: string }>(all: Row[] = [], filter: { id: string }[] = []): Row[] {
  // Should `all` repeat an id, the last row with it is used.
  const byId = new Map(all.map((row) => [row.id, row]))
  // The set keeps the first place of a repeated id, and ids without a row vanish: b, unknown, a, b
  // gives the rows of b and a.
  return [...new Set(filter.map(({ id }) => id))].flatMap((id) => byId.get(id) ?? [])
}

/** The company, then the elevators, then the staff. What has no position is left out. */
export function markersOf(
  company: ClientCustomConfig,
  { all, filter }: Positions,
  range: string,
  today: number,
): MapMarker[] {
  const elevators = range === 'staff' ? [] : matching(all?.elevator, filter?.elevator)
  const staff = range === 'elevator' ? [] : matching(all?.staff, filter?.staff)
  // Ids are the indexes after filtering, so they have no gaps, but the same record can get another
  // id when the filter changes. A coordinate that is 0 or not a number removes the pin.
  return [
    companyPin(company),
    ...elevators.map((elevator) => elevatorPin(elevator, today)),
    ...staff.map((member) => staffPin(member, today)),
  ]
    .filter(({ lat, lng }) => Number(lat) && Number(lng))
    .map((marker, id) => Object.assign(marker, { id }))
}
