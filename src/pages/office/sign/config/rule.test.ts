/*
 * Checks the editing of working days and the way of a rule from the server into the form and back,
 * with a merge of several versions in between. The date helper is imported for its side effects
 * alone.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import type { SignClassReference } from '@/api/office/signRecords'
import '@/utils/helpers/date'
import { withMergedLists } from '@/utils/helpers/mergedList'
import { received, toggleWorkDay, toRequest } from './rule'

const [early, late] = [{ id: 'early' }, { id: 'late' }]

test('a ticked day takes the default class, an unticked one loses its own', () => {
  const week = [{ isMust: true, signClass: late }, { isMust: false }]
  // Both taps start from the same week, so this also relies on `toggleWorkDay` leaving its input
  // untouched.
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
  // A rest day loses its class on the way, even though one was stored.
  const specialDays = [{ setDay: dayjs('2026-06-02').unix(), isRestDay: true, signClass: late }]
  expect(toRequest(received({ id: 'rule', specialDays, signLimit: { photoNumber: 6, photoMinute: 45 } }))).toEqual({
    id: 'rule',
    workDays: [],
    signPlace: [],
    specialDays: [{ setDay: '2026-06-02', isRestDay: true, signClass: '', str: '2026-06-02 周二' }],
    signLimit: { photoNumber: 6, photoMust: 1, photoMinute: 45 },
  })
  // Whether a photo is a must follows from the number: without one, the stored 1 goes back as 0.
  expect(toRequest({ id: 'rule', signLimit: { photoMust: 1 } }).signLimit).toEqual({
    photoNumber: 0,
    photoMust: 0,
    photoMinute: 0,
  })
})

test('a special day and a place that a colleague has changed, too, are there once', () => {
  const rule = (signClass: SignClassReference, radius: number) =>
    received({
      id: 'rule',
      specialDays: [{ setDay: 1780329600, signClass }],
      signPlace: [{ location: [120, 30], radius }],
    })
  // The day and the location are equal in all three versions, and the values of the second must
  // win. An array has to match in length too, so a duplicate would fail.
  const merged = toRequest(withMergedLists(rule({ id: '' }, 300), rule(early, 500), rule(late, 100)))
  expect(merged).toMatchObject({ specialDays: [{ signClass: early }], signPlace: [{ radius: 500 }] })
})
