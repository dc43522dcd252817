import type { SalesProjectRecord } from '@/api/saleService/records'
import type { LineField } from '@/components/record/RecordLines.vue'
import { nameOf } from '@/utils/formats'

/** As the detail page and the edit page show a project */
export const projectLines = [
  { name: '项目名称:', prop: 'name' },
  { name: '合作业务:', prop: 'business', parser: nameOf },
  { name: '曾用名称:', prop: 'oldName', parser: (names?: string[]) => names?.join(',') },
  { name: '项目级别:', prop: 'level', parser: nameOf },
  { name: '项目地址:', prop: 'address' },
  { name: '备注信息:', prop: 'remark' },
] as const satisfies LineField<SalesProjectRecord>[]

export const chargeManLines = [
  { name: '销售业务:', prop: 'chargeMan_sale' },
  { name: '工程业务:', prop: 'chargeMan_install' },
] as const satisfies LineField<SalesProjectRecord>[]

export const linkedClientsOf = ({ linkClient }: SalesProjectRecord) => linkClient?.filter(({ name }) => name) ?? []
