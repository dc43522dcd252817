// Filter rows that the lists of orders in several areas share.
import type { Reference } from '@/api/createAPI'
import { optionalChoiceFilter } from '@/components/list/filters'

export const noOrYes = <Prop extends string>(label: string, prop: Prop, no: string, yes: string) =>
  optionalChoiceFilter(label, prop, [
    { id: '0', str: no },
    { id: '1', str: yes },
  ])

export const progressFilter = ({ str }: Reference) => noOrYes('工单状态', 'isOrderStatus', `正在${str}`, `${str}完成`)
export const signedFilter = noOrYes('签字', 'wysign', '未签', '已签')
