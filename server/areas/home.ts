import type { Company } from '../company'
import { menusOf } from '../menus'
import { Messages } from '../messages'
import { type Operations, refuse } from '../operation'
import { keepsStores, type Staff } from '../people'
import { panels } from './panels'

function entriesOf(staff: Staff): string[] {
  if (staff.isManager) return ['videru', 'storage', 'oa', 'accountant', 'saleService', 'installService']
  return keepsStores(staff) ? ['storage', 'oa'] : ['videru', 'storage', 'oa']
}

export default function home(company: Company): Operations {
  const { elevators } = company
  const inboxes = new Map<string, Messages>()

  function inboxOf(staff: Staff, areas: string[]): Messages {
    const inbox = inboxes.get(staff.id) ?? new Messages(areas, staff, company)
    inboxes.set(staff.id, inbox)
    return inbox
  }

  return {
    '/weixin/videru.main/index': ({ data, staff }) => {
      const { __type: area, __action: action } = data
      const entries = entriesOf(staff)
      const areas = entries.map((entry) => entry.toLowerCase())
      if (area && !areas.includes(area)) refuse('权限不足', 403)

      const messages = inboxOf(staff, areas)
      if (action === 'pushClick') return messages.open(data)
      if (action === 'pushList') return messages.list(data)
      const answer = panels[area]?.(staff) ?? { entries, menus: menusOf(staff) }
      return area === 'oa' ? answer : { ...answer, ...messages.latest(area) }
    },
    // The code at an elevator holds its id, alone or in an address.
    '/weixin/videru.main/getElevator': ({ data: { content } }) =>
      elevators.rows.find(({ id }) => String(content).includes(id)) ?? refuse('未找到该电梯'),
  }
}
