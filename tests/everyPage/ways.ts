/*
 * Tells the visits to the pages how each page is reached and with which records. A page either
 * gets a query, which `addressOf` turns into the address of its menu entry, or an opener and the
 * taps that lead on from there. Small builders make the entries of `ways`, taking ids from `idOf`,
 * from the known orders or from a company built right here. All values are worked out once, when
 * the module is loaded, and have to name records that the server holds too.
 */
import { now, timeOf, timeText } from '@server/clock'
import { createCompany } from '@server/company'
import { idOf } from '@server/ids'
import { ordersOf } from '@server/orders'
import { knownOrders } from '@server/orders/known'
import type { PagePath } from '@/config/pages'
import { ContractNature } from '@/utils/enums/accountant/contract'

/** A text or label, the first element that a selector finds, or a question to the assistant */
export type Tap = string | RegExp | { first: string } | { ask: string }

/** A page is opened with a query, or by taps on the page that sets it up. */
export interface Way {
  /**
   * Reaches the page through the address of its menu entry, so it has no effect on a page that
   * also names an opener, since that one is opened by taps. Values may be nested, as `actionData`
   * is in `edit`.
   */
  query?: Record<string, unknown>
  /**
   * Looked up in `ways` in its turn, so ways can be chained: `goodsCodeSelectSearch` is opened
   * from `goodsCodeSelect`, and that from the form of `applysheet`. A circle of openers would
   * never end.
   */
  opener?: PagePath
  /**
   * Taken in order, each one after the page has come to rest; the last has to leave the wanted
   * page on top. If left out, the one tap is the page's own path, which is the title of its menu
   * entry.
   */
  taps?: Tap[]
  /** A spinner is all that the page has to show. */
  isWaiting?: boolean
}

/**
 * Sets neither opener nor taps, so the page is opened straight from the menu.
 */
const query = (fields: Way['query']): Way => ({ query: fields })
/**
 * `more` is spread last, so an `id` in it would win over the one made here. `record('checkStores',
 * 3, { title: '总库', isCompanyStore: 1 })` gives the id for place 3 along with those two fields.
 */
const record = (kind: string, place = 1, more = {}) => query({ id: idOf(kind, place), ...more })
/**
 * The id goes inside `actionData`, while the fields of `more` stand beside it: `edit('contracts',
 * receivable)` has `action`, `actionData` and `nature` at the top level.
 */
const edit = (kind: string, more = {}) => query({ action: 'edit', actionData: { id: idOf(kind, 1) }, ...more })
/**
 * The rest parameter makes `taps` an array in any case. With no taps given it is empty, the
 * default of tapping the path doesn't apply, and nothing would be tapped on the opener.
 */
const from = (opener: PagePath, ...taps: Tap[]): Way => ({ opener, taps })

/**
 * The forms for contracts and bills take the id from the enum, unlike the proofs pages below,
 * which are given the plain word `receive`.
 */
const receivable = { nature: ContractNature.receive.id }
/**
 * Matches the direct children of every row; `press` then takes the first visible one. The click
 * bubbles, so a handler on the row hears it as well.
 */
const firstRow = { first: '.paging-list .row > *' }
/**
 * Found by its classes, while the other search pages are opened by a tap on the text 搜索.
 */
const searchEntry = { first: '.search-entry .box' }
/**
 * Keeps to the open sheet, because `press` searches the page as well as the dialogs and could find
 * the same text on the page first. The text is put between single quotes, so it must not contain
 * one itself.
 */
const inPickList = (text: string) => ({ first: `.sheet :text('${text}')` })
/**
 * The query for the attendance calendar pairs this id with a name written by hand, so choosing
 * another place here means changing the name there.
 */
const mechanic = idOf('staff', 2)
/**
 * Serves as `elevatorId` for the repair history and as the plain `id` for the list of reported
 * orders, where `isStaff: 0` goes with it.
 */
const elevator = idOf('elevators', 1)
/**
 * Both install pages get this as a field of its own; the info page has it next to the id of the
 * install item.
 */
const project = idOf('projects', 1)
/**
 * Used as `typeId` by the application form and as `applicationType` by the attendance statistics.
 * The form's query also spells out the name 请假, so the 4 and that name belong together.
 */
const leave = idOf('approvalTypes', 4)
/**
 * Shared by the maintenance, attendance and work log pages, so that they all ask about the same
 * time.
 */
const yesterday = timeOf('00:00', 1)
/**
 * The first seven characters hold year and month, such as `2024-05` from a text that begins with
 * `2024-05-17`. Being read once, it is the same in the id of a report and in the field beside it.
 */
