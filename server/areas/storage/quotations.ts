import { StorageOffersheetStatus } from '../../../src/utils/enums/storage/offersheet'
import { now } from '../../clock'
import type { Company } from '../../company'
import { pageOf, rangeInFen } from '../../list'
import { tell } from '../../messages'
import { type Call, type Operations, refuse, variants } from '../../operation'
import type { Reference } from '../../reference'
import type { Fields } from '../../request'
import { sheetsOf } from '../../sheets'
import { templates } from '../../sheets/printing'
import { aboutSheet } from '../../sheets/pushed'
import { store } from '../../uploads'
import { pageOfSheets, sheetPath } from './sheets'

const { clientAgreed, customerAgreed, customerRefused } = StorageOffersheetStatus

/** What only quotations have: templates, histories, attachments and the customer's answer. */
export default function quotations(company: Company): Operations {
  const { offersheet } = sheetsOf(company)
  const init = sheetPath('offersheet', 'init')

  function recordAnswer({ data }: Call, status: Reference, answer: Fields): void {
    const sheet = offersheet.find(data.id)
    if (sheet.status !== clientAgreed) refuse('该报价不在等待甲方处理')
    Object.assign(sheet, { status, clientProcessInfo: { ...answer, time: now() } })
    tell(company, [sheet.staff], 'user_v6_storage_offersheet_result_customer', aboutSheet(company, sheet))
  }

  return {
    [init]: ({ data }) => (data.__type ? refuse(`没有这个接口：${data.__type}`, 404) : { template: templates[0] }),
    ...variants(init, {
      template: ({ data }) => pageOf(templates, data),
      elevatorList: ({ data: { project, ...request } }) =>
        pageOf(
          company.elevators.rows
            .filter(({ plot }) => plot.id === project?.id)
            .map(({ id, info }) => ({ id, info: { position: info.position } })),
          request,
        ),
      offersheetHistory: ({ data }) => pageOfSheets(company, offersheet.rows, data),
      offersheetGoodsCodeHistory({ data }) {
        const lines = offersheet.rows.flatMap(({ id, project, staff, date, goodsCodeList }) =>
          goodsCodeList.map((line) => ({ ...line, offersheetId: id, project, staff, date })),
        )
        return pageOf(lines, { ...data, totalPrice: rangeInFen(data.totalPrice), _sort: 'date desc' })
      },
    }),
    ...variants(sheetPath('offersheet', 'proceed'), {
      clientAgree(call) {
        const [, type, image] = /^data:(image\/\w+);base64,(.+)/.exec(call.data.signature) ?? refuse('缺少签字')
        const file = new File([Buffer.from(image!, 'base64')], 'signature.png', { type })
        recordAnswer(call, customerAgreed, { signUrl: store(file).url })
      },
      clientRefuse(call) {
        const { content, imageList } = call.data
        recordAnswer(call, customerRefused, { reason: { content, imageList } })
      },
      file: ({ data, files }) => void offersheet.find(data.id).files.push(...files.map(store)),
    }),
  }
}
