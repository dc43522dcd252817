/*
 * Feeds reports through `getPushMessageContent` and compares the resulting cards as plain text.
 * `cardOf` makes the card for a type's name and `readCard` flattens it to title, address and rows,
 * which the two large tables check against fixtures shared by many types. The later tests cover
 * cards that read the message itself, the colour of results, and unknown types. The last group
 * sends malformed reports to every type, so a type newly added to the enum is tested there without
 * being listed.
 */
import { describe, expect, test } from 'vitest'
import { isPagePath } from '@/config/pages'
import { AccountantCashNature } from '@/utils/enums/accountant/cash'
import { AccountantTicketNature } from '@/utils/enums/accountant/ticket'
import { EnumKeys } from '@/utils/enums/EnumMaker'
import { OfficeApplicationStatus } from '@/utils/enums/office/application'
import { OrderInspectChangeHistoryStatus } from '@/utils/enums/order/inspectChange'
import { PushMessageTypes } from '@/utils/enums/push'
import { getPushMessageContent, type PushMessage } from '.'

/**
 * The names of all types, in a list that the type checker knows literally, so a misspelt name in a
 * table does not compile.
 */
const types = PushMessageTypes[EnumKeys]
type Type = (typeof types)[number]

/**
 * A date and time without a zone is read as local time, so the expected text does not depend on
 * where the tests run. Dividing by 1000 turns milliseconds into the seconds that the reports
 * carry.
 */
const time = new Date('2024-05-06T08:03:09').getTime() / 1000
const [moment, day] = ['2024-05-06 08:03:09', '2024-05-06']
/**
 * Some reports name people by `str` and others by `name`. This makes the first shape; the second
 * is written out where a card needs it.
 */
const person = (name: string) => ({ id: name, str: name })

/**
 * Looks the card up by the type's id, as a real message would, not by its name. The cast lets
 * tests pass reports of a wrong shape, and `more` sets fields of the message itself.
 */
function cardOf(type: Type, info?: unknown, more: Partial<PushMessage> = {}) {
  return getPushMessageContent(PushMessageTypes[type].id, { id: 'm1', info, ...more } as PushMessage)
}

/** A card as a person reads it, with the page that it opens. */
function readCard(...args: Parameters<typeof cardOf>) {
  // No card stays undefined, so a test can tell it from an empty one. A row without a value keeps
  // the space after its title, which is why some expected texts end in a space.
  const card = cardOf(...args)
  return card && [card.title, card.url, card.rows.map(({ title, value }) => `${title} ${value ?? ''}`).join('; ')]
}

/**
 * The managers mix single records with lists. The handler shown is the last entry of the last
 * list, here 财务部 with its time, and the one who passed it on is 赵工 from the list before. The types
 * are shown in reverse, as 差旅 - 费用.
 */
const application = {
  id: 'a1',
  client: { staff: { name: '王工' } },
  types: [{ str: '费用' }, { str: '差旅' }],
  status: OfficeApplicationStatus.refuse,
  manager: [{ name: '李工', time: 1 }, [{ name: '赵工' }], [{ name: '孙工' }, { str: '财务部', time }]],
}
/**
 * Three different people, so a card that picks the wrong one fails. Quantities are in tenths and
 * prices in hundredths: 125 is shown as 12.5 and 1250 as 12.50.
 */
const sheet = {
  id: 's1',
  staff: person('王工'),
  approvalStaff: person('李工'),
  clientProcessInfo: { staff: person('周总') },
  status: { str: '已同意' },
  project: { str: '翠湖花园' },
  goodsCodeCount: 3,
  totalNumber: 125,
  totalPrice: 1250,
  time,
}
const goods = '物料种类 3; 物料数量 12.5'
/**
 * The empty record in the middle checks that a nameless member leaves a gap, as in 王工，，李工.
 */
const repairOrder = {
  elevator: { plot: { str: '翠湖花园' }, info: { position: '1幢' } },
  clientgroup: { staff: [{ name: '王工' }, {}, { name: '李工' }] },
  startTime: time,
}

