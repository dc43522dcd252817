import { EnumMaker } from './EnumMaker'

/** To whom a push message was sent. */
export const PushTypes = EnumMaker([
  ['user', { id: '5ae2d01f1dbdbe691627a9ae', str: '个人' }],
  ['company', { id: '5ae2d0191dbdbe48eb4ed7a7', str: '公司' }],
  ['system', { id: '5ae2d0271dbdbe7c554eabce', str: '系统' }],
])

/** What a push message reports. */
export const PushMessageTypes = EnumMaker([
  ['system_balance_remind', { id: '5b9608dc1dbdbe133811b9e6', str: '系统 - 余额不足提醒' }],
  ['system_maintain_today', { id: '5aefc40f1dbdbe0750752d99', str: '自动推送 - 今日保养统计' }],
  ['system_order_today', { id: '5aefc3eb1dbdbe4d9c4b8908', str: '自动推送 - 今日未完成工单' }],
  ['system_maintain_exceed', { id: '5aefc3d71dbdbe4d9d19f9ea', str: '自动推送 - 超期未保电梯' }],
  ['system_maintain_nextmonth', { id: '5aefc3cc1dbdbe723f5fcd68', str: '自动推送 - 下月需保养电梯' }],
  ['system_maintain_require_today', { id: '5aefc3be1dbdbe4d9e766526', str: '自动推送 - 今日需保养电梯' }],
  ['system_maintain_require_tomorrow', { id: '5aefc3b41dbdbe4da0489877', str: '自动推送 - 明日需保养电梯' }],
  ['system_elevator_annual_test_notice', { id: '6189e80b1dbdbe0e161e7572', str: '自动推送 - 电梯年检' }],
  [
    'user_inspect_changehistory_result',
    { id: '5aefc3691dbdbe723f5fcd67', str: '巡查 - 整改检查完成（巡查员 to 维保员）' },
  ],
  ['user_inspect_changehistory_create', { id: '5aefc35a1dbdbe0750752d98', str: '巡查 - 整改完成（维保员 to 巡查员）' }],
  [
    'user_inspect_changehistory_require',
    { id: '5aefc3441dbdbe4d9c4b8907', str: '巡查 - 需要整改（巡查员 to 维保员）' },
  ],
  ['user_application_sended', { id: '5aefc3321dbdbe78f3270dba', str: '审批 - 抄送' }],
  ['user_application_refuse', { id: '5aefc2f51dbdbe4d9f1f51d9', str: '审批 - 拒绝审批' }],
  ['user_application_agree', { id: '5aefc2e81dbdbe237e1b9655', str: '审批 - 同意审批' }],
  ['user_application_require', { id: '5aefc2d51dbdbe3e713ae9b5', str: '审批 - 新建审批/转交审批' }],
  ['user_application_remarklist_remind', { id: '5e956f8c1dbdbe5641004ce3', str: '审批 - 补充说明' }],
  ['user_order_signature_complete', { id: '5aefc1df1dbdbe4d9d19f9e4', str: '工单 - 物业签字完成（to 维保员）' }],
  ['user_order_repair_complete', { id: '5c05d7391dbdbe7bc9118963', str: '工单 - 维修工单完成' }],
  ['user_order_maintain_complete', { id: '5c05d7441dbdbe3bf34e3b83', str: '工单 - 保养工单完成' }],
  ['user_order_repairassign_back', { id: '5af2ad861dbdbe78f3270e40', str: '工单 - 报修 - 退单（to 派单人）' }],
  ['user_order_repairassign_cancel', { id: '5aefbff61dbdbe4d9d19f9e3', str: '工单 - 报修 - 取消报修（to 报修人）' }],
  ['user_order_repairassign_assign', { id: '5aefbf9f1dbdbe1ff063b0b2', str: '工单 - 报修 - 指派工单' }],
  ['user_order_repairassign_create', { id: '5b0e19041dbdbe7507579bde', str: '工单 - 报修 - 自由单' }],
  ['user_order_repairassign_wygroup', { id: '5b12344f1dbdbe3ec10d0e2f', str: '工单 - 报修 - 物业报修' }],
  ['user_inform_notice', { id: '5e8bd89d1dbdbe1604354252', str: '通知中心 - 告知通知' }],
  ['user_v5_cash_notice', { id: '60e3c5d21dbdbe6ca05b8dd2', str: 'V5 - 收款/付款 - 通知人员提醒' }],
  ['user_v5_ticket_notice', { id: '60e3c5c51dbdbe6a331562c2', str: 'V5 - 开票/收票 - 通知人员提醒' }],
  [
    'user_v5_projecttransfer_require',
    { id: '5f2d0a1c1dbdbe48807e0267', str: 'V5 - 项目移交 - 新建移交/需要处理移交（to 审批人）' },
  ],
  ['user_v5_projecttransfer_received', { id: '5f2d0a371dbdbe5b37004386', str: 'V5 - 项目移交 - 接收移交' }],
  ['user_v5_projecttransfer_refused', { id: '5f2d0a4e1dbdbe5e5b4ca697', str: 'V5 - 项目移交 - 拒绝移交' }],
  ['user_v5_projectnotice_notice', { id: '5f30a9f41dbdbe3b533caad5', str: 'V5 - 项目提醒 - 新建提醒' }],
  ['user_v5_remind_notice', { id: '5f35e79b1dbdbe4b846e6605', str: 'V5 - 备忘提醒 - 到时提醒' }],
  [
    'user_v6_storage_applysheet_require',
    { id: '64d5c8b21dbdbe0695709a02', str: 'V6 - 库存物料 - 物料申请 - 申请待处理' },
  ],
  ['user_v6_storage_applysheet_result', { id: '64d5c91c1dbdbe09296eb3b2', str: 'V6 - 库存物料 - 物料申请 - 申请结果' }],
  ['user_v6_storage_applysheet_sent', { id: '650153361dbdbe6ab80b0324', str: 'V6 - 库存物料 - 物料申请 - 抄送提醒' }],
  [
    'user_v6_storage_outstore_require',
    { id: '64d5c94a1dbdbe09296eb3b4', str: 'V6 - 库存物料 - 物料出库 - 待确认提醒' },
  ],
  ['user_v6_storage_outstore_result', { id: '64d5c96c1dbdbe09296eb3b5', str: 'V6 - 库存物料 - 物料出库 - 确认结果' }],
  [
    'user_v6_storage_procurementsheet_require',
    { id: '64f695421dbdbe2b462ec102', str: 'V6 - 库存物料 - 物料采购申请 - 申请待处理' },
  ],
  [
    'user_v6_storage_procurementsheet_result',
    { id: '64f695d51dbdbe37661676f3', str: 'V6 - 库存物料 - 物料采购申请 - 申请结果' },
  ],
  [
    'user_v6_storage_procurementsheet_sent',
    { id: '6501532a1dbdbe6ab80b0323', str: 'V6 - 库存物料 - 物料采购申请 - 抄送提醒' },
  ],
  [
    'user_v6_storage_offersheet_require',
    { id: '64f6960a1dbdbe3d5e3bd593', str: 'V6 - 库存物料 - 物料报价 - 报价待处理' },
  ],
  [
    'user_v6_storage_offersheet_result_client',
    { id: '64f696251dbdbe3d5e3bd594', str: 'V6 - 库存物料 - 物料报价 - 报价公司处理结果' },
  ],
  [
    'user_v6_storage_offersheet_result_customer',
    { id: '6501534c1dbdbe10146e28c2', str: 'V6 - 库存物料 - 物料报价 - 报价甲方处理结果' },
  ],
  ['user_v6_storage_offersheet_sent', { id: '650109831dbdbe4fa879f692', str: 'V6 - 库存物料 - 物料报价 - 抄送提醒' }],
  ['user_v6_storage_goodscode_time', { id: '6639dcc11dbdbe3f36759562', str: 'V6 - 库存物料 - 物料管理 - 日期提醒' }],
  ['system_repair_overview_general_sent', { id: '6594bfe91dbdbe52ec7b2b82', str: '维修工单 - 超时提醒' }],
  ['system_repair_overview_severe_sent', { id: '6594c0331dbdbe5722072c72', str: '维修工单 - 严重超时提醒' }],
  ['user_exam_plan_sent', { id: '666fc7671dbdbe47c209abd2', str: '在线培训 - 考试 - 日期提醒' }],
  ['system_v6_count_cash_daily', { id: '6892f77b1dbdbe34a1647932', str: '资金流水 - 日报统计通知' }],
  ['system_v6_count_borrow_notice', { id: '69005e1e1dbdbe63bf3cff93', str: '资金流水 - 借贷临期提醒' }],
])
