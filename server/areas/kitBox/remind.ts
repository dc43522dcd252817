/*
 * Keeps alarms and memos and shows them as lists, single entries and a calendar. Both kinds live
 * in collections made when remind is called, and the lists and the calendar read them through
 * seenBy, which picks the caller's own entries and those without an owner. Memo forms pass through
 * memoOf, which turns the money into fen and the date into a time. Totals and marked days are
 * counted anew at each request.
 */
import { toFen } from '../../../src/utils/amounts'
import { MoneyType } from '../../../src/utils/enums/kitBox/remind'
import { dayOf, spanOf, timeOf, timeOn } from '../../clock'
import { Collection } from '../../collection'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { sumOf } from '../../ledger/books'
import { pageOf } from '../../list'
import { type Operations, refuse, variants } from '../../operation'
import type { Staff } from '../../people'
import { type Reference, refer } from '../../reference'
import type { Fields } from '../../request'
import { namedList } from '../common'

interface Reminder {
  id: string
  content: string
  /** Id of whoever made it. The examples have none: everybody sees them. */
  owner?: string
}

interface Alarm extends Reminder {
  title: string
  time: number
}

interface Memo extends Reminder {
  project?: Reference
  /** Fen */
  money: number | ''
  moneyType: string
  date: number
}

const path = '/v5/weixin.kitbox.remind/'

function seenBy<Kind extends Reminder>({ id }: Staff, { rows }: Collection<Kind>): Kind[] {
  return rows.filter(({ owner }) => !owner || owner === id)
}

/**
 * Builds the fields of a memo without its owner. Adding sets the owner from the caller, while
 * editing passes none along.
 */
function memoOf({ content, project, money, moneyType = '', date }: Fields): Omit<Memo, 'id'> {
  // Text such as "abc" is refused here, before toFen has to convert it. An amount left out skips
  // the check.
  if (money && Number.isNaN(Number(money))) refuse('费用金额必须是数字')
  // The number 0 is falsy but still an amount, so it is let through by name. An amount of 12.5
  // yuan becomes 1250, and one left out stays blank instead of turning into 0.
  const fen = money || money === 0 ? toFen(money) : ''
  return { content, project: project || undefined, money: fen, moneyType, date: timeOn(date) }
}

/** The alarms and memos that each of the staff keeps. */
export default function remind(company: Company): Operations {
  const { projects } = ledgerOf(company)
  const alarms = new Collection<Alarm>('alarms')
  const memos = new Collection<Memo>('memos')
  const { income, pay } = MoneyType

  alarms.add({ title: '带上文溪商务大厦的机房钥匙', content: '钥匙在库房二号柜', time: timeOf('07:50') })
  alarms.add({ title: '给业委会回电话', content: '', time: timeOf('16:30') })
  alarms.add({ title: '陪同检验员年检', content: '提前准备好试验砝码', time: timeOf('09:00', -2) })
  // The ledger has to hold at least one project by now, since two of the example memos refer to
  // the first one.
  const [project, today] = [refer(projects.rows[0]!), timeOf('00:00')]
  memos.add({ content: '代收门机皮带款', project, money: 38050, moneyType: income.id, date: today })
  memos.add({ content: '工地停车费', project, money: 1250, moneyType: pay.id, date: today })
  memos.add({ content: '下周起改从北门进场', money: '', moneyType: '', date: timeOf('00:00', 3) })

  // Tells which days of a month have an alarm or a memo, keyed by day. Only the year and month of
  // the date count, so any day in May brings the whole of May.
  function markedDays(staff: Staff, date: string) {
    const [year, month] = date.split('-')
    const { first, last } = spanOf(`${year}-${month}`) ?? refuse('日期格式错误')
    // Both ends belong to the month, so an entry exactly on the first or last moment still counts.
    const daysOf = (times: number[]) => times.filter((time) => time >= first && time <= last).map(dayOf)
    const withAlarms = daysOf(seenBy(staff, alarms).map(({ time }) => time))
    const withMemos = daysOf(seenBy(staff, memos).map((memo) => memo.date))
    const entryOf = (day: string) => ({
      date: timeOn(day),
      alarm: withAlarms.includes(day),
      remind: withMemos.includes(day),
    })
    // A day with both an alarm and a memo comes up twice, but its two entries are alike and share
    // one key, so one remains. Days with neither are left out, not marked false.
    return Object.fromEntries([...withAlarms, ...withMemos].map((day) => [day, entryOf(day)]))
  }

  return {
    ...variants(`${path}init`, { project: namedList(projects) }),
    ...variants(`${path}getCalendar`, {
      calendar: ({ data, staff }) => markedDays(staff, data.date),
      info: ({ data, staff }) => {
        // A single day is asked for as a range whose two ends are the same.
        const day = { min: data.date, max: data.date }
        return {
          alarm: pageOf(seenBy(staff, alarms), { time: day, _sort: 'time asc' }).list,
          remind: pageOf(seenBy(staff, memos), { date: day }).list,
        }
      },
    }),
    ...variants(`${path}getList`, {
      alarm: ({ data, staff }) => pageOf(seenBy(staff, alarms), { ...data, _sort: 'time desc' }),
      remind: ({ data, staff }) => {
        const rows = seenBy(staff, memos)
        // Sums all memos the caller sees, before the filters and paging of the list, so the totals
        // stay the same from page to page. A blank amount adds 0.
        const totalOf = ({ id }: Reference) => sumOf(rows, (memo) => (memo.moneyType === id ? Number(memo.money) : 0))
        const total = { inMoney: totalOf(income), outMoney: totalOf(pay) }
        return { ...pageOf(rows, { ...data, _sort: 'date desc, id desc' }), total }
      },
    }),
    ...variants(`${path}getInfo`, {
      alarm: ({ data }) => ({ data: alarms.find(data.id) }),
      remind: ({ data }) => ({ data: memos.find(data.id) }),
    }),
    [`${path}addAlarm`]: ({ data: { title, content, time }, staff }) => {
      // One request may bring several moments. Each becomes an alarm of its own, with its own id,
      // and can be deleted without the others.
      for (const moment of time) alarms.add({ title, content, time: timeOn(moment), owner: staff.id })
    },
    [`${path}addRemind`]: ({ data, staff }) => void memos.add({ ...memoOf(data), owner: staff.id }),
    [`${path}editRemind`]: ({ data }) => void memos.edit({ id: data.id, ...memoOf(data) }),
    [`${path}delAlarm`]: ({ data }) => alarms.remove(data.id),
    [`${path}delRemind`]: ({ data }) => memos.remove(data.id),
  }
}
