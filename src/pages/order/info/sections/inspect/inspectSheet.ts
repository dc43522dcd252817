import type { Reference } from '@/api/createAPI'
import type { ById, InspectEntry, InspectItem, InspectSheet } from '@/api/order/records'
import { finiteNumber } from '@/utils/amounts'
import { OrderInspectScoreBaseValue } from '@/utils/enums/order/constants'
import { OrderInspectResult } from '@/utils/enums/order/inspect'

/** [A15分] 制动器动作不可靠 */
export function defectLabel({ level = '', score, name = '' }: InspectItem): string {
  return `[${level}${score ?? ''}分] ${name}`
}

/** The entries as they are sent: each with a note and a list of photos, however empty. */
export function wholeEntries(entries: ById<InspectEntry> = {}): Record<string, InspectEntry> {
  const whole = Object.entries(entries).map(([id, entry]) => [
    id,
    { id, remark: entry?.remark ?? '', images: entry?.images ?? [] },
  ])
  return Object.fromEntries(whole)
}

/** The defects that an inspector has noted on the phone and that the server has otherwise or not at all */
export function lostNotes(items: InspectItem[] = [], noted: ById<InspectEntry>, stored: ById<InspectEntry> = {}) {
  return items.flatMap((item) => {
    const remark = noted[item.id]?.remark ?? ''
    const isLost = noted[item.id] && !(stored[item.id] && (stored[item.id]?.remark ?? '') === remark)
    return isLost ? [[defectLabel(item), remark].filter(Boolean).join('：')] : []
  })
}

/** The sheet after one inspector has saved their ticks. A defect costs its points once, whoever has ticked it. */
export function scoredSheet(sheet: InspectSheet = {}, inspector: Reference, entries: ById<InspectEntry>): InspectSheet {
  const deductScore: Record<string, number> = { A: 0, B: 0, C: 0 }
  const item = sheet.item?.map((defect) => {
    const info = entries[defect.id]
    const staffs = [...(defect.staffs ?? [])]
    const place = staffs.findIndex(({ id }) => id === inspector.id)
    staffs.splice(place < 0 ? staffs.length : place, 1, ...(info ? [{ ...inspector, info }] : []))
    const level = defect.level ?? ''
    if (staffs.length > 0) deductScore[level] = Math.round((deductScore[level] ?? 0) + finiteNumber(defect.score))
    return { ...defect, staffs, isSelect: Number(staffs.length > 0) }
  })
  const score = Object.values(deductScore).reduce((rest, points) => rest - points, OrderInspectScoreBaseValue)
  return { ...sheet, item, deductScore, score }
}

export function resultOf({ score = OrderInspectScoreBaseValue, critical, middle }: InspectSheet = {}) {
  const { good, normal, bad } = OrderInspectResult
  if (critical !== undefined && score >= critical) return { score, grade: good }
  return { score, grade: middle && score >= middle ? normal : bad }
}