const month = timeText(now()).slice(0, 7)
/**
 * Reports are numbered by their month: `2024-05` becomes 202405, so `report('repair')` asks for
 * place 202405 of `repair reports` and passes `month` as `2024-05`. Seven characters hold just one
 * hyphen, so replacing the first is enough.
 */
const report = (kind: string) => record(`${kind} reports`, Number(month.replace('-', '')), { month })
/**
 * `isStaff: 1` goes with the id of a staff member. The list of reported orders below takes the
 * same fields with an elevator's id and `isStaff: 0`.
 */
const ordersBy = (_type: string) => query({ id: mechanic, isStaff: 1, month, _type })
/**
 * One query serves the five lists of faults, by wygroup, plot, elevator and so on. The title is an
 * array here and reaches the address as JSON, whereas `fault/info` gets a plain text.
 */
const faults = query({ type: 'rate', isFaultList: 1, title: ['故障率'] })
/**
 * Both assignment pages start from these fields; the one for elevators adds the plot.
 */
const team = { teamId: idOf('departments', 1), name: '青禾电梯' }
/**
 * Builds the company a second time, in the test process, because the time of a position can't be
 * had from `idOf`. This holds as long as `createCompany` yields the same records here as on the
 * server.
 */
const inspection = ordersOf(createCompany()).findOfType('inspect', knownOrders.badInspection)
/**
 * The logs are keyed by staff id, and the first entry of the first staff member is read. If any
 * link of this chain is absent the result is undefined, and the address would carry the text
 * `time=undefined`.
 */
const inspectedAt = inspection.logs[idOf('staff', 1)]?.log?.[0]?.gps?.time
/**
 * Picks the project on the quotation form, which both history pages do before their other taps.
 * The first text has to match in full; the pattern also finds the plot inside a longer text.
 */
const quoted = ['请选择项目', /翠湖花园/]
/**
 * The form is opened by its own way first, so `instore/form` and `outstore/form` come up with
 * their first record. Then the link menu is tapped, and in it the kind of document.
 */
const lineLinks = (form: PagePath, kind: string) => from(form, '关联单据', kind)
/**
 * Begins the keys of the answer pages and also the openers among them, so that both are sure to
 * agree.
 */
const results = 'pages/voiceAssistant/pages/message/answer/result'
/**
 * The link can be told by its text alone, since `press` hides earlier answers before it asks.
 * `open` waits for rest between the question and the tap. The pattern is tied to the start only,
 * so 查看更多 may be followed by further text.
 */
const answerTo = (ask: string) => from('pages/voiceAssistant/index', { ask }, /^查看(实时详情|更多|地图)/)