// Cards whose details need a report of their own. The application has the status refuse, yet
// `user_application_agree` must say 审批通过: the outcome there follows the type of the message. The
// id 'r&1' checks that links are encoded, and the price '****' that text which is no number is
// shown unchanged.
test.each<[Type, info: object, title: string, url: string, rows: string]>([
  [
    'system_order_today',
    { repairCount: 3, maintainCount: '4' },
    '今日未完成工单',
    '/pages/user/msg/notfinish/index',
    '维修工单 3单; 保养工单 4单; 总计 7单',
  ],
  ['system_maintain_exceed', { count: 2 }, '超期未保电梯', '/pages/maintain/index?status=EXCEED', '总计 2台'],
  [
    'system_repair_overview_severe_sent',
    { repairOrder },
    '维修工单严重超时通知',
    '/pages/order/repair/overview',
    `电梯位置 翠湖花园 1幢; 维修人员 王工，，李工; 工单开始 ${moment}`,
  ],
  [
    'user_inspect_changehistory_require',
    { id: 'o1', position: '1幢', score: 80, staff: [{ name: '王工' }, {}, { name: '李工' }], time },
    '电梯巡查结果通知',
    '/pages/order/info/view?typeId=inspect&orderId=o1',
    `电梯位置 1幢; 巡查分数 80; 巡查员 王工,李工; 巡查时间 ${moment}`,
  ],
  [
    'user_inspect_changehistory_create',
    { id: 'o1', position: '1幢', staff: '王工' },
    '整改完成通知',
    '/pages/order/info/work?typeId=inspect&orderId=o1',
    '电梯位置 1幢; 整改人 王工; 整改时间 未知',
  ],
  [
    'user_order_signature_complete',
    { id: 'o1', orderType: 'repair', type: '维修', position: '1幢', time },
    '安全管理员签字完成',
    '/pages/order/info/view?typeId=repair&orderId=o1',
    `工单类型 维修; 电梯位置 1幢; 签字时间 ${moment}`,
  ],
  [
    'user_order_repairassign_wygroup',
    { id: 'r&1', position: '1幢', wygroup: { str: '万和物业' }, staff: '王工', time: 0 },
    '维修提醒',
    '/pages/repair/report/info?id=r%261',
    '电梯位置 1幢; 使用单位 万和物业; 安全管理员 王工; 报修时间 未知',
  ],
  [
    'user_application_sended',
    application,
    '审批抄送提醒',
    '/pages/office/application/info?id=a1&from=apply',
    `申请人 王工; 审批类型 差旅 - 费用; 处理结果 未通过; 处理人 财务部; 处理时间 ${moment}`,
  ],
  [
    'user_application_agree',
    application,
    '审批结果通知',
    '/pages/office/application/info?id=a1&from=mine',
    `审批类型 差旅 - 费用; 处理结果 审批通过; 处理人 财务部; 处理时间 ${moment}`,
  ],
  [
    'user_application_require',
    application,
    '待审批通知',
    '/pages/office/application/info?id=a1&from=apply',
    '申请人 王工; 转交人 赵工; 审批类型 差旅 - 费用',
  ],
  [
    'user_application_require',
    { ...application, manager: [{ name: '李工' }] },
    '待审批通知',
    '/pages/office/application/info?id=a1&from=apply',
    '申请人 王工; 审批类型 差旅 - 费用',
  ],
  [
    'user_v5_cash_notice',
    { id: 'c1', nature: AccountantCashNature.repay, unitName: '工资', money: '12.50', date: day },
    '还款提醒',
    '/pages/accountant/cash/info?id=c1&from=push',
    `还款项目 工资; 还款金额 12.50; 还款时间 ${day}; 关联项目 ; 关联单位 `,
  ],
  [
    'user_v5_ticket_notice',
    { id: 't1', nature: { id: AccountantTicketNature.pay.id }, name: '万和物业', money: 0, status: '有效' },
    '开票提醒',
    '/pages/accountant/ticket/info?id=t1&from=push',
    '发票抬头 万和物业; 发票金额 0; 时间 ; 发票状态 有效; 状态描述 ',
  ],
  [
    'system_v6_count_borrow_notice',
    { title: '三笔', num: 0 },
    '借贷临期提醒',
    '/pages/count/borrow/list?from=push&id=',
    '标题 三笔; 数量 0',
  ],
  [
    'user_v5_projecttransfer_refused',
    { id: 'p1', wbgroup: { staff: person('王工') }, name: '交接', remark: '缺资料' },
    '移交拒绝通知',
    '/pages/kitBox/projectTransfer/info?id=p1',
    '员工姓名 王工; 任务内容 交接; 拒绝原因 缺资料',
  ],
  [
    'user_v5_remind_notice',
    { id: 'p1', alarmTitle: '年检', alarmTime: time },
    '备忘提醒',
    '/pages/kitBox/remind/info?id=p1&business=alarm',
    `标题 年检; 提醒时间 ${moment}`,
  ],
  [
    'user_exam_plan_sent',
    { title: '安全考试', time },
    '考试提醒',
    '/pages/exam/paper/index',
    `标题 安全考试; 提醒时间 ${day}`,
  ],
  [
    'user_v6_storage_applysheet_require',
    sheet,
    '王工 的 物料申请',
    '/pages/storage/applysheet/info?id=s1',
    `${goods}; 申请人 王工; 申请时间 ${moment}`,
  ],
  [
    'user_v6_storage_procurementsheet_result',
    sheet,
    '李工 已同意 物料采购申请',
    '/pages/storage/procurementsheet/info?id=s1',
    `项目 翠湖花园; ${goods}; 申请人 王工; 申请时间 ${moment}; 处理人 李工`,
  ],
  [
    'user_v6_storage_offersheet_result_client',
    sheet,
    '物料报价已同意',
    '/pages/storage/offersheet/info?id=s1',
    `项目 翠湖花园; ${goods}; 报价总额 12.50; 报价人 王工; 报价时间 ${moment}; 处理人 李工`,
  ],
  [
    'user_v6_storage_offersheet_result_customer',
    { ...sheet, totalPrice: '****' },
    '物料报价 已同意',
    '/pages/storage/offersheet/info?id=s1',
    `项目 翠湖花园; ${goods}; 报价总额 ****; 报价人 王工; 报价时间 ${moment}; 处理人 周总`,
  ],
  [
    'user_v6_storage_outstore_result',
    {
      id: 's1',
      from: person('总库'),
      to: person('一部'),
      goodsCount: 2,
      status: '签收',
      cancel: { reason: { content: '' } },
    },
    '物料出库已签收',
    '/pages/storage/outstore/infoOutstore?id=s1',
    '物料来源 总库; 物料去处 一部; 物料种类 2; 物料数量 0; 操作人 ',
  ],
  [
    'user_v6_storage_goodscode_time',
    { id: 'g1', name: '钢丝绳', remind: { title: '更换', time } },
    '物料日期提醒',
    '/pages/storage/goodsCode/info?id=g1',
    `物料名称 钢丝绳; 提醒标题 更换; 提醒时间 ${day}; 提醒描述 `,
  ],
])('%s', (type, info, ...card) => {
  // `card` collects the title, address and rows of the table's line, the same three parts that
  // `readCard` answers.
  expect(readCard(type, info)).toEqual(card)
})

