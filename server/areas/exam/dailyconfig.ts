/*
 * Manages the settings for daily questions: who answers, under which label, how many questions and
 * at what hours. Configurations hold references to whole label and staff objects, which edit looks
 * up from the ids in the form and getInfo trims down again for the answer. Labels are kept apart,
 * and one that a configuration uses can't be deleted.
 */
import { timeOn } from '../../clock'
import type { Company } from '../../company'
import { bankOf } from '../../exam/bank'
import { dailyOf } from '../../exam/daily'
import { type Operations, refuse } from '../../operation'
import { refer } from '../../reference'
import type { Fields } from '../../request'

/**
 * Opening hours are stored as bare clock times but answered as full times, so the date is just a
 * carrier.
 */
const onFirstDay = (clock: string) => timeOn('1970-01-01', clock)

/** The daily configurations and the labels that they choose from. */
export default function dailyconfig(company: Company): Operations {
  const { labels } = bankOf(company)
  const { configs } = dailyOf(company)
  const path = '/weixin/videru.exam.dailyconfig/'
  // The pattern has no end mark, so it also covers addLabel, editLabel and delLabel. Reading stays
  // open to all staff.
  company.managersOnly.push(/exam\.dailyconfig\/(add|edit|del)/)

  const isUsed = (id: string) => configs.rows.some(({ label }) => label.id === id)

  // When a label is edited its own id is skipped, so it may keep its name. A new label has no id
  // and is compared with them all. A sort that is no number becomes 0.
  function checkedLabel({ id, name, sort }: Fields) {
    if (labels.rows.some((other) => other.name === name && other.id !== id)) refuse('标签名称已存在')
    return { name, sort: Number(sort) || 0 }
  }

  return {
    [`${path}getInfo`]({ data }) {
      const { label, openTime, staffs, ...config } = configs.find(data.id)
      return {
        ...config,
        label: refer(label),
        openTime: openTime.map(({ start, end }) => ({ start: onFirstDay(start), end: onFirstDay(end) })),
        staffs: staffs.map(({ id, name, clientTeam }) => ({ id, name, clientTeam })),
      }
    },

    [`${path}edit`]({ data: { label, number, staffTree, timeBox, ...fields } }) {
      // Written as a negation so that text that is no number is refused too: NaN >= 1 is false.
      if (!(Number(number) >= 1)) refuse('请填写每次题量')
      const clocks: string[] = timeBox
      // The clock times arrive as one flat list and are paired up: 08:00, 10:00, 14:00, 16:00
      // gives the windows 08:00 to 10:00 and 14:00 to 16:00. Staff must be stored as the company's
      // own objects, since dailylog tests membership by identity.
      configs.edit({
        ...fields,
        label: labels.find(label?.id),
        number: Math.floor(number),
        staffs: staffTree.map((id: string) => company.staff.find(id)),
        openTime: clocks.flatMap((start, place) => (place % 2 ? [] : { start, end: clocks[place + 1] })),
      })
    },
    [`${path}del`]: ({ data }) => configs.remove(data.id),

    [`${path}getLabelList`]: () =>
      labels.list({ _sort: 'sort desc' }).list.map((label) => ({ ...label, isUsed: isUsed(label.id) })),
    [`${path}addLabel`]: ({ data }) => void labels.add(checkedLabel(data)),
    [`${path}editLabel`]: ({ data }) => void labels.edit({ id: data.id, ...checkedLabel(data) }),
    [`${path}delLabel`]: ({ data }) => (isUsed(data.id) ? refuse('标签正在使用') : labels.remove(data.id)),
  }
}