/** A page that isn't named here needs nothing but its path. */
export const ways: Partial<Record<PagePath, Way>> = {
  'pages/index/update': { isWaiting: true },
  'pages/index/login/weixinBind': query({ key: 'unknown' }),
  'pages/common/multiLevelSelect/index': from('pages/storage/goodsCode/form', /曳引系统/),
  'pages/common/treeSelect/index': from(
    'pages/storage/checkStore/index',
    '新建盘库计划',
    '请选择库房',
    inPickList('总库'),
    { first: '[aria-label="盘库类型："] button' },
    inPickList('按库位盘点'),
    '已选 0 个',
  ),
  'pages/common/filePreview/onlyoffice': from('pages/filecabinet/index', '技术资料', /\.txt/),
  'pages/user/contact/info': record('staff'),
  'pages/user/contact/form': edit('staff'),
  'pages/user/announce/info': record('announcements'),
  'pages/user/msg/elevatorAnnualTest/elevator': from('pages/user/msg/elevatorAnnualTest/index', firstRow),

  'pages/basic/elevator/info': record('elevators'),
  'pages/basic/elevator/yearsurvey/form': from('pages/basic/elevator/info', '年检信息', '添加年检信息'),
  'pages/basic/plot/info': record('plots'),
  'pages/basic/plot/form': edit('plots'),
  'pages/basic/wygroup/info': record('wygroups'),
  'pages/basic/wygroup/form': edit('wygroups'),
  'pages/basic/wygroup/wystaff/info': record('wygroupStaff'),
  'pages/basic/wygroup/wystaff/form': edit('wygroupStaff'),
  'pages/elevatorassignment/plot': query(team),
  'pages/elevatorassignment/elevator': query({ ...team, plotId: idOf('plots', 1) }),

  'pages/order/info/work': query({ typeId: 'repair', orderId: knownOrders.repair }),
  'pages/order/info/view': query({ typeId: 'maintain', orderId: knownOrders.maintenance }),
  'pages/order/info/actions/locationProof': query({ typeId: 'inspect', orderId: inspection.id, time: inspectedAt }),
  'pages/order/info/actions/inspectChangeHistory': query({
    typeId: 'handle',
    orderId: knownOrders.rectifiedInspection,
  }),
  'pages/order/repair/repairHistory/index': query({ elevatorId: elevator }),
  'pages/order/repair/repairHistory/info': query({ id: knownOrders.repair }),
  'pages/repair/report/info': query({ id: knownOrders.report }),
  'pages/repair/report/elevatorLocation': from('pages/repair/report/info', '查看电梯位置'),
  'pages/maintain/info': query({ type: 'EXCEED', time: yesterday }),

  'pages/statistics/reports/maintain/index': report('maintain'),
  'pages/statistics/reports/maintain/staff': from('pages/statistics/reports/maintain/index', '员工保养工作统计'),
  'pages/statistics/reports/maintain/over': from('pages/statistics/reports/maintain/index', '本月超出2次保养的电梯'),
  'pages/statistics/reports/maintain/difftime': report('maintain'),
  'pages/statistics/reports/maintain/inspect': report('maintain'),
  'pages/statistics/reports/maintain/contract': from('pages/statistics/reports/maintain/index', '保养合同续签提醒'),
  'pages/statistics/reports/maintain/orderlist': ordersBy('maintain'),
  'pages/statistics/reports/repair/index': report('repair'),
  'pages/statistics/reports/repair/staff': from('pages/statistics/reports/repair/index', '员工维修工作统计'),
  'pages/statistics/reports/repair/difftime': report('repair'),
  'pages/statistics/reports/repair/reportElevatorList': from('pages/statistics/reports/repair/index', '电梯报修统计'),
  'pages/statistics/reports/repair/orderlist': ordersBy('repair'),
  'pages/statistics/reports/repair/reportOrderList': query({ id: elevator, isStaff: 0, month, _type: 'repair' }),
  'pages/statistics/fault/info': query({ type: 'elevator', title: '电梯故障' }),
  'pages/statistics/fault/faultList': faults,
  'pages/statistics/fault/wygroupList': faults,
  'pages/statistics/fault/plotList': faults,
  'pages/statistics/fault/elevatorList': faults,
  'pages/statistics/fault/staffList': faults,
  'pages/statistics/fault/orderList': query({ type: 'repair', listId: mechanic, title: ['维修'] }),
  'pages/statistics/remind/list': query({ type: 'elevatorSafe', title: '电梯保险' }),

  'pages/storage/goodsCode/info': record('goods'),
  'pages/storage/goodsCode/form': record('goods'),
  'pages/storage/goodsCode/indexSearch': from('pages/storage/goodsCode/index', /搜索/),
  'pages/storage/common/goodsCodeSelect': from('pages/storage/applysheet/form', '+ 物料'),
  'pages/storage/common/goodsCodeSelectSearch': from('pages/storage/common/goodsCodeSelect', searchEntry),
  'pages/storage/common/simpleGoodsSelect': from('pages/storage/delivery/form', '+ 物料'),
  'pages/storage/common/relevancyOrderSelect': lineLinks('pages/storage/instore/form', '关联工单'),
  'pages/storage/common/relevancyProjectSelect': lineLinks('pages/storage/instore/form', '关联项目'),
  'pages/storage/common/relevancyProcurementsheetSelect': lineLinks('pages/storage/instore/form', '关联采购申请单'),
  'pages/storage/common/relevancyApplysheetSelect': lineLinks('pages/storage/outstore/form', '关联申请单'),
  'pages/storage/common/relevancyOffersheetSelect': lineLinks('pages/storage/outstore/form', '关联报价单'),
  'pages/storage/applysheet/info': record('applysheets'),
  'pages/storage/applysheet/pages/fixUnknownForm': record('applysheets'),
  'pages/storage/applysheet/pages/unknownHistory': record('applysheets'),
  'pages/storage/procurementsheet/info': record('procurementsheets'),
  'pages/storage/offersheet/info': record('offersheets'),
  'pages/storage/offersheet/pages/history': from('pages/storage/offersheet/form', ...quoted, '查询历史报价单'),
  'pages/storage/offersheet/pages/goodsCodeHistory': from(
    'pages/storage/offersheet/form',
    ...quoted,
    '+ 物料',
    '增加',
    '确定',
    '历史报价',
  ),
  'pages/storage/instore/form': record('instores'),
  'pages/storage/instore/infoInstore': record('instores'),
  'pages/storage/instore/infoInstoreLog': from('pages/storage/instore/index', '入库记录', firstRow),
  'pages/storage/outstore/form': record('outstores'),
  'pages/storage/outstore/infoOutstore': record('outstores'),
  'pages/storage/outstore/infoOutstoreLog': from('pages/storage/outstore/index', '出库记录', firstRow),
  'pages/storage/delivery/infoDelivery': record('deliveries'),
  'pages/storage/delivery/infoDeliveryLog': from('pages/storage/delivery/index', '流转记录', firstRow),
  'pages/storage/checkStore/form': record('checkStores', 3),
  'pages/storage/checkStore/info': record('checkStores'),
  'pages/storage/checkStore/pages/inconsistent': record('checkStores', 3, { title: '总库', isCompanyStore: 1 }),
  'pages/storage/storeShelfGoods/indexSearch': from('pages/storage/storeShelfGoods/index', /总库/, /搜索/),
  'pages/storage/storeStatistics/list': query({ type: 'store' }),
  'pages/storage/storeStatistics/info': record('stores', 1, { storeName: '总库', type: 'company' }),
  'pages/storage/supplier/info': record('suppliers'),
  'pages/storage/supplier/form': record('suppliers'),
  'pages/storage/supplier/goodsInfo': record('supplierArticles'),
  'pages/storage/supplier/goodsForm': record('supplierArticles', 1, { supplier: idOf('suppliers', 1) }),
  'pages/storage/bill/info': from('pages/storage/bill/index', firstRow),
  'pages/storage/bill/form': from(
    'pages/storage/bill/index',
    '待生成账单',
    firstRow,
    { first: '[role=checkbox]' },
    '确认',
  ),
  'pages/storage/profit/list': query({ type: 'goods' }),
  'pages/storage/profit/billList': from('pages/storage/profit/list', firstRow),

  'pages/office/application/form': query({ typeId: leave, name: '请假' }),
  'pages/office/application/info': record('applications'),
  'pages/office/application/infoAgree': record('applications'),
  'pages/office/application/infoRefuse': record('applications'),
  'pages/office/application/infoAddRemark': record('applications'),
  'pages/office/sign/signConfigInfo': from('pages/office/sign/index', /查看考勤规则/),
  'pages/office/sign/signLocation': from('pages/office/sign/index', /定位/),
  'pages/office/sign/signForm': from('pages/office/sign/signLocation', /打卡/),
  'pages/office/sign/config/form': record('signRules'),
  'pages/office/sign/statistics/list': query({ type: 'late', title: '迟到', dateType: 'month', date: yesterday }),
  'pages/office/sign/statistics/applicationList': query({ applicationType: leave, date: yesterday }),
  'pages/office/sign/statistics/calendar': query({ staff: { id: mechanic, name: '李明' } }),
  'pages/work/log/info': query({ staffId: mechanic, time: yesterday }),
  'pages/work/log/form': query({ time: yesterday }),

  'pages/accountant/contract/info': record('contracts'),
  'pages/accountant/contract/form': edit('contracts', receivable),
  'pages/accountant/bill/info': record('bills'),
  'pages/accountant/bill/form': edit('bills', receivable),
  'pages/accountant/ticket/info': record('invoices'),
  'pages/accountant/ticket/form': record('invoices'),
  'pages/accountant/ticket/proofs/list': query({ nature: 'receive', __type: 'maintain' }),
  'pages/accountant/cash/info': record('cash'),
  'pages/accountant/cash/receiveOrPayAddForm': query({ __type: 'pay' }),
  'pages/accountant/cash/receiveOrPayEditForm': edit('cash', { __type: 'receive' }),
  'pages/accountant/cash/borrowOrRepayForm': query({ __type: 'borrow' }),
  'pages/accountant/cash/proofs/receivePayProofs': query({ nature: 'receive' }),
  'pages/accountant/cash/proofs/borrowRepayProofs': query({ nature: 'borrow' }),
  'pages/accountant/cashstatistics/info': from('pages/accountant/cashstatistics/index', /\d\.\d\d/),
  'pages/count/cash/info': record('day reports', 2),
  'pages/count/cash/pushInfo': record('day reports', 2),
  'pages/count/cash/checkInfo': record('report checks'),
  'pages/count/cash/list': record('year reports'),
  'pages/count/borrow/info': record('loans'),

  'pages/saleService/followup/info': record('visits'),
  'pages/saleService/project/info': record('projects'),
  'pages/saleService/project/edit': record('projects'),
  'pages/saleService/project/trackTemplatePreview': record('trackTemplates'),
  'pages/saleService/project/install/form': query({ project }),
  'pages/saleService/project/install/info': record('installItems', 1, { project }),

  [`${results}/orderUnsigned`]: answerTo('未签字工单'),
  [`${results}/orderRepair`]: answerTo('哪些电梯正在维修'),
  [`${results}/orderTimesGroupByPlot`]: answerTo('最近保养了多少次'),
  [`${results}/orderTimes`]: from(`${results}/orderTimesGroupByPlot`, firstRow),
  [`${results}/orderMaintainStaffRanking`]: answerTo('全员保养排名'),
  [`${results}/orderRepairStaffRanking`]: answerTo('全员维修排名'),
  [`${results}/orderMaintainDurationRanking`]: answerTo('哪台电梯保养最久'),
  [`${results}/orderRepairDurationRanking`]: answerTo('哪台电梯维修最久'),
  [`${results}/elevatorContractWillExpire`]: answerTo('合同快到期的电梯'),
  [`${results}/elevatorTestGroupByPlot`]: answerTo('即将年检的电梯'),
  [`${results}/elevatorTest`]: from(`${results}/elevatorTestGroupByPlot`, firstRow),
  [`${results}/officeApplicationOverview`]: answerTo('李明提交了哪些申请'),
  [`${results}/officeApplicationCashNotPaid`]: answerTo('我还有哪些报销没打款'),
  [`${results}/officeApplicationCashMyReceipts`]: answerTo('我的报销进度'),
  [`${results}/officeSignLate`]: answerTo('本月全员迟到排名'),
  [`${results}/officeSignLeave`]: answerTo('本月全员请假排名'),
  [`${results}/accountantBillReceiveNotHappenedBalance`]: answerTo('应收款有多少'),
  [`${results}/accountantBillReceiveOutstandingBalance`]: answerTo('到期未收款有多少'),
  [`${results}/accountantTicketPayOverview`]: answerTo('最近一年开了多少发票'),
  [`${results}/accountantCash`]: answerTo('最近收了多少款'),
  [`${results}/accountantContractMaintainWillExpire`]: answerTo('快到期的维保合同'),
  [`${results}/staffLatestLocation`]: answerTo('李明在哪里'),

  'pages/exam/paper/info': record('examPlans', 2),
  'pages/exam/paper/score': record('paperLogs', 1, { pageType: 'paperlog' }),
  'pages/exam/paper/ranking': record('examPlans', 3),
  'pages/exam/dailylog/info': record('dailyConfigs'),
  'pages/exam/dailylog/score': record('dailySets'),
  'pages/exam/dailylog/configForm': record('dailyConfigs'),
  'pages/exam/question/info': from('pages/exam/question/index', firstRow),
  'pages/exam/favorite/info': from('pages/exam/favorite/index', firstRow),

  'pages/kitBox/projectTransfer/info': record('transfers'),
  'pages/kitBox/projectTransfer/form': from('pages/kitBox/projectTransfer/index', '添加移交'),
  'pages/kitBox/projectNotice/info': record('notices'),
  'pages/kitBox/projectNotice/form': from('pages/kitBox/projectNotice/index', /添加/),
  'pages/kitBox/remind/info': record('memos', 1, { business: 'remind' }),
  'pages/filecabinet/info': from('pages/filecabinet/index', /更多/, '属性'),
  'pages/filecabinet/form': from('pages/filecabinet/index', '新建文件夹'),
}

/**
 * Pages that are opened by taps, or that `ways` doesn't name, get their bare path, so the menu can
 * list every page alike.
 */
export function addressOf(path: PagePath): string {
  // Objects and arrays become JSON before they are encoded, so `edit('staff')` gives
  // `action=edit&actionData=%7B%22id%22…`. Null also counts as an object and is written as `null`.
  // The names aren't encoded, so they have to be plain.
  const fields = Object.entries(ways[path]?.query ?? {}).map(
    ([name, value]) => `${name}=${encodeURIComponent(typeof value === 'object' ? JSON.stringify(value) : `${value}`)}`,
  )
  // Without fields there is no question mark either: `pages/work/log/index` would become
  // `/pages/work/log/index`. The slash is added because page paths are kept without one.
  return `/${path}${fields.length ? '?' : ''}${fields.join('&')}`
}
