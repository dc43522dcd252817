import { type EnumKeys, EnumMaker } from './EnumMaker'

/** The accent in which a recording is recognised */
export const VoiceAssistantVoiceAccentTypes = EnumMaker([
  ['mandarin', { id: 'mandarin', str: '普通话' }],
  ['cantonese', { id: 'cantonese', str: '广东话（粤语）' }],
  ['sichuanese', { id: 'sichuanese', str: '四川话' }],
])

/** The style in which the server answers */
export const VoiceAssistantInteractionFlavorTypes = EnumMaker([
  ['professional', { id: 'professional', str: '商务风' }],
  ['humorous', { id: 'humorous', str: '诙谐风' }],
])

export const VoiceAssistantMessageTypes = EnumMaker(['question', 'answer', 'hint'])
export const VoiceAssistantQuestionTypes = EnumMaker(['text'])
export const VoiceAssistantAnswerTypes = EnumMaker(['ask', 'result', 'error', 'document', 'notice'])
export const VoiceAssistantHintTypes = EnumMaker(['requesting', 'welcome', 'unsupported'])
export const VoiceAssistantAnswerAskTypes = EnumMaker(['commonSelect'])
export const VoiceAssistantAnswerErrorTypes = EnumMaker(['text'])
export const VoiceAssistantAnswerNoticeTypes = EnumMaker(['text'])
export const VoiceAssistantAnswerDocumentTypes = EnumMaker([
  'text',
  'image',
  'redirect',
  'weblink',
  'file',
  'audio',
  'video',
  'speech',
])
export const VoiceAssistantAnswerDocumentImageSizes = EnumMaker(['small', 'vertical', 'full'])

/** What a message may ask of the chat */
export const VoiceAssistantActionTypes = EnumMaker(['sendTalk', 'speakText', 'stopMedia'])

export const InputTypes = EnumMaker(['text', 'voice'])
export const InputExtraActionTypes = EnumMaker(['interactionFlavor', 'voiceAccent', 'voiceFlavor'])

export const VoiceAssistantAnswerResultTypes = EnumMaker([
  ['accountant_account_balance', { id: '63ec2ca61dbdbe14447c9482', str: '资金-账户余额' }],
  ['accountant_bill_receive_notHappened_balance', { id: '63ec2cef1dbdbe20cd28b864', str: '资金-账单应收款' }],
  ['accountant_bill_receive_outstanding_balance', { id: '6407e2d81dbdbe31ed33b5f3', str: '资金-账单未收款' }],
  ['accountant_cash_pay', { id: '640a8f241dbdbe375d28ab74', str: '资金-已付款' }],
  ['accountant_cash_receive', { id: '640a8f171dbdbe375d28ab73', str: '资金-已收款' }],
  ['accountant_ticket_pay_overview', { id: '640a96261dbdbe0f5b173c35', str: '资金-开票情况' }],
  ['accountant_contract_maintain_will_expire', { id: '640a81911dbdbe075371a153', str: '资金-临期项目合同' }],
  ['order_unsigned', { id: '6409881c1dbdbe2400613f12', str: '工单-未签字' }],
  ['order_maintain_exceed', { id: '640988111dbdbe23a01ff962', str: '工单-超期' }],
  ['order_maintain_times', { id: '640821731dbdbe5d384164f2', str: '工单-保养次数' }],
  ['order_maintain_staff_ranking', { id: '64082f751dbdbe1099398b02', str: '工单-人员保养次数' }],
  ['order_maintain_duration_ranking', { id: '6408250d1dbdbe073e760bc4', str: '工单-保养耗时' }],
  ['order_repair', { id: '63ec2cda1dbdbe20cd28b862', str: '工单-维修工单' }],
  ['order_repair_times', { id: '6407fd531dbdbe07522bae02', str: '工单-维修次数' }],
  ['order_repair_staff_ranking', { id: '64082f5c1dbdbe06757050f7', str: '工单-人员维修次数' }],
  ['order_repair_duration_ranking', { id: '640824e31dbdbe073e760bc3', str: '工单-维修耗时' }],
  ['order_inspect_overview', { id: '63fc59a31dbdbe5de344f513', str: '工单-巡查情况' }],
  ['order_incomplete_overview', { id: '640841611dbdbe6acd69b9f2', str: '工单-未完成工单' }],
  ['order_incomplete_maintain', { id: '640848601dbdbe4fb91cd4e4', str: '工单-未完成保养工单' }],
  ['order_incomplete_repair', { id: '640848501dbdbe4fb91cd4e2', str: '工单-未完成维修工单' }],
  ['order_incomplete_inspect', { id: '6408486e1dbdbe50cc277842', str: '工单-未完成巡查工单' }],
  ['order_working_overview', { id: '640841b21dbdbe78267559d3', str: '工单-未结束工单' }],
  ['office_sign_overview', { id: '63f971e21dbdbe7101719b32', str: '办公-考勤-出勤情况' }],
  ['office_sign_late', { id: '63f9bd861dbdbe36835165a2', str: '办公-考勤-迟到' }],
  ['office_sign_leave', { id: '63f9bdac1dbdbe3751000e52', str: '办公-考勤-请假' }],
  ['office_sign_day', { id: '63fc22811dbdbe1a8d3d4f36', str: '办公-考勤-单日考勤' }],
  ['office_application_pending', { id: '63fc09141dbdbe547f1d07a2', str: '办公-审批-待审批情况' }],
  ['office_application_overview', { id: '63fc10321dbdbe145c394974', str: '办公-审批-申请情况' }],
  ['office_application_cash_my_receipts', { id: '63fc134e1dbdbe556d24c282', str: '办公-审批-报销申请情况' }],
  ['office_application_cash_not_paid', { id: '63fc207a1dbdbe7d8e05a224', str: '办公-审批-资金类审批未付款' }],
  ['staff_latest_location', { id: '63fee9481dbdbe018e207282', str: '人员-最近位置' }],
  ['staff_make_call', { id: '64084d2a1dbdbe0d5727d773', str: '人员-打电话' }],
  ['system_service_staff', { id: '640a9c821dbdbe64517241c2', str: '系统-客服人员' }],
  ['system_train_plan', { id: '641942591dbdbe7f9263b592', str: '系统-培训计划' }],
  ['elevator_contract_will_expire', { id: '640997431dbdbe627c09ef92', str: '电梯-临期的电梯合同' }],
  ['elevator_overview', { id: '640990f41dbdbe028a3cab96', str: '电梯情况' }],
  ['elevator_maintain_exceed', { id: '640982bb1dbdbe5b4331d3c5', str: '电梯-超期未保' }],
  ['elevator_maintain_plan', { id: '64096b611dbdbe3a460a7922', str: '电梯-待保养' }],
  ['elevator_test_over', { id: '64094bd01dbdbe2a6242db22', str: '电梯-超期未检' }],
  ['elevator_next_test', { id: '640933931dbdbe758a6fc8a2', str: '电梯-即将年检' }],
])

export type NameIn<Table extends { [EnumKeys]: readonly string[] }> = Table[typeof EnumKeys][number]
export type ResultKind = NameIn<typeof VoiceAssistantAnswerResultTypes>
