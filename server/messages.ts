/*
 * Keeps a set of sample push messages for one user and answers the app's calls to list, open and
 * count them. The table `sent` holds the content of each message type by business area; the
 * constructor copies the areas open to the user into a collection, adding type, sender, age and
 * read state. Listing then filters and sorts that collection, while opening a message marks it
 * read there, which lowers the unread count that goes out with each list.
 */
import type { EnumKeys } from '../src/utils/enums/EnumMaker'
import { OfficeApplicationStatus } from '../src/utils/enums/office/application'
import { OrderInspectChangeHistoryStatus } from '../src/utils/enums/order/inspectChange'
import { PushMessageTypes, PushTypes } from '../src/utils/enums/push'
import { annualTestNotice } from './areas/annualTest'
import { cashNotice, dailyReportNotice, loanNotice } from './areas/cash/pushed'
import { now, timeOf, timeText } from './clock'
import { Collection } from './collection'
import type { Company } from './company'
import { idOf } from './ids'
import { pushedInvoice } from './ledger/invoices'
import { pushedOutstore } from './movements/pushed'
import { knownOrders } from './orders/known'
import { dayNotice, dueNotice, lateRepair, nextMonthNotice, overdueNotice, unfinishedNotice } from './orders/pushed'
import type { Staff } from './people'
import type { Reference } from './reference'
import type { Fields } from './request'
import { pushedSheet } from './sheets/pushed'

interface Message {
  id: string
  /** The business area whose panel shows it too, in lower case */
  area: string
  /**
   * One of `PushMessageTypes`, except for the extra message at the end of the constructor, whose
   * type is made up on the spot.
   */
  messageType: Reference
  sendType: Reference
  /**
   * The content, whose fields differ from type to type.
   */
  info: Fields
  /**
   * In seconds, so that messages can be sorted by it; `shown` makes it a text on the way out.
   */
  inTime: number
  read: boolean
}

/**
 * The names of the message types as a union, so that a misspelt key in `sent` or `further` fails
 * to compile.
 */
type TypeName = (typeof PushMessageTypes)[typeof EnumKeys][number]

/**
 * The name doubles as the id, so these people are not linked to the staff records of the company.
 */
const person = (name: string) => ({ id: name, name, str: name })
const [wang, li, chen] = ['王建国', '李明', '陈志强'].map(person)
/**
 * Computed once, when the module loads, unlike `inTime`, which is computed for each new
 * `Messages`.
 */
const time = timeOf('07:50')

/**
 * The base that the other order messages spread and override. `staff` is a list here, but a single
 * person in `report`.
 */
const order = { id: knownOrders.maintenance, position: '翠湖花园 1幢1单元', staff: [li], time }
const endedOrder = { ...order, staff: [li, chen], diffTime: '1小时12分钟' }
const report = { ...order, id: knownOrders.report, position: '江畔名苑 3幢西梯', staff: wang }
const inspection = { ...order, id: knownOrders.badInspection, staff: [wang] }
/**
 * `manager` mixes single people with lists of people: here one person comes first, then a list
 * holding another.
 */
const application = {
  id: idOf('applications', 1),
  client: { staff: li },
  types: [{ str: '考勤' }, { str: '请假' }],
  status: OfficeApplicationStatus.agree,
  manager: [{ ...chen, time }, [{ ...wang, time }]],
}
/**
 * Replaces id and types and keeps the rest of `application`, the status included.
 */
const decided = (place: number, ...types: string[]) => ({
  ...application,
  id: idOf('applications', place),
  types: types.map((str) => ({ str })),
})
const task = (id: string, name: string) => ({ id, name, wbgroup: { staff: chen } })