/** Has the fields of all remaining types. */
const record = {
  ...application,
  ...sheet,
  staff: { name: '王工', str: '王工' },
  position: '1幢',
  diffTime: '1小时',
  count: 1,
  finishcount: 2,
  notfinishcount: 3,
  expireCount: 4,
  selfTestCount: 5,
  selfTestExpireCount: 6,
  repairOrder,
  applyStaff: { name: '李工' },
  content: '补充',
  from: person('总库'),
  goodsCount: 2,
  wbgroup: { staff: person('赵工') },
  name: '交接',
  remark: '周三',
  title: '防汛',
  inTime: time,
  dateStr: '昨日',
}
/**
 * The rows that cards of applications for goods have in common; cards with a project or a handler
 * put them before or after these.
 */
const applied = `${goods}; 申请人 王工; 申请时间 ${moment}`
const offered = `项目 翠湖花园; ${goods}; 报价总额 12.50; 报价人 王工; 报价时间 ${moment}`

// One record serves all of these. The sheet is spread after the application, so its id s1 and its
// status win, while types and managers still come from the application. A field added to the
// record must therefore not replace one that another card relies on.
test.each<[Type, card: string]>([
  ['system_maintain_today', '今日保养统计 /pages/maintain/calendar 今日完成 2台; 今日未完 3台; 即将超期 1台'],
  ['system_maintain_nextmonth', '下月需保养电梯 /pages/maintain/index 总计 1台'],
  ['system_maintain_require_today', '今日需保养电梯 /pages/maintain/calendar 总计 1台'],
  [
    'system_elevator_annual_test_notice',
    '电梯年检到期 /pages/user/msg/elevatorAnnualTest/index 即将检验 1台; 超期未检验 4台; 即将检测 5台; 超期未检测 6台',
  ],
  [
    'system_repair_overview_general_sent',
    `维修工单超时通知 /pages/order/repair/overview 电梯位置 翠湖花园 1幢; 维修人员 王工，，李工; 工单开始 ${moment}`,
  ],
  [
    'user_inspect_changehistory_result',
    `整改检查完成通知 /pages/order/info/view?typeId=inspect&orderId=s1 电梯位置 1幢; 巡查员 王工; 检查结果 已同意; 检查时间 ${moment}`,
  ],
  [
    'user_order_repair_complete',
    '维修工单完成 /pages/order/info/view?typeId=repair&orderId=s1 电梯位置 1幢; 维保人员 王工; 工单耗时 1小时',
  ],
  [
    'user_order_maintain_complete',
    '保养工单完成 /pages/order/info/view?typeId=maintain&orderId=s1 电梯位置 1幢; 维保人员 王工; 工单耗时 1小时',
  ],
  [
    'user_order_repairassign_back',
    `维修退单提醒 /pages/repair/report/info?id=s1 电梯位置 1幢; 退单人 王工; 退单时间 ${moment}`,
  ],
  [
    'user_order_repairassign_cancel',
    `取消报修提醒 /pages/repair/report/info?id=s1 电梯位置 1幢; 操作人 王工; 操作时间 ${moment}`,
  ],
  [
    'user_order_repairassign_assign',
    `维修指派提醒 /pages/repair/report/info?id=s1 电梯位置 1幢; 指派人 王工; 指派时间 ${moment}`,
  ],
  ['user_order_repairassign_create', `维修提醒 /pages/repair/report/info?id=s1 电梯位置 1幢; 报修时间 ${moment}`],
  [
    'user_application_refuse',
    `审批结果通知 /pages/office/application/info?id=s1&from=mine 审批类型 差旅 - 费用; 处理结果 未通过; 处理人 财务部; 处理时间 ${moment}`,
  ],
  [
    'user_application_remarklist_remind',
    '审批补充说明提醒 /pages/office/application/info?id=s1&from=apply 申请人 李工; 填写人 王工; 补充说明 补充',
  ],
  ['user_inform_notice', `公告通知 /pages/user/announce/info?id=s1 标题 防汛; 时间 ${moment}`],
  ['system_v6_count_cash_daily', '资金流水日报 /pages/count/cash/info?from=push&id=s1 标题 防汛; 日期 昨日'],
  [
    'user_v5_projecttransfer_require',
    '待接收移交通知 /pages/kitBox/projectTransfer/info?id=s1 员工姓名 赵工; 任务内容 交接',
  ],
  [
    'user_v5_projecttransfer_received',
    '移交接收通知 /pages/kitBox/projectTransfer/info?id=s1 员工姓名 赵工; 任务内容 交接',
  ],
  [
    'user_v5_projectnotice_notice',
    '项目通知提醒 /pages/kitBox/projectNotice/info?id=s1 员工姓名 赵工; 任务内容 交接; 备注 周三',
  ],
  [
    'user_v6_storage_applysheet_result',
    `李工 已同意 物料申请 /pages/storage/applysheet/info?id=s1 ${applied}; 处理人 李工`,
  ],
  ['user_v6_storage_applysheet_sent', `物料申请抄送提醒 /pages/storage/applysheet/info?id=s1 ${applied}`],
  [
    'user_v6_storage_outstore_require',
    '王工 的 物料出库 /pages/storage/outstore/infoOutstore?id=s1 物料来源 总库; 物料种类 2; 物料数量 12.5; 出库人 王工',
  ],
  [
    'user_v6_storage_procurementsheet_require',
    `王工 的 物料采购申请 /pages/storage/procurementsheet/info?id=s1 项目 翠湖花园; ${applied}`,
  ],
  [
    'user_v6_storage_procurementsheet_sent',
    `物料采购申请抄送提醒 /pages/storage/procurementsheet/info?id=s1 项目 翠湖花园; ${applied}`,
  ],
  ['user_v6_storage_offersheet_require', `王工 的 物料报价 /pages/storage/offersheet/info?id=s1 ${offered}`],
  ['user_v6_storage_offersheet_sent', `物料报价抄送提醒 /pages/storage/offersheet/info?id=s1 ${offered}`],
])('%s', (type, card) => {
  // The parts are joined by single spaces. If there is no card, undefined is compared with the
  // text and the test fails.
  expect(readCard(type, record)?.join(' ')).toBe(card)
})

