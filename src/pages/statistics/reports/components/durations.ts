/*
 * Supplies the duration bands of a report's chart and the figures for its longest and shortest
 * duration.
 */
import type { ReportSummary } from '@/api/statistics/reports'
import { paddedDuration } from '../../components/orderLines'
import type { Figure } from '../../components/report'

/**
 * These texts are also the keys under which `bandChart` looks up the counts, so rewording one here
 * empties its column.
 */
export const durationBands = ['0~0.5小时', '0.5~1小时', '1~3小时', '3小时以上']

export function durationFigures({ diffTimeMax, diffTimeMin }: ReportSummary): Figure[] {
  // A duration of 0 reads 0秒, which is truthy and stays; only an unusable value falls back to
  // 00:00.
  return [
    { label: '耗时最长', value: paddedDuration(diffTimeMax) || '00:00' },
    { label: '耗时最短', value: paddedDuration(diffTimeMin) || '00:00' },
  ]
}
