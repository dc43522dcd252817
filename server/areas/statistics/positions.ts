/*
 * Answers where elevators and staff are, and takes in the coordinates that staff report. The last
 * known fix of each member is held in memory: it is filled once when the operations are set up,
 * and each report replaces the member's entry. The list sends all rows that have a place, and
 * beside them the ids of those that pass the filter.
 */
import type { PlacedElevator, PlacedStaff } from '../../../src/api/statistics/location'
import type { Elevator } from '../../buildings'
import { dayOf, now, timeOf, timeOn } from '../../clock'
import { type Company, inService } from '../../company'
import { pageOf } from '../../list'
import { addTo, type Operations } from '../../operation'
import { ordersOf } from '../../orders'
import type { Order } from '../../orders/order'
import type { Fields } from '../../request'

const office = { location: { lat: 30.2668, lng: 120.1552 }, formatted_address: '浙江省杭州市西湖区青禾路1号' }

/**
 * Reduces a moment to its day, so that times within one day give the same entry. A missing time is
 * taken as 0.
 */
const logOf = (time = 0) => ({ time: timeOn(dayOf(time)) })

/** A maintenance is logged for the day that was planned, and for the day on which it was done. */
function placed(elevator: Elevator, doneToday: Order[]): PlacedElevator {
  // Picks out single fields, so the rest of the elevator's record isn't sent along.
  const { id, gps, info, status, wygroup, plot, stopMaintain, nextMaintain } = elevator
  const own = doneToday.filter((order) => order.elevator.id === id)
  return {
    id,
    gps,
    status,
    wygroup,
    plot,
    stopMaintain,
    nextMaintain,
    info: { type: info.type, position: info.position },
    servicelog: own.flatMap(({ oldplandate, endTime }) => [logOf(oldplandate), logOf(endTime)]),
    exceedlog: own.filter(({ wbExceed }) => wbExceed).map(({ endTime }) => logOf(endTime)),
  }
}

export default function positions(company: Company): Operations {
  const { elevators, staff, plots } = company
  const path = '/weixin/videru.location/getList'
  company.managersOnly.push(/^\/weixin\/videru\.location\//)

  /** At first everybody is near a plot. Every third was last heard of yesterday. */
  const fixes = new Map<string, PlacedStaff['gps']>(
    staff.rows.map(({ id }, place) => {
      // Staff and plots are paired by their place in the lists, so there must be at least as many
      // plots as staff.
      const { lat, lng } = plots.rows[place]!.gps.location
      // Places 2, 5, 8 and so on get yesterday at 17:40. The others lie 60 further back for each
      // place, so place 4 is 240 before now.
      const time = place % 3 === 2 ? timeOf('17:40', 1) : now() - place * 60
      return [id, { location: { lat: lat - 0.012, lng: lng + 0.015 }, time }]
    }),
  )

  return {
    ...addTo({
      '/weixin/staff/findClient': ({ staff: { client } }) => ({ name: client.str, gps: office }),
      '/weixin/common/reportCoordinate': ({ data: { amap }, staff: { id } }) => {
        // A report without coordinates leaves the previous fix as it was.
        if (amap) fixes.set(id, { location: { lat: amap.latitude, lng: amap.longitude }, time: now() })
      },
    }),
    [path]: ({ data: { wygroup, plot, position, clientTeam, name } }) => {
      // Compared with the end of each maintenance, this also drops orders that haven't ended, as 0
      // or a missing time never reaches it.
      const today = timeOf('00:00')
      const doneToday = ordersOf(company)
        .ofType('maintain')
        .filter(({ endTime }) => endTime >= today)
      // An elevator without coordinates is missing from `all` as well as from the filtered ids.
      const elevatorRows = elevators.rows.filter(({ gps }) => gps?.location).map((row) => placed(row, doneToday))
      // Leaves out whoever isn't in service. A member added after the start has no fix, and so
      // stays out until the first report.
      const staffRows = staff.rows
        .filter(({ id, status }) => status.id === inService.id && fixes.has(id))
        .map(({ id, name, mobile, clientTeam }) => ({ id, name, mobile, clientTeam, gps: fixes.get(id) }))
      // Ids are enough here, because the full rows are already in `all`.
      const idsOf = (rows: { id: string }[], filter: Fields) => pageOf(rows, filter).list.map(({ id }) => ({ id }))
      return {
        all: { elevator: elevatorRows, staff: staffRows },
        filter: {
          elevator: idsOf(elevatorRows, { wygroup, plot, info: { position } }),
          staff: idsOf(staffRows, { name, 'clientTeam.top': clientTeam }),
        },
      }
    },
  }
}
