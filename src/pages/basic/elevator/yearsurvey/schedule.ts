import dayjs from 'dayjs'

/** Years after the supervision inspection in which the authority inspects an elevator, or its keepers test it. */
const schedule = {
  test: [1, 4, 7, 9, 11, 13, 15],
  selfTest: [2, 3, 5, 6, 8, 10, 12, 14],
}

/** Calendar years from the supervision inspection to a date. An elevator without one is past its schedule. */
export function scheduleYear(qualifyDate: number | undefined, date: number): number {
  return qualifyDate ? dayjs.unix(date).year() - dayjs.unix(qualifyDate).year() : Infinity
}

/** When the next one of its type is due, after one on this date in this year of the schedule. */
export function nextDate(type: keyof typeof schedule, date: number, year: number): number {
  const due = schedule[type].find((one) => one > year)
  return dayjs
    .unix(date)
    .add(due ? due - year : 1, 'year')
    .unix()
}
