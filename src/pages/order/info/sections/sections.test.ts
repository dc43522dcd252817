/*
 * Checks the functions behind the sections of an order page on small hand-made records: the
 * maintenance checklist, part tabs, inspection score, fault tree, timeline, linked documents and
 * sharing, plus the length shown on a video. Each function gets its input as arguments and is
 * judged by what it returns. Several expectations depend on order, so the order of entries in the
 * sample data is part of the test.
 */
import { describe, expect, test } from 'vitest'
import type { InspectItem, MaintainItem } from '@/api/order/records'
import { videoDuration } from '@/mixins/video/videoCoverImage'
import { OrderMaintainItemSelectTypes as Marks, OrderMaintainStatus as Status } from '@/utils/enums/order/maintain'
import { resultOf, scoredSheet } from './inspect/inspectSheet'
import { draftedChecklist, draftOf, outputOf, progressOf, withAllToggled } from './maintain/checklist'
import { partTabs } from './partTabs'
import { cellsOf, faultTree } from './repair/faultTree'
import { shareConfigOf } from './shareCard'
import { storageRows } from './storageRows'
import { timelineOf } from './timeline/timeline'

describe('the maintenance checklist', () => {
  // Without `isable`, 'off' starts as not needed; 'a' and 'b' are needed.
  const items: MaintainItem[] = [{ id: 'a', isable: 1 }, { id: 'b', isable: 1 }, { id: 'off' }]
  // The draft marks 'b' alone, so 'a' is the one item still open.
  const marked = draftedChecklist(items, { b: { disabled: 0, state: Marks.need_parts.id } })
  const sent = ({ id, str }: { id: string; str: string }) => ({ id, str })

  test('"全做" fills what is open, clears all when nothing is, and leaves alone what is not needed', () => {
    // 'a' is open, so the first toggle fills it with `done`; 'b' keeps `need_parts`.
    const full = withAllToggled(marked)
    expect(outputOf(full)).toEqual({ selected: { a: sent(Marks.done), b: sent(Marks.need_parts) }, disabled: ['off'] })
    expect(progressOf(full)).toEqual({ marked: 2, needed: 2, isAllDone: true })
    // Now nothing is open, so the second toggle clears both marks, `need_parts` included.
    expect(outputOf(withAllToggled(full))).toEqual({ selected: {}, disabled: ['off'] })
    // Zero of zero marked must not pass for finished.
    expect(progressOf(draftedChecklist([])).isAllDone).toBe(false)
  })

  test('marks come back from the draft; an item that was restored and not marked does not', () => {
    expect(draftedChecklist(items, draftOf(marked))).toEqual(marked)
    // The set names items taken back into the work, which overrules their missing `isable`.
    const restored = draftedChecklist(items, {}, new Set(['off']))
    expect(outputOf(restored).disabled).toEqual([])
    // The draft holds no trace of a restored item without a mark, so 'off' falls back to not
    // needed.
    expect(outputOf(draftedChecklist(items, draftOf(restored))).disabled).toEqual(['off'])
  })
})

test('parts become tabs as they first appear, and an item without one is in none', () => {
  // The ids run against the order of appearance: keys like '2' and '1' in a plain object would be
  // listed as 1, 2.
  const [pit, car] = [
    { id: '2', str: '底坑' },
    { id: '1', str: '轿厢' },
  ]
  const tabs = partTabs([{ part: pit }, {}, { part: car }, { part: pit }])
  expect(tabs.map(({ name, items }) => `${name}${items.length}`)).toEqual(['全部3', '底坑2', '轿厢1'])
})

describe('the score of an inspection', () => {
  const me = { id: 'me', str: '我' }
  const colleague = { id: 'li', str: '李' }

  test('a defect counts once, and as long as anybody has ticked it', () => {
    // `staffs` is who had ticked the defect before; the draft below replaces my own ticks but not
    // my colleague's.
    const item: InspectItem[] = [
      { id: 'both', level: 'A', score: 5, staffs: [colleague] },
      { id: 'left', level: 'A', score: 5, staffs: [me, colleague] },
      { id: 'unticked', level: 'B', score: 9, staffs: [me] },
      { id: 'other', level: 'D', score: 95.4 },
    ]
    const sheet = scoredSheet({ item }, me, { both: { id: 'both' }, other: { id: 'other' } })
    // A is 5 + 5, B loses its 9 with my tick, D turns 95.4 into 95; 100 - 10 - 95 = -5, so the
    // score may fall below 0.
    expect(sheet).toMatchObject({ deductScore: { A: 10, B: 0, C: 0, D: 95 }, score: -5 })
    expect(sheet.item?.map(({ staffs }) => staffs?.map(({ id }) => id).join())).toEqual(['li,me', 'li', '', 'me'])
  })

  // A missing score counts as 100 but 0 stays 0; a score equal to `middle` reaches that grade, and
  // without limits even 100 gets the lowest.
  test.each([
    [{ critical: 90 }, 100, '优'],
    [{ score: 80, critical: 90, middle: 80 }, 80, '良'],
    [{ score: 0, critical: 90 }, 0, '差'],
    [{ score: 100 }, 100, '差'],
  ])('%o', (sheet, score, grade) => {
    expect(resultOf(sheet)).toMatchObject({ score, grade: { str: grade } })
  })
})