test('some cards read the message itself', () => {
  // The time 1 in the report is a decoy: the date in the link must be that of the message.
  expect(readCard('system_maintain_require_tomorrow', { time: 1 }, { time })?.[1]).toBe(
    `/pages/maintain/calendar?date=${time}`,
  )
  const serviceStaff = { name: '小林', phone: '400-1' }
  const info = { name: '青禾电梯', balance: '12.5' }
  expect(readCard('system_balance_remind', info, { serviceStaff })).toEqual([
    '余额不足提醒',
    undefined,
    '账号 青禾电梯; 当前余额 12.5; 客服人员 小林 - 400-1',
  ])
  // The end of the pattern makes sure that no dash is left behind when there is no phone number.
  expect(readCard('system_balance_remind', info, { serviceStaff: { name: '小林' } })?.[2]).toMatch(/客服人员 小林$/)
})

// Only the good outcome is green. Pending, cancelled and missing results are all red, so a status
// added later is red until its card says otherwise.
test.each<[Type, status: { id: string } | undefined, valueClass: string]>([
  ['user_inspect_changehistory_result', OrderInspectChangeHistoryStatus.agreed, 'text-green'],
  ['user_inspect_changehistory_result', OrderInspectChangeHistoryStatus.pending, 'text-red'],
  ['user_inspect_changehistory_result', undefined, 'text-red'],
  ['user_application_sended', OfficeApplicationStatus.agree, 'text-green'],
  ['user_application_sended', OfficeApplicationStatus.cancel, 'text-red'],
])('%s colours the result of %j %s', (type, status, valueClass) => {
  const classes = cardOf(type, { status })?.rows.map((row) => row.valueClass)
  // Rows without a colour are filtered out, so this also proves that exactly one row is coloured.
  expect(classes?.filter(Boolean)).toEqual([valueClass])
})

