// A push message of each type. They tell of the company's records, so that a tap finds what the card has said.
import type { EnumKeys } from '../../src/utils/enums/EnumMaker'
import { OrderInspectChangeHistoryStatus } from '../../src/utils/enums/order/inspectChange'
import type { PushMessageTypes } from '../../src/utils/enums/push'
import { annualTestNotice } from '../areas/annualTest'
import { applicationsOf } from '../areas/approvals/applications'
import { cashNotice, dailyReportNotice, loanNotice } from '../areas/cash/pushed'
import { timeOf, timeOn } from '../clock'
import type { Company } from '../company'
import { handoversOf } from '../handovers'
import { idOf } from '../ids'
import { pushedInvoice } from '../ledger/invoices'
import { pushedOutstore } from '../movements/pushed'
import {
  dayNotice,
  dueNotice,
  lateRepair,
  nextMonthNotice,
  overdueNotice,
  pushedOrder,
  pushedRectification,
  pushedReport,
  unfinishedNotice,
} from '../orders/pushed'
import { keepsStores } from '../people'
import type { Fields } from '../request'
import { pushedSheet } from '../sheets/pushed'
import { catalogueOf } from '../stock/catalogue'

/**
 * The union of the names listed under `EnumKeys`, so a key in `sent` that `PushMessageTypes` does
 * not list fails to compile.
 */
export type TypeName = (typeof PushMessageTypes)[typeof EnumKeys][number]

/** With `concerns` it is sent to these people and the managers only, without it to all who have its area. */
type Info = Fields & { concerns?: readonly ({ id: string } | undefined)[] }
/**
 * The company comes in at the call, so a writer reads the records as they are when an inbox is
 * made, not when this module loads. The inbox takes `concerns` off before it keeps the rest as
 * `info`.
 */
type Writer = (company: Company) => Info

/**
 * Puts `more` over what the writer gives: it adds fields and replaces those of the same name. The
 * result of a changed inspection gets the status `denied` in this way, whatever status its order
 * yields.
 */
const amended =
  (write: Writer, more: Info): Writer =>
  (company) => ({ ...write(company), ...more })
/**
 * An empty list is not the same as none. The inbox tests `!concerns`, which is false for `[]`, and
 * then finds nobody in it, so that only `isManager` lets a reader through. It also replaces any
 * `concerns` of the wrapped writer.
 */
const forManagers = (write: Writer) => amended(write, { concerns: [] })
/**
 * The storekeepers depend on the company, so they are looked up at the call, which the fixed
 * fields of `amended` cannot do. They too replace the writer's own `concerns`.
 */
const forStorekeepers =
  (write: Writer): Writer =>
  (company) => ({ ...write(company), concerns: company.staff.rows.filter(keepsStores) })

/**
 * Places count from 1: `application(4, 'copied')` reads `rows[3]`. The agreed and the copied
 * message both use place 4, so they tell of one application and differ only in whom they reach.
 */
const application = (place: number, whom: 'applicant' | 'copied') => (company: Company) => {
  // The row has to exist, for without it the destructuring throws and no inbox with this area can
  // be made. An application without `send` gets an empty list, which leaves its copy to the
  // managers.
  const { id, client, types, status, manager, send = [] } = applicationsOf(company).rows[place - 1]!
  // Without a client the list holds `undefined`, which matches no reader, so this message then
  // reaches the managers alone.
  return { id, client, types, status, manager, concerns: whom === 'copied' ? send : [client?.staff] }
}

/**
 * Takes the first application, so the remark opens the same record as the message that asks for
 * its approval. It goes to the applicant, and the first of the managers, if there is one, stands
 * as the writer of the remark.
 */
function applicationRemark(company: Company) {
  const { id, client, manager, concerns } = application(1, 'applicant')(company)
  return { id, applyStaff: client?.staff, staff: manager?.[0], content: '请补充医院证明', concerns }
}

/**
 * The reminder is copied before its time is replaced, so the goods in the catalogue keep theirs.
 */
function goodsReminder(company: Company) {
  // At least one of the goods needs a `remind`. If none had it, `find` would give nothing and the
  // destructuring would throw.
  const { id, name, remind } = catalogueOf(company).goods.rows.find((goods) => goods.remind)!
  return { id, name, remind: { ...remind, time: timeOn(remind?.time) } }
}

/**
 * The place counts from 1, so `transfer(3)` reads `rows[2]`. The handover's `reason` goes out
 * under the name `remark`, and only the receiving staff and the managers get it.
 */
const transfer = (place: number) => (company: Company) => {
  const { id, name, wbgroup, receiveStaffs, reason } = handoversOf(company).transfers.rows[place - 1]!
  return { id, name, wbgroup, remark: reason, concerns: receiveStaffs }
}

/**
 * Sends the first notice to its receivers and the managers. Unlike a transfer, a notice has a
 * `remark` of its own.
 */
