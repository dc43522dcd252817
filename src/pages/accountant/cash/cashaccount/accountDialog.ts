/*
 * Configures the form dialog that adds or edits a cash account. `formOf` turns a stored record
 * into form values, and the dialog's `write` converts the balance once more before it calls the
 * given `save`. An empty id marks a new account throughout.
 */
import type { CashAccountRecord, CashAccountWriteForm } from '@/api/accountant/cashRecords'
import type { FormModalConfig } from '@/components/dialog/FormModal/types'
import type { Field } from '@/components/form/FormItems/fields'
import type { Written } from '@/mixins/useSave'
import { sentAmount, toYuan } from '@/utils/amounts'
import { decimalField, inputField } from '../formFields'
import { staffField } from '../staffField'

const status: Field<CashAccountWriteForm> = {
  type: 'checker',
  label: '状态',
  prop: 'isDisable',
  required: true,
  layout: 'horizontal',
  options: { items: [false, true], valueRender: (isDisable: boolean) => (isDisable ? '禁用' : '启用') },
}

const details: Field<CashAccountWriteForm>[] = [
  inputField('账号名称', 'accountName'),
  inputField('开户银行', 'bankName'),
  inputField('银行账号', 'bankAccount'),
  inputField('地址', 'address'),
  inputField('电话', 'mobile'),
  staffField('主管人员', 'chargeMan'),
  decimalField('当前余额', 'balance', '请输入'),
]

export function formOf(account: CashAccountRecord): CashAccountWriteForm {
  const { id, accountName = '', bankName = '', bankAccount = '', address = '', mobile = '', chargeMan = [] } = account
  // Goes through a number because a flag may come as text: `'0'` becomes 0 and then false, while
  // `Boolean('0')` would be true. A missing flag becomes NaN, which is also false.
  const isDisable = Boolean(Number(account.isDisable))
  // A new account starts with an empty input instead of a converted amount; a stored 995 is shown
  // as 9.95.
  const balance = id ? toYuan(account.balance) : ''
  return { id, isDisable, accountName, bankName, bankAccount, address, mobile, chargeMan, balance }
}

/** For `dialogs.form`: changes the account of which `state` is the form, or without it adds a new one. */
export function accountDialog(
  save: (account: CashAccountWriteForm) => Promise<Written<unknown>>,
  state = formOf({ id: '' }),
): FormModalConfig<CashAccountWriteForm, unknown> {
  return {
    title: state.id ? '编辑账户信息' : '添加账户信息',
    state,
    fields: [status, ...details.map((field) => ({ ...field, required: !state.id }))],
    adds: !state.id,
    // Works on a copy, so the open form keeps the text as it was typed.
    write: (form) => save({ ...form, balance: sentAmount(form.balance) }),
  }
}
