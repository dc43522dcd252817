import type { MovementKind } from '../../src/api/storage/movement'
import type { SheetKind } from '../../src/api/storage/relevancy'
import { sum, toStorageNumber } from '../../src/utils/amounts'
import type { Company } from '../company'
import { refuse } from '../operation'
import type { Fields } from '../request'
import { sheetsOf } from '../sheets'

const sheetKinds: SheetKind[] = ['applysheet', 'procurementsheet', 'offersheet']

/**
 * What is kept of the links that a line was sent with: the form in which they are answered, and the sheet lines that
 * they serve. A delivery serves its quotation with all of its `quantity`.
 */
export function keptLinks(company: Company, kind: MovementKind, sent: Fields | null | undefined, quantity: number) {
  const relevancy: Fields = { orderList: sent?.orderList ?? [], projectList: sent?.projectList ?? [] }
  const served: { id: string; number: number }[] = []

  for (const sheetKind of sheetKinds) {
    const marks: number[] = []
    const list = (sent?.[`${sheetKind}Info`]?.list ?? []).map((link: Fields) => {
      const { id, staff, inTime, project, date, goodsCodeList } = sheetsOf(company)[sheetKind].find(link[sheetKind]?.id)
      const { goodsCode, number, name } = goodsCodeList.find((line) => line.id === link.id) ?? refuse('关联物料不存在')
      const marked = { number: kind === 'delivery' ? quantity : toStorageNumber(link.number) }
      served.push({ id: link.id, ...marked })
      marks.push(marked.number)
      const ofSheet = { [`${sheetKind}Id`]: id, staff, inTime, project, date }
      return { id: link.id, ...ofSheet, goodsCode, number, name, [kind === 'instore' ? 'instore' : 'outstore']: marked }
    })
    if (sum(marks) > quantity) refuse('关联数量不能超过物料数量')
    relevancy[`${sheetKind}Info`] = { list }
  }
  return { relevancy, served }
}
