/*
 * Finds the elevators whose inspection or self-test is near or overdue. One filter serves both the
 * counts of the notice and the lists, so that they agree. The list shows either the plots
 * concerned or the elevators of one plot.
 */
import { timeOf } from '../clock'
import type { Company } from '../company'
import { pageOf } from '../list'
import type { Operations } from '../operation'

/**
 * In seconds, like the dates it is added to.
 */
const month = 30 * 86400

/** The elevators whose yearly inspection or self-test is due within a month, or overdue. */
function dueIn({ elevators }: Company, scope: string) {
  const field = scope.startsWith('self') ? 'nextSelfTestDate' : 'nextTestdate'
  const today = timeOf('00:00')
  // The start belongs to the range and the end doesn't, so a test due today is near and not
  // overdue. Overdue starts at 1 to leave out elevators without a date, which count as 0.
  const [from, to] = /over$/i.test(scope) ? [1, today] : [today, today + month]
  return elevators.rows.filter(({ check }) => {
    const date = check?.[field] ?? 0
    return date >= from && date < to
  })
}

export const annualTestNotice = (company: Company) => ({
  count: dueIn(company, 'test').length,
  expireCount: dueIn(company, 'over').length,
  selfTestCount: dueIn(company, 'selfTest').length,
  selfTestExpireCount: dueIn(company, 'selfTestOver').length,
})

export default function annualTest(company: Company): Operations {
  function plotsOf(due: ReturnType<typeof dueIn>) {
    return company.plots.rows
      .map(({ id, name, wygroup }) => {
        const own = due.filter(({ plot }) => plot.id === id)
        // For a plot without due elevators this is Infinity; the filter on count drops such plots.
        const nextTestData = Math.min(...own.map(({ check }) => check?.nextTestdate ?? 0))
        const nextSelfTestData = Math.min(...own.map(({ check }) => check?.nextSelfTestDate ?? 0))
        return { id, name, wygroup, count: own.length, nextTestData, nextSelfTestData }
      })
      .filter(({ count }) => count > 0)
  }

  return {
    '/weixin/videru.wxmsg/getElevatorAnnualTestList': ({ data: { __type, __scope, plotId, ...page } }) => {
      const due = dueIn(company, __scope)
      const rows = __type === 'plot' ? plotsOf(due) : due.filter(({ plot }) => plot.id === plotId)
      return pageOf<object>(rows, page)
    },
  }
}
