import { now } from '../clock'
import { Collection } from '../collection'
import type { Company } from '../company'
import type { Operations } from '../operation'

const day = 86400

/** Days until the next inspection and the next self-test, elevator by elevator */
const due = [
  [12, 9],
  [12, 200],
  [-8, 40],
  [25, -3],
  [90, 18],
  [200, -20],
  [0, 300],
]

const isSoon = (time: number) => time >= now() && time < now() + 30 * day
const isLate = (time: number) => time < now()

/** The yearly inspections and self-tests that are due or overdue. */
export function annualTest({ plots, elevators }: Company): Operations {
  const checks = elevators.rows.map(({ id, info, plot }, index) => {
    const [test, selfTest] = due[index % due.length]!
    const check = { nextTestdate: now() + (test! + 1) * day, nextSelfTestDate: now() + selfTest! * day }
    const staff = index === 3 ? [] : plots.find(plot.id).wbstaff.map(({ name }) => ({ id: name, str: name }))
    return { id, info, plot, check, clientgroup: { staff } }
  })

  function inScope(scope: string) {
    const matches = /over$/i.test(scope) ? isLate : isSoon
    const field = scope.startsWith('self') ? 'nextSelfTestDate' : 'nextTestdate'
    return checks.filter(({ check }) => matches(check[field]))
  }

  function plotsOf(found: typeof checks) {
    return plots.rows
      .map(({ id, name, wygroup }) => {
        const own = found.filter(({ plot }) => plot.id === id).map(({ check }) => check)
        return {
          id,
          name,
          wygroup,
          count: own.length,
          nextTestData: Math.min(...own.map(({ nextTestdate }) => nextTestdate)),
          nextSelfTestData: Math.min(...own.map(({ nextSelfTestDate }) => nextSelfTestDate)),
        }
      })
      .filter(({ count }) => count > 0)
  }

  return {
    '/weixin/videru.wxmsg/getElevatorAnnualTestList': ({ data: { __type, __scope, plotId, ...page } }) => {
      const found = inScope(__scope)
      const rows = __type === 'plot' ? plotsOf(found) : found.filter(({ plot }) => plot.id === plotId)
      return Object.assign(new Collection<{ id: string }>(''), { rows }).list(page)
    },
  }
}
