/*
 * Mounts the calendar with given props, finds its buttons by their `aria-label` and checks what it
 * draws, emits and disables. Days are labelled like "2024-02-01", and the two buttons that turn
 * the month by their Chinese names. Each test begins in the month of `modelValue` and goes on from
 * there by taps or new props.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import MonthCalendar from './MonthCalendar.vue'

function show(props: InstanceType<typeof MonthCalendar>['$props']) {
  const calendar = mount(MonthCalendar, { props })
  return { calendar, button: (label: string) => calendar.get<HTMLButtonElement>(`[aria-label="${label}"]`) }
}

test('a month begins at its weekday, and dots find their day with or without leading zeros', () => {
  const { calendar, button } = show({
    modelValue: '2024-2-9',
    marks: [
      { date: '2024-2-5', dots: ['blue', 'purple'] },
      { date: '2024-02-06', dots: ['red'] },
      { date: '2024-03-07', dots: ['red'] },
    ],
  })
  const dots = (day: string) =>
    button(day)
      .findAll('i')
      .map((dot) => dot.classes()[0])

  expect(calendar.findAll('.day')).toHaveLength(29)
  // The first of February 2024 is a Thursday, the fifth column of a week that begins on Sunday.
  expect(button('2024-02-01').element.style.gridColumnStart).toBe('5')
  expect(calendar.get('[aria-pressed="true"]').text()).toBe('9')
  // The mark of 7 March must not turn up on 7 February, hence the last empty list.
  expect(['2024-02-05', '2024-02-06', '2024-02-07'].map(dots)).toEqual([['mark-blue', 'mark-purple'], ['mark-red'], []])
})

test('turning keeps the chosen day, and only what the user does is told', async () => {
  const { calendar, button } = show({ modelValue: '2024-01-31' })
  await button('2024-01-31').trigger('click')
  await button('上个月').trigger('click')
  expect(calendar.emitted('update:modelValue')).toBeUndefined()
  await button('2023-12-02').trigger('click')
  // A new value from the owner moves the calendar to June, yet adds no second `turn` below.
  await calendar.setProps({ modelValue: '2024-06-15' })

  expect(calendar.get('strong').text()).toBe('2024年6月')
  expect(calendar.emitted('turn')).toEqual([[{ year: 2023, month: 12 }]])
  expect(calendar.emitted('pick')).toEqual([['2024-01-31'], ['2023-12-02']])
})

test('days and months outside of the range take no taps', async () => {
  const { calendar, button } = show({ modelValue: '2024-03-31', min: '2024-03-30', max: '2024-04-01' })
  const offered = () => calendar.findAll('button:not([disabled])').map((each) => each.attributes('aria-label'))
  expect(offered()).toEqual(['下个月', '2024-03-30', '2024-03-31'])
  await button('下个月').trigger('click')
  // In April the way back is open, as March still holds days from `min` on, and `max` leaves a
  // single day.
  expect(offered()).toEqual(['上个月', '2024-04-01'])
})
