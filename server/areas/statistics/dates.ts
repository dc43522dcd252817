/*
 * Finds the elevators with a date that is near or already past. A table tells how to read each
 * kind of date from an elevator, and `lists` turns it into two groups per kind, which `init`
 * counts and `getList` pages. The groups are worked out for each request, so they follow both the
 * records and the calendar.
 */
import type { RemindKind } from '../../../src/api/statistics/remind'
import type { Elevator } from '../../buildings'
import { timeOf } from '../../clock'
import type { Company } from '../../company'
import { pageOf } from '../../list'
import { type Operations, refuse } from '../../operation'

const path = '/weixin/videru.statistics.remind/'

/** A date is near from so many days before it. */
const warningDays = 30

const dates: Record<RemindKind, (elevator: Elevator) => number | undefined> = {
  test: ({ check }) => check?.nextTestdate,
  selfTest: ({ check }) => check?.nextSelfTestDate,
  contractEnd: ({ contract }) => contract?.endDate,
  speedLimiter: ({ info }) => info.speedLimiter,
  // Of several entries, the last one counts.
  elevatorSafe: ({ elevatorSafeBox }) => elevatorSafeBox?.at(-1)?.endTime,
}

export default function dateReminders({ elevators }: Company): Operations {
  function lists(): Map<string, Elevator[]> {
    // timeOf counts days backwards, so the negative number gives a day that lies ahead.
    const [today, horizon] = [timeOf('00:00'), timeOf('00:00', -warningDays)]
    return new Map(
      Object.entries(dates).flatMap(([kind, dateOf]) => {
        // `end` itself is excluded, so a date of today is near and not yet over. A missing date
        // becomes NaN, fails both comparisons and lands in neither group.
        const between = (first: number, end: number) =>
          elevators.rows.filter((elevator) => Number(dateOf(elevator)) >= first && Number(dateOf(elevator)) < end)
        // The past begins at 1, so that a date of 0 counts as not set.
        return [
          [kind, between(today, horizon)],
          [`${kind}Over`, between(1, today)],
        ]
      }),
    )
  }

  return {
    [`${path}init`]: () => Object.fromEntries([...lists()].map(([kind, rows]) => [kind, rows.length])),
    [`${path}getList`]: ({ data: { _type, _page, _limit, _sort, elevator } }) =>
      pageOf(lists().get(_type) ?? refuse('提醒类型不存在'), { _page, _limit, _sort, ...elevator }),
  }
}
