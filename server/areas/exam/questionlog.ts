/*
 * Derives diaries, growth and statistics from the answers already given, and stores nothing
 * itself. Daily sets and exam logs share the same basic form, so within can pick either kind by
 * person and by time. The diary shows one person's month or day, the statistics compare all staff,
 * and growth follows the caller's own progress.
 */
import { dayOf, now, timeOn } from '../../clock'
import { type Company, inService } from '../../company'
import { answersOf, type Log, summaryOf, tally } from '../../exam/answers'
import { dailyOf } from '../../exam/daily'
import { examsOf, paperSummaryOf } from '../../exam/papers'
import { pageOf } from '../../list'
import { type Operation, type Operations, variants } from '../../operation'
import type { Staff } from '../../people'
import { refer } from '../../reference'

/**
 * Days are text with the year first, so plain text sorting puts them in order of time.
 */
const distinct = (days: string[]) => [...new Set(days)].sort()
const teamOf = (staff: Staff) => staff.clientTeam.name

/** What follows from the answers: each one's diary and growth, and the company's statistics. */
export default function questionlog(company: Company): Operations {
  const { sets } = dailyOf(company)
  const { plans, logs, logOf } = examsOf(company)
  const path = '/weixin/videru.exam.questionlog/'

  /** `span` is a month or a day. */
  const within = <Kind extends Log>(all: Kind[], staffId: string, span: string) =>
    all.filter(({ staff, inTime }) => staff.id === staffId && dayOf(inTime).startsWith(span))

  const month: Operation = ({ data }) => {
    // A month is a prefix of its days, so within finds all of them; the day view below passes a
    // full date to the same function.
    const daysOf = (all: Log[]) => within(all, data.staff, data.month).map(({ inTime }) => dayOf(inTime))
    const [daily, paper] = [daysOf(sets.rows), daysOf(logs.rows)]
    // A day appears once even if several sets and exams fall on it, and the two flags tell which
    // kinds there were.
    return distinct([...daily, ...paper]).map((date) => ({
      date,
      daily: daily.includes(date),
      paper: paper.includes(date),
    }))
  }

  const day: Operation = ({ data }) => ({
    daily: within(sets.rows, data.staff, data.date).map((set) => ({
      ...summaryOf(set),
      config: { label: refer(set.config.label) },
    })),
    paper: within(logs.rows, data.staff, data.date).map(paperSummaryOf),
  })

  const daily: Operation = ({ data: { time, ...request } }) => {
    const counted = sets.list({ inTime: time }).list
    const rows = company.staff.rows.map((staff) => {
      // The entries of all the person's sets are tallied together, so percent isn't an average of
      // the sets' percentages.
      const { number, percent } = tally(counted.flatMap((set) => (set.staff === staff ? set.entries : [])))
      return { name: staff.name, team: teamOf(staff), number, percent, suffix: '%', percentSort: percent }
    })
    // People who answered nothing in the time asked for are left out instead of being shown with
    // 0.
    const answering = rows.filter(({ number }) => number > 0)
    return pageOf(answering, request)
  }

  const paper: Operation = ({ data }) => {
    const rows = logs.rows.map((log) => ({ ...paperSummaryOf(log), team: teamOf(log.staff), time: log.inTime }))
    return pageOf(rows, data)
  }

  // Pairs each ended plan with each serving person who has no log for it, so someone who missed
  // two exams appears twice. An exam begun but not finished doesn't count as missed.
  const miss: Operation = ({ data: { time, paperTitle, ...request } }) => {
    const serving = company.staff.rows.filter(({ status }) => status.id === inService.id)
    const rows = plans.rows
      .filter(({ endTime }) => endTime < now())
      .flatMap((plan) =>
        serving
          .filter((staff) => !logOf(plan, staff))
          .map((staff) => ({ staff: refer(staff), team: teamOf(staff), paper: plan.paper, startTime: plan.startTime })),
      )
    // The requested time is matched against the start of the exam, although the plans were chosen
    // by their end.
    return pageOf(rows, { ...request, startTime: time, 'paper.title': paperTitle })
  }

  const growth: Operation = ({ data, staff }) => {
    // An entry without a submit time is a question handed out but not yet answered, and doesn't
    // count.
    const answered = answersOf(company).entries.rows.filter((entry) => entry.staff === staff && entry.submitTime)
    const days = answered.map(({ submitTime }) => dayOf(submitTime))
    // Steps back a day at a time until one without answers. With answers on 1, 2, 3 and 5 June,
    // the run is 3 on the third and 1 on the fifth.
    const runUpTo = (date: number): number => (days.includes(dayOf(date)) ? 1 + runUpTo(date - 86_400) : 0)
    // With two answers on 3 June and one on 5 June, number is 2 and then 1, while totalNumber
    // grows from 2 to 3.
    const rows = distinct(days).map((studied) => ({
      date: timeOn(studied),
      number: days.filter((other) => other === studied).length,
      totalNumber: days.filter((other) => other <= studied).length,
      continueDays: runUpTo(timeOn(studied)),
    }))
    // Rows are built from the oldest day on, so they are turned round to put the latest first.
    return pageOf(rows.reverse(), data)
  }

  return {
    ...variants(`${path}my`, { month }),
    [`${path}my`]: day,
    ...variants(`${path}statistics`, { daily, paper, miss }),
    '/weixin/videru.exam.grownlog/getList': growth,
  }
}
