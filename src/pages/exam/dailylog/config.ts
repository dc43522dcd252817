/*
 * Writes the times and staff of a daily set as texts, and builds the change that is sent back from
 * its configuration.
 */
import dayjs from 'dayjs'
import type { DailyConfigChange, DailyConfigRecord, DailyStaff } from '@/api/exam/dailylog'
import { joinNames } from '@/utils/formats'
import { partOf } from '@/utils/helpers/holes'

/** 0 is a time of day like others, so the formats of dates won't do. */
export function clockText(time?: number): string {
  // Only undefined gives an empty text. At UTC+8, 0 reads "08:00".
  return time === undefined ? '' : dayjs.unix(time).format('HH:mm')
}

/** "青禾电梯 - 维保一部-李明" */
export function staffText({ name = '', clientTeam }: DailyStaff): string {
  return `${joinNames(clientTeam?.top?.slice(-2), ' - ')}-${name}`
}

/**
 * The opening times become one flat list, start before end. A missing time leaves an empty text,
 * so the pairs keep their places.
 */
export function configChange(id: string | undefined, config: DailyConfigRecord): DailyConfigChange {
  const { status, staffs = [], openTime = [] } = config
  return {
    ...partOf(config, 'label', 'number', 'remark'),
    id,
    status: Number(status) ? 1 : 0,
    staffTree: staffs.map((member) => member.id),
    timeBox: openTime.flatMap(({ start, end }) => [start, end].map(clockText)),
  }
}
