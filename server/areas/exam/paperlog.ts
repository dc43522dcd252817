/*
 * Runs planned exams: lists them with their state, opens a paper, takes answers and ranks the
 * results. A plan's state is worked out from the clock on every request and never stored. A
 * person's log is created when they first open a running plan, and from then on the listing, the
 * reminder and the ranking all read that log.
 */
import { now } from '../../clock'
import type { Company } from '../../company'
import { answersOf, isComplete, logWith, summaryOf } from '../../exam/answers'
import { markFavorite } from '../../exam/bank'
import { examsOf, type Plan, paperSummaryOf } from '../../exam/papers'
import { pageOf } from '../../list'
import { type Operations, Reply, refuse, variants } from '../../operation'
import type { Staff } from '../../people'

const [waiting, running, ended] = ['0', '1', '2']

function statusOf({ startTime, endTime }: Plan) {
  // The start belongs to the exam and the end doesn't: with times 100 and 200, it is running at
  // 100 and ended at 200.
  if (now() < startTime) return waiting
  return now() < endTime ? running : ended
}

/** Planned exams: taking them, their scores and rankings. */
export default function paperlog(company: Company): Operations {
  const { plans, logs, begin, logOf } = examsOf(company)
  const answers = answersOf(company)
  const path = '/weixin/videru.exam.paperlog/'

  function ownLog(plan: Plan, staff: Staff) {
    // An existing log is returned in any state, so a paper can still be read after the end.
    // Starting a new one is possible just while the exam runs.
    return logOf(plan, staff) ?? (statusOf(plan) === running ? begin(plan, staff) : refuse('不在考试时间内'))
  }

  // Someone who hasn't begun counts as due, and so does someone who began but left questions open.
  function isDue(plan: Plan, staff: Staff): boolean {
    const log = logOf(plan, staff)
    return statusOf(plan) === running && !(log && isComplete(log))
  }

  return {
    ...variants(`${path}getList`, {
      // Managers may take an exam, but aren't held to it.
      isHasPlan: ({ staff }) =>
        new Reply({
          msg: '您有未完成的考试，请先完成考试',
          data: { isHasPlan: !staff.isManager && plans.rows.some((plan) => isDue(plan, staff)) },
        }),
    }),

    [`${path}getList`]({ data, staff }) {
      const rows = plans.rows.map((plan) => {
        const log = logOf(plan, staff)
        // The state is added to the row before paging, so a request can filter by it like any
        // stored field. An exam not begun has an empty paperlog.
        return { ...plan, status: statusOf(plan), paperlog: log ? summaryOf(log) : [] }
      })
      return { list: pageOf(rows, data).list }
    },

    [`${path}getInfo`]({ data, staff }) {
      // Opening by plan may begin the exam as a side effect; opening by log id just reads.
      const log = data._type === 'plan' ? ownLog(plans.find(data.id), staff) : logs.find(data.id)
      return { ...paperSummaryOf(log), ...answers.showLog(log) }
    },

    [`${path}getRankingInfo`]({ data: { id, _type, ...page } }) {
      // Ranking by paper pools the logs of each plan that uses it, while ranking by plan keeps to
      // one sitting.
      const isRanked = (plan: Plan) => (_type === 'paper' ? plan.paper.id : plan.id) === id
      const { paper } = plans.rows.find(isRanked) ?? refuse('考试不存在')
      const rows = logs.rows.filter(({ plan }) => isRanked(plan)).map(summaryOf)
      // On equal scores the smaller diffTime ranks first: 80 points with 300 comes before 80
      // points with 400.
      return { list: pageOf(rows, { ...page, _sort: 'score desc, diffTime asc' }).list, paper }
    },

    [`${path}submitAnswer`]({ data, staff }) {
      const log = logWith(logs.rows, data.id, staff)
      // Checked before submitting, so that an answer arriving after the end isn't recorded.
      if (statusOf(log.plan) !== running) refuse('考试已结束')
      answers.submit(data.id, data.answer)
      return { isFinish: isComplete(log) }
    },
    [`${path}submitFavoriteQuestion`]: markFavorite,
  }
}
