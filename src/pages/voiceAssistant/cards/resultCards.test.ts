import dayjs from 'dayjs'
import { beforeEach, expect, test, vi } from 'vitest'
import { EnumKeys } from '@/utils/enums/EnumMaker'
import { type ResultKind, VoiceAssistantAnswerResultTypes } from '@/utils/enums/voiceAssistant'
import { openPage } from '@/utils/helpers/openPage'
import { leaveFigures } from '../attendance'
import { textOf } from './card'
import { cardOf } from './resultCards'

vi.mock('@/utils/helpers/openPage')
vi.mock('@/stores/staff', () => ({ useStaffStore: () => ({ info: { id: 'me' } }) }))
beforeEach(() => vi.mocked(openPage).mockClear())

const opened = () => vi.mocked(openPage).mock.lastCall
const sent = (data: unknown) => ({ emits: [{ name: 'initialize', data }] })
const people = (count: number) =>
  Array.from({ length: count }, (_, place) => ({ id: `s${place}`, name: '张三', count: 9 }))
const plot = { id: 'p', name: '阳光小区' }
const at = (time: string) => dayjs(`2026-06-02 ${time}`).unix()

test.each(VoiceAssistantAnswerResultTypes[EnumKeys])('%s is sound without any data, and with empty rows', (kind) => {
  const gaps = {
    list: [null, [], { clientgroup: { staff: [null] }, types: [null] }],
    info: { log: [null] },
    time: [null],
  }
  for (const data of [{}, gaps, { ...gaps, params: { plot } }] as object[]) {
    const { header = [], rows = [], spoken, link, body } = cardOf(kind, data)
    for (const target of [link, ...rows]) target?.open?.()
    const shown = [header, ...rows.map(({ title, note = [], figure }) => [title, ...note, figure])].map(textOf)
    expect(JSON.stringify([shown, spoken, body?.().props ?? {}])).not.toMatch(/undefined|NaN|(?<!\[)null|1970/)
  }
})

test.each<[ResultKind, object, string, string]>([
  [
    'order_incomplete_overview',
    { total: { maintain: { count: 3 }, inspect: { count: 1 } } },
    '您查看范围内的未完成的工单如下',
    '未完成工单有保养3个，维修0个，巡查1个',
  ],
  ['order_incomplete_maintain', { count: 2 }, '您查看范围内有2个未完成的保养工单', '有2个未完成的保养工单'],
  ['order_incomplete_repair', { count: 2 }, '您查看范围内有2个未完成的维修工单', '您查看范围内有2个未完成的维修工单'],
  [
    'order_maintain_times',
    { scope: { staff: '张三' }, params: { plot }, count: 7 },
    '本月 张三 阳光小区一共保养过 7 次电梯',
    '本月 张三 阳光小区一共保养过7次电梯',
  ],
  [
    'order_repair',
    { scope: { plot: '阳光小区', other: '等' }, elevatorCount: 3 },
    '当前在阳光小区有 3 台电梯正在维修中',
    '当前在阳光小区有3台电梯正在维修中',
  ],
  [
    'order_unsigned',
    { count: 5, maintainorderCount: 3, repairorderCount: 2 },
    '涉及5 个未签字的工单, 其中维保3条，维修2条',
    '涉及5个未签字的工单，其中维保3条，维修2条',
  ],
  [
    'elevator_overview',
    { count: 128, stopMaintainCount: 3 },
    '共有128台电梯，其中停保3台',
    '共有128台电梯，其中停保3台',
  ],
  [
    'elevator_maintain_exceed',
    { scope: { plot: '阳光' }, total: { elevatorCount: 5 } },
    '阳光当前,共涉及5台电梯超期未保',
    '阳光当前,共涉及5台电梯超期未保',
  ],
  [
    'elevator_test_over',
    { count: 9, plotCount: 4 },
    '超期未检涉及4个项目，共计9台电梯',
    '超期未检涉及4个项目，共计9台电梯',
  ],
  [
    'elevator_next_test',
    { scope: { staff: '张三', plot: '阳光' }, params: { plot }, count: 2, remindAnnualInspection: 30 },
    '张三 阳光30天内有2台电梯即将年检',
    '张三 阳光30天内有2台电梯即将年检',
  ],
  [
    'office_sign_day',
    { scope: { staff: '张三' }, info: { log: [{ time: at('08:25') }, { time: 0, configTime: at('17:30') }] } },
    '张三今天已打卡 1 次',
    '张三今天已打卡1次。第一次打卡：08:25，第二次打卡：17:30',
  ],
  ['accountant_account_balance', { balanceEnd: -1250 }, '公司账户当前总余额为-12.5元', '公司账户当前总余额为负12元5角'],
  [
    'accountant_bill_receive_outstanding_balance',
    { money: 123405, count: 2 },
    '您可查看的当前总未收为1234.05元，共涉及2个账单',
    '您可查看的当前总未收为1234元05分，共涉及2个账单',
  ],
  [
    'staff_make_call',
    { scope: { staff: '张三' }, mobile: '1234567' },
    '张三 的电话是 1234567',
    ' 张三的电话是,幺二三，四五六七',
  ],
])('%s shows and says its finding', (kind, data, shown, said) => {
  const { header = [], spoken } = cardOf(kind, data)
  expect([textOf(header), spoken]).toEqual([shown, `Pello查询到${said}`])
})

test('a ranking of six shows four and hands on all; a row opens its orders under the filter of the answer', () => {
  const rankingOf = (list: object[]) => ({ list, params: { plot, inTime: [1, 2] } })
  expect(cardOf('order_repair_staff_ranking', rankingOf(people(5)))).toMatchObject({
    rows: { length: 5 },
    link: undefined,
  })

  const { rows, link } = cardOf('order_repair_staff_ranking', rankingOf(people(6)))
  const filter = { inTime: { min: 1, max: 2 }, 'elevator.plot': { id: 'p', str: '阳光小区' } }
  expect(rows).toHaveLength(4)
  link?.open()
  expect(opened()?.[2]).toEqual(sent(rankingOf(people(6))))
  rows?.[0]?.open?.()
  const setData = [
    ['filter.data', filter],
    ['staffFilter.data', people(1)],
  ]
  expect(opened()).toEqual(['pages/order/repair/index', { initializeAfterNavigationEvent: 1 }, sent({ setData })])
})

test.each([
  ['order_maintain_times', 'me', '耗时：1天5分钟', 'work', 'maintain'],
  ['order_repair_times', 'other', '耗时：1天0小时5分钟', 'view', 'repair'],
] as const)('%s of one plot lists orders', (kind, staffId, note, screen, typeId) => {
  const data = { params: { plot }, list: [{ id: 'o', diffTime: 86700, clientgroup: { staff: [{ id: staffId }] } }] }
  const [row] = cardOf(kind, data).rows ?? []
  expect(textOf(row?.note ?? [])).toBe(note)
  row?.open?.()
  expect(opened()?.slice(0, 2)).toEqual([`pages/order/info/${screen}`, { orderId: 'o', typeId }])
})

test.each([
  [0, 'pages/maintain/index'],
  [1, 'pages/maintain/index'],
  [2, 'pages/maintain/calendar'],
])('the plan of the month %i months on opens %s', (months, path) => {
  const month = dayjs().add(months, 'month')
  cardOf('elevator_maintain_plan', {
    params: { time: [month.startOf('month').unix(), month.endOf('month').unix()] },
  }).link?.open()
  expect(opened()?.[0]).toBe(path)
})

test.each([
  [10, 'AM', 12, 'PM', 3],
  [10, 'AM', 10, 'AM', 0.5],
  [10, 'PM', 11, 'AM', 1],
  [3, 'PM', 6, 'AM', 2],
] as const)(
  'leave from day %i %s to day %i %s counts %f in a period that begins on day 5',
  (from, first, to, last, value) => {
    const period = { startTime: { time: from * 86400, type: first }, endTime: { time: to * 86400, type: last } }
    const types = [
      { id: 'group', str: '考勤' },
      { id: 'leave', str: '请假' },
    ]
    expect(
      leaveFigures(
        [
          { id: 'a', types, ...period },
          { id: 'untyped', ...period },
        ],
        [5 * 86400, 30 * 86400],
      ),
    ).toEqual([{ text: '请假', value }])
  },
)
