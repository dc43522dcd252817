// Dialogs that several pages of projects ask, as `dialogs.form` takes them.
import type { ProjectLinkManRecord, SalesClientRecord } from '@/api/saleService/records'
import type { FormModalConfig } from '@/components/dialog/FormModal/types'
import type { Field } from '@/components/form/FormItems/fields'

type Question<State extends object> = Pick<
  FormModalConfig<State, unknown>,
  'title' | 'state' | 'fields' | 'check' | 'adds'
>

/** What the server takes of a remark */
export const longText = { maxlength: 1000 }

export function contactQuestion(title: string, remarkHint = '备注信息'): Question<ProjectLinkManRecord> {
  return {
    title,
    state: {},
    fields: [
      { type: 'text', label: '姓名', prop: 'name', required: true, placeholder: '填写姓名' },
      {
        type: 'text',
        label: '电话',
        prop: 'mobile',
        required: true,
        placeholder: '填写电话',
        options: { type: 'tel' },
      },
      { type: 'text', label: '职务', prop: 'place', placeholder: '填写职务' },
      { type: 'textarea', label: '备注', prop: 'other', placeholder: remarkHint, options: longText },
    ],
    check: ({ name, mobile }) => (!name && '请填写姓名') || (!mobile && '请填写电话'),
    adds: true,
  }
}

type ClientName = Pick<SalesClientRecord, 'name' | 'number'>

export const clientFields: Field<ClientName>[] = [
  { type: 'text', label: '客户名称', prop: 'name', required: true, placeholder: '填写客户名称' },
  { type: 'text', label: '识别代码', prop: 'number', placeholder: '填写识别代码' },
]
export const checkClient = ({ name }: ClientName) => !name && '请填写客户名称'

export function clientQuestion(): Question<ClientName> {
  return { title: '添加客户', state: {}, fields: clientFields, check: checkClient, adds: true }
}

interface TextSettings {
  title: string
  label?: string
  placeholder: string
  /** What the user is told when nothing was typed */
  missing: string
  value?: string
}

/** Asks for one line that must not be empty. */
export function lineQuestion({ label, placeholder, ...settings }: TextSettings) {
  return textQuestion(settings, { type: 'text', label, placeholder, prop: 'value', required: true })
}

/** Asks for a remark that must not be empty. */
export function remarkQuestion({ label, placeholder, ...settings }: TextSettings) {
  return textQuestion(settings, { type: 'textarea', label, placeholder, prop: 'value', options: longText })
}

function textQuestion(
  { title, missing, value = '' }: Omit<TextSettings, 'placeholder'>,
  field: Field<{ value: string }>,
): Question<{ value: string }> {
  return { title, state: { value }, fields: [field], check: (typed) => !typed.value && missing }
}
