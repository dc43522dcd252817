import dayjs from 'dayjs'
import type { OfficeApplicationRecord, SignOverview } from '@/api/home'
import { OfficeApplicationTemplateTypes } from '@/utils/enums/office/application'
import { halfDay, nameOf, yuan } from '@/utils/formats'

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

type Line = [title: string, content?: string]

const absence = ({ startTime, endTime }: OfficeApplicationRecord): Line[] => [
  ['开始时间', halfDay(startTime)],
  ['结束时间', halfDay(endTime)],
]

const types = OfficeApplicationTemplateTypes
const linesByType: Record<string, ((application: OfficeApplicationRecord) => Line[]) | undefined> = {
  [types.common.id]: ({ explain, remark }) => [
    ['申请事由', explain],
    ['补充说明', remark],
  ],
  [types.sign_effect.id]: absence,
  [types.sign_effect_require.id]: absence,
  [types.sign_ineffect.id]: absence,
  [types.sign_resume.id]: absence,
  [types.cash.id]: ({ totalPrice, items, remark }) => [
    ['申请总额', `${yuan(totalPrice) || 0} 元`],
    ['费用类型', `${nameOf(items?.[0])} 等`],
    ['费用说明', remark],
  ],
  [types.v5_ticket.id]: ({ ticket, remark }) => [
    ['票据单位', ticket?.name],
    ['补充说明', remark],
  ],
}

/** What matters for a decision, by the kind of the application. */
export function applicationLines(application: OfficeApplicationRecord): Line[] {
  return linesByType[application.types?.[1]?.type?.id ?? '']?.(application) ?? []
}

/** Who has to decide now. */
export function approversOf({ managerHistory, manager }: OfficeApplicationRecord): string {
  return nameOf(managerHistory?.length ? managerHistory.at(-1) : manager?.at(-1))
}
