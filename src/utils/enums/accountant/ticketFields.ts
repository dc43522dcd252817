import { EnumMaker } from '../EnumMaker'
import { ProjectBusinessType } from './project'

/** The `type` of an invoice. A new one has the first. */
export const TicketKinds = EnumMaker([
  ['special', { id: '5e7d96291dbdbe240f706a59', str: '专票' }],
  ['ordinary', { id: '5e7d96311dbdbe22613acbe8', str: '普票' }],
  ['receipt', { id: '5e7d961e1dbdbe029935fc24', str: '收据' }],
])

/** The `form` of an invoice. A new one has the first. */
export const TicketForms = EnumMaker([
  ['electronic', { id: '614430ef1dbdbe57a52273a4', str: '电子' }],
  ['paper', { id: '614430f81dbdbe57a52273a5', str: '纸质' }],
])

/** The `business` of an invoice. Its name here is the `__type` under which its bills are listed. */
export const TicketBusinessLines = EnumMaker([
  ['sell', ProjectBusinessType.sale],
  ['project', ProjectBusinessType.install],
  ['maintain', ProjectBusinessType.videru],
  ['v5Store', ProjectBusinessType.goods],
  ['v6Storage', { id: '64dec4851dbdbe66813cabd2', str: '物料' }],
])
