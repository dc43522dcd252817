import type { Company } from '../company'
import { menusOf } from '../menus'
import { Messages } from '../messages'
import { type Operations, refuse } from '../operation'
import { panels } from './panels'

const mechanicsEntries = ['videru', 'storage', 'oa']
const managersEntries = [...mechanicsEntries, 'accountant', 'saleService', 'installService']

export function home({ elevators }: Company): Operations {
  const messages = new Messages()

  return {
    '/weixin/videru.main/index': ({ data, staff }) => {
      if (data.__action === 'pushClick') return messages.open(data)
      if (data.__action === 'pushList') return messages.list(data)
      const answer = panels[data.__type]?.() ?? {
        entries: staff.isManager ? managersEntries : mechanicsEntries,
        menus: menusOf(staff),
      }
      return data.__type === 'oa' ? answer : { ...answer, ...messages.latest(data.__type) }
    },
    // The code at an elevator holds its id, alone or in an address.
    '/weixin/videru.main/getElevator': ({ data: { content } }) =>
      elevators.rows.find(({ id }) => String(content).includes(id)) ?? refuse('未找到该电梯'),
  }
}