function projectNotice(company: Company) {
  const { id, name, wbgroup, remark, receiveStaffs } = handoversOf(company).notices.rows[0]!
  return { id, name, wbgroup, remark, concerns: receiveStaffs }
}

/** By the areas whose panels show them. The first ones are the latest. */
export const sent: Record<string, { [Name in TypeName]?: Writer }> = {
  videru: {
    user_order_repairassign_assign: pushedReport('manager', 'manager'),
    system_maintain_require_today: dueNotice(0),
    system_repair_overview_severe_sent: lateRepair('severe'),
    user_order_repairassign_wygroup: pushedReport('reporter'),
    user_inspect_changehistory_require: pushedOrder('badInspection'),
    user_order_signature_complete: amended(pushedOrder('maintenance'), { orderType: 'maintain', type: '保养' }),
    system_elevator_annual_test_notice: annualTestNotice,
    system_order_today: unfinishedNotice,
    system_maintain_today: dayNotice,
    system_maintain_exceed: overdueNotice,
    system_maintain_nextmonth: nextMonthNotice,
    system_maintain_require_tomorrow: dueNotice(1),
    system_repair_overview_general_sent: lateRepair('general'),
    user_inspect_changehistory_result: amended(pushedOrder('badInspection'), {
      status: OrderInspectChangeHistoryStatus.denied,
    }),
    user_inspect_changehistory_create: pushedRectification,
    user_order_repair_complete: pushedOrder('repair'),
    user_order_maintain_complete: pushedOrder('maintenance'),
    user_order_repairassign_back: pushedReport('mechanic'),
    user_order_repairassign_cancel: pushedReport('manager', 'cancel'),
    user_order_repairassign_create: pushedReport('reporter'),
  },
  storage: {
    user_v6_storage_applysheet_result: pushedSheet('applysheet', 2, 'author'),
    user_v6_storage_outstore_require: forStorekeepers(pushedOutstore(1)),
    user_v6_storage_offersheet_result_customer: pushedSheet('offersheet', 2, 'author'),
    user_v6_storage_goodscode_time: forStorekeepers(goodsReminder),
    user_v6_storage_applysheet_require: forManagers(pushedSheet('applysheet', 1, 'author')),
    user_v6_storage_applysheet_sent: pushedSheet('applysheet', 2, 'copied'),
    user_v6_storage_outstore_result: forStorekeepers(pushedOutstore(2)),
    user_v6_storage_procurementsheet_require: forManagers(pushedSheet('procurementsheet', 1, 'author')),
    user_v6_storage_procurementsheet_result: pushedSheet('procurementsheet', 2, 'author'),
    user_v6_storage_procurementsheet_sent: pushedSheet('procurementsheet', 2, 'copied'),
    user_v6_storage_offersheet_require: forManagers(pushedSheet('offersheet', 1, 'author')),
    user_v6_storage_offersheet_result_client: pushedSheet('offersheet', 5, 'author'),
    user_v6_storage_offersheet_sent: pushedSheet('offersheet', 2, 'copied'),
  },
  oa: {
    user_application_require: forManagers(application(1, 'applicant')),
    // This `inTime` stays inside `info` and does not date the message, since `earliestOf` looks at
    // `time` alone. The second argument of `timeOf` counts days back, so 1 is yesterday.
    user_inform_notice: () => ({ id: idOf('announcements', 1), title: '雨季机房防水检查', inTime: timeOf('08:20', 1) }),
    // This field is called `time`, so it also limits the age of the message, which cannot be dated
    // before yesterday at 09:00.
    user_exam_plan_sent: () => ({ title: '电梯安全操作季度考试', time: timeOf('09:00', 1) }),
    user_application_agree: application(4, 'applicant'),
    user_application_refuse: application(5, 'applicant'),
    user_application_sended: application(4, 'copied'),
    user_application_remarklist_remind: applicationRemark,
    // `alarmTime` sets no such limit: `earliestOf` finds no `time` here and answers 0, so the age
    // by place decides.
    user_v5_remind_notice: () => ({
      id: idOf('alarms', 1),
      alarmTitle: '带上文溪商务大厦的机房钥匙',
      alarmTime: timeOf('07:50'),
    }),
  },
  accountant: {
    user_v5_cash_notice: cashNotice,
    // The contact for this type is not part of `info`. The inbox lays it beside `info` from
    // `further`.
    system_balance_remind: () => ({ name: '青禾电梯', balance: '36.50' }),
    user_v5_ticket_notice: pushedInvoice,
    system_v6_count_cash_daily: dailyReportNotice,
    system_v6_count_borrow_notice: loanNotice,
  },
  saleservice: {
    user_v5_projectnotice_notice: projectNotice,
  },
  installservice: {
    user_v5_projecttransfer_require: transfer(1),
    user_v5_projecttransfer_received: transfer(2),
    user_v5_projecttransfer_refused: transfer(3),
  },
}
