/** The company's own time zone, whatever the machine's. */
const offset = 8 * 3600

/** In seconds */
export const day = 86400

/** Unix seconds */
export const now = () => Math.floor(Date.now() / 1000)

/** Of a time of day such as "08:30", as many days ago as given. */
export function timeOf(timeOfDay: string, daysAgo = 0): number {
  const [hours, minutes] = timeOfDay.split(':').map(Number)
  const local = now() + offset
  return local - (local % day) - daysAgo * day + hours! * 3600 + minutes! * 60 - offset
}

const datePattern = /^(\d{4})[-/](\d\d?)(?:[-/](\d\d?)(?:[ T](\d\d?):(\d\d)(?::(\d\d))?)?)?$/

/** The first and the last second of a month, day or minute such as "2026-06", "2026/6/2" or "2026-06-02 08:30". */
export function spanOf(text: unknown): { first: number; last: number } | undefined {
  const parts = datePattern.exec(String(text))?.slice(1).filter(Boolean).map(Number)
  if (!parts) return undefined
  const seconds = ([year, month, date = 1, ...time]: number[]) =>
    Date.UTC(year!, month! - 1, date, ...time) / 1000 - offset
  return { first: seconds(parts), last: seconds([...parts.slice(0, -1), parts.at(-1)! + 1]) - 1 }
}

/** Of a day such as "2026-06-02" or "2026/06/02", at its beginning unless a time is given. A day never set is 0. */
export function timeOn(date: unknown, timeOfDay?: string): number {
  return spanOf(timeOfDay ? `${date} ${timeOfDay}` : date)?.first ?? 0
}

/** 2026-06-02 08:30 */
export function timeText(seconds: number): string {
  return new Date((seconds + offset) * 1000).toISOString().slice(0, 16).replace('T', ' ')
}

/** The beginning of the day that a phone means by its own midnight, in whatever time zone it is */
export const companyDay = (midnight: number) => timeOn(dayOf(midnight + 6 * 3600))

/** 2026-06-02 */
export const dayOf = (seconds: number) => timeText(seconds).slice(0, 10)
