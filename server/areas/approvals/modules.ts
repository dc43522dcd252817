// The custom fields that the company has added to its forms.
import type { ExtraModule } from '../../../src/api/office/applicationRecords'

/**
 * The config travels as a JSON string in remark, so it must hold only what JSON can carry. The
 * first custom value is the group's title, and any others are settings.
 */
const group = (id: string, config: object, ...customValues: string[]): ExtraModule => ({
  module: { id, remark: JSON.stringify(config) },
  customValues,
})

/** The title is its label. The setting is an input's type, a select's options or a picture's sources. */
export const single = (type: string, title: string, ...setting: string[]) =>
  group(type, { contents: [{ type }] }, title, ...setting)

/**
 * Turns a map of tags to labels into a list of fields of one type, in the order written. For
 * example, hidden with id: '编号' gives one field with type hidden, tag id and name 编号.
 */
const fields = (type: string, names: Record<string, string>) =>
  Object.entries(names).map(([tag, name]) => ({ type, tag, name }))

/**
 * The tags name, account and bank are the same words as the fields of the payee records in
 * payees.ts, so they have to change together. The id is carried along as a hidden field.
 */
export const payee = group(
  'payee',
  {
    search: 'officepayee',
    title: { buttons: [{ text: '选择收款方' }] },
    contents: [...fields('hidden', { id: '编号' }), ...fields('text', { name: '名称', account: '账号', bank: '银行' })],
  },
  '收款方',
)

export const invoiceCompany = group(
  'ticket',
  {
    search: 'officeticket',
    title: { buttons: [{ text: '选择单位' }] },
    contents: fields('input', { name: '发票抬头', taxNumber: '税号' }),
  },
  '发票信息',
)

/**
 * Both selects below load from this one address and differ only in the name they send.
 */
const commonList = (name: string) => ({ url: '/weixin/common/getList', data: { name } })

/**
 * The elevator select refers to the first select through referenceTag, so that value must stay
 * equal to the tag plot. The double braces are plain text here and are sent on unfilled.
 */
export const destination = group(
  'destination',
  {
    contents: [
      {
        type: 'select',
        tag: 'plot',
        name: '项目',
        config: { source: commonList('plot'), fetch: { name: '{{name}}' } },
      },
      {
        type: 'select',
        tag: 'elevator',
        name: '电梯',
        config: {
          source: commonList('elevator'),
          fetch: { name: '{{info.position}}' },
          cascade: [{ referenceTag: 'plot' }],
        },
      },
      { type: 'input', tag: 'distance', name: '里程', config: { inputType: 'number' } },
    ],
  },
  '目的地',
)
