// What sets the three pickers of sheet lines apart.

import type { SheetKind, SheetLine, SheetRow } from '@/api/storage/relevancy'
import { inUnits } from '@/features/goods/goodsRows'
import type { SheetPickerConfig } from '@/features/relevancy/sheetLinks'
import { calculation, quotedName } from '@/features/sheets/quotedLines'
import { progressOf, type RequestKind } from '@/features/sheets/requests/editions'
import type { Tag } from '@/utils/enums/colors'
import { day, minute, nameOf } from '@/utils/formats'

interface SheetEdition {
  placeholder: string
  /** What the sheet does with its goods: "申请物料", "申请总数" */
  verb: string
  /** Which way the opener's document moves the goods */
  movement: '出库' | '入库'
  head(sheet: SheetRow): { title: string; time: string; progress?: Tag }
  note(sheet: SheetRow): string
}

const requestEdition = (kind: RequestKind, movement: SheetEdition['movement']): SheetEdition => ({
  placeholder: '搜索申请人/物料名称',
  verb: '申请',
  movement,
  head: (sheet) => ({ title: nameOf(sheet.staff), time: minute(sheet.inTime), progress: progressOf(kind, sheet) }),
  note: ({ remark }) => `备注：${remark?.content ?? ''}`,
})

export const sheetEditions: Record<SheetKind, SheetEdition> = {
  applysheet: requestEdition('applysheet', '出库'),
  procurementsheet: requestEdition('procurementsheet', '入库'),
  offersheet: {
    placeholder: '搜索报价人/项目名称/物料名称',
    verb: '报价',
    movement: '出库',
    head: ({ project, date }) => ({ title: nameOf(project), time: day(date) }),
    note: ({ staff }) => `报价人：${nameOf(staff)}`,
  },
}

/** Of quotations a tap picks one line, unless the opener wants several. */
export const isSingleChoice = (kind: SheetKind, { multiple }: SheetPickerConfig) => kind === 'offersheet' && !multiple

export interface ShownLine {
  name: string
  specification: string
  quantity?: string
  tags: Tag[]
  hasStepper: boolean
  /** It was delivered as other goods than those of the opener's line. */
  isConverted: boolean
}

export function shownLine(
  kind: SheetKind,
  config: SheetPickerConfig,
  line: SheetLine,
  maySeePrices?: boolean,
): ShownLine {
  const { goodsCode } = line

  const isSingle = isSingleChoice(kind, config)
  const takesQuantity = Boolean(goodsCode) && !isSingle
  const isInStore = Number(line.storeNumber) > 0
  const lacksStock = takesQuantity && kind !== 'procurementsheet' && !isInStore && !config.ignoreStorage
  const isExcluded = takesQuantity && config.disabledGoodsCode?.some((id) => id === goodsCode?.id)
  const delivered = line.relevancy?.delivery?.log?.[0]
  const isConverted =
    kind === 'offersheet' &&
    Boolean(delivered) &&
    (!config.formGoods || delivered?.goodsCode?.id !== config.formGoods.id)

  const tags: Tag[] = []
  if (lacksStock) tags.push({ str: '当前库房没有库存', class: 'red' })
  if (isExcluded) tags.push({ str: `${sheetEditions[kind].movement}单中已存在`, class: 'gray' })
  if (isSingle && isConverted) tags.push({ str: '该物料已流转成其它物料类型', class: 'gray' })

  const common = {
    specification: goodsCode?.specification || '暂无',
    tags,
    hasStepper: takesQuantity && !lacksStock && !isExcluded,
    isConverted,
  }
  if (kind !== 'offersheet')
    return { ...common, name: goodsCode?.name || '暂无', quantity: `申请数量：${inUnits(line.number, goodsCode)}` }

  return {
    ...common,
    name: quotedName(line),
    quantity: isSingle || isInStore ? calculation(line, maySeePrices) : undefined,
  }
}
