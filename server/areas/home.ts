import { menusOf } from '../menus'
import { Messages } from '../messages'
import type { Operations } from '../operation'
import { panels } from './panels'

const mechanicsEntries = ['videru', 'storage', 'oa']
const managersEntries = [...mechanicsEntries, 'accountant', 'saleService', 'installService']

export function home(): Operations {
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
  }
}
