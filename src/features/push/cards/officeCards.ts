/*
 * Turns the payloads of approval, money and task messages into cards: a title, a page link and
 * labelled rows. Each table maps the name of a message type to a maker, and the merged table is
 * looked up by type id when a message is shown. Makers keep no state and build a new card on each
 * call. A message without info reaches them as an empty object, so they treat every field as
 * possibly absent and use optional chaining or a fallback. Approval makers share the helpers that
 * find the last handler, while the transfer makers share one page and one set of rows.
 */
import { AccountantCashNature } from '@/utils/enums/accountant/cash'
import { AccountantTicketNature } from '@/utils/enums/accountant/ticket'
import { getEnumById } from '@/utils/enums/EnumMaker'
import { OfficeApplicationStatus } from '@/utils/enums/office/application'
import { nameOf } from '@/utils/formats'
import {
  type CardMaker,
  dayRow,
  linkTo,
  listOf,
  type Person,
  type PushMessageContent,
  type Reference,
  resultRow,
  row,
  type Sent,
  timeRow,
} from './card'

/**
 * One person at an approval step. Cards read `name` first and fall back to `str`, and a step may
 * hold null instead of a person.
 */
type Handler = { name?: string; str?: string; time?: number } | null

interface Application {
  id: string
  /** The applicant */
  client: { staff?: Person } | null
  types: Reference[]
  status: Reference
  /** The steps of the approval. Several people may stand at one step. */
  manager: (Handler | Handler[])[]
  applyStaff: Person
  staff: Person
  content: string
}

/**
 * Both values of `from` open the same page. Only the cards built by `decision` send 'mine'; the
 * other approval cards send 'apply'.
 */
const applicationPage = ({ id }: Partial<Application>, from: 'apply' | 'mine') =>
  linkTo('pages/office/application/info', { id, from })

/**
 * The path is shown in the opposite order to the payload: types named A, then B, read "B - A".
 * `map` has already made a new array, so the in-place `reverse` leaves the message itself
 * untouched.
 */
const kindRow = ({ types }: Partial<Application>) => row('审批类型', listOf(types).map(nameOf).reverse().join(' - '))

/** Who acted at the last step, or at one counted back from it. */
function handlerOf({ manager }: Partial<Application>, stepsBack = 0): Handler | undefined {
  // For steps [a, [b, c], d], 0 steps back gives d, and 1 step back gives c, the last person of
  // that shared step. Counting back past the first step makes the index negative, which reads
  // undefined instead of throwing; an empty shared step gives undefined too.
  const steps = listOf(manager)
  const step = steps[steps.length - 1 - stepsBack]
  return Array.isArray(step) ? step[step.length - 1] : step
}

/**
 * The status is a parameter because its source differs: a decision card fixes it by its message
 * type, while the copy notice passes the status from the payload. The person and the time come
 * from the last step in both cases.
 */
function decisionRows(info: Partial<Application>, status: Reference | undefined) {
  const handler = handlerOf(info)
  return [
    resultRow('处理结果', status, OfficeApplicationStatus.agree),
    row('处理人', handler?.name ?? handler?.str),
    timeRow('处理时间', handler?.time),
  ]
}

/**
 * The outcome follows from the message type, so a status in the payload is not consulted here.
 */
function decision(info: Partial<Application>, status: 'agree' | 'refuse'): PushMessageContent {
  return {
    title: '审批结果通知',
    url: applicationPage(info, 'mine'),
    rows: [kindRow(info), ...decisionRows(info, OfficeApplicationStatus[status])],
  }
}

/**
 * `satisfies` checks each maker and types its `info`, yet keeps the exact keys. An annotation as a
 * plain Record would widen them to string, and the merged table could no longer be checked for a
 * maker per type name.
 */
const approvalCards = {
  user_application_sended: (info) => ({
    title: '审批抄送提醒',
    url: applicationPage(info, 'apply'),
    rows: [row('申请人', info.client?.staff?.name), kindRow(info), ...decisionRows(info, info.status)],
  }),
  user_application_refuse: (info) => decision(info, 'refuse'),
  user_application_agree: (info) => decision(info, 'agree'),
  user_application_require: (info) => {
    // The last step is passed over, and the one before it is shown as the person who handed the
    // request on. A request with a single step has no such person, so the row is left out
    // entirely.
    const previous = handlerOf(info, 1)
    return {
      title: '待审批通知',
      url: applicationPage(info, 'apply'),
      rows: [
        row('申请人', info.client?.staff?.name),
        ...(previous ? [row('转交人', previous.name ?? previous.str)] : []),
        kindRow(info),
      ],
    }
  },
  // This payload names the applicant in `applyStaff`, not in `client.staff`; `staff` is the one
  // who wrote the remark.
  user_application_remarklist_remind: (info) => ({
    title: '审批补充说明提醒',
    url: applicationPage(info, 'apply'),
    rows: [row('申请人', info.applyStaff?.name), row('填写人', info.staff?.name), row('补充说明', info.content)],
  }),
} satisfies Record<string, CardMaker<Application>>

