import { shallowReactive } from 'vue'
import type {
  SheetKind,
  SheetLine,
  StorageCommonRelevancySheetItem as SheetLink,
  SheetReference,
  SheetRow,
} from '@/api/storage/relevancy'
import type { SheetChoice } from '@/features/relevancy/sheetLinks'
import { parseStorageNumber } from '@/utils/amounts'

function referenceOf(kind: SheetKind, sheet: SheetRow, { name, goodsCode, number }: SheetLine): SheetReference {
  const { id, staff, project, date, inTime } = sheet
  const line = { staff, number: parseStorageNumber(number), goodsCode }
  return kind === 'offersheet' ? { id, name, project, ...line, date } : { id, ...line, inTime }
}

/** How much is linked of each line that the picker has met. It outlives searches and reloads. */
export function lineChoice(kind: SheetKind, selected: readonly SheetLink[] = []) {
  /** By goods code and line, in the order in which they were met */
  const state = new Map<string, Map<string, SheetLink>>()

  function enter(link: SheetLink): void {
    const goodsId = link[kind]?.goodsCode?.id ?? ''
    const links = state.get(goodsId) ?? shallowReactive(new Map<string, SheetLink>())
    state.set(goodsId, links)
    if (!links.has(link.id)) links.set(link.id, link)
  }
  for (const link of selected) enter({ ...link })

  const linksOf = ({ goodsCode }: SheetLine) => goodsCode && state.get(goodsCode.id)

  return {
    /** Goods that the catalogue doesn't know can't be linked. */
    meet(sheet: SheetRow): void {
      for (const line of sheet.goodsCodeList ?? []) {
        if (line.goodsCode) enter({ id: line.id, [kind]: referenceOf(kind, sheet, line), number: 0 })
      }
    },

    numberOf: (line: SheetLine) => linksOf(line)?.get(line.id)?.number ?? 0,

    set(line: SheetLine, number: number): void {
      const link = linksOf(line)?.get(line.id)
      if (link) linksOf(line)?.set(line.id, { ...link, number })
    },

    selected: (): SheetChoice['selected'] =>
      [...state]
        .map(([id, links]) => ({ id, list: [...links.values()].filter(({ number }) => number > 0) }))
        .filter(({ list }) => list.length > 0),
  }
}
