/*
 * Lets staff answer their daily questions. Opening a configuration either resumes the set begun
 * today or issues a new one, and each submitted answer is recorded until the set is complete. The
 * sets live with the daily configurations, while answers are judged and shown by the shared
 * answers module.
 */
import { dayOf, now, timeText } from '../../clock'
import type { Company } from '../../company'
import { answersOf, isComplete, logWith } from '../../exam/answers'
import { bankOf, markFavorite } from '../../exam/bank'
import { type DailyConfig, dailyOf } from '../../exam/daily'
import { type Operations, refuse } from '../../operation'
import type { Staff } from '../../people'
import { refer } from '../../reference'

/** The daily questions. */
export default function dailylog(company: Company): Operations {
  const { configs, sets, issue } = dailyOf(company)
  const answers = answersOf(company)
  const path = '/weixin/videru.exam.dailylog/'

  /** The set that was begun today, or a new one. */
  function setUnder(config: DailyConfig, staff: Staff) {
    // Cuts off the date and keeps the time of day. Comparing it as text below works because the
    // hours have two digits, and both ends of a window count as open. A window must therefore
    // start no later than it ends.
    const clock = timeText(now()).slice(11)
    if (!config.status) refuse('该标签的每日答题未启用')
    if (!config.staffs.includes(staff)) refuse('您不在答题人员中')
    if (!config.openTime.some(({ start, end }) => start <= clock && clock <= end)) refuse('不在答题时间内')
    if (!bankOf(company).questions.rows.some(({ labels }) => labels.includes(config.label.id)))
      refuse('该标签下没有题目')
    // A finished set doesn't count, nor does one from an earlier day, so either leads to a new
    // issue. The checks above apply to resuming as well.
    const begun = sets.rows.find(
      (set) => set.config === config && set.staff === staff && dayOf(set.inTime) === dayOf(now()) && !isComplete(set),
    )
    return begun ?? issue(config, staff)
  }

  return {
    [`${path}getList`]() {
      const entries = configs.rows.map(({ id, label, logoUrl }) => ({ id, label: { ...refer(label), logoUrl } }))
      return {
        common: entries.filter(({ label }) => label.logoUrl),
        other: entries.filter(({ label }) => !label.logoUrl),
      }
    },

    [`${path}getInfo`]({ data, staff }) {
      // With _type config this read may create a set; otherwise the id is that of an existing set,
      // which is shown whatever the hour.
      const set = data._type === 'config' ? setUnder(configs.find(data.id), staff) : sets.find(data.id)
      return { ...answers.showLog(set), answerBtnHide: false }
    },

    [`${path}submitAnswer`]({ data, staff }) {
      const set = logWith(sets.rows, data.id, staff)
      const entry = answers.submit(data.id, data.answer)
      // Has to be asked after the submission, or the last answer would not count. That answer
      // brings back the whole set, earlier ones just the question concerned.
      const isFinish = isComplete(set)
      return { isFinish, result: isFinish ? answers.showLog(set) : answers.showEntry(entry) }
    },
    [`${path}submitFavoriteQuestion`]: markFavorite,
  }
}