/** The server formats amounts and days. */
interface Finance {
  /**
   * One shape serves several message types, and each maker reads only the fields of its own.
   */
  id: string
  nature: Reference
  unitName: string
  projectName: string
  clientName: string
  name: string
  title: string
  money: Sent
  date: Sent
  status: string
  description: string
  dateStr: string
  num: Sent
}

const financeCards = {
  user_v5_cash_notice: (info) => {
    // The word for the nature prefixes the title and the first three labels. An id that the enum
    // doesn't know gives an empty prefix, so the title is just "提醒" and the labels lose only their
    // first word.
    const nature = getEnumById(AccountantCashNature, info.nature?.id)?.str ?? ''
    return {
      title: `${nature}提醒`,
      url: linkTo('pages/accountant/cash/info', { id: info.id, from: 'push' }),
      rows: [
        row(`${nature}项目`, info.unitName),
        row(`${nature}金额`, info.money),
        row(`${nature}时间`, info.date),
        row('关联项目', info.projectName),
        row('关联单位', info.clientName),
      ],
    }
  },
  user_v5_ticket_notice: (info) => ({
    title: `${getEnumById(AccountantTicketNature, info.nature?.id)?.str ?? ''}提醒`,
    url: linkTo('pages/accountant/ticket/info', { id: info.id, from: 'push' }),
    rows: [
      row('发票抬头', info.name),
      row('发票金额', info.money),
      row('时间', info.date),
      row('发票状态', info.status),
      row('状态描述', info.description),
    ],
  }),
  system_v6_count_cash_daily: (info) => ({
    title: '资金流水日报',
    url: linkTo('pages/count/cash/info', { from: 'push', id: info.id }),
    rows: [row('标题', info.title), row('日期', info.dateStr ?? '未知')],
  }),
  // `??` replaces only null and undefined, so a count of 0 is still shown as 0, not as "未知".
  system_v6_count_borrow_notice: (info) => ({
    title: '借贷临期提醒',
    url: linkTo('pages/count/borrow/list', { from: 'push', id: info.id }),
    rows: [row('标题', info.title), row('数量', info.num ?? '未知')],
  }),
} satisfies Record<string, CardMaker<Finance>>

interface Task {
  id: string
  name: string
  title: string
  remark: string
  wbgroup: { staff?: Reference } | null
  alarmTitle: string
  alarmTime: number
  inTime: number
  time: number
}

function projectTransfer(title: string, info: Partial<Task>): PushMessageContent {
  return { title, url: linkTo('pages/kitBox/projectTransfer/info', { id: info.id }), rows: taskRows(info) }
}

function taskRows({ wbgroup, name }: Partial<Task>) {
  return [row('员工姓名', wbgroup?.staff?.str), row('任务内容', name)]
}

const taskCards = {
  user_v5_projecttransfer_require: (info) => projectTransfer('待接收移交通知', info),
  user_v5_projecttransfer_received: (info) => projectTransfer('移交接收通知', info),
  // Builds on the common transfer card and appends the reason in a copy, so the order of the
  // shared rows stays the same on all three transfer cards.
  user_v5_projecttransfer_refused: (info) => {
    const card = projectTransfer('移交拒绝通知', info)
    return { ...card, rows: [...card.rows, row('拒绝原因', info.remark)] }
  },
  user_v5_projectnotice_notice: (info) => ({
    title: '项目通知提醒',
    url: linkTo('pages/kitBox/projectNotice/info', { id: info.id }),
    rows: [...taskRows(info), row('备注', info.remark)],
  }),
  // A reminder has its own title and time fields; `title` and `time` of the same shape belong to
  // other messages.
  user_v5_remind_notice: (info) => ({
    title: '备忘提醒',
    url: linkTo('pages/kitBox/remind/info', { id: info.id, business: 'alarm' }),
    rows: [row('标题', info.alarmTitle), timeRow('提醒时间', info.alarmTime)],
  }),
  user_inform_notice: (info) => ({
    title: '公告通知',
    url: linkTo('pages/user/announce/info', { id: info.id }),
    rows: [row('标题', info.title), timeRow('时间', info.inTime)],
  }),
  // The link carries no id, so it can't point at one particular exam.
  user_exam_plan_sent: (info) => ({
    title: '考试提醒',
    url: linkTo('pages/exam/paper/index'),
    rows: [row('标题', info.title), dayRow('提醒时间', info.time)],
  }),
} satisfies Record<string, CardMaker<Task>>

/** Approvals, money, and what people remind each other of */
export const officeCards = { ...approvalCards, ...financeCards, ...taskCards }
