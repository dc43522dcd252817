import { PushMessageTypes, PushTypes } from '../../src/utils/enums/push'
import { now, timeOf, timeText } from '../clock'
import { Collection } from '../collection'
import type { Company } from '../company'
import { entriesOf, type Staff } from '../people'
import type { Reference } from '../reference'
import type { Fields } from '../request'
import { shared } from '../shared'
import { sent, type TypeName } from './sent'

interface Message {
  id: string
  /** The business area whose panel shows it too, in lower case */
  area: string
  messageType: Reference
  sendType: Reference
  info: Fields
  inTime: number
  read: boolean
}

/** What a few types carry beside `info`. */
const further: { [Name in TypeName]?: Fields } = {
  system_maintain_require_tomorrow: { time: timeOf('00:00', -1) },
  system_balance_remind: { serviceStaff: { name: '林晓', phone: '0571-86000000' } },
}

function senderOf(type: string): Reference {
  if (type.startsWith('system')) return PushTypes.system
  return /inform|exam|notice$/.test(type) ? PushTypes.company : PushTypes.user
}

/** No message is older than what it tells of. */
function earliestOf(type: string, { time }: Fields): number {
  if (/_(today|tomorrow)$/.test(type)) return timeOf('00:00')
  return time <= now() ? time : 0
}

const shown = ({ inTime, ...message }: Message) => ({ ...message, inTime: timeText(inTime) })

/** The push messages that the server keeps for one of its users: those of the areas open to them. */
class Messages {
  private readonly all = new Collection<Message>('messages')

  constructor(reader: Staff, company: Company) {
    const areas = entriesOf(reader).map((entry) => entry.toLowerCase())
    for (const area of areas) {
      const messages = Object.entries(sent[area] ?? {}).flatMap(([name, write]) => {
        const { concerns, ...info } = write(company)
        return !concerns || reader.isManager || concerns.some((person) => person?.id === reader.id)
          ? { name, info }
          : []
      })
      messages.forEach(({ name, info }, place) => {
        const type = PushMessageTypes[name as TypeName]
        const age = 60 + place * 9000 + this.all.rows.length * 60
        this.all.add({
          area,
          messageType: type,
          sendType: senderOf(name),
          info,
          inTime: Math.max(now() - age, earliestOf(name, info)),
          read: place > 2,
          ...further[name as TypeName],
        })
      })
    }
    if (!areas.includes('videru')) return
    // Servers are newer than some of the apps.
    this.all.add({
      area: 'videru',
      messageType: { id: 'b00000000000000000000001', str: '其他' },
      sendType: { id: '', str: '' },
      info: { title: '翠湖花园后天上午停电，请提前安排保养' },
      inTime: now() - 12000,
      read: false,
    })
  }

  receive(name: TypeName, info: Fields): void {
    const area = Object.keys(sent).find((one) => name in sent[one]!)!
    this.all.add({
      area,
      messageType: PushMessageTypes[name],
      sendType: senderOf(name),
      info,
      inTime: now(),
      read: false,
    })
  }

  /**
   * A page of the messages of one area, or of all, and what the user wants to see of them. The unread ones of all areas
   * are counted, for the app shows one number.
   */
  list({ __type, __action, read, ...request }: Fields) {
    const wanted = read ? { read: read === '1' } : {}
    const { list, count, links } = this.all.list({ ...request, ...wanted, area: __type, _sort: 'inTime desc' })
    return { list: list.map(shown), count, links, unreadCount: this.unread() }
  }

  /** What every panel shows of them. */
  latest(area?: string) {
    const { list, links } = this.list({ __type: area, _limit: 15 })
    return { pushList: { list, links }, unreadPushCount: this.unread() }
  }

  open({ id }: Fields): void {
    this.all.edit({ id, read: true })
  }

  private unread(): number {
    return this.all.list({ read: false }).count
  }
}

/** Makes the inbox of somebody, when it is first opened or written to. */
export const inboxesOf = shared((company) => {
  const inboxes = new Map<string, Messages>()
  return (reader: Staff): Messages => {
    const inbox = inboxes.get(reader.id) ?? new Messages(reader, company)
    inboxes.set(reader.id, inbox)
    return inbox
  }
})

/** Tells these people what has happened to a record that concerns them. */
export function tell(company: Company, people: readonly ({ id: string } | undefined)[], name: TypeName, info: Fields) {
  const readers = company.staff.rows.filter((member) => people.some((person) => person?.id === member.id))
  for (const reader of readers) inboxesOf(company)(reader).receive(name, info)
}
