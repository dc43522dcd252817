import { EnumMaker } from '../EnumMaker'

/** An inspection has no pause. */
export const OrderInspectStatus = EnumMaker([
  ['start', { id: '583bcbc2b8a7523c0e9a1549', str: '正在巡查', class: 'blue' }],
  ['end', { id: '583bcbc8b8a752320d9a1549', str: '结束巡查', class: 'green' }],
])

/** The grade of an ended inspection: the order's `status`. */
export const OrderInspectResult = EnumMaker([
  ['good', { id: '5b6a9f581dbdbe15dd758d09', str: '优', class: 'green' }],
  ['normal', { id: '5b6a9f8c1dbdbe1ca80ed74d', str: '良', class: 'yellow' }],
  ['bad', { id: '5b6a9f971dbdbe194a7e3de2', str: '差', class: 'red' }],
])