/** A message of each type, by the areas whose panels show them. The first ones are the latest. */
const sent: Record<string, { [Name in TypeName]?: Fields | ((company: Company) => Fields) }> = {
  videru: {
    user_order_repairassign_assign: report,
    system_maintain_require_today: dueNotice(0),
    system_repair_overview_severe_sent: lateRepair('severe'),
    user_order_repairassign_wygroup: { ...report, staff: person('吴晓东'), wygroup: { str: '江畔物业管理有限公司' } },
    user_inspect_changehistory_require: { ...inspection, score: 78 },
    user_order_signature_complete: { ...order, orderType: 'maintain', type: '保养' },
    system_elevator_annual_test_notice: annualTestNotice,
    system_order_today: unfinishedNotice,
    system_maintain_today: dayNotice,
    system_maintain_exceed: overdueNotice,
    system_maintain_nextmonth: nextMonthNotice,
    system_maintain_require_tomorrow: dueNotice(1),
    system_repair_overview_general_sent: lateRepair('general'),
    user_inspect_changehistory_result: { ...inspection, status: OrderInspectChangeHistoryStatus.denied },
    user_inspect_changehistory_create: { ...order, id: knownOrders.rectifiedInspection, position: '翠湖花园 1幢2单元' },
    user_order_repair_complete: { ...endedOrder, id: knownOrders.repair },
    user_order_maintain_complete: endedOrder,
    user_order_repairassign_back: report,
    user_order_repairassign_cancel: report,
    user_order_repairassign_create: report,
  },
  storage: {
    user_v6_storage_applysheet_result: pushedSheet('applysheet', 2),
    user_v6_storage_outstore_require: pushedOutstore(1),
    user_v6_storage_offersheet_result_customer: pushedSheet('offersheet', 2),
    user_v6_storage_goodscode_time: {
      id: idOf('goods', 37),
      name: '限速器钢丝绳',
      remind: { title: '更换周期', time },
    },
    user_v6_storage_applysheet_require: pushedSheet('applysheet', 1),
    user_v6_storage_applysheet_sent: pushedSheet('applysheet', 2),
    user_v6_storage_outstore_result: pushedOutstore(2),
    user_v6_storage_procurementsheet_require: pushedSheet('procurementsheet', 1),
    user_v6_storage_procurementsheet_result: pushedSheet('procurementsheet', 2),
    user_v6_storage_procurementsheet_sent: pushedSheet('procurementsheet', 2),
    user_v6_storage_offersheet_require: pushedSheet('offersheet', 1),
    user_v6_storage_offersheet_result_client: pushedSheet('offersheet', 5),
    user_v6_storage_offersheet_sent: pushedSheet('offersheet', 2),
  },
  oa: {
    user_application_require: application,
    user_inform_notice: { id: idOf('announcements', 1), title: '雨季机房防水检查', inTime: time },
    user_exam_plan_sent: { title: '电梯安全操作季度考试', time },
    user_application_agree: decided(4, '考勤', '年假'),
    user_application_refuse: decided(5, '行政', '用车'),
    user_application_sended: decided(4, '考勤', '年假'),
    user_application_remarklist_remind: { ...application, applyStaff: li, staff: wang, content: '请补充医院证明' },
    user_v5_remind_notice: { id: idOf('alarms', 1), alarmTitle: '带上文溪商务大厦的机房钥匙', alarmTime: time },
  },
  accountant: {
    user_v5_cash_notice: cashNotice,
    system_balance_remind: { name: '青禾电梯', balance: '36.50' },
    user_v5_ticket_notice: pushedInvoice,
    system_v6_count_cash_daily: dailyReportNotice,
    system_v6_count_borrow_notice: loanNotice,
  },
  saleservice: {
    user_v5_projectnotice_notice: { ...task(idOf('notices', 1), '江畔名苑加装电梯回访'), remark: '业委会周三开会' },
  },
  installservice: {
    user_v5_projecttransfer_require: task(idOf('transfers', 1), '滨江壹号院交接'),
    user_v5_projecttransfer_received: task(idOf('transfers', 2), '云栖科创园二期交接'),
    user_v5_projecttransfer_refused: {
      ...task(idOf('transfers', 3), '江畔名苑加装电梯交接'),
      remark: '缺少井道验收资料',
    },
  },
}

