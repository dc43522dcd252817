/*
 * Completes the records of the plots once, when the area is set up, and then serves the usual
 * operations with an add of its own, all passed through inRegions. What a plot receives depends on
 * its place in the rows, so the same rows give the same result.
 */
import type { Plot } from '../buildings'
import { now, timeOf } from '../clock'
import type { Company } from '../company'
import type { Operations } from '../operation'
import { type Reference, refer } from '../reference'
import { inRegions } from '../regions'

export default function plot({ plots, areas, staff }: Company): Operations {
  const path = '/weixin/videru.basic.plot/'
  const manager = refer(staff.rows[0]!)
  for (const [index, one] of plots.rows.entries()) {
    // Places 1, 5 and 9 get a second number; places 2, 6 and 10 get date 0 and no contract.
    if (index % 4 === 1) one.unitPhoneBox = [one.unitPhone, '0571-86000119']
    if (index % 4 === 2) one.date = 0
    else one.contract = contractOf(one, manager)
  }
  // Starting values for a new plot, which the form's own values override.
  const added = { elevator: {}, allElevator: 0, staffElevatorCount: 0, client: [], unitPhoneBox: [], contract: null }
  return inRegions(
    {
      ...plots.operations(path),
      [`${path}add`]: ({ data }) => void plots.add({ ...added, inTime: now(), ...data } as unknown as Omit<Plot, 'id'>),
    },
    areas,
  )
}

/**
 * The price grows with the elevators: 10 of them give 4800500.
 */
function contractOf({ name, allElevator, date, unitPhone }: Plot, manager: Reference) {
  return {
    name: `${name}电梯维护保养合同`,
    elevatorCount: allElevator,
    price: allElevator * 480050,
    startTime: timeOf('00:00', 180),
    endTime: date,
    wbStaff: [manager],
    repairPhone: unitPhone,
    type: { id: '1', str: '半包' },
    maintainSpace: 15,
    support: { staff: [] },
    remark: '',
  }
}