test('fault points are sent with the way to them, whatever the order of the catalogue', () => {
  // Children stand before their parents here, and the parent of 'orphan' is absent.
  const { parts, points } = faultTree([
    { id: 'p', fid: 'm', level: 3, name: '光幕' },
    { id: 'orphan', fid: 'gone', level: 3, name: '门刀' },
    { id: 'm', fid: 'd', level: 2, name: '轿门' },
    { id: 'd', fid: '0', level: 1, name: '门系统' },
  ])
  expect(parts.map(({ id }) => id)).toEqual(['d'])
  // The catalogue has 'p' before 'orphan'; points come out reversed, and the orphan's way is just
  // its own name.
  expect(points.map(({ str }) => str)).toEqual(['门刀', '门系统 - 轿门 - 光幕'])
  expect(cellsOf(points[0]!)).toEqual(['', '', '门刀'])
})

test('the time spent runs from the first start to the end, and the steps of all interleave', () => {
  const log = (...steps: [keyof Pick<typeof Status, 'start' | 'pause' | 'resume' | 'end'>, number][]) => ({
    log: steps.map(([step, time]) => ({ status: Status[step], time })),
  })
  // Two entries share time 200: mine comes first because my log does. 'li' ends without a start
  // and so gets no total.
  const logs = { me: log(['start', 100], ['pause', 200], ['resume', 900], ['end', 3825]), li: log(['end', 200]) }
  const { overall } = timelineOf('maintain', logs, 'me')
  expect(overall.map(({ key }) => key)).toEqual(['me/0', 'me/1', 'li/0', 'me/2', 'me/3'])
  // 3825 - 100 = 3725 seconds; the pause from 200 to 900 is not taken off.
  expect(overall.flatMap(({ totalTime }) => totalTime ?? [])).toEqual(['1小时2分钟5秒'])
})

test('documents stand newest first, those of one second by their kind', () => {
  // At time 5 the offer precedes the stock-out although it is listed after it here: the order of
  // the kinds decides.
  const rows = storageRows({
    outstoreList: [{ id: 'out', inTime: 5 }],
    offersheetList: [{ id: 'offer', inTime: 5, status: { id: 'unknown' } }],
    applysheetList: [{ id: 'apply', inTime: 9, goodsCodeList: [1, 2], totalNumber: 35 }],
  })
  expect(rows.map(({ action, actionDescription, status }) => [action + actionDescription, status?.str])).toEqual([
    ['申请了2 种物料，总数 3.5', undefined],
    ['提交了报价', undefined],
    ['出库给', '待确认'],
  ])
})

// Hosts match as part of the origin in any letter case. The demo origin also contains the `wb`
// host, so `yanshi` has to be tested first.
test.each([
  ['https://APP.example.com', { path: '/p?id=1' }, 'https://wb.test/h5/#/p?id=1', '/p?id=1'],
  ['https://app.example.com', {}, 'https://wb.test/h5', 'pages/index/index'],
  ['https://demo.app.example.com', {}, 'https://std.test/h5', undefined],
  ['https://elsewhere.test', {}, 'https://std.test/h5', undefined],
])('an order is shared from %s', (origin, card, webUrl, miniProgramPath) => {
  const share = shareConfigOf(card, origin, {
    sites: { wb: 'https://wb.test', yanshi: '', standard: 'https://std.test' },
    hosts: { wb: ['app.example.com'], yanshi: ['demo.app.example.com'] },
    miniProgramId: 'id',
  })
  expect([share.webUrl, share.miniProgram?.path]).toEqual([webUrl, miniProgramPath])
})

// 59.7 is rounded before it is split, giving 01:00 and not 00:60; minutes run past 59 as there is
// no hour part.
test.each([
  [0, ''],
  [59.7, '01:00'],
  [75.4, '01:15'],
  [6000, '100:00'],
])('a video of %d seconds', (seconds, text) => {
  expect(videoDuration(seconds)).toBe(text)
})