/** What a few types carry beside `info`. */
const further: { [Name in TypeName]?: Fields } = {
  system_maintain_require_tomorrow: { time: timeOf('00:00', -1) },
  system_balance_remind: { serviceStaff: { name: '林晓', phone: '0571-86000000' } },
}

/**
 * The prefix is tested first, so system_elevator_annual_test_notice comes from the system although
 * it ends in "notice". Of the others, "inform" and "exam" count anywhere in the name but "notice"
 * only at its end: user_exam_plan_sent comes from the company, user_application_agree from a user.
 */
function senderOf(type: string): Reference {
  if (type.startsWith('system')) return PushTypes.system
  return /inform|exam|notice$/.test(type) ? PushTypes.company : PushTypes.user
}

/**
 * Applied after sorting, which works on the number.
 */
const shown = ({ inTime, ...message }: Message) => ({ ...message, inTime: timeText(inTime) })

/** What waits for a decision is sent to those who decide. */
const isForManagers = (type: string) => /_(application|\w+sheet)_require$/.test(type)

/** The push messages that the server keeps for one of its users: those of the areas open to them. */
export class Messages {
  /**
   * Each instance has a collection of its own, so reading a message here leaves other users'
   * messages unread.
   */
  private readonly all = new Collection<Message>('messages')

  constructor(areas: readonly string[], { isManager }: Staff, company: Company) {
    for (const area of areas) {
      // An area without an entry in `sent` adds nothing. Filtering comes before numbering, so
      // types withheld from non-managers leave no gaps in the ages and don't use up one of the
      // unread places.
      const messages = Object.entries(sent[area] ?? {}).filter(([name]) => isManager || !isForManagers(name))
      messages.forEach(([name, info], place) => {
        const type = PushMessageTypes[name as TypeName]
        // Messages of an area lie two and a half hours apart, plus a minute for each message
        // already stored. In the first area the ages are 0, 9060 and 18120 seconds; if it adds 20
        // messages, the next area starts at 1200. The shift keeps the first messages of different
        // areas from sharing one time.
        const age = place * 9000 + this.all.rows.length * 60
        // The first three of an area stay unread. An `info` given as a function is called now,
        // with the company whose records it describes. The fields of `further` come last and so
        // would win over those above.
        this.all.add({
          area,
          messageType: type,
          sendType: senderOf(name),
          info: typeof info === 'function' ? info(company) : info,
          inTime: now() - age,
          read: place > 2,
          ...further[name as TypeName],
        })
      })
    }
    // Servers are newer than some of the apps.
    this.all.add({
      area: 'videru',
      messageType: { id: 'b00000000000000000000001', str: '其他' },
      sendType: { id: '', str: '' },
      info: { title: '翠湖花园本周六上午停电，请提前安排保养' },
      inTime: now() - 12000,
      read: false,
    })
  }

  /**
   * A page of the messages of one area, or of all, and what the user wants to see of them. The unread ones of all areas
   * are counted, for the app shows one number.
   */
  list({ __type, __action, read, ...request }: Fields) {
    // Without `read`, or with an empty one, both kinds are listed; "1" asks for the read ones and
    // any other value, such as "0", for the unread.
    const wanted = read ? { read: read === '1' } : {}
    // Area and order stand behind the request's own fields, so a request can't override them.
    const { list, count, links } = this.all.list({ ...request, ...wanted, area: __type, _sort: 'inTime desc' })
    // `count` and `links` follow the filters, `unreadCount` ignores them.
    return { list: list.map(shown), count, links, unreadCount: this.unread() }
  }

  /** What every panel shows of them. */
  latest(area?: string) {
    // Goes through `list`, so times are already texts. Without an area it takes the 15 latest of
    // all areas.
    const { list, links } = this.list({ __type: area, _limit: 15 })
    return { pushList: { list, links }, unreadPushCount: this.unread() }
  }

  open({ id }: Fields): void {
    // Opening a message twice changes nothing more.
    this.all.edit({ id, read: true })
  }

  /**
   * Counted afresh at each call, so there is no stored number to keep in step with `open`.
   */
  private unread(): number {
    return this.all.list({ read: false }).count
  }
}
