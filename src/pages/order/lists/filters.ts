// The rows of the order lists' filters. A row that an opener has left out sends nothing.

import {
  choiceFilter,
  dateRangeFilter,
  flat,
  idOf,
  optionalChoiceFilter,
  sentAs,
  yesOrNo,
} from '@/components/list/filters'
import { noOrYes } from '@/features/orders/orderFilters'

/**
 * A range of days sent as two separate fields, such as `inTime-min` and `inTime-max`, each null
 * while open.
 */
const flatDays = <Prop extends string>(label: string, prop: Prop) =>
  flat(dateRangeFilter(label, prop, { placeholders: ['请选择...', '请选择...'] }))

/**
 * The dotted name becomes a nested record in the request unless a list wraps this row in `flat`.
 */
export const sheetPhoto = noOrYes('工单照片', 'image.gdList', '未上传', '已上传')
export const signature = noOrYes('物业签字', 'wysign', '未签字', '已签字')
export const parts = noOrYes('是否更换过配件', 'isParts', '未更换配件', '已更换配件')
export const start = flatDays('开始时间', 'inTime')
export const end = flatDays('结束时间', 'endTime')
export const farAway = optionalChoiceFilter('位置异常', 'gpsAbnormal', yesOrNo)

export const lateness = optionalChoiceFilter('是否超期', 'isExceed', [
  { id: '1', str: '超期保养' },
  { id: '0', str: '正常保养' },
])

/**
 * Sends the bare id instead of the option, and an empty text while nothing is chosen.
 */
export const completion = sentAs(
  choiceFilter('完成状态', 'completeStatus', [
    { id: '1', str: '已完成' },
    { id: '0', str: '未完成' },
  ]),
  idOf,
)

export const rectification = optionalChoiceFilter('整改状态', 'changeHistory', [
  { id: 'noneed', str: '无需整改' },
  { id: 'pending', str: '待整改' },
  { id: 'processing', str: '整改待处理' },
  { id: 'passed', str: '整改已通过' },
])

/** Rows without a value would leave their nested records behind, such as `image: {}`. */
export function withoutUnset(request: object): object {
  // Works from the inside out, so a record whose fields all vanish vanishes too: `{ image: {
  // gdList: undefined }, wysign: 0 }` becomes `{ wysign: 0 }`.
  const fields = Object.entries(request).flatMap(([name, value]) => {
    // Just undefined is dropped here; null, 0, empty texts and whole arrays are values and stay.
    if (!(value instanceof Object) || Array.isArray(value)) return value === undefined ? [] : [[name, value]]
    const inner = withoutUnset(value)
    return Object.keys(inner).length > 0 ? [[name, inner]] : []
  })
  return Object.fromEntries(fields)
}
