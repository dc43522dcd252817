import { EnumMaker } from '../EnumMaker'

export const OrderTypes = EnumMaker([
  ['maintain', { id: 'maintain', str: '保养' }],
  ['repair', { id: 'repair', str: '维修' }],
  ['inspect', { id: 'inspect', str: '巡查' }],
])

/** The two screens of an order: the last word of their paths. */
export const OrderModes = EnumMaker(['work', 'view'])
