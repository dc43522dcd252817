/*
 * Turns the answers about attendance and applications into cards. Simple ones consist of a
 * sentence and rows, while the figures and slots of signing in are drawn by components through
 * `body`. Where the shown and the spoken text differ, shared phrases are built first and used in
 * both, so that the numbers agree. Rankings show only the first rows and hand the loaded list to a
 * result page when there are more.
 */
import { h } from 'vue'
import type { OfficeApplicationRecord } from '@/api/office/applicationRecords'
import type { JudgedSign } from '@/api/office/signRecords'
import type { Period } from '@/api/voiceAssistant'
import { type FormKind, kindOf } from '@/features/approvals/applicationSummary'
import { toYuan } from '@/utils/amounts'
import { clockTime, day, nameOf, timeFormat } from '@/utils/formats'
import { openPage } from '@/utils/helpers/openPage'
import {
  type Absence,
  type AttendingStaff,
  absentStaffRow,
  lateness,
  leave,
  leaveFigures,
  openSignCalendar,
} from '../attendance'
import { firstRows } from '../firstRows'
import { openResult } from '../results/entry'
import {
  type Card,
  type CardRow,
  details,
  found,
  more,
  type Result,
  red,
  spaced,
  spokenMoney,
  stating,
  words,
} from './card'
import SignFigures from './SignFigures.vue'
import SignSlots from './SignSlots.vue'

/**
 * What the answer may hold about one person. `Result` makes all of it optional, which is why the
 * totals are read with fallbacks.
 */
interface Attendance {
  time: Period
  staff: AttendingStaff
  total: {
    sum?: { actual?: number }
    number?: Partial<Record<'late' | 'early' | 'missing' | 'invalid', number>>
    application?: { total?: number }
  }
  list: OfficeApplicationRecord[]
}

function attendance({ scope, time: period = [], staff, total, list = [] }: Result<Attendance>): Card {
  // Each figure has its own default, since the server may send some of them and not others.
  const { late = 0, early = 0, missing = 0, invalid = 0 } = total?.number ?? {}
  // Used in the caption of the figures and in the spoken sentence.
  const present = `出勤${total?.sum?.actual ?? 0}天`
  const absent = words(scope.time, scope.staff, `请假${total?.application?.total ?? 0}天`)
  // `open` stays undefined without a person, because the calendar needs somebody to show. It
  // starts at the first day of the period.
  const signs = {
    caption: words(scope.staff, scope.time, present),
    figures: [
      { text: '迟到', value: `${late}次` },
      { text: '早退', value: `${early}次` },
      { text: '缺卡', value: `${missing}次` },
      { text: '缺勤', value: `${invalid}天` },
    ],
    open: staff && (() => openSignCalendar(staff, day(period[0]))),
  }
  const leaves = {
    caption: absent,
    figures: leaveFigures(list, period),
    open: () => openPage('pages/office/application/list', { pageType: 'mine' }),
  }
  return {
    // The data is prepared above, so drawing the card again only creates the node and does not add
    // up the leave once more.
    body: () => h(SignFigures, { subject: spaced(scope.staff, scope.time), signs, leaves }),
    spoken: found(scope.time, scope.staff, present, '。', absent, '。'),
  }
}

type Ranking = Result<{ time: Period; list: AttendingStaff[]; maxLateTotal: number; maxLeaveTotal: number }>

/**
 * `absence` ties together the field, the word, the unit and the result page. `most` is passed
 * separately because its field differs between lateness and leave.
 */
function absenceRanking({ scope, time, list = [] }: Ranking, absence: Absence, most = 0): Card {
  const { word, unit, page } = absence
  // Returns before any "most" is mentioned, since an empty list has none: the card just says that
  // nobody was late or on leave.
  if (list.length === 0) return stating(scope.time, `无人${word}`)
  // Already formatted as a day, this goes to the calendar behind each row and to the result page
  // alike.
  const startTime = day(time?.[0])
  // The order of the list is kept as it came. The link below exists only if some people did not
  // fit.
  const { shown, hasMore } = firstRows(list)
  return {
    header: [scope.time, `${word}最多的人有：`],
    rows: shown.map((staff) => absentStaffRow(staff, absence, startTime)),
    link: hasMore ? more(() => openResult(page, { list, startTime })) : undefined,
    spoken: found(scope.time, `最多${word}${most}${unit}，详细人员如下`),
  }
}

function signsOfDay({ scope, info }: Result<{ info: { log?: JudgedSign[] } }>): Card {
  // Gaps are removed before numbering, so in [a, null, b] the entry b becomes "第二次打卡". A slot
  // without a sign shows the configured time instead and is marked as not signed.
  const slots = (info?.log ?? []).filter(Boolean).map(({ time, configTime, status }, place) => ({
    name: `第${'一二三四五六七八九十'.charAt(place)}次打卡：`,
    time: clockTime(time || configTime),
    status,
    isSigned: Boolean(time),
  }))
  // Counts real signs and not slots: two slots of which one has a time give 1, though both are
  // shown and spoken.
  const signTotal = slots.filter(({ isSigned }) => isSigned).length
  return {
    header: [scope.staff, '今天已打卡 ', red(signTotal), ' 次'],
    // The slots are drawn by the component, while the spoken text lists the same names and times
    // in words.
    body: () => h(SignSlots, { slots }),
    spoken: found(scope.staff, `今天已打卡${signTotal}次。`, slots.map(({ name, time }) => name + time).join('，')),
  }
}

