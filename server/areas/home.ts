/*
 * Answers the main page and the lookup of an elevator from a scanned code. The area asked for is
 * first checked against the staff's entries, and only then are messages or panels handed out.
 */
import type { Company } from '../company'
import { menusOf } from '../menus'
import { inboxesOf } from '../messages'
import { type Operations, refuse } from '../operation'
import { entriesOf } from '../people'
import { panels } from './panels'

export default function home(company: Company): Operations {
  const { elevators } = company
  const inboxOf = inboxesOf(company)

  return {
    '/weixin/videru.main/index': ({ data, staff }) => {
      const { __type: area, __action: action } = data
      const entries = entriesOf(staff)
      const areas = entries.map((entry) => entry.toLowerCase())
      if (area && !areas.includes(area)) refuse('权限不足', 403)

      const messages = inboxOf(staff)
      if (action === 'pushClick') return messages.open(data)
      if (action === 'pushList') return messages.list(data)
      // Without an area, or with one that has no panel, the answer is the entries and menus. The
      // area oa gets its panel without the latest messages.
      const answer = panels[area]?.(staff) ?? { entries, menus: menusOf(staff) }
      return area === 'oa' ? answer : { ...answer, ...messages.latest(area) }
    },
    // The code at an elevator holds its id, alone or in an address.
    '/weixin/videru.main/getElevator': ({ data: { content } }) =>
      elevators.rows.find(({ id }) => String(content).includes(id)) ?? refuse('未找到该电梯'),
  }
}
