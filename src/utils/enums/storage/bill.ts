import { EnumMaker } from '../EnumMaker'

/** What an entry in the log of a storage bill has changed. */
export const StorageBillEditLogTypes = EnumMaker([
  ['goodsPrice', { id: 'goodsPrice', str: '改价' }],
  ['chargeMan', { id: 'chargeMan', str: '改人' }],
  ['sellChargeMan', { id: 'sellChargeMan', str: '改人' }],
])

/** Only a bill of this origin can be changed in the app. */
export const StorageBillFromTypes = EnumMaker(['freeDeliveryAutoBuild'])
