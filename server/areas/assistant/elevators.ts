/*
 * Defines the assistant's questions about elevators: totals, overdue and planned maintenance,
 * expiring contracts and inspections. Topics with rows can be listed further, and their answers
 * count those same rows. The others work out their figures inside the answer. Time limits are
 * computed when a question is asked, not when the topics are built.
 */
import type { Elevator } from '../../buildings'
import { day, now, timeOf } from '../../clock'
import type { Company } from '../../company'
import { inState, plansOf } from '../../orders/plan'
import { isIn, plotCountOf, type Topics, topic } from './topic'

/** In days */
const remindAnnualInspection = 30
const remindContract = 365

/**
 * Two shapes for the same pair of figures: here they lie flat beside the other fields, below they
 * sit under total with another name for the elevator count.
 */
const counted = (rows: Elevator[]) => ({ count: rows.length, plotCount: plotCountOf(rows) })
const totalOf = (rows: Elevator[]) => ({ total: { plotCount: plotCountOf(rows), elevatorCount: rows.length } })

export function elevatorTopics(company: Company): Topics {
  const { elevators } = company

  // The period is a function, so a server that runs for days still measures from the present
  // moment.
  const tests = (business: string, period: () => number[]) =>
    topic({
      question: `${business}的电梯`,
      // An elevator may have no check, in which case isIn receives undefined.
      rows: () => elevators.rows.filter(({ check }) => isIn(check?.nextTestdate, period())),
      placeOf: (elevator) => elevator,
      answer: (rows) => ({ scope: { business }, remindAnnualInspection, ...counted(rows) }),
    })

  return {
    elevator_overview: topic({
      question: '一共有多少台电梯',
      answer: () => ({
        count: elevators.rows.length,
        stopMaintainCount: elevators.rows.filter(({ stopMaintain }) => stopMaintain).length,
      }),
    }),
    elevator_maintain_exceed: topic({
      question: '超期未保的电梯',
      // The range ends one millisecond before today's midnight, so an elevator due today is not
      // yet overdue. It starts at 1, which keeps a date of 0 out.
      answer: () => totalOf(elevators.rows.filter(({ nextMaintain }) => isIn(nextMaintain, [1, timeOf('00:00') - 1]))),
    }),
    elevator_maintain_plan: topic({
      question: '明天要保养的电梯',
      // A negative offset points to later days: the range runs from tomorrow's midnight to the
      // last millisecond before the midnight after it.
      params: () => ({ time: [timeOf('00:00', -1), timeOf('00:00', -2) - 1] }),
      answer: () => totalOf(inState(plansOf(company), 'PLAN', timeOf('00:00', -1)).map(({ elevator }) => elevator)),
    }),
    elevator_contract_will_expire: topic({
      question: '合同快到期的电梯',
      // Covers contracts that end within the coming 365 days. Those that have already ended lie
      // before the range.
      rows: () =>
        elevators.rows.filter(({ contract }) => isIn(contract?.endDate, [now(), now() + remindContract * day])),
      answer: (rows) => ({ remindContract, ...counted(rows) }),
    }),
    elevator_test_over: tests('超期未检', () => [1, now()]),
    elevator_next_test: tests('即将年检', () => [now(), now() + remindAnnualInspection * day]),
  }
}
