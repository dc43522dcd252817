import type { Goods, GoodsCodeRow, GoodsReminder, QuantityInTenths, StockRow, StorageImage } from '@/api/storage/common'
import { parseStorageNumber } from '@/utils/amounts'
import type { Tag } from '@/utils/enums/colors'
import { StorageGoodsCodeDefaultThumbnail, shelfName } from '@/utils/enums/storage/goods'
import { getFullURL } from '@/utils/helpers/url'

/** A goods code or a stock row, as lists and carts show it. Quantities are in units. */
export interface GoodsPickerRow<Submit = unknown> {
  id: string
  name?: string
  specification?: string
  code?: string
  /** The stock */
  number: number
  unit?: string
  isPhysical?: boolean | number
  thumbnail: string
  remind?: GoodsReminder
  // Of stock rows only
  goodsCodeId?: string
  waitConfirmOutstoreNumber?: number
  storeShelf?: string
  /** What the opener's `submitSource` has made of the listed record */
  submit: Submit
}

/** The first picture, or one that stands for it. */
export function thumbnailOf(images?: readonly StorageImage[] | null): string {
  return getFullURL(images?.[0]?.url) || StorageGoodsCodeDefaultThumbnail
}

export function imageAddresses(images?: readonly StorageImage[] | null): string[] {
  return (images ?? []).flatMap(({ url }) => getFullURL(url) || [])
}

export function goodsCodeRow(goods: GoodsCodeRow): GoodsPickerRow<undefined> {
  const { id, name, specification, code, number, unit, isPhysical, imageList } = goods
  const thumbnail = thumbnailOf(imageList)
  return {
    id,
    name,
    specification,
    code,
    number: parseStorageNumber(number),
    unit,
    isPhysical,
    thumbnail,
    submit: undefined,
  }
}

export function stockRow({ id, goodsCode, number, waitConfirmOutstoreNumber, storeShelf }: StockRow) {
  return {
    ...goodsCodeRow({ ...goodsCode, id, number }),
    goodsCodeId: goodsCode?.id,
    waitConfirmOutstoreNumber: parseStorageNumber(waitConfirmOutstoreNumber),
    storeShelf: shelfName(storeShelf),
  }
}

/** 2.5 米 */
export const withUnit = (quantity: number, unit = '') => `${quantity} ${unit}`.trim()

/** The same of the server's tenths */
export const inUnits = (tenths?: QuantityInTenths, goods?: Pick<Goods, 'unit'>) =>
  withUnit(parseStorageNumber(tenths), goods?.unit)

export function kindTag(isPhysical?: boolean | number): Tag {
  return Number(isPhysical) ? { str: '实物', class: 'blue' } : { str: '服务', class: 'red' }
}
