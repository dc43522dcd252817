/*
 * Builds the cards for what the server reports by itself, one maker for each type of message. A
 * maker takes its figures from the report, and two of them also read the message around it. Any
 * field may be missing, so counts pass through `elevators` or `orders`, which put 0 in place of
 * nothing, and both late repair cards come from `lateRepair`.
 */
import { nameOf } from '@/utils/formats'
import {
  type CardMaker,
  linkTo,
  listOf,
  type Person,
  type PushMessageContent,
  type Reference,
  row,
  type Sent,
  timeRow,
} from './card'

interface Balance {
  name: string
  balance: Sent
}

/**
 * The same field can mean different things: `count` is what will soon be overdue in the figures of
 * today, but the total on other cards.
 */
type Counts = Record<
  | 'count'
  | 'finishcount'
  | 'notfinishcount'
  | 'repairCount'
  | 'maintainCount'
  | 'expireCount'
  | 'selfTestCount'
  | 'selfTestExpireCount',
  number | null
>

interface LateRepair {
  repairOrder: {
    elevator?: { plot?: Reference; info?: { position?: string } | null } | null
    clientgroup?: { staff?: Person[] } | null
    startTime?: number
  } | null
}

/**
 * The default catches undefined and `??` catches null, so both read 0台.
 */
const elevators = (count: Sent = 0) => `${count ?? 0}台`
const orders = (count: Sent = 0) => `${count ?? 0}单`

/**
 * The two degrees of lateness differ in their title only. A member of staff without a name keeps
 * an empty place between the separators, and without a start time the last row says 未知.
 */
function lateRepair(title: string, { repairOrder }: Partial<LateRepair>): PushMessageContent {
  const elevator = repairOrder?.elevator
  return {
    title,
    url: linkTo('pages/order/repair/overview'),
    rows: [
      row('电梯位置', `${nameOf(elevator?.plot)} ${elevator?.info?.position ?? ''}`),
      row('维修人员', listOf(repairOrder?.clientgroup?.staff).map(nameOf).join('，')),
      timeRow('工单开始', repairOrder?.startTime),
    ],
  }
}

/** What the server reports by itself: the daily figures, a low balance, repairs that take too long. */
export const dailyCards = {
  // Has no `url`, so the card names no page. The dash is added only together with a phone number.
  system_balance_remind: ({ name, balance }, { serviceStaff }) => ({
    title: '余额不足提醒',
    rows: [
      row('账号', name),
      row('当前余额', balance),
      row('客服人员', nameOf(serviceStaff) + (serviceStaff?.phone ? ` - ${serviceStaff.phone}` : '')),
    ],
  }),
  system_maintain_today: ({ finishcount, notfinishcount, count }) => ({
    title: '今日保养统计',
    url: linkTo('pages/maintain/calendar'),
    rows: [
      row('今日完成', elevators(finishcount)),
      row('今日未完', elevators(notfinishcount)),
      row('即将超期', elevators(count)),
    ],
  }),
  // `Number` comes before the sum because a count may arrive as text: 3 and '4' give 7单, where
  // plain `+` would join them to 34.
  system_order_today: ({ repairCount, maintainCount }) => ({
    title: '今日未完成工单',
    url: linkTo('pages/user/msg/notfinish/index'),
    rows: [
      row('维修工单', orders(repairCount)),
      row('保养工单', orders(maintainCount)),
      row('总计', orders(Number(repairCount ?? 0) + Number(maintainCount ?? 0))),
    ],
  }),
  system_maintain_exceed: ({ count }) => ({
    title: '超期未保电梯',
    url: linkTo('pages/maintain/index', { status: 'EXCEED' }),
    rows: [row('总计', elevators(count))],
  }),
  system_maintain_nextmonth: ({ count }) => ({
    title: '下月需保养电梯',
    url: linkTo('pages/maintain/index'),
    rows: [row('总计', elevators(count))],
  }),
  system_maintain_require_today: ({ count }) => ({
    title: '今日需保养电梯',
    url: linkTo('pages/maintain/calendar'),
    rows: [row('总计', elevators(count))],
  }),
  // The date is the time of the message, not a field of the report. Without one the link ends in
  // an empty `date=`.
  system_maintain_require_tomorrow: ({ count }, { time }) => ({
    title: '明日需保养电梯',
    url: linkTo('pages/maintain/calendar', { date: time }),
    rows: [row('总计', elevators(count))],
  }),
  system_elevator_annual_test_notice: ({ count, expireCount, selfTestCount, selfTestExpireCount }) => ({
    title: '电梯年检到期',
    url: linkTo('pages/user/msg/elevatorAnnualTest/index'),
    rows: [
      row('即将检验', elevators(count)),
      row('超期未检验', elevators(expireCount)),
      row('即将检测', elevators(selfTestCount)),
      row('超期未检测', elevators(selfTestExpireCount)),
    ],
  }),
  system_repair_overview_general_sent: (info) => lateRepair('维修工单超时通知', info),
  system_repair_overview_severe_sent: (info) => lateRepair('维修工单严重超时通知', info),
} satisfies Record<string, CardMaker<Balance & Counts & LateRepair>>
