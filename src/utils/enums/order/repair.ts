import { EnumMaker } from '../EnumMaker'

/** Where one mechanic's part in a repair stands, and what an entry of their log reports. */
export const OrderRepairStatus = EnumMaker([
  ['receive', { id: '5704e04bfe9692b42300002a', str: '接单', class: 'blue' }],
  ['go', { id: '5704e051fe9692b42300002b', str: '出发', class: 'cyan' }],
  ['start', { id: '5704e05efe9692b42300002c', str: '正在维修', class: 'blue' }],
  ['pause', { id: '5704e0fcfe9692b42300002f', str: '中途离开', class: 'yellow' }],
  ['resume', { id: '5704e0a3fe9692b42300002d', str: '继续维修', class: 'cyan' }],
  ['end', { id: '5704e0cefe9692b42300002e', str: '结束维修', class: 'green' }],
])

/** Who has reported the fault. */
export const OrderRepairReportType = EnumMaker([
  ['wb', { id: 'wb', str: '维保公司' }],
  ['wy', { id: 'wy', str: '物业公司' }],
  ['yz', { id: 'yz', str: '业主' }],
  ['pc', { id: 'pc', str: '维保PC端' }],
  ['wypc', { id: 'wypc', str: '物业PC端' }],
])

/** Where the report behind a repair stands: the order's `status`. */
export const OrderRepairReportStatus = EnumMaker([
  ['waiting_receive', { id: '5ad30d9a1dbdbe67923ad06d', str: '待接单' }],
  ['waiting_go', { id: '5ad30da31dbdbe5a930ce016', str: '待出发' }],
  ['handle', { id: '5ad30dc71dbdbe5ca5257033', str: '已处理' }],
  ['cancel', { id: '5af297061dbdbe4d9c4b896f', str: '已取消' }],
])
