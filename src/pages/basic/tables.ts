import type { AreaChoice } from '@/api/common'
import type { Reference } from '@/api/createAPI'
import type { Field } from '@/components/FormItems/fields'
import type { SortOption } from '@/components/ListView/useList'

// Tables that the pages of plots and property units share.

/** Of the elevators only those count that the company serves. */
export function sortOptions(companyId: string): SortOption[] {
  const bothOrders = (str: string, field: string): SortOption[] => [
    { name: `${str} 降序`, str, order: '降序', value: `${field} desc`, renderClass: 'icon-daoxu1' },
    { name: `${str} 升序`, str, order: '升序', value: `${field} asc`, renderClass: 'icon-zhengxu' },
  ]
  return [
    { name: '无排序' },
    ...bothOrders('录入时间', 'inTime'),
    ...bothOrders('电梯数量', `elevator.${companyId}.count`),
  ]
}

export const areaField: Field = {
  type: 'area',
  label: '地区',
  prop: 'area',
  required: true,
  // Just picked, or as the record came from the server.
  valueRender: (area: AreaChoice & Reference) => area.mergename ?? area.str,
}
