import { EnumMaker } from './EnumMaker'

export const StaffStatus = EnumMaker([
  ['normal', { id: '62cf76611dbdbe28ff160a22', str: '在职' }],
  ['resigned', { id: '62cf76741dbdbe292f1c86e2', str: '离职' }],
  ['disabled', { id: '62cf76831dbdbe2abd14b6e2', str: '停用' }],
])

/** The kinds of work that a member of staff may do. */
export const StaffWorkPermissions = EnumMaker([
  ['videru_maintain', { id: '5b5fcdbd1dbdbe72dd3cf302', str: '保养' }],
  ['videru_repair', { id: '5b5fcdae1dbdbe6b8a598132', str: '维修' }],
  ['videru_inspect', { id: '5b5fcdc61dbdbe72746f5c02', str: '巡查' }],
  ['videru_elevator_location', { id: '5b5fcdd21dbdbe6b8b047eb2', str: '电梯定位' }],
  ['selling', { id: '5c6377fd1dbdbe7f7e4434f4', str: '销售' }],
  ['install', { id: '5c6378081dbdbe7979667a83', str: '安装' }],
  ['filecabinet_plot_data', { id: '5e7877eb1dbdbe1fa54a8e16', str: '项目资料' }],
])

export const UniPushMessageTypes = EnumMaker(['click', 'receive'])

/** The platforms that the app can be built for. */
export const PlatformTypes = EnumMaker([
  'APP',
  ['H5_WEIXIN', 'H5-WEIXIN'],
  'H5',
  ['MP_WEIXIN', 'MP-WEIXIN'],
  ['MP_ALIPAY', 'MP-ALIPAY'],
  ['MP_BAIDU', 'MP-BAIDU'],
  ['MP_TOUTIAO', 'MP-TOUTIAO'],
  ['MP_LARK', 'MP-LARK'],
  ['MP_QQ', 'MP-QQ'],
  ['MP_KUAISHOU', 'MP-KUAISHOU'],
  ['MP_360', 'MP-360'],
  ['QUICKAPP_WEBVIEW', 'QUICKAPP-WEBVIEW'],
])

/** What each broadcast carries. */
export interface GlobalEventPayloads {
  /** `orderInfo` is the running order, null once it has ended. */
  order_state_update: { elevatorId: string; typeId: string; orderInfo: object | null }
  /** `data` holds the changed parts of the order. */
  order_data_update: { typeId: string; orderId: string; data: object }
  order_location_proof_update: { typeId: string; orderId: string; time: number; images: string[] }
  order_inspect_change_history_update: { orderId: string; data: object }
  /** The numbers of marked anomalies, and of those processed. */
  storage_checkStore_process_update: { id: string; markNumber: number; markProcessNumber: number }
}

/** What one page has to say to all others, beside what they follow by themselves. */
export const GlobalEvents = EnumMaker([
  'order_state_update',
  'order_data_update',
  'order_location_proof_update',
  'order_inspect_change_history_update',
  'storage_checkStore_process_update',
] satisfies (keyof GlobalEventPayloads)[])
