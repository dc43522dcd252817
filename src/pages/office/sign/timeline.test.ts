import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import type { SignClass, SignDays } from '@/api/office/signRecords'
import { buildSignTimeline, computeSignCursor, SignSlotState, type SignTimeline, updateSignSlots } from './timeline'

const today = dayjs('2026-06-10')
/** "09:00" is today; "-1 18:00" yesterday, "+1 06:00" tomorrow. */
function at(text: string): number {
  const [time, days = 0] = text.split(' ').reverse()
  return dayjs(`${today.add(Number(days), 'day').format('YYYY-MM-DD')} ${time}`).unix()
}

function workClass(points: string[], space = 30, levels: (number | false)[] = [0, 15, 30]): SignClass {
  const secondsOf = (point: string) => at(point) - today.unix() - dayjs().utcOffset() * 60
  return {
    signTime: points.map((point) => ({ time: secondsOf(point), isNextDay: point < points[0]!, isMust: true })),
    space,
    lateLevel: levels.map((level) => ({ isMust: level !== false, space: level || 0 })),
  }
}
const office = workClass(['09:00', '18:00'])
const night = workClass(['20:00', '06:00'])

/** The signs are given by day, -1 to 1. */
function days(signClass: SignClass, signs: Record<number, string[]> = {}, photoMinute = 0): SignDays {
  const day = (offset: number) => ({
    date: today.add(offset, 'day').unix(),
    signClass,
    signConfig: { id: 'rule', signLimit: { photoMinute } },
    log: signClass.signTime?.map((_, index) => ({ time: signs[offset]?.[index] ? at(signs[offset][index]) : 0 })),
  })
  return { today: day(0), tomorrow: day(1), yesterday: day(-1) }
}

const words = { 1: 'done', 2: 'open', 3: 'BUTTON', 4: 'later', 5: 'past', 6: '' }
const shown = ({ timeline }: SignTimeline) =>
  timeline
    .filter(({ state }) => state !== SignSlotState.REMOVE)
    .map(
      ({ unix, state, specialType }) =>
        `${dayjs.unix(unix).format('HH:mm')} ${words[state!]}${specialType?.text ?? ''}`,
    )
    .join(', ')

const signedYesterday = { [-1]: ['-1 08:55', '-1 18:05'] }
const fourPoints = workClass(['09:00', '12:00', '13:00', '18:00'], 45)

test.each<[SignDays, string, string]>([
  [days(office, signedYesterday), '00:00:00', '18:00 past, 09:00 BUTTON, 18:00 later, 09:00 later'],
  [days(office), '09:00:59', '18:00 open缺卡, 09:00 BUTTON, 18:00 later, 09:00 later'],
  [days(office), '09:01:00', '18:00 open缺卡, 09:00 BUTTON一级迟到, 18:00 later, 09:00 later'],
  [days(office), '09:30:59', '18:00 open缺卡, 09:00 BUTTON二级迟到, 18:00 later, 09:00 later'],
  [days(office), '09:31:00', '09:00 open缺卡, 18:00 BUTTON早退, 09:00 later'],
  [days(office), '18:30:01', '09:00 done缺卡, 18:00 open缺卡, 09:00 BUTTON'],
  [days(office, { 0: ['08:50'] }), '09:00:58', '09:00 open, 18:00 later, 09:00 later'],
  [days(office, { 0: ['08:50'] }), '09:00:59', '09:00 done, 18:00 BUTTON早退, 09:00 later'],
  [days(office, { 0: ['08:50'] }, 10), '09:10:58', '09:00 open, 18:00 BUTTON早退, 09:00 later'],
  [days(office, { 0: ['09:31', '17:59:59'] }), '19:00', '09:00 done三级迟到, 18:00 done早退, 09:00 BUTTON'],
  [days(office, { 0: ['09:00:59', '18:00'] }), '19:00', '09:00 done, 18:00 done, 09:00 BUTTON'],
  [days(workClass(['09:00'], 30, [5, false, 30]), { 0: ['09:20'] }), '10:00', '09:00 done一级迟到, 09:00 BUTTON'],
  [days(fourPoints, { 0: ['09:00'] }), '12:15:58', '09:00 done, 12:00 BUTTON, 13:00 later, 18:00 later, 09:00 later'],
  [
    days(fourPoints, { 0: ['09:00'] }),
    '12:15:59',
    '09:00 done, 12:00 open缺卡, 13:00 BUTTON, 18:00 later, 09:00 later',
  ],
  [days(night, { [-1]: ['-1 20:00'] }), '05:00', '06:00 BUTTON早退, 20:00 later, 06:00 later, 20:00 later'],
  [days(night, { [-1]: ['-1 20:00'] }), '06:10', '06:00 BUTTON, 20:00 later, 06:00 later, 20:00 later'],
  [days(night, { 0: ['19:55'] }), '23:59:59', '20:00 done, 06:00 BUTTON早退, 20:00 later'],
  [days(workClass(['00:00', '00:20'])), '00:05', '00:00 open缺卡, 00:20 BUTTON早退, 00:00 later'],
  [{ ...days(office, signedYesterday), today: undefined }, '12:00', '18:00 past, 09:00 BUTTON'],
  [{}, '12:00', ''],
])('the timeline of case %#', (answer, time, expected) => {
  expect(shown(buildSignTimeline(answer, today.unix(), at(time)))).toBe(expected)
})

test('one tick after a sleep of any length shows what a fresh load would', () => {
  for (const woken of ['09:01', '12:20', '17:00', '23:59:59']) {
    const answer = days(fourPoints, signedYesterday)
    const slept = buildSignTimeline(answer, today.unix(), at('07:00'))
    updateSignSlots(slept.timeline, computeSignCursor(at(woken), slept.timeline), at(woken))
    expect(shown(slept)).toBe(shown(buildSignTimeline(answer, today.unix(), at(woken))))
  }
})

test('an earlier day offers nothing', () => {
  const { yesterday } = days(office, { [-1]: ['-1 09:20'] })
  const built = buildSignTimeline({ today: yesterday }, at('-1 00:00'), at('10:00'))
  expect([shown(built), built.cursor]).toEqual(['09:00 done二级迟到, 18:00 done缺卡', undefined])
})