// Every plain object inherits `toString`, so a lookup that did not stop at the known types would
// find a function under that name.
test.each([undefined, '', 'toString', '5ae2d01f1dbdbe691627a9ae'])('messages of the type "%s" have no card', (type) => {
  expect(getPushMessageContent(type, { id: 'm1' })).toBeUndefined()
})

describe('a message that lacks fields, or holds others than expected, still has its card', () => {
  // Answers the same value for whatever field is read, so each card meets it in all the fields it
  // uses without the test naming them. `every(null)` breaks code that reads deeper without a
  // check, and `every('文字')` code that expects a list or a record.
  const every = (value: unknown) => new Proxy({}, { get: () => value })
  const strange = [
    undefined,
    null,
    {},
    [],
    '文字',
    every(null),
    every(''),
    every('文字'),
    every([]),
    every({}),
    every([null]),
  ]

  test.each(types)('%s', (type) => {
    for (const info of strange) {
      const card = cardOf(type, info)
      // The one type that may answer no card for a report it can't use. For the others a missing
      // card fails at the title below.
      if (type === 'user_order_signature_complete' && !card) continue
      expect(card?.title).toBeTruthy()
      // The address loses its leading slash and its query before the check:
      // '/pages/exam/paper/index?id=1' would become 'pages/exam/paper/index'. A card without an
      // address is given a known page so that it passes.
      expect(isPagePath((card?.url ?? '/pages/index/launch').replace(/^\/|\?.*/g, ''))).toBe(true)
    }
  })

  test('with words for what is missing', () => {
    // With no report at all, general words stand in for the handler and the outcome. The number of
    // kinds stays empty, while the quantity falls back to 0.
    expect(readCard('user_v6_storage_applysheet_result')).toEqual([
      '员工 已处理 物料申请',
      '/pages/storage/applysheet/info?id=',
      '物料种类 ; 物料数量 0; 申请人 ; 申请时间 未知; 处理人 ',
    ])
    expect(readCard('user_v6_storage_offersheet_result_client')?.[0]).toBe('物料报价处理结果')
    // Without a nature the card can't tell which reminder it is, so only the general word is left.
    expect(readCard('user_v5_cash_notice')?.[0]).toBe('提醒')
    expect(readCard('system_v6_count_cash_daily')?.[2]).toBe('标题 ; 日期 未知')
    expect(readCard('system_maintain_today')?.[2]).toBe('今日完成 0台; 今日未完 0台; 即将超期 0台')
    // The exception made in the loop above, pinned down: with no report this type has no card.
    expect(readCard('user_order_signature_complete')).toBeUndefined()
  })
})
