import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import '@/utils/helpers/date'
import { received, toggleWorkDay, toRequest } from './rule'

const [early, late] = [{ id: 'early' }, { id: 'late' }]

test('a ticked day takes the default class, an unticked one loses its own', () => {
  const week = [{ isMust: true, signClass: late }, { isMust: false }]
  const classesAfter = (tapped: number) =>
    toggleWorkDay(week, week[tapped]!, early).map(({ isMust, signClass }) => [isMust, signClass?.id])
  expect(classesAfter(1)).toEqual([
    [true, 'late'],
    [true, 'early'],
  ])
  expect(classesAfter(0)).toEqual([
    [false, ''],
    [false, ''],
  ])
})

test('special days go back as dates, and limits that no option has stay', () => {
  const specialDays = [{ setDay: dayjs('2026-06-02').unix(), isRestDay: true, signClass: late }]
  expect(toRequest(received({ id: 'rule', specialDays, signLimit: { photoNumber: 6, photoMinute: 45 } }))).toEqual({
    id: 'rule',
    workDays: [],
    signPlace: [],
    specialDays: [{ setDay: '2026-06-02', isRestDay: true, signClass: '', str: '2026-06-02 周二' }],
    signLimit: { photoNumber: 6, photoMust: 1, photoMinute: 45 },
  })
  expect(toRequest({ id: 'rule', signLimit: { photoMust: 1 } }).signLimit).toEqual({
    photoNumber: 0,
    photoMust: 0,
    photoMinute: 0,
  })
})
