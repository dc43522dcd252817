import { Collection, type Reference } from '../collection'
import { menusOf } from '../menus'
import type { Operations } from '../operation'

interface Notice {
  id: string
  messageType: Reference
  sendType: Reference
  info: { id: string; title: string; body: string; inTime: number }
  inTime: number
  read: boolean
}

const mechanicsEntries = ['videru', 'storage', 'oa']
const managersEntries = [...mechanicsEntries, 'accountant', 'saleService', 'installService']

export function home(): Operations {
  const notices = new Collection<Notice>('a8')
  const announce = (id: string, title: string, inTime: string) => {
    const time = Date.parse(inTime) / 1000
    notices.add({
      messageType: { id: '5e8bd89d1dbdbe1604354252', str: '通知中心 - 告知通知' },
      sendType: { id: '5ae2d0191dbdbe48eb4ed7a7', str: '公司' },
      info: { id, title, body: title, inTime: time },
      inTime: time,
      read: false,
    })
  }
  announce('f00000000000000000000001', '雨季机房防水检查', '2026-06-02T08:30:00+08:00')
  announce('f00000000000000000000002', '安全带年度检验安排', '2026-06-15T09:00:00+08:00')

  const unread = () => notices.rows.filter((notice) => !notice.read).length
  const newest = (page = 1, size = 15) => notices.list({ _page: page, _limit: size, _sort: 'inTime desc' })

  return {
    '/weixin/videru.main/index': ({ data, staff }) => {
      if (data.__action === 'pushClick') return notices.edit({ id: data.id, read: true })
      if (data.__action === 'pushList') return { ...newest(data._page, data._limit), unreadCount: unread() }
      const entries = staff.isManager ? managersEntries : mechanicsEntries
      return { entries, menus: menusOf(staff), pushList: newest(), unreadPushCount: unread() }
    },
  }
}
