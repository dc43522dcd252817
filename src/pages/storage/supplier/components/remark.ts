/*
 * Gives a form its single field, a text area for `remark`.
 */
import type { Field } from '@/components/form/FormItems/fields'

export const remarkFields: Field<{ remark?: string }>[] = [
  { type: 'textarea', prop: 'remark', placeholder: '点此填写说明文字', options: { maxlength: -1 } },
]
