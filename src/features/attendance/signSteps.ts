import dayjs from 'dayjs'
import type { SignOverview } from '@/api/home'

/** The places of today's attendance, as they stood at the given time in seconds. */
export function signSteps(log: SignOverview['log'], now: number) {
  return (log ?? []).map(({ time, configTime, isNormal, status }, place) => {
    const way = place % 2 === 0 ? '上班' : '下班'
    const moment = time || configTime
    const step = { time: moment ? dayjs.unix(moment).format('HH:mm') : '' }
    if (time && isNormal) return { ...step, label: `${way}打卡`, icon: 'checked', color: 'text-green' }
    if (time) return { ...step, label: way + (status ?? ''), icon: 'warning', color: 'text-yellow' }
    if (configTime && configTime < now) return { ...step, label: `${way}缺卡`, icon: 'clear', color: 'text-red' }
    return { ...step, label: way, icon: 'circle', color: '' }
  })
}