const monthAndDay = timeFormat('MM-DD')

/**
 * One line per kind of form. The Record type makes the compiler ask for an entry as soon as a kind
 * is added.
 */
const gists: Record<FormKind, (application: OfficeApplicationRecord) => string> = {
  common: ({ explain }) => words('申请事由：', explain),
  // Gives for example "请假日期：03-04 ~ 03-06 （2天）". The duration is the one stored with the
  // application and is not worked out from the dates.
  sign: ({ startTime, endTime, timeDuration = 0 }) =>
    `请假日期：${monthAndDay(startTime?.time)} ~ ${monthAndDay(endTime?.time)} （${timeDuration}天）`,
  cash: ({ totalPrice }) => `申请总额：${toYuan(totalPrice)}元`,
  v5Ticket: ({ ticket }) => words('票据单位：', ticket?.name),
}

function pendingRow(application: OfficeApplicationRecord): CardRow {
  // An application may be of no known kind. It then has no note, and `gists` is not looked up, but
  // the row still opens.
  const kind = kindOf(application)
  return {
    title: words(application.client?.staff?.name, ' 提交的 ', nameOf(application.types?.[1]), '申请'),
    note: kind && [red(gists[kind](application))],
    open: () => openPage('pages/office/application/info', { id: application.id, from: 'apply' }),
  }
}

/**
 * The count is sent apart from the list, so it can be higher than the number of rows.
 */
function pending({
  applicationsCount = 0,
  list = [],
}: Result<{ applicationsCount: number; list: OfficeApplicationRecord[] }>): Card {
  return {
    header: ['Pello当前查询到', red(applicationsCount), '条申请正等待您的审批，其中：'],
    rows: list.map(pendingRow),
    link: { ...details(() => openPage('pages/office/application/list', { pageType: 'apply' })), icon: 'link-o' },
    spoken: found(applicationsCount, '条申请正等待您的审批'),
  }
}

function filed({ scope, params, applicationsCount = 0 }: Result<{ applicationsCount: number }>): Card {
  // Built with `stating`, so the same words are shown and spoken. The count is not in red here.
  return {
    ...stating(scope.staff, ' 提交的 申请 有 ', applicationsCount, ' 条'),
    link: details(() => openResult('officeApplicationOverview', { params })),
  }
}

type ReceiptCounts = Partial<Record<'all' | 'waiting' | 'agree' | 'unfinishPay' | 'finishPay' | 'refuse', number>>

function myReceipts({ params, applicationsCount = {} }: Result<{ applicationsCount: ReceiptCounts }>): Card {
  // A missing state counts as 0, so all three rows stand even when there is nothing in them.
  const { all = 0, waiting = 0, agree = 0, unfinishPay = 0, finishPay = 0, refuse = 0 } = applicationsCount
  // Splits up the approved ones only. It is the note of that row and the bracket in the spoken
  // sentence.
  const payments = `未打款${unfinishPay}条，已打款${finishPay}条`
  return {
    header: ['Pello为您查询到最近30天内您共有', red(all), '条资金申请记录，其中：'],
    rows: [
      { title: '审批中', figure: `${waiting} 条` },
      { title: '已通过', note: [`（${payments}）`], figure: `${agree} 条` },
      { title: '被拒绝', figure: `${refuse} 条` },
    ],
    link: details(() => openResult('officeApplicationCashMyReceipts', { params })),
    spoken: found(`审批中${waiting}条，已通过${agree}条（其中${payments}），被拒绝${refuse}条`),
  }
}

function notPaid({ params, total }: Result<{ total: { count?: number; money?: number } }>): Card {
  // Ends right before the amount, so that the header can go on with digits and "元" and the spoken
  // text with the worded amount.
  const finding = `当前有${total?.count ?? 0}条审批已通过未打款，金额合计`
  return {
    header: ['Pello查询到您', finding, toYuan(total?.money), '元'],
    link: details(() => openResult('officeApplicationCashNotPaid', { params })),
    spoken: found(finding, spokenMoney(total?.money)),
  }
}

export const officeCards = {
  office_sign_overview: attendance,
  // The data names its highest value differently for each ranking, so it is picked here, beside
  // the kind of absence it belongs to.
  office_sign_late: (data: Ranking) => absenceRanking(data, lateness, data.maxLateTotal),
  office_sign_leave: (data: Ranking) => absenceRanking(data, leave, data.maxLeaveTotal),
  office_sign_day: signsOfDay,
  office_application_pending: pending,
  office_application_overview: filed,
  office_application_cash_my_receipts: myReceipts,
  office_application_cash_not_paid: notPaid,
}
