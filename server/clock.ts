/** The company's own time zone, whatever the machine's. */
const offset = 8 * 3600

/** Unix seconds */
export const now = () => Math.floor(Date.now() / 1000)

/** Of a time of day such as "08:30", as many days ago as given. */
export function timeOf(timeOfDay: string, daysAgo = 0): number {
  const [hours, minutes] = timeOfDay.split(':').map(Number)
  const local = now() + offset
  return local - (local % 86400) - daysAgo * 86400 + hours! * 3600 + minutes! * 60 - offset
}

/** Of a day such as "2026-06-02", at its beginning unless a time is given. A day that was never set is 0. */
export function timeOn(day: unknown, timeOfDay = '00:00'): number {
  return day ? Date.parse(`${day}T${timeOfDay}+08:00`) / 1000 : 0
}

/** 2026-06-02 08:30 */
export function timeText(seconds: number): string {
  return new Date((seconds + offset) * 1000).toISOString().slice(0, 16).replace('T', ' ')
}
