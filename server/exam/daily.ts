/*
 * Sets up the daily exercises of a company and deals out their questions. Each configuration
 * belongs to one label of the bank, and issue draws a set for a staff member, has the answers
 * module create its entries and stores the result. The same function produces the sample history
 * at the end, so past and new sets take their turn in one sequence.
 */
import { timeOf } from '../clock'
import { Collection } from '../collection'
import { inService } from '../company'
import type { Staff } from '../people'
import { shared } from '../shared'
import { answersOf, fillIn, type Log } from './answers'
import { bankOf } from './bank'

export interface DailyConfig {
  id: string
  label: { id: string; name: string }
  /** Only the common labels have one. */
  logoUrl?: string
  number: number
  status: number
  remark: string
  /** "HH:mm" */
  openTime: { start: string; end: string }[]
  staffs: Staff[]
}

interface DailySet extends Log {
  id: string
  config: DailyConfig
}

const logos = ['keti', 'futi1', 'zhijianpingfen', 'baoxiu', 'guzhangmaku', 'hetong']

/** The daily configurations, and the sets that were answered under them in the last days. */
export const dailyOf = shared((company) => {
  const { labels, questions } = bankOf(company)
  const configs = new Collection<DailyConfig>('dailyConfigs')
  const sets = new Collection<DailySet>('dailySets')
  const staffs = company.staff.rows.filter(({ status }) => status.id === inService.id)

  // The last label is left without a configuration. There are more labels than logos, so the later
  // configurations have no logoUrl.
  for (const [place, label] of labels.rows.slice(0, -1).entries()) {
    const logoUrl = logos[place] && `/static/app/iconfont/icon-${logos[place]}.svg`
    configs.add({
      label,
      logoUrl,
      number: 3,
      status: 1,
      remark: '',
      openTime: [{ start: '00:00', end: '23:59' }],
      staffs,
    })
  }

  /** The questions of the label come round in turn. */
  function issue(config: DailyConfig, staff: Staff, time?: number): DailySet {
    const pool = questions.rows.filter((question) => question.labels.includes(config.label.id))
    // Earlier sets are counted under all configurations. With 11 questions and 3 per set, the
    // fourth set starts at 9 and takes places 9, 10 and 0.
    const first = (sets.rows.filter((set) => set.staff === staff).length * config.number) % pool.length
    const drawn = [...pool.slice(first), ...pool.slice(0, first)].slice(0, config.number)
    return sets.add({ config, ...answersOf(company).issue(staff, drawn, time) })
  }

  for (const [place, member] of staffs.entries()) {
    // The first member gets four past sets, the next three, and from the fifth on none. Going from
    // the oldest day to the latest keeps the questions in turn. The day also picks the
    // configuration, so there must be at least seven.
    for (const daysAgo of [6, 3, 2, 1].slice(place)) {
      fillIn(issue(configs.rows[daysAgo]!, member, timeOf('08:10', daysAgo)), (daysAgo + place) % 3)
    }
  }
  return { configs, sets, issue }
})
