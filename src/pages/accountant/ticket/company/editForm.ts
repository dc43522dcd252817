/*
 * Builds the settings of the dialog for one company's invoice details: title, starting state,
 * fields and check. The list of text properties feeds both the inputs and the state, so that the
 * two can't drift apart. The same flag adds the type select and its value, or leaves both out.
 */
import { init } from '@/api/accountant/ticket'
import type { TicketCompanyFields, TicketCompanyRecord } from '@/api/accountant/ticketCompany'
import type { FormModalConfig } from '@/components/dialog/FormModal/types'
import { withButtons } from '@/components/dialog/pickLists'
import type { Field } from '@/components/form/FormItems/fields'
import { ticketKindList, ticketKindsQuestion } from '@/features/finance/ticketKinds'

/**
 * `ticketKindsQuestion` is spread last, so it wins over a key of the same name in the search.
 */
const kindField: Field<TicketCompanyFields> = {
  type: 'select',
  label: '票据类型',
  prop: 'type',
  placeholder: '票据类型',
  options: withButtons({ ...ticketKindList, dataSource: (search) => init({ ...search, ...ticketKindsQuestion }) }),
}

const texts = [
  ['name', '企业名称'],
  ['taxNumber', '纳税识别号'],
  ['address', '企业地址'],
  ['mobile', '联系电话'],
  ['bankName', '开户行名称'],
  ['bankAccount', '开户行账号'],
] as const

const textFields = texts.map(
  ([prop, label]): Field<TicketCompanyFields> => ({
    type: 'text',
    label,
    prop,
    placeholder: `请填写${label}`,
    required: prop === 'name',
  }),
)

/** The dialog that changes a company, or without one adds it. */
export function editForm(
  company: TicketCompanyRecord | undefined,
  typeSelectAble: boolean,
): FormModalConfig<TicketCompanyFields, unknown> {
  return {
    title: `${company ? '编辑' : '新增'}开票信息`,
    state: {
      ...(company && { id: company.id }),
      ...Object.fromEntries(texts.map(([name]) => [name, company?.[name] ?? ''])),
      ...(typeSelectAble && { type: company?.type ?? null }),
    },
    fields: typeSelectAble ? [kindField, ...textFields] : textFields,
    // A filled name makes this false, which carries no message. No other field is checked, in line
    // with `required` above.
    check: ({ name }) => !name && '请填写企业名称',
    adds: !company,
  }
}
