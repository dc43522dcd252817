// The templates of quotations, and the document that is made of an approved one.
import { toYuan } from '../../src/utils/amounts'
import { idOf } from '../ids'
import { store } from '../uploads'
import type { Sheet } from './records'

/** It is plain text below the name of a PDF, for the document service can show that. */
const pdf = (name: string, text = name) =>
  store(new File([text], `${name}.pdf`, { type: 'text/plain;charset=utf-8' })).url

/** The first is the company's default. */
export const templates = ['标准报价单', '大修改造报价单'].map((name, place) => ({
  id: idOf('quotationTemplates', place + 1),
  name,
  preview_url: pdf(name, `${name}\n\n一、物料名称、数量与单价\n二、安装调试费用\n三、质保期限与付款方式`),
}))

export function printQuotation(sheet: Sheet): Sheet {
  const rows = [
    sheet.template.str,
    sheet.project?.str,
    ...sheet.goodsCodeList.map(({ goodsCode, totalPrice }) => `${goodsCode?.name}：${toYuan(totalPrice)}元`),
    `合计：${toYuan(sheet.totalPrice)}元`,
  ]
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" width="600" height="850" font-size="26">
    <rect width="600" height="850" fill="#fff"/>
    ${rows.map((text, place) => `<text x="50" y="${90 + place * 56}">${String(text).replace(/[<&]/g, '')}</text>`).join('')}
  </svg>`
  const picture = store(new File([drawing], 'quotation.svg', { type: 'image/svg+xml' }))
  return Object.assign(sheet, { eOrder: { imageList: [picture.url], file: pdf('报价单', rows.join('\n')) } })
}
