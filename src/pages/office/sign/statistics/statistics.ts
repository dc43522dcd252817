import dayjs from 'dayjs'
import { shallowReactive, watch } from 'vue'
import type { APICall } from '@/api/createAPI'
import type { StatisticsFilter } from '@/api/office/sign'
import type { SignFigure, SignStaff } from '@/api/office/signRecords'
import { useRecord } from '@/mixins/useRecord'

export type Period = 'date' | 'month'

export const figureTitles = { normal: '出勤', late: '迟到', early: '早退', missing: '缺卡', invalid: '缺勤' }
export const irregularities = ['late', 'early', 'missing', 'invalid'] as const satisfies SignFigure[]

export const startOfPeriod = (period: Period, time?: number) => dayjs(time).startOf(period).unix()

export function nameAndTeam({ name = '', clientTeam }: Partial<SignStaff>): string {
  return clientTeam?.name ? `${name}（${clientTeam.name}）` : name
}

/** The figures of a day or a month, which follow their filter. */
export function useStatistics<Figures extends object>(api: APICall<StatisticsFilter, Figures>, period: Period) {
  const filter = shallowReactive<StatisticsFilter>({ date: startOfPeriod(period) })
  const figures = useRecord<StatisticsFilter, Figures>(api, () => ({ ...filter }))
  watch(filter, figures.reload)
  return { filter, figures }
}
