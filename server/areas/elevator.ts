/*
 * Lists, shows, adds, edits, locates and removes elevators. The add address does double duty: with
 * a known __type it answers the form's pick lists, otherwise it creates the elevator. Adding and
 * deleting both report to tally, which has to hear of each for the counts to stay right. Editing
 * and locating write straight to the row that find returns, so they rely on it being the stored
 * one.
 */
import { ElevatorRunStatus } from '../../src/utils/enums/basic/elevator'
import type { Elevator } from '../buildings'
import { now } from '../clock'
import type { Company } from '../company'
import { type Operations, refuse } from '../operation'
import type { Reference } from '../reference'
import type { Fields } from '../request'

/** Lists say less of an elevator than a single answer. */
const inList = ({ id, plot, wygroup, clientgroup, status, info, ...more }: Elevator) => ({
  id,
  plot,
  wygroup,
  clientgroup,
  status,
  info: { position: info.position, type: info.type },
  lastMaintain: more.lastMaintain,
  lastRepair: more.lastRepair,
  lastInspectTime: more.lastInspectTime,
  stopMaintain: more.stopMaintain,
  gps: more.gps,
})

export default function elevator({ elevators, plots, staff, tally }: Company): Operations {
  // Keyed by the __type of an add request. A type not listed here falls through to creating an
  // elevator.
  const choices: Record<string, (data: Fields) => unknown> = {
    getPlotList: ({ keywords, _page, _limit }) => plots.list({ keywords, _page, _limit }),
    staff: ({ keywords, teamId, _page, _limit }) => staff.list({ keywords, clientTeam: teamId, _page, _limit }),
  }

  function add({ plot, wygroup, elevatorPosition, clientTeam, wbStaff }: Fields) {
    // A new elevator borrows the position of its plot, so the plot must be known before anything
    // else is checked. The time of 0 lasts until geolocation records a position of its own.
    const { gps } = plots.find(plot?.id)
    if (!elevatorPosition) refuse('请填写电梯位置')
    // Picks id and str alone, so whatever else the enum entry holds stays out of the record.
    const { id, str } = ElevatorRunStatus.normal
    const added = elevators.add({
      plot,
      wygroup,
      clientTeam,
      clientgroup: { str: '青禾电梯维保有限公司', staff: wbStaff as Reference[] },
      info: { position: elevatorPosition, type: { id: '', str: '' }, brand: { id: '', str: '' } },
      status: { run: { id, str } },
      other: {},
      gps: { ...gps, time: 0 },
      inTime: now(),
      _from: 'app',
      orderStatus: { maintain: null, repair: null, inspect: null },
    })
    tally(added, 1)
  }

  const path = '/weixin/videru.basic.elevator/'
  return {
    [`${path}getList`]: ({ data: { searchWord, ...request } }) => {
      // The search word is matched against the name of the plot, not against the elevator's own
      // position.
      const page = elevators.list({ ...request, 'plot.str': searchWord })
      return { ...page, list: page.list.map(inList) }
    },
    [`${path}find`]: ({ data }) => {
      // Staff are stored with their name under str, but the single answer gives it as name. New
      // objects are built, so the stored record keeps its form.
      const { clientgroup, ...elevator } = elevators.find(data.id)
      return {
        ...elevator,
        clientgroup: { ...clientgroup, staff: clientgroup.staff.map(({ id, str }) => ({ id, name: str })) },
      }
    },
    [`${path}add`]: ({ data }) => {
      const choose = choices[data.__type]
      return choose ? choose(data) : add(data)
    },
    [`${path}edit`]: ({ data: { elevatorId, elevatorPosition } }) => {
      elevators.find(elevatorId).info.position = elevatorPosition
    },
    [`${path}geolocation`]: ({ data: { id, gps } }) => {
      const located = elevators.find(id)
      // Spreading the old gps first keeps its other fields, such as the address taken over from
      // the plot, while the location and time are replaced.
      located.gps = { ...located.gps, location: gps, time: now() }
    },
    [`${path}del`]: ({ data }) => {
      // Has to come before the removal, since tally needs the elevator and find could no longer
      // supply it.
      tally(elevators.find(data.id), -1)
      elevators.remove(data.id)
    },
  }
}
