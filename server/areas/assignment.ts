/*
 * Serves the pages that show who is in charge of which elevators. One action address receives all
 * requests, and the __from value picks the view. Each view that counts or lists by person or
 * department goes through the same elevator filter, in which a department stands for itself and
 * those below it.
 */
import type { Company } from '../company'
import { pageOf } from '../list'
import { type Operations, refuse } from '../operation'
import type { Fields } from '../request'

/** Which department and which of the staff are in charge of which elevators. */
export default function assignment({ departments, staff, plots, elevators }: Company): Operations {
  /** A department with all below it. Each stands after the one above it. */
  function withBelow(id: string): string[] {
    const ids = [id]
    // One pass is enough only because a parent's row comes before its children. With rows A, B
    // under A and C under B, asking for A adds B first, and then C is found through B. If C stood
    // before B, it would be missed.
    for (const one of departments.rows) if (ids.includes(one.fid)) ids.push(one.id)
    return ids
  }

  // An absent teamId is passed on as it is instead of being expanded. A given one becomes the list
  // of all department ids in its branch.
  const elevatorsOf = ({ teamId, staffId, ...filter }: Fields) =>
    elevators.list({ ...filter, clientTeam: teamId && withBelow(teamId), 'clientgroup.staff': staffId })

  function getInfo({ team, staff: person }: Fields) {
    // A person takes precedence: when both are sent, the team is ignored and only that person's
    // count is returned.
    if (person) {
      const { id, name } = staff.find(person.id)
      return { type: 'staff', staff: { id, name, elevatorCount: elevatorsOf({ staffId: id }).count } }
    }
    const shown = team ? withBelow(team.id) : departments.rows.map(({ id }) => id)
    // The chosen department gets '0' as its parent, because its real parent is not among the rows
    // sent and the tree needs a root. Staff and elevators are sent for the whole company.
    return {
      type: 'tree',
      team: departments.rows
        .filter(({ id }) => shown.includes(id))
        .map(({ id, fid, name }) => ({ id, fid: id === team?.id ? '0' : fid, name })),
      staff: staff.rows.map(({ id, name, mobile, clientTeam }) => ({ id, name, mobile, clientTeam })),
      elevator: elevators.rows.map(({ clientTeam, clientgroup }) => ({ clientTeam, clientgroup })),
    }
  }

  function plotView({ teamId, staffId, wygroup, plot, ...page }: Fields) {
    // The paging values stay out of this query, since they apply to the plots and not to the
    // elevators.
    const assigned = elevatorsOf({ teamId, staffId, wygroup, plot }).list
    const rows = plots.rows
      .map(({ id, name, wygroup, allElevator }) => {
        // Counts only the elevators that passed the filter. A plot with 10 elevators, 3 of them
        // matching, shows 10 and 3, and a plot with none is dropped.
        const elevatorCount = assigned.filter((elevator) => elevator.plot.id === id).length
        return { id, name, wygroup, allElevatorCount: allElevator, elevatorCount }
      })
      .filter(({ elevatorCount }) => elevatorCount > 0)
    return pageOf(rows, page)
  }

  const views: Record<string, (data: Fields) => unknown> = {
    index: getInfo,
    plotView,
    plotElevatorView: ({ plotId, ...data }) => elevatorsOf({ ...data, plot: plotId }),
  }
  return {
    '/weixin/videru.elevatorassignment/action': ({ data: { __type, __from, ...data } }) =>
      (views[__from] ?? refuse('没有这个页面'))(data),
  }
}
