/*
 * Checks how a repair record becomes a row of the compass or of its history, and how taps on the
 * two overdue tags change the selection. The current time is passed in where a length depends on
 * it, so results don't vary with the clock.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { StorageOffersheetStatus } from '@/utils/enums/storage/offersheet'
import { endedRow, runningRow } from './compassRow'
import { selectionAfterTap } from './overdueTags'

test('the time is cut to minutes, and each list has its own word for being overdue', () => {
  const record = {
    id: 'r',
    startTime: 1,
    diffTime: 119,
    expireStatus: 'severe',
    repairOverviewConfig: { status: 'general' },
  }
  // 86460 - 1 = 86459 seconds, one day and 59 seconds; the seconds are cut, not rounded up to a
  // minute.
  expect(runningRow(record, 86400 + 60)).toMatchObject({ diffTime: '1天0小时0分钟', overdue: { str: '严重超时' } })
  // The ended row reads `repairOverviewConfig.status` and the stored 119 seconds, not
  // `expireStatus`.
  expect(endedRow(record)).toMatchObject({ diffTime: '1分钟', overdue: { str: '超时' } })
  expect(runningRow({ id: 'r', startTime: 0 })).toMatchObject({ diffTime: '', startTime: '', progress: '暂无补充说明' })
})

test('the last note is the progress, on one line', () => {
  // Parsed and formatted in the same local zone, so the expected text holds in any zone.
  const last = { remark: '等配件\n明天到', staff: { id: 's', str: '李明' }, time: dayjs('2024-05-01 08:30').unix() }
  // The trailing empty note must be skipped, or it would be taken for the last one.
  const row = runningRow({ id: 'r', repairOverviewConfig: { remark: [{ remark: '已到场' }, last, {}] } })
  expect(row.progress).toBe('等配件明天到 (李明   2024-05-01 08:30)')
  expect(row.notes.map(({ text }) => text)).toEqual(['已到场', '等配件\n明天到'])
})

test('documents stand latest first, each by the time and the status of its kind', () => {
  const odd = { id: '?', str: '别的' }
  // The stock-out sorts by `date` 9, not by `inTime` 1. Offer and application tie at 5 and fall
  // back on the order of the kinds.
  const { documents, documentCounts } = runningRow({
    id: 'r',
    outstoreList: [{ id: 'out', date: 9, inTime: 1, status: odd, to: { id: 's', str: '李明' } }],
    applysheetList: [{ id: 'apply', inTime: 5, goodsCodeList: [1, 2, 3], totalNumber: 125, status: odd }],
    offersheetList: [{ id: 'offer', inTime: 5, status: { id: StorageOffersheetStatus.clientAgreed.id, str: '同意' } }],
    instoreList: [{ id: 'in', date: 2 }],
  })
  expect(documents.map(({ action, object, status }) => [action + object, status?.str, status?.class])).toEqual([
    ['出库给李明', '待确认', 'yellow'],
    ['提交了报价', '同意', 'blue'],
    ['申请了3 种物料，总数 12.5 。', '别的', 'red'],
    ['入库到', undefined, undefined],
  ])
  // The counts follow their own fixed order, whatever the times.
  expect(documentCounts.map(({ str }) => str)).toEqual(['物料报价 1', '物料申请 1', '入库单 1', '出库单 1'])
})

test.each([
  ['general', '', '', 'general'],
  ['general', 'general', 'general', ''],
  ['general', 'general', 'severe', 'general'],
  ['severe', '', 'severe', ''],
  // After "全部" in the popup, the tag used before only clears.
  ['general', 'general', '', ''],
])('a tap on %s, with %j selected and %j in force', (tapped, selected, inForce, next) => {
  // What is in force outranks what was selected: with 'severe' in force, tapping 'general' selects
  // it although it was the last one tapped.
  expect(selectionAfterTap(tapped, selected, inForce)).toBe(next)
})
