import type { SignOverview } from '@/api/home'
import { clockTime } from '@/utils/formats'

/** The points of a day are sign-ins and sign-outs by turns. */
export const wayAt = (place: number) => (place % 2 === 0 ? '上班' : '下班')

/** The places of today's attendance, as they stood at the given time in seconds. */
export function signSteps(log: SignOverview['log'], now: number) {
  return (log ?? []).map(({ time, configTime, isNormal, status }, place) => {
    const way = wayAt(place)
    const step = { time: clockTime(time || configTime) }
    if (time && isNormal) return { ...step, label: `${way}打卡`, icon: 'checked', color: 'text-green' }
    if (time) return { ...step, label: way + (status ?? ''), icon: 'warning', color: 'text-yellow' }
    if (configTime && configTime < now) return { ...step, label: `${way}缺卡`, icon: 'clear', color: 'text-red' }
    return { ...step, label: way, icon: 'circle', color: '' }
  })
}
